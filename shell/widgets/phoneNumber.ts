/**
 * A typed or pasted number as the service knows it: without blanks, dashes, brackets, the wide characters of an
 * Asian keyboard, the invisible marks of an address book and the prefix of China. Written otherwise it would count
 * as another person's.
 */
export const phoneNumber = (typed: string): string =>
  typed
    .normalize('NFKC')
    .replace(/[\s()\p{Pd}\p{Cf}]/gu, '')
    .replace(/^(\+|00)86/, '')

/** Numbers differ from country to country: only what is clearly too short is refused. */
export const isPhone = (phone: string): boolean => phone.length >= 8
