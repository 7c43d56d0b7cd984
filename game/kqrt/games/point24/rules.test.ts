/*
 * Checks the rules of the 24 game with plain objects in place of tiles: the board's measures, the
 * pairs that make 24, the shuffle, and how tiles enter and fall.
 */
import { expect, test } from 'vitest'
import { enteringColumn, fall, geometryOf, itemOf, makes24, newCounters, shuffled } from './rules.ts'

const board = geometryOf(1920, 1080)

test('the board of a 16:9 stage', () => {
  expect(board).toMatchObject({ pitch: 190, side: 173, labelSize: 87, burstScale: 1.26 })
  // Ten columns of 190 leave 20 of 1920, so 10 on the left; a tile of 173 sits 8.5 further in, at
  // 18.5.
  expect([board.columnX(0), board.columnX(1), board.slotY(0), board.slotY(4)]).toEqual([18.5, 208.5, 765, 5])
})

// One case for each of 19 + 5, 30 - 6, 8 × 3 and 72 / 3; 73 / 3 must not be rounded to 24.
test.each([
  [19, 5, true],
  [30, 6, true],
  [8, 3, true],
  [72, 3, true],
  [7, 3, false],
  [73, 3, false],
  [0, 0, false],
])('%i and %i make 24: %s', (hi, lo, isRight) => expect(makes24(hi, lo)).toBe(isRight))

test('the shuffle stays as it is: stored progress depends on it', () => {
  expect(shuffled([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])).toEqual([9, 2, 1, 5, 7, 8, 10, 4, 3, 6])
})

// "519-36" is 5 and 19 of item 36: it matches although the smaller number comes first, and is
// found before item 37.
test('a pair solves the first open item of its numbers, if there is one', () => {
  const open = ['1212-35', '519-36', '195-37', '222-38']
  expect([itemOf(open, 19, 5), itemOf(open, 12, 2)]).toEqual([{ at: 1, idx: 36 }, undefined])
})

/** Frame and column of each of twelve tiles that enters. */
function entries(gone: number[]): string[] {
  const pacing = { createFrame: 0, btnFrames: newCounters(), createIndexs: [], boxIndex: 0 }
  const entered: string[] = []
  for (let frame = 1; frame < 400; frame++) {
    const isWaiting = entered.length < 12 - gone.length
    const column = enteringColumn(pacing, {
      speed: 20,
      pitch: 190,
      isWaiting,
      isGone: index => gone.includes(index),
    })
    if (column !== undefined) entered.push(`${frame}:${column}`)
  }
  return entered
}

test('tiles enter 17 frames apart, column by column, and those that are gone leave their turns empty', () => {
  const all = Array.from({ length: 12 }, (_, k) => `${26 + 17 * k}:${k % 10}`)
  // The first tile enters at frame 26, the eleventh at 196 in column 0 again.
  expect(entries([])).toEqual(all)
  expect(entries([2, 10])).toEqual(all.filter((_, k) => k !== 1 && k !== 9))
})

test('tiles stack up in their columns and stop exactly on their slots', () => {
  const tiles = [
    { x: 0, y: -173 },
    { x: 0, y: 300 },
    { x: 190, y: -173 },
  ]
  // 60 frames of 20.1 are more than the 938 units to the lowest slot, and no whole number of steps
  // ends there.
  for (let frame = 0; frame < 60; frame++) fall(tiles, 20.1, board)
  expect(tiles.map(({ y }) => y)).toEqual([575, 765, 765])
})
