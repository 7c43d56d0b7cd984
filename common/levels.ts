import type { GameSettings } from './wire/settings.ts'

/** The countdown that begins a round, and a level of several kinds of questions. */
export const countdown = 3000
/** A level's name shows for two seconds after its rest, which ends half a second early. */
export const naming = 1500

export interface LevelTime {
  start: number
  end: number
}

/**
 * When each level begins and ends, in milliseconds from the round's start. A class takes all of a level's time; `left`
 * tells, by level, when a student who was through with its questions left it.
 */
export function timetable(
  { levelSettings }: GameSettings,
  opening = countdown,
  left: readonly (number | undefined)[] = [],
): LevelTime[] {
  const { set = [], grassTime = 0 } = levelSettings ?? {}
  const rest = 1000 * Math.max(1, grassTime > 0 ? grassTime : 3) + naming
  let start = opening
  return set.map(({ minute, second }, i) => {
    const length = 1000 * (60 * minute + second) || Number.POSITIVE_INFINITY
    const level = { start, end: Math.min(start + length, left[i] ?? Number.POSITIVE_INFINITY) }
    start = level.end + (set[i + 1]?.temCount > 1 ? countdown : rest)
    return level
  })
}
