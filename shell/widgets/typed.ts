/**
 * An account or a code as it was meant: without blanks, the wide characters of an Asian keyboard and the invisible
 * marks of an address book.
 */
export const plain = (typed: string): string => typed.normalize('NFKC').replace(/[\s\p{Cf}]/gu, '')

/**
 * A phone's number as the service knows it: also without dashes, brackets and the prefix of China. Written otherwise it
 * would count as another person's.
 */
export const phoneNumber = (typed: string): string =>
  plain(typed)
    .replace(/[()\p{Pd}]/gu, '')
    .replace(/^(\+|00)86/, '')

/** Numbers differ from country to country: only what is clearly too short is refused. */
export const isPhone = (phone: string): boolean => phone.length >= 8
