/** How hard a question is, as the placement test and the shell's account of its result reckon it. */

import { sum } from './numbers.ts'
import { pick } from './random.ts'

/** Weight of each type of sum in a score. */
export const typeM = { plus: 1, minus: 1.2 }
export type SumType = keyof typeof typeM

/** The seconds per digit that a question may get: 0.1 to 2. */
export const tnArr = Array.from({ length: 20 }, (_, i) => (i + 1) / 10)

/** Rows in rising order; each holds for the scores below its first member. */
export type Bands<Value> = readonly (readonly [below: number, value: Value])[]
export const anyScore = Number.POSITIVE_INFINITY

export function bandOf<Value>(bands: Bands<Value>, score: number): Value {
  return (bands.find(([below]) => score < below) ?? bands[bands.length - 1])[1]
}

const timeBands: Bands<readonly [from: number, to: number]> = [
  [2000, [1, 2]],
  [3000, [0.9, 1.9]],
  [4000, [0.8, 1.8]],
  [5000, [0.7, 1.7]],
  [6000, [0.6, 1.6]],
  [7000, [0.6, 1.5]],
  [8000, [0.6, 1.4]],
  [9000, [0.6, 1.3]],
  [10_000, [0.6, 1.2]],
  [11_000, [0.6, 1.1]],
  [12_000, [0.6, 1]],
  [13_000, [0.5, 1]],
  [14_000, [0.5, 0.9]],
  [15_000, [0.5, 0.8]],
  [16_000, [0.4, 0.8]],
  [18_000, [0.3, 0.8]],
  [20_000, [0.3, 0.7]],
  [30_000, [0.3, 0.6]],
  [50_000, [0.3, 0.5]],
  [100_000, [0.2, 0.3]],
  [200_000, [0.2, 0.2]],
  [anyScore, [0.1, 0.2]],
]

/** Weights of "plus" and "minus". */
const typeBands: Bands<readonly number[]> = [
  [4000, [1, 0]],
  [6000, [3, 1]],
  [8000, [2, 1]],
  [anyScore, [1, 1]],
]

/** An index, each as likely as its weight says. */
export function math_weightedRandomIndex(weights: readonly number[]): number {
  const drawn = Math.random() * sum(weights)
  let reached = 0
  const index = weights.findIndex(weight => {
    reached += weight
    return reached > drawn
  })
  return Math.max(0, index)
}

export const math_roundToFixed = (value: number, decimals = 0): number => Number(value.toFixed(decimals))

/** A total, split in proportion to weights. */
export function math_getWeight(total: number, weights: readonly number[]): number[] {
  const whole = sum(weights)
  return weights.map(weight => (whole ? (total * weight) / whole : 0))
}

/** Seconds per digit that suit a score. */
export function drawTn(score: number, choices: readonly number[] = tnArr): number {
  const [from, to] = bandOf(timeBands, score)
  const fitting = choices.filter(tn => tn >= from && tn <= to)
  return pick(fitting)
}

export const drawSumType = (score: number): SumType =>
  math_weightedRandomIndex(bandOf(typeBands, score)) ? 'minus' : 'plus'

/** The score of `n` digits that are read in `seconds`. */
export const method__mode_watch_get_score = (n: number, seconds: number, k = 1): number =>
  (((n * n) / seconds) * 450 + 50 * n) * k

/** Of a score, the digits in all and the seconds per digit: the one that is left out; 0 unless it is just one. */
export function method__mode_watch_calculateUnknown(
  k?: number | null,
  score?: number | null,
  n?: number | null,
  tn?: number | null,
): number {
  if (!k) return 0
  if (score != null && n != null && tn == null) return (450 * n) / (score / k - 50 * n)
  if (score != null && n == null && tn != null) return (score * tn) / (k * (450 + 50 * tn))
  if (score == null && n != null && tn != null) return ((n / tn) * 450 + 50 * n) * k
  return 0
}

const mostDigits = 20

/**
 * Spreads digits over at least two numbers of at most `width` digits: how many there are of each length, from 1 on.
 * With `narrower` about half of the digits go into numbers that are so much shorter.
 */
export function method__allocatePoints(digits: number, width: number, narrower = 0): number[] {
  const counts = Array.from({ length: Math.max(1, Math.min(width, mostDigits)) }, () => 0)
  const wide = Math.max(1, Math.min(counts.length, Math.floor(digits / 2)))
  const narrow = Math.max(1, wide - narrower)
  counts[wide - 1] = Math.max(1, Math.floor(digits / wide / 2))
  const rest = digits - wide * counts[wide - 1]
  counts[narrow - 1] += Math.floor(rest / narrow)
  if (rest % narrow) counts[(rest % narrow) - 1]++
  return counts
}

/** The same as the parameters of a request for questions: `place3` 2 asks for two numbers of three digits. */
export const placesOf = (counts: readonly number[]): Record<string, number> =>
  Object.fromEntries(counts.map((count, i) => [`place${i + 1}`, count]))

export const digitsOf = (counts: readonly number[]): number => sum(counts.map((count, i) => count * (i + 1)))
