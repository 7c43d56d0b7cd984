import type { RankPushEntry, RoundPlayer, RoundResultEntry } from '#common/wire/room'
import type { RankRow, Student } from '../../state/round.ts'

/** The ranking at the start, or as a student who comes back finds it. */
export function initRank(students: readonly Student[], booked: readonly RoundPlayer[]): RankRow[] {
  const rows = students.map(({ mobile: _, ...student }): RankRow => {
    const { score = 0, qright = 0, qwrong = 0, lastU = '' } = booked.find(isOf(student.id)) ?? {}
    return { ...student, rank: 0, right: qright, wrong: qwrong, score, lastU, qIndex: 0, action: [] }
  })
  return numbered(rows.sort((a, b) => a.id - b.id))
}

export const answeredBy = ({ right, wrong }: Pick<RankRow, 'right' | 'wrong'>): number => right + wrong

export const isOf =
  (id: number) =>
  ({ uuserId }: RoundPlayer): boolean =>
    uuserId === id

/** Takes the room's ranking over into the rows. */
export function applyRanking(
  rows: readonly RankRow[],
  entries: readonly (RankPushEntry | RoundResultEntry)[],
): void {
  const byId = new Map(rows.map(row => [row.id, row]))
  for (const [sort, { userId, qright, qwrong, lastU, score, ...more }] of entries.entries()) {
    const row = byId.get(userId)
    if (!row) continue
    Object.assign(row, { right: qright, wrong: qwrong, lastU, score, sort })
    if ('i' in more) row.qIndex = more.i
    if ('usetime' in more) row.usetime = more.usetime
  }
}

/** By points, then by answers given, then by the earlier answer. */
function byMerit(a: RankRow, b: RankRow): number {
  const earlier = a.lastModifyTime && b.lastModifyTime ? a.lastModifyTime - b.lastModifyTime : 0
  return b.score - a.score || answeredBy(b) - answeredBy(a) || earlier || a.id - b.id
}

/** Best first, with their places. The room's own order goes before merit among all rows that it has told of. */
export function ranked(rows: readonly RankRow[]): RankRow[] {
  const told = rows.filter(({ sort }) => sort !== undefined)
  const others = rows.filter(({ sort }) => sort === undefined).sort(byMerit)
  told.sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0) || byMerit(a, b))
  const all: RankRow[] = []
  for (const row of told) {
    while (others[0] && byMerit(others[0], row) < 0) all.push(...others.splice(0, 1))
    all.push(row)
  }
  return numbered([...all, ...others])
}

function numbered(rows: RankRow[]): RankRow[] {
  for (const [index, row] of rows.entries()) row.rank = index + 1
  return rows
}
