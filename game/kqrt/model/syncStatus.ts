/** What the service says of a contest that runs at its pace, and what follows from it. */

import { always, fields, number, numeric, type Read } from '#common/wire/lenient'
import { firstOfPart } from './plan.ts'

/** Times are on the service's clock. */
export const syncQuestionStatus = fields({
  /** Above 0: the question's count-down starts at once, however long its window is. */
  first: number,
  /** The index of the part. */
  eindex: number,
  /** The question, counted from 1; -1 when the contest is over. */
  qid: numeric,
  hasAnswer: always(Boolean),
  serverTime: number,
  /** The window in which the question may be answered. */
  start: number,
  end: number,
})
export type SyncQuestionStatus = Read<typeof syncQuestionStatus>

/** A longer way from the service than this is taken for an accident, and measured again. */
const longestWay = 2000

/** How old a status is when it arrives: half a round trip, of the quickest so far. */
export const offsetAfter = (offset: number, roundTrip: number): number =>
  offset === 0 || offset > longestWay ? roundTrip / 2 : Math.min(offset, roundTrip / 2)

/** The first question is shown this long before its window opens. */
const headStart = 2000
/** Seconds; for less, no rest is shown. */
const shortestRest = 2

export interface Moment extends SyncQuestionStatus {
  /** On the service's clock. It stands still between two replies, and owes nothing to the device's. */
  now: number
  /** Of the question. */
  index: number
  isOver: boolean
  isFirstOfPart: boolean
  /** The contest is about to begin. */
  opensEarly: boolean
  /** Until it is: the seconds that are left. */
  secondsToGo?: number
  /** The question opens a part after this many seconds. */
  rest?: number
}

export function momentOf(
  status: SyncQuestionStatus,
  offset: number,
  parts: readonly (readonly unknown[])[],
): Moment {
  const { qid, eindex, serverTime, start, end } = status
  const [now, index] = [serverTime + offset, qid - 1]
  const lead = start - now
  const isFirstOfPart = index === firstOfPart(parts, eindex)
  const seconds = Math.ceil(lead) / 1000
  return {
    ...status,
    now,
    index,
    isFirstOfPart,
    isOver: qid === -1 || (end < now && qid === firstOfPart(parts, parts.length)),
    opensEarly: index === 0 && lead > 0 && lead <= headStart,
    secondsToGo: index === 0 && lead > headStart ? Math.floor((lead - headStart) / 1000) : undefined,
    rest: index > 0 && isFirstOfPart && seconds >= shortestRest ? seconds : undefined,
  }
}

/** The seconds that a question's count-down starts with; none while its window is still longer than its limit. */
export function countDownSeconds({ first, now, end }: Moment, limit: number): number | undefined {
  const left = end - now
  return first > 0 || left < limit + 500 ? Math.floor(Math.min(left, limit) / 1000) : undefined
}

export const startText = (seconds: number): string => `倒计时：${seconds}秒开始，请准备...`
