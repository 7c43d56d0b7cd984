/** In the order in which they run out. */
const statusTypes = ['knockback', 'cold', 'teleport', 'pushback', 'hit', 'slow', 'paralyze'] as const
export type StatusType = (typeof statusTypes)[number]

export interface Status {
  /** Milliseconds. */
  remainingTime: number
  /** Of teleport and pushback: how far the monster is set back when it ends. */
  displacement?: number
}

/** What acts on a monster: one of each type at most. */
export type MonsterStatusSet = Partial<Record<StatusType, Status>>

export interface StatusOptions {
  /** "add": the durations add up; else the longer one counts. */
  calType?: string
  displacement?: number
}

/** Lays a status on a monster; one of an unknown type changes nothing. */
export function addStatus(
  statuses: MonsterStatusSet,
  name: string,
  duration: number,
  { calType, displacement = 0 }: StatusOptions = {},
): void {
  const type = statusTypes.find(each => each === name)
  if (!type) return
  const old = statuses[type]
  const adds = calType === 'add' && old && old.remainingTime > 0
  if (calType !== 'add' && old && duration <= old.remainingTime) return
  const status: Status = { remainingTime: adds ? old.remainingTime + duration : duration }
  if (type === 'teleport' || type === 'pushback')
    status.displacement = Math.max(displacement, (adds && old.displacement) || 0)
  statuses[type] = status
}

/** Lets milliseconds pass, and tells how far those that ended set the monster back. */
export function wearOff(statuses: MonsterStatusSet, elapsed: number): number {
  let setBack = 0
  for (const type of statusTypes) {
    const status = statuses[type]
    if (!status) continue
    status.remainingTime -= elapsed
    if (status.remainingTime > 0) continue
    setBack += status.displacement ?? 0
    delete statuses[type]
  }
  return setBack
}

/** How fast a monster walks under its statuses, in whole pixels a second. */
export function speedUnder(statuses: MonsterStatusSet | undefined, base: number): number {
  if (!statuses) return Math.round(base)
  if (statuses.knockback || statuses.teleport || statuses.pushback || statuses.paralyze) return 0
  return Math.round(base * (statuses.cold ? 0.5 : 1) * (statuses.slow ? 0.5 : 1))
}
