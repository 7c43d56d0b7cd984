import { shuffle } from '#common/random'

/** Each digit of a whole number alone on its rod. Order "2": from the units up; "3": mixed by `random`. */
export function splitBeadQuestion(text: string, order = '1', random = Math.random): string[] {
  const number = text.trim()
  if (!number) return []
  const [, sign = '', digits = ''] = /^(-?)(\d+)\.?$/.exec(number) ?? []
  const alone = (digit: string, k: number) => sign + ('0'.repeat(k) + digit).padEnd(digits.length, '0')
  const items = [...digits].flatMap((digit, k) => (digit === '0' ? [] : alone(digit, k)))
  if (order === '2') items.reverse()
  if (order === '3') shuffle(items, random)
  return items.length > 0 ? items : [number]
}
