import { $_mathod_cache as test } from './cache.ts'
import { formulas } from './formulas.ts'
import { getRandomInt } from './numbers.ts'
import { scored } from './scored.ts'
import { division, multiplication } from './stages.ts'
import { stepwise } from './stepwise.ts'
import type { TestKind } from './testKind.ts'

export function kindOfTest(): TestKind {
  const { mode, rule } = test
  if (mode.endsWith('_multiply')) return multiplication
  if (mode.endsWith('_divide')) return division
  if (mode.endsWith('_f')) return formulas
  return rule === 'order' ? stepwise : scored
}

/** A score near another, and no lower than that of the easiest question. */
export const scoreNear = (base: number, shift = 0): number =>
  Math.max(200, base + getRandomInt(-100, 100) + shift)

/** After several right answers in a row the next question is harder, after wrong ones easier. */
export function streakShift(): number {
  if (test.continuityRightCount > 1) return 100 * test.continuityRightCount
  return test.continuityWrongCount > 1 ? -100 * test.continuityWrongCount : 0
}
