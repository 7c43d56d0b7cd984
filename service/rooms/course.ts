import type { RoundStatus } from '#common/wire/room'
import type { Pace } from '../pace.ts'
import type { RoomPlan, RoundKind } from './types.ts'

/** All that decides what happens next in a room. */
export interface Situation {
  status: RoundStatus | undefined
  startedAt: number
  warnedAt: number
  /** Since when nobody has been connected, neither student nor teacher. */
  empty?: number
  /** Since when everybody has been ready. */
  ready?: number
  /** Since when every connected student has been through with the round. */
  done?: number
  /** When, after a round, the first student was back in the waiting room. */
  returned?: number
  /** A teacher is connected and runs the room himself. */
  teacher: boolean
  /** Simulated classmates stand in the waiting room. */
  gathered: boolean
}

export type Action = 'create' | 'disperse' | 'start' | 'warn' | 'close' | 'destroy'

export interface Step {
  action: Action
  at: number
}

/** The room's next step and its time, as long as nothing changes before. */
export function nextStep(
  now: Situation,
  { kind, byHand }: Pick<RoomPlan, 'kind' | 'byHand'>,
  pace: Pace,
): Step | undefined {
  switch (now.status) {
    case 'INIT':
      if (now.empty !== undefined && now.gathered) return { action: 'disperse', at: now.empty + pace.absence }
      if (now.teacher || now.ready === undefined) return undefined
      return { action: 'start', at: now.ready + pace.ready }
    case 'RUNNING':
      return { action: 'warn', at: warningTime(now, kind, pace) }
    case 'WILL_BE_CLOSED':
      return { action: 'close', at: now.warnedAt + pace.warning }
    default:
      if (now.teacher || byHand) return undefined
      if (now.empty !== undefined) return { action: 'create', at: now.empty }
      return now.returned === undefined ? undefined : { action: 'create', at: now.returned + pace.pause }
  }
}

function warningTime(
  { startedAt, done, empty }: Situation,
  { length, endsWhenDone }: RoundKind,
  pace: Pace,
): number {
  const atTheLatest = startedAt + length - pace.warning
  const whenDone = (endsWhenDone && done) || Number.POSITIVE_INFINITY
  const whenLeft = empty === undefined ? Number.POSITIVE_INFINITY : Math.max(empty, startedAt) + pace.absence
  return Math.min(atTheLatest, whenDone, whenLeft)
}
