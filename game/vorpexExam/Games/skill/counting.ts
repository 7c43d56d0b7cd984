/** "combo" counts right answers in a row, "acc" in all; "normal" is always ready. */
export type SkillType = 'normal' | 'combo' | 'acc'

export interface SkillDef {
  name: string
  note: string
  type: SkillType
  /** Right answers that it takes. */
  count?: number
  img: string
  /** The role's special skill. */
  ex?: boolean
}

export interface Charge {
  type: SkillType
  maxCount: number
  /** Right answers still missing. */
  count: number
}

/** What is missing after one more answer. A skill that is ready stays so. */
export function counted({ type, count, maxCount }: Charge, isRight: boolean): number {
  if (count === 0) return 0
  if (isRight) return count - 1
  return type === 'combo' ? maxCount : count
}

/** The highest skill that is ready and can fire, or -1. */
export function readySkill(charges: readonly Charge[], canFire: (index: number) => boolean): number {
  let index = charges.length - 1
  while (index >= 0 && (charges[index].count > 0 || !canFire(index))) index--
  return index
}

/** The stored counts with that of one skill put in. */
export function withCount(stored: unknown, index: number, { count, maxCount }: Charge): unknown[] {
  const counts: unknown[] = Array.isArray(stored) ? [...stored] : []
  while (counts.length < index) counts.push(maxCount)
  counts[index] = count
  return counts
}

/** A skill's stored count, unless it can't be one of this skill. */
export function storedCount(stored: unknown, index: number, maxCount: number): number | undefined {
  const count: unknown = Array.isArray(stored) ? stored[index] : undefined
  return typeof count === 'number' && count >= 0 && count <= maxCount ? count : undefined
}
