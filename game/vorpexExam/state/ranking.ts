/** The live ranking: its order, and every way in which it and its rows change. */
import type { RoleChoice } from '#common/wire/castle'
import { type RankPushEntry, type RoundPlayer, type RoundResultEntry, readResults } from '#common/wire/room'
import { $_USER, type RankRow, type Student, StudentRankList } from './round.ts'

/** The row of a free place. */
export const nobody: RankRow = {
  id: 0,
  rank: 0,
  name: '',
  avatar: '',
  robot: '',
  group: 0,
  groupName: '',
  right: 0,
  wrong: 0,
  score: 0,
  action: [],
  lastU: '',
  qIndex: 0,
}

const change = (row: RankRow, members: Partial<RankRow>): void => void Object.assign(row, members)

/** The list itself stays, for the widgets that hold it. */
export function fillRanking(rows: readonly RankRow[]): void {
  Object.assign(StudentRankList, rows, { length: rows.length })
}

export const rankRow = (userId = $_USER.id): RankRow | undefined =>
  StudentRankList.find(({ id }) => id === userId)

/** The ranking at the start, or as a student who comes back finds it. */
export function initRank(students: readonly Student[], booked: readonly RoundPlayer[]): RankRow[] {
  const rows = students.map(({ mobile: _, ...student }): RankRow => {
    const player = booked.find(isOf(student.id))
    const { score = 0, qright = 0, qwrong = 0, lastU = '', results = '' } = player ?? {}
    const qIndex = readResults(results).at(-1)?.i ?? 0
    return { ...student, rank: 0, right: qright, wrong: qwrong, score, lastU, qIndex, action: [] }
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
    change(row, { right: qright, wrong: qwrong, lastU, score, sort })
    if ('i' in more) change(row, { qIndex: more.i })
    if ('usetime' in more) change(row, { usetime: more.usetime })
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
  for (const [index, row] of rows.entries()) change(row, { rank: index + 1 })
  return rows
}

export const orderRanking = (): void => fillRanking(ranked(StudentRankList))

export function resetScores(rows: readonly RankRow[]): void {
  for (const row of rows) change(row, { score: 0 })
}

// A practice

type Action = RankRow['action'][number]
type LastAnswer = Pick<RankRow, 'lastU' | 'qIndex'>

/** The own player's answer; it counts for the place once `countActions` has come to it. */
export function bookAnswer(row: RankRow, points: number, action: Action, last: LastAnswer): void {
  change(row, { action: [...row.action, action], score: row.score + points, ...last })
}

/** What a robot has answered and will answer. */
export const planActions = (row: RankRow, action: RankRow['action']): void => change(row, { action })

/** Brings a row's counts up to the answers given until a moment. */
export function countActions(row: RankRow, until: number): void {
  for (const { a, t } of row.action.slice(answeredBy(row))) {
    if (t > until) return
    change(row, a === 'T' ? { right: row.right + 1 } : { wrong: row.wrong + 1 })
    change(row, { lastModifyTime: t })
  }
}

// The castle game

export function takeRole({ userId, roleId, pointId }: RoleChoice): void {
  const row = rankRow(userId)
  if (row) change(row, { gameInfo: { roleId, pointId } })
}
