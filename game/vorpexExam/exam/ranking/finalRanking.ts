import { ranked } from '../../state/ranking.ts'
import type { RankRow } from '../../state/round.ts'

/** The rows of the end screen, apart from the live ones. Who has no time of his own took the whole round. */
export function finalRows(
  rows: readonly RankRow[],
  { starttime, endtime }: { starttime: number; endtime: number },
): RankRow[] {
  const whole = starttime && endtime ? endtime - starttime : undefined
  return ranked(rows.map(row => ({ ...structuredClone(row), usetime: row.usetime ?? whole })))
}
