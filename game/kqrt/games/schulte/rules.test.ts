/*
 * Checks the pure rules of the honeycomb and the keypad without a stage. The lattice tests cover
 * cell counts, positions, scaling, tap order and hit areas; the keypad test feeds keys one by one
 * through the edits and compares the final entry.
 */
import { expect, test } from 'vitest'
import { type Edit, emptyEntry, normalised, withDigit, withMinus, withoutLast, withPoint } from './entry.ts'
import { fitted, isInHexagon, type Level, lvlConfig, orderNumbers, placesOf } from './lattice.ts'

const places = (level: number) => placesOf(lvlConfig[level] as Level, 200)

test('the levels have their numbers of cells, the first in a zigzag and the fourth as a hexagon', () => {
  // A level's count is its grid less the empty places: the fourth has 5 times 9 less 20, which is
  // 25.
  expect([...lvlConfig.keys()].map(level => places(level).length)).toEqual([4, 9, 16, 25, 36, 4, 9, 16, 18])
  expect(places(0).map(({ x, y }) => `${x.toFixed(2)} ${y}`)).toEqual([
    '0.00 150',
    '259.81 0',
    '519.62 150',
    '779.42 0',
  ])
  expect(
    places(3)
      .map(({ column }) => column)
      .join(''),
  ).toBe('0112223333444445555666778')
})

test.each([
  [1920, 0.64],
  [1440, 0.64 * 0.95 ** 4],
])('36 cells fit a stage %i wide, in its middle', (width, scale) => {
  const { scaleX, x, y } = fitted({ width: 2424, height: 1350 }, { width, height: 1080 })
  expect(scaleX).toBeCloseTo(scale)
  // Twice the margin plus the scaled size equals the stage only if both margins are equal.
  expect([2 * x + 2424 * scaleX, 2 * y + 1350 * scaleX].map(Math.round)).toEqual([width, 1080])
})

test('cells are tapped in the order of their numbers, up or down', () => {
  expect(orderNumbers([12, 9, 11, 10], false)).toEqual([4, 1, 3, 2])
  expect(orderNumbers([12, 9, 11, 10], true)).toEqual([1, 4, 2, 3])
})

test("the corners of a cell's rectangle belong to its neighbours", () => {
  const isIn = (x: number, y: number) => isInHexagon({ x, y }, { width: 346, height: 300 })
  // The point (40, 40) gives about 0.77 + 0.37, more than 1, and lies outside; (10, 150) gives
  // 0.94 and lies inside.
  expect([isIn(10, 150), isIn(100, 5), isIn(40, 40), isIn(310, 270)]).toEqual([true, true, false, false])
})

const edits: Record<string, Edit> = { '.': withPoint, '-': withMinus, '<': withoutLast }

test.each([
  ['1234', '1,234', '1234'],
  ['05', '05', '5'],
  ['057', '57', '57'],
  ['.5.', '0.5', '0.5'],
  ['12.305', '12.305', '12.305'],
  ['-.5', '-0.5', '-0.5'],
  ['-3-', '3', '3'],
  ['-5<', '', '0'],
  ['.0000001', '0.0000001', '0.0000001'],
  ['1'.repeat(33), `1${',111'.repeat(10)}`, '1'.repeat(31)],
])('the keys %s show "%s" and mean %s', (keys, display, val) => {
  let entry = emptyEntry
  for (const key of keys) {
    const next = (edits[key] ?? withDigit(Number(key)))(entry)
    // Normalising after each key matters for the next one: after "05" val is "5", so a 7 makes
    // "57". An ignored key leaves the entry as it was.
    if (next) entry = { ...next, val: normalised(next.val) }
  }
  expect(entry).toEqual({ display, val })
})
