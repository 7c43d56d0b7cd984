/** An account as it was meant: it may hold blanks, but none around it, nor the wide signs of an Asian keyboard. */
export const accountName = (typed: string): string =>
  typed
    .replace(/[\uFF01-\uFF5E\u3000]/g, wide => wide.normalize('NFKC'))
    .replace(/^[\s\p{Cf}]+|[\s\p{Cf}]+$/gu, '')

/** A code as it was meant: without blanks, the wide signs of an Asian keyboard and the invisible marks of an address book. */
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
