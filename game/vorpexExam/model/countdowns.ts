import type { TemplateSetting } from './contract.ts'
import { kindOf } from './kinds.ts'

/** How long a verdict stays, unless its sound ends before. */
export const verdictTime = 1900

export const hasReadingTime = ({ id, readTimes }: TemplateSetting): boolean =>
  Boolean(readTimes && kindOf(id)?.question.isTimed)

/** What the countdown does at a moment: milliseconds left to read, and to answer; -1: no limit for the answer. */
export function phaseOf(read: number, answer: number): 'reading' | 'read' | 'answering' | 'over' {
  if (read > 0) return 'reading'
  if (answer === -1) return 'read'
  return answer > 0 ? 'answering' : 'over'
}

/** Seconds left of a round; the whole time before its start. */
export function remainingSeconds(time: number, starttime: number, now: number): number {
  const passed = starttime ? Math.floor((now - starttime) / 1000) : 0
  return Math.max(0, time - Math.max(0, passed))
}
