import type { GameSettings } from '#common/wire/settings'

/** A page shows a level's name for this long after its rest. */
const naming = 1500

/** When each level begins and ends, in milliseconds from the start, for a student who takes all of its time. */
export function timetable({ levelSettings }: GameSettings, notice: number): { start: number; end: number }[] {
  const { set = [], grassTime = 0 } = levelSettings ?? {}
  let start = notice
  return set.map(({ minute, second }) => {
    const level = { start, end: start + 1000 * (60 * minute + second) }
    start = level.end + 1000 * grassTime + naming
    return level
  })
}
