/** A whole number from `min` to `max`, both included; with one argument from 0 to that. */
export function randomInt(max: number): number
export function randomInt(min: number, max: number): number
export function randomInt(first: number, second?: number): number {
  const [min, max] = second === undefined ? [0, first] : [first, second]
  return Math.floor(Math.random() * (max - min + 1) + min)
}

/** Mixes a list in place, by three swaps for every four items; some orders come more often than others. */
export function randomArray(list: unknown[]): void {
  for (let swaps = Math.floor(0.75 * list.length); swaps > 0; swaps--) {
    const [a, b] = [randomInt(list.length - 1), randomInt(list.length - 1)]
    ;[list[a], list[b]] = [list[b], list[a]]
  }
}

/** Digits only, and not twice within a page's life. */
export const getRandomId = (): string => `${String(Date.now()).slice(2)}${randomInt(999999999999)}`

/** Commas between the thousands; what stands behind the last point has none. */
export function thousandBitSeparator(value: number | string): string {
  const text = String(value)
  return text.replace(text.includes('.') ? /\d(?=(\d{3})+\.)/g : /\d(?=(\d{3})+$)/g, '$&,')
}

/** Whether one dotted version is lower than another; a missing or unreadable part counts as 0. */
export function versionLess(a: string, b: string): boolean {
  const parts = (version: string) => version.split('.').map(part => Number.parseInt(part, 10) || 0)
  const [left, right] = [parts(a), parts(b)]
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0)
    if (difference) return difference < 0
  }
  return false
}

export const sum = (numbers: readonly number[]): number => numbers.reduce((total, each) => total + each, 0)

/** 12,-3,4 reads 12-3+4. */
export const formatQuesText = (items: string): string =>
  items
    .split(',')
    .map((item, k) => (k > 0 && !item.includes('-') ? '+' : '') + thousandBitSeparator(item))
    .join('')
