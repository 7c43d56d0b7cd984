import { between, type Random } from '../random.ts'
import { Refused } from '../refused.ts'
import type { QuestionParams } from './types.ts'

/** A whole-number parameter within its bounds; the fallback stands for one that is left out. */
export function whole(
  params: QuestionParams,
  name: string,
  [low, high]: readonly [number, number],
  fallback = Number.NaN,
): number {
  const given = params[name]
  const value = given === undefined || given === '' ? fallback : Number(given)
  if (Number.isInteger(value) && value >= low && value <= high) return value
  throw new Refused(`题目参数错误：${name}`)
}

/** Any digits, leading zeros included. */
export function digitText(count: number, random: Random): string {
  return Array.from({ length: count }, () => between(0, 9, random)).join('')
}

/** A number of exactly so many digits. */
export function ofDigits(count: number, random: Random): bigint {
  return BigInt(between(1, 9, random) + digitText(count - 1, random))
}

/** The smallest and the largest number of so many digits. */
export function digitRange(count: number): [low: bigint, high: bigint] {
  return [10n ** BigInt(count - 1), 10n ** BigInt(count) - 1n]
}

export function larger(one: bigint, other: bigint): bigint {
  if (one > other) return one
  return other
}

export function within(low: bigint, high: bigint, random: Random): bigint {
  const span = high - low + 1n
  return low + (BigInt(digitText(String(span).length + 6, random)) % span)
}

/** A multiple of `divisor` between the bounds, which must hold one. */
export function multipleWithin(low: bigint, high: bigint, divisor: bigint, random: Random): bigint {
  return within((low + divisor - 1n) / divisor, high / divisor, random) * divisor
}

/** The text of `value` with its last digits behind the point, without extra zeros. */
export function decimalText(value: bigint, decimals: number): string {
  const sign = value < 0n ? '-' : ''
  const digits = String(value < 0n ? -value : value).padStart(decimals + 1, '0')
  const point = digits.length - decimals
  const fraction = digits.slice(point).replace(/0+$/, '')
  return `${sign}${digits.slice(0, point)}${fraction && `.${fraction}`}`
}
