/** Numbers differ from country to country: only what is clearly too short is refused. */
export const isPhone = (phone: string): boolean => phone.length >= 8
