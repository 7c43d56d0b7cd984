/*
 * Checks the layout, the swap plans and the presets without a stage. Since plans are random, the
 * main test replays many of them on its own copy of the board and records the extremes it sees.
 */
import { expect, test } from 'vitest'
import { GameDataBBT } from './GameDataBBT.ts'
import { drawLabels, gridOf, planSwaps } from './shuffle.ts'

// Three rows are 3 * 250 + 2 * 120 = 990 high and have 1080 - 150 = 930 to fit in, which is 0.939,
// cut to 0.93.
test.each([
  [3, 3, 1920, 0.93],
  [4, 4, 1920, 0.68],
  [4, 1, 1440, 0.94],
  [5, 1, 1920, 1],
])('%i by %i boxes on a stage %i wide have the scale %d', (columns, rows, width, scale) => {
  expect(gridOf(columns, rows, { width, height: 1080 }).scale).toBe(scale)
})

// `most` is the largest number of swaps in one step and `reach` the farthest a box goes in columns
// or rows. Only a single line on a single row may swap boxes that aren't neighbours.
test.each([
  { columns: 4, rows: 1, lines: 1, most: 1, reach: 3 },
  { columns: 4, rows: 1, lines: 4, most: 2, reach: 1 },
  { columns: 3, rows: 2, lines: 4, most: 3, reach: 1 },
  { columns: 3, rows: 3, lines: 4, most: 4, reach: 1 },
])(
  '$columns by $rows boxes on $lines lines: the prize moves through the first half, no box twice in a step',
  ({ columns, rows, lines, most, reach }) => {
    const seen = { most: 0, reach: 0 }
    for (let game = 0; game < 50; game++) {
      const standing = drawLabels(columns * rows)
      const lists = planSwaps(standing, rows, 15, lines)
      for (let step = 0; step < 15; step++) {
        const pairs = lists.map(list => list[step]).filter(pair => pair !== undefined)
        // Half of 15 steps is 7.5, so the first line must carry the prize in steps 0 to 7.
        if (step < 8) expect(lists[0][step]).toContain(0)
        expect(new Set(pairs.flat()).size).toBe(2 * pairs.length)
        seen.most = Math.max(seen.most, pairs.length)
        for (const [one, other] of pairs) {
          const [a, b] = [standing.indexOf(one), standing.indexOf(other)]
          seen.reach = Math.max(
            seen.reach,
            Math.abs(Math.floor(a / rows) - Math.floor(b / rows)),
            Math.abs((a % rows) - (b % rows)),
          )
          standing[a] = other
          standing[b] = one
        }
      }
    }
    // Equality needs the extremes to turn up as well as not be exceeded, hence the 50 games.
    expect(seen).toEqual({ most, reach })
  },
)

test('a single box has no swaps', () => expect(planSwaps([0], 1, 2, 1)).toEqual([[undefined, undefined]]))

test('the presets are read by difficulty and level', () => {
  const { diff1, diff3 } = GameDataBBT.inst.$_configs
  expect([diff1[0], diff3[24]]).toEqual([{}, { xrepeat: 5, yrepeat: 4, steps: 50, mills: 100, lines: 4 }])
})
