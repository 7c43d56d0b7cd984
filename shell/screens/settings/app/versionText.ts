/** The time of a build as people read it: 260514161317 is 2026.5.14.1613. */
export function buildVersion(release: string): string {
  const [year, month, day, time] = [
    release.slice(0, 2),
    release.slice(2, 4),
    release.slice(4, 6),
    release.slice(6, 10),
  ]
  return `20${year}.${Number(month)}.${Number(day)}.${time}`
}

/** Eleven digits as a telephone number is written: 010-1234-5678. */
export const phoneText = (digits: string): string => digits.replace(/^(\d{3})(\d{4})(\d{4})$/, '$1-$2-$3')
