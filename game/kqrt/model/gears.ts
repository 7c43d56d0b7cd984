import * as v from 'valibot'
import type { GearKey } from '#common/storage'
import { fields, maybeFlag, numeric, read } from '#common/wire/lenient'

export interface Gears {
  /** Where other times may be stored. */
  key: GearKey
  /** Seconds of each gear, the fastest first. */
  speedArr: readonly number[]
  /** On a wide screen the box leaves this share of the free width on its left; without one it ends at the keypad. */
  divisor?: number
  /** The same on a narrow screen, where it else stands smaller at the right edge. */
  keepsPlace?: boolean
}

const slow = [0.4, 0.8, 1, 1.5, 2]
const quick = [0.4, 0.6, 0.8, 1, 1.2]

/** The gears of each view that has some. */
export const gearsOf = {
  beadToDigit: { key: 'watchBeadSpeeArr', speedArr: slow },
  memory: { key: 'memorySpeedArr', speedArr: slow },
  alphabetMemory: { key: 'alphabetMemorySpeedArr', speedArr: slow, divisor: 1.8 },
  light: { key: 'lightSpeedArr', speedArr: quick },
  listen: { key: 'speedFourArr', speedArr: quick, divisor: 1.5, keepsPlace: true },
} satisfies Record<string, Gears>

const usualGear = 3
const storedGears = v.pipe(v.array(fields({ value: numeric, active: maybeFlag })), v.minLength(5))

/** The times and the gear, counted from 1, that a view begins with. A stored list that isn't whole counts as none. */
export function firstGears(
  speedArr: readonly number[],
  stored: unknown,
): { speedArr: readonly number[]; gear: number } {
  const list = read(storedGears, stored)?.slice(0, 5)
  if (!list) return { speedArr, gear: usualGear }
  return {
    speedArr: list.map(({ value }) => value),
    gear: list.findLastIndex(({ active }) => active) + 1 || usualGear,
  }
}
