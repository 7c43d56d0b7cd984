import { randomArray } from '#common/numbers'

export const slotCount = 4

/** Milliseconds between two pops, and those that a mole stays up. */
export function speedsOf(stored: string | null): { nextSpeed: number; stopSpeed: number } {
  const speed = Number(stored ?? 1)
  if (speed === 0) return { nextSpeed: 100, stopSpeed: 500 }
  return speed === 1 ? { nextSpeed: 250, stopSpeed: 1300 } : { nextSpeed: 400, stopSpeed: 2000 }
}

/** The numbers up to ten away that are as long. */
export function neighbours(text: string): number[] {
  let [low, high] = [Math.max(Number(text) - 10, 1), Number(text) + 10]
  const [lowDigits, highDigits] = [String(low).length, String(high).length]
  if (highDigits !== text.length) high = highDigits > 2 ? 10 ** (highDigits - 1) - 1 : 9
  if (lowDigits !== text.length) low = 10 ** lowDigits
  return Array.from({ length: high - low + 1 }, (_, k) => low + k)
}

/** So many numbers that differ from it in the tens alone. */
export function otherTens(text: string, count: number): number[] {
  if (!(Number(text) > 10)) return []
  return Array.from({ length: count }, (_, k) => {
    const tens = Number(text.at(-2)) + k + 1
    return Number(`${text.slice(0, -2)}${tens >= 10 ? tens - 9 : tens}${text.at(-1)}`)
  })
}

/** The first and the second candidate of each slot; one slot has the number itself for both. */
export function drawSlots(text: string): [string[], string[]] {
  const near = [...neighbours(text), ...otherTens(text, 2)]
  randomArray(near)
  const list = [...near.slice(0, 9), ...otherTens(text, 4)]
  randomArray(list)
  const candidates = (which: number) =>
    Array.from({ length: slotCount }, (_, k) =>
      k === list[0] % slotCount ? text : String(list[2 * k + which]),
    )
  return [candidates(0), candidates(1)]
}
