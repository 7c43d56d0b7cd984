/*
 * The tests cover the geometry of the live ranking, the moves of its rows and the separate rows of
 * the end screen. Expected places and scales are written out as numbers, so changing a pitch or
 * size in the layout means working them out again.
 */
import { expect, test } from 'vitest'
import { nobody } from '../../state/ranking.ts'
import type { RankRow } from '../../state/round.ts'
import { finalRows } from './finalRanking.ts'
import { panelScale, placeOf, rankMoves, rowColor, spanInView } from './rankPlaces.ts'

const row = (id: number, rank: number, more: Partial<RankRow> = {}): RankRow => ({
  ...nobody,
  id,
  rank,
  group: 1,
  ...more,
})

// Rank 4 follows three large rows of 65, so it stands at 195; rank 14 is ten steps of 60 further,
// at 795. With teams all steps are 63.
test.each([
  [1, false, 0, 1, '#be9a00'],
  [3, false, 130, 1, '#18a6a6'],
  [4, false, 195, 0.9, '#29a618'],
  [14, false, 795, 0.9, '#29a618'],
  [4, true, 189, 1, '#F44336'],
])('the row of rank %i (teams: %s) stands at %i, %f large, in %s', (rank, hasTeams, y, scale, color) => {
  expect(placeOf(rank, hasTeams)).toEqual({ y, scale })
  expect(rowColor({ rank, group: 12 }, hasTeams)).toBe(color)
})

test('a teacher gets all rows that are in view', () => {
  // This gives ranks 93 to 115. The span may be too wide but never too narrow, so only its outer
  // neighbours are checked.
  const [first, last] = spanInView(6000, 800)
  for (const rank of [first - 1, last + 1]) {
    const { y, scale } = placeOf(rank, false)
    expect(y + 50 * scale <= 6000 || y >= 6800, `rank ${rank}`).toBe(true)
  }
})

test('rows that come into view or leave it move over its edge, those never seen not at all', () => {
  // Rank 15 stands for everything below the span: player 3 enters from there instead of from 90.
  // Player 5 has no earlier rank and starts where he belongs.
  const before = new Map([
    [1, 1],
    [2, 14],
    [3, 90],
    [4, 50],
  ])
  const moves = rankMoves([row(3, 1), row(1, 2), row(2, 40), row(4, 60), row(5, 3)], before, [1, 14])
  expect(moves.map(({ row, from, to }) => [row.id, from, to])).toEqual([
    [3, 15, 1],
    [1, 1, 2],
    [2, 14, 15],
    [5, 3, 3],
  ])
})

// Width limits the second case, 0.2 * 1440 / 300; height limits the first, 840 / (615 + 130).
test.each([
  [20, 1920, 1.1275],
  [3, 1440, 0.96],
])('the panel of %i players fits a screen %i wide', (players, width, scale) => {
  expect(panelScale(players, 240, { width, height: 1080 })).toBeCloseTo(scale, 3)
})

test('the rows at the end have ranks and times of their own, and leave the live ones as they are', () => {
  // A time of 0 is a time of his own and must not be replaced by the whole round's 60000.
  const live = [row(1, 1, { score: 10 }), row(2, 2, { score: 20, usetime: 0 })]
  const rows = finalRows(live, { starttime: 1000, endtime: 61000 })
  expect(rows.map(({ id, rank, usetime }) => [id, rank, usetime])).toEqual([
    [2, 1, 0],
    [1, 2, 60000],
  ])
  expect(live.map(({ id, rank }) => [id, rank])).toEqual([
    [1, 1],
    [2, 2],
  ])
  expect(finalRows(live, { starttime: 0, endtime: 61000 })[1].usetime).toBeUndefined()
})
