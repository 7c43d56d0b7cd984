import type { RankRow } from '../../state/round.ts'
import { groupColorOf } from '../../state/teams.ts'

/** First and last rank of a run of rows. */
export type Span = readonly [first: number, last: number]

const rowHeight = 50
const teamPitch = 63
const topPitch = 65
const pitch = 60
/** The first three rows of a round without teams are larger. */
const topRows = 3

const placeColors = ['#be9a00', '#6d18a6', '#18a6a6']
const otherColor = '#29a618'

/** Where the row of a rank stands, and how large. */
export function placeOf(rank: number, hasTeams: boolean): { y: number; scale: number } {
  if (hasTeams) return { y: (rank - 1) * teamPitch, scale: 1 }
  if (rank <= topRows) return { y: (rank - 1) * topPitch, scale: 1 }
  return { y: topRows * topPitch + (rank - topRows - 1) * pitch, scale: 0.9 }
}

/** Where the row of a rank ends. */
export function bottomOf(rank: number, hasTeams: boolean): number {
  const { y, scale } = placeOf(rank, hasTeams)
  return y + rowHeight * scale
}

/** Rows show their team, or the first three places. */
export const rowColor = ({ rank, group }: Pick<RankRow, 'rank' | 'group'>, hasTeams: boolean): string =>
  hasTeams ? groupColorOf(group) : (placeColors[rank - 1] ?? otherColor)

/** Students see the best of the class; their own rank stands above them in any case. */
export const studentSpan: Span = [1, 14]

/** The rows that a view of some height shows at least in part. */
export function spanInView(top: number, height: number): Span {
  return [Math.max(1, Math.floor(top / topPitch) + 1), Math.ceil((top + height) / pitch) + 1]
}

/** The way of one row. A rank just outside the span stands for all beyond it: there the row is invisible. */
export interface RankMove {
  row: RankRow
  from: number
  to: number
}

export const isWithin = (rank: number, [first, last]: Span): boolean => rank >= first && rank <= last

/** The ways of all rows that are seen before or after a change of the ranking; `before` tells ranks by player. */
export function rankMoves(
  rows: readonly RankRow[],
  before: ReadonlyMap<number, number>,
  span: Span,
): RankMove[] {
  const [first, last] = span
  const near = (rank: number) => Math.min(Math.max(rank, first - 1), last + 1)
  return rows.flatMap(row => {
    const from = before.get(row.id) ?? row.rank
    const isSeen = isWithin(from, span) || isWithin(row.rank, span)
    return isSeen ? [{ row, from: near(from), to: near(row.rank) }] : []
  })
}

/** The scale at which the panel takes a fifth of the screen at most, and its first ten rows fit below `top`. */
export function panelScale(players: number, top: number, screen: { width: number; height: number }): number {
  const rows = Math.min(players, topRows) * topPitch + Math.min(Math.max(players - topRows, 0), 7) * pitch
  return Math.min((0.2 * screen.width) / 300, (screen.height - top) / (rows + 130))
}
