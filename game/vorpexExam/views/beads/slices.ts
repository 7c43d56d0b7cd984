/** A seed that is the same for the same text. */
export function generateSeed(text: string): number {
  let hash = 0
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 31) + text.charCodeAt(i)) | 0
  return Math.abs(hash)
}

/** Numbers from 0 to below 1, the same ones for the same seed. */
export function seededRandom(seed: number): () => number {
  let state = seed
  return () => {
    state = (9301 * state + 49297) % 233280
    return state / 233280
  }
}

/** Each digit of a whole number alone on its rod. Order "2": from the units up; "3": mixed by `random`. */
export function splitBeadQuestion(text: string, order = '1', random = Math.random): string[] {
  const number = text.trim()
  if (!number) return []
  const [, sign = '', digits = ''] = /^(-?)(\d+)\.?$/.exec(number) ?? []
  const alone = (digit: string, k: number) => sign + ('0'.repeat(k) + digit).padEnd(digits.length, '0')
  const items = [...digits].flatMap((digit, k) => (digit === '0' ? [] : alone(digit, k)))
  if (order === '2') items.reverse()
  for (let k = order === '3' ? items.length - 1 : 0; k > 0; k--) {
    const other = Math.floor(random() * (k + 1))
    ;[items[k], items[other]] = [items[other], items[k]]
  }
  return items.length > 0 ? items : [number]
}
