/*
 * Turns the round's rank rows into the figures of an end screen. One path adds up the rows of each
 * team and sorts the sums into a ranking; the other joins castle rows with the game results by
 * user id and works out percentages. Both build new rows and leave the ones passed in as they
 * were.
 */
import { math_roundToFixed } from '#common/placement'
import type { GameResult } from '#common/wire/castle'
import { answeredBy } from '../../state/ranking.ts'
import type { RankRow } from '../../state/round.ts'
import { groupColorOf, groupNameOf } from '../../state/teams.ts'

export interface TeamRow {
  name: string
  color: string
  right: number
  wrong: number
  score: number
  rank: number
}

/** By its code points: the same in every browser and language. */
const byName = (a: TeamRow, b: TeamRow): number => Number(a.name > b.name) - Number(a.name < b.name)

/** One row for each team, the best first. */
export function convertToTeamRankList(rows: readonly RankRow[]): TeamRow[] {
  const teams = new Map<number, TeamRow>()
  for (const row of rows) {
    // A row with group 0 or none counts for team 1.
    const group = row.group || 1
    const name = row.groupName || groupNameOf(group)
    // The team's first row settles its name; later rows only add to the sums.
    const team = teams.get(group) ?? {
      name,
      color: groupColorOf(group),
      right: 0,
      wrong: 0,
      score: 0,
      rank: 0,
    }
    for (const key of ['right', 'wrong', 'score'] as const) team[key] += row[key] || 0
    teams.set(group, team)
  }
  // Ranks are places in the sorted list, so teams with equal scores still get different ones.
  return [...teams.values()]
    .sort((a, b) => b.score - a.score || answeredBy(b) - answeredBy(a) || byName(a, b))
    .map((team, i) => ({ ...team, rank: i + 1 }))
}

/** A defender of the castle, with the percent of all damage and of all control time that were theirs. */
export interface CastleRow extends RankRow {
  damage?: number
  control?: number
  damageRate?: number
  controlRate?: number
}

export function withShares(rows: readonly CastleRow[], results: readonly GameResult[]): CastleRow[] {
  const all = rows.map((row): CastleRow => {
    const result = results.find(({ userId }) => userId === row.id)
    // Without a result the row keeps whatever damage and control it had.
    return result ? { ...row, damage: result.totalAtk, control: result.controlDuration } : row
  })
  const rates = (key: 'damage' | 'control') => {
    const total = all.reduce((sum, row) => sum + (row[key] ?? 0), 0)
    // Damages of 30 and 10 give 75 and 25; a total of 0 gives 0 for all instead of dividing by it.
    return all.map(row => (total ? math_roundToFixed(((row[key] ?? 0) / total) * 100, 1) : 0))
  }
  const [damage, control] = [rates('damage'), rates('control')]
  return all.map((row, i) => ({ ...row, damageRate: damage[i], controlRate: control[i] }))
}
