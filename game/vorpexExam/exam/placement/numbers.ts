import { randomInt, sum } from '#common/numbers'
import { math_roundToFixed, method__mode_watch_get_score } from '#common/placement'
import { pick } from '#common/random'
import { numberOf } from '#common/read'
import type { QuestionParams } from './formulaList.ts'

export const getRandomInt = (min: number, max: number): number => randomInt(min, max)

/** Index of the value nearest to a target, any of them when several are as near; -1 of an empty list. */
export function findClosestIndex(list: readonly number[], target: number): number {
  const distances = list.map(value => Math.abs(value - target))
  const least = Math.min(...distances)
  const nearest = [...distances.keys()].filter(index => distances[index] === least)
  return pick(nearest) ?? -1
}

/** Percent, to two decimals. */
export const math_getRate = (part: number, whole: number): number =>
  part > 0 && whole > 0 ? math_roundToFixed((part / whole) * 100, 2) : 0

export function math_calculateVariance(values: readonly number[]): number {
  const meanOf = (numbers: readonly number[]) => sum(numbers) / (numbers.length || 1)
  const mean = meanOf(values)
  return meanOf(values.map(value => (value - mean) ** 2))
}

/** The score of the question that these parameters ask for, read in `t` seconds or at `tn` for each digit. */
export function method__get_param_score(
  param: QuestionParams,
  { t, tn = 1, k = 1 }: { t?: number; tn?: number; k?: number } = {},
): number {
  let n = numberOf(param.place0) + 2 * numberOf(param.place00)
  for (let width = 1; width <= 20; width++)
    n += width * (numberOf(param[`place${width}`]) + numberOf(param.decimal))
  return n ? method__mode_watch_get_score(n, t ?? tn * n, k) : 0
}

/** Of a listening question's score, the width of its numbers and their count: the one left out; 0 unless it is just one. */
export function method__mode_listen_calculateUnknown(
  k?: number | null,
  score?: number | null,
  width?: number | null,
  count?: number | null,
): number {
  if (!k) return 0
  if (score == null && width != null && count != null) return 2 ** (width - 1) * (100 * count + 400) * k
  if (score != null && width == null && count != null) return Math.log2(score / ((100 * count + 400) * k)) + 1
  if (score != null && width != null && count == null) return (score / (2 ** (width - 1) * k) - 400) / 100
  return 0
}
