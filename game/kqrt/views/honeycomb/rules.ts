import { fields, maybeFlag, numeric, readList } from '#common/wire/lenient'

export interface SchulteOptions {
  /** Its keys are the places that get a cell, counted from 1; a start writes each cell's number in. */
  data: Record<number, number>
  totalGrid: number
  column: number
  paddW?: number
  paddH?: number
}

/** Three cells in each of six rows, counted from 1. */
export const fullComb = [2, 4, 6, 7, 9, 11, 14, 16, 18, 19, 21, 23, 26, 28, 30, 31, 33, 35]

const combs = [
  { group: 'B', keys: [2, 4, 5, 7, 10, 12, 13, 15, 18], totalGrid: 20, column: 4 },
  { group: 'C', keys: fullComb.slice(0, 16), totalGrid: 36, column: 6 },
  { group: 'D', keys: fullComb, totalGrid: 42, column: 6 },
]
const smallest = { keys: [2, 4, 5, 7], totalGrid: 8, column: 4 }

/** Older groups get a larger comb. */
export function schulteOf(groupName: string): SchulteOptions {
  const { keys, totalGrid, column } = combs.find(({ group }) => groupName.includes(group)) ?? smallest
  return { data: Object.fromEntries(keys.map(key => [key, 0])), totalGrid, column, paddW: 200, paddH: 200 }
}

/** So many numbers in a row. A few of them don't always begin with 1. */
export function schulteNumbers(count: number, random = Math.random): number[] {
  const draw = count > 4 ? 0 : Math.floor(10 * random())
  const offset = draw > 5 ? draw - 5 : draw
  return Array.from({ length: count }, (_, k) => offset + k + 1)
}

/** Numbers to hide the operands among, up to as long as the longest of them. */
export function fillersFor(operands: readonly number[], count: number, random = Math.random): number[] {
  const { length } = operands.reduce(
    (longest, operand) => (String(Math.abs(operand)).length > longest.length ? String(operand) : longest),
    '',
  )
  return Array.from({ length: count }, () => Math.floor(random() * 10 ** length))
}

const storedSpeed = fields({ value: numeric, active: maybeFlag })

/** Milliseconds from one lit cell to the next. */
export const lightingTime = (stored: unknown): number =>
  1000 * (readList(storedSpeed, stored).findLast(({ active }) => active)?.value ?? 1)
