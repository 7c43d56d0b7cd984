/*
 * Takes rows from `initRank` through changes to `ranked`, and checks places by rank and id.
 * `applyRanking` changes rows where they stand and moves none, so a new order shows only after
 * `ranked`.
 */
import { expect, test } from 'vitest'
import { applyRanking, initRank, ranked } from './ranking.ts'

/**
 * The 900 points must not reach a row: `initRank` takes scores from booked players alone.
 */
const student = (id: number) => ({
  id,
  name: `学生${id}`,
  avatar: '',
  score: 900,
  mobile: '',
  robot: '',
  group: 1,
  groupName: '',
})
const rows = () => initRank([12, 5, 9].map(student), [])
const order = (list: { id: number; rank: number }[]) => list.map(({ id, rank }) => [rank, id])
const pushed = { qright: 1, qwrong: 0, lastU: '7', i: 0 }

test('players start by their ids, without the points of other rounds', () => {
  expect(order(rows())).toEqual([
    [1, 5],
    [2, 9],
    [3, 12],
  ])
  expect(rows()[0]).toMatchObject({ score: 0, right: 0, wrong: 0 })
})

test('who comes back finds what was booked', () => {
  const booked = { online: 1, isReady: 1, qtotal: 3, results: '[]' }
  const list = initRank(
    [student(5)],
    [{ uuserId: 5, score: 20, qright: 2, qwrong: 1, lastU: '8', ...booked }],
  )
  expect(list).toMatchObject([{ score: 20, right: 2, wrong: 1, lastU: '8' }])
})

// Changes meet rows by index, and `rows()` is sorted by id: the first is for 5, the second for 9,
// the third for 12. In the last case 12 has no `sort`, but its 5 points beat the 0 of both rows
// that have one, so it goes first.
test.each([
  ['points', [{ score: 10 }, { score: 20 }, {}], [9, 5, 12]],
  ['then answers given', [{ right: 1 }, { wrong: 2 }, {}], [9, 5, 12]],
  [
    'then the earlier answer',
    [{ lastModifyTime: 9 }, { lastModifyTime: 8 }, { lastModifyTime: 7 }],
    [12, 9, 5],
  ],
  [
    "the room's order before all of them",
    [{ score: 9, sort: 2 }, { sort: 1 }, { score: 1, sort: 0 }],
    [12, 9, 5],
  ],
  ['one that the room has not told of, by its points', [{ sort: 0 }, { sort: 1 }, { score: 5 }], [12, 5, 9]],
])('order: %s', (_, changes, ids) => {
  const list = rows().map((row, i) => ({ ...row, ...changes[i] }))
  expect(ranked(list).map(({ id }) => id)).toEqual(ids)
})

test("the room's word fills the rows that it names", () => {
  const list = rows()
  // Id 77 has no row and is skipped, yet its index counts: 5 gets `sort` 2, not 1.
  applyRanking(list, [
    { userId: 12, score: 10, ...pushed },
    { userId: 77, score: 10, ...pushed },
    { userId: 5, qright: 0, qwrong: 1, lastU: '3', score: 0, usetime: 4000 },
  ])
  expect(order(ranked(list))).toEqual([
    [1, 12],
    [2, 5],
    [3, 9],
  ])
  expect(list.find(({ id }) => id === 5)).toMatchObject({ wrong: 1, lastU: '3', usetime: 4000, sort: 2 })
})
