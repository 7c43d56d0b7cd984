/*
 * Checks the arithmetic behind the views: sizes, spots, grid cells, honeycomb numbers and the list
 * of chapters go in as plain values, and the results are compared with worked figures. Where a
 * test hands in a source of random numbers, it is a constant one, so that the expected figures can
 * be worked out by hand. `scatter` gets none here, so its result is judged by rules instead.
 */
import { expect, test } from 'vitest'
import { ChapterSetsData } from '#shared/ChapterSetsData'
import { bandArea, largeScale, largeTop, stillScale } from '../model/sum.ts'
import { totalBoards } from './beads/rules.ts'
import { isCollision, scatter } from './clearScreen/scatter.ts'
import { fillersFor, lightingTime, schulteNumbers, schulteOf } from './honeycomb/rules.ts'
import { boxOf, cellsFor, innerFlight, outerFlight, randomSpot } from './light/paths.ts'

const view = { width: 1920, height: 1080 }
/**
 * The two ends of what `Math.random` can give; `high` stays under 1, so that `Math.floor(high() *
 * 13)` is 12 and not 13.
 */
const [low, high] = [() => 0, () => 0.9999]

test('a sum is fitted to the band beside the keypad', () => {
  const area = bandArea(1920, 1080, 748)
  // The width alone would allow 1072 / 400 = 2.68, but growth ends at 1.5.
  expect(largeScale(area, { width: 400, height: 360 })).toBe(1.5)
  expect(largeScale(area, { width: 1000, height: 800 })).toBe(1.072)
  expect(stillScale(area, { width: 1072, height: 100 })).toBe(1)
  expect(2000 * stillScale(area, { width: 2000, height: 100 })).toBe(1072)
})

test('a column for the abacus begins under the header, however many numbers it has', () => {
  const area = bandArea(1920, 1080, 748)
  const places = [4, 5, 15].map(numbers => {
    const height = 120 * numbers
    const drawn = height * largeScale(area, { width: 300, height })
    return [largeTop(area, drawn), Math.round(largeTop(area, drawn) + drawn)]
  })
  // Four numbers are 480 high, drawn 720 at scale 1.5 and centred on 1080. Five and fifteen both
  // fill 142 to 1030, since centring 888 would begin at 96.
  expect(places).toEqual([
    [180, 900],
    [142, 1030],
    [142, 1030],
  ])
})

test('a flashed number keeps its margins, whatever is drawn', () => {
  const box = boxOf(4, 250)
  // The box is 600 by 250, which leaves 1320 by 830 free, and 250 is kept at either end: 1320 -
  // 250 = 1070.
  expect([low, high].map(random => randomSpot(box, view, random))).toEqual([
    { x: 250, y: 250 },
    { x: 1070, y: 580 },
  ])
  const long = boxOf(7, 300)
  expect([low, high].map(random => innerFlight(long, view, random).to)).toEqual([
    { x: 530, y: 590 },
    { x: 50, y: 75 },
  ])
  expect(outerFlight(long, view, low)).toEqual({ from: { x: 1920, y: 0 }, to: { x: 330, y: 390 } })
})

// With `high` the three digits stand in a column, a minus forces a row, and 13 characters exceed
// the limit of 12 even where 14 columns would hold them.
test.each([
  ['123', 13, '12,2 12,3 12,4'],
  ['-25', 13, '9,5 10,5 11,5'],
  ['12345', 5, '0,5 1,5 2,5 3,5 4,5'],
  ['3.5', 13, ''],
  ['1234567890', 9, ''],
  ['1234567890123', 14, ''],
])('%s in a grid of %i columns', (digits, columns, cells) => {
  expect(
    cellsFor(digits, columns, 6, high)
      .map(({ x, y }) => `${x},${y}`)
      .join(' '),
  ).toBe(cells)
})

test.each([
  ['3', '3,7', '2.0 2.0'],
  ['1.5', '1.5,3.5', '3.1 3.1'],
  ['1.25', '1.25,4,12', '4.2 3.2 4.2'],
  ['1', '1,3.5,10', '2.0 3.1 3.1'],
])('after %s the totals %s have the boards %s (rods.decimals)', (first, totals, boards) => {
  const shapes = totalBoards(first, totals.split(','))
  expect(shapes.map(({ rods, decimals }) => `${rods}.${decimals}`).join(' ')).toBe(boards)
})

test('scattered sums stay on the board and off each other', () => {
  const items = [0, 1, 2, 3, 4].map(slot => ({ x: 204 * slot, y: 0, width: 200, height: 270 }))
  scatter(items, { width: 1022, height: 830 })
  expect(items.some(({ y }) => y > 0)).toBe(true)
  for (const a of items) {
    expect(a.x + a.width <= 1022 && a.y + a.height <= 830).toBe(true)
    // A sum collides with itself, so finding just itself means that it touches no other.
    expect(items.filter(b => isCollision(a.x, a.y, 200, 270, b.x, b.y, 200, 270))).toEqual([a])
  }
})

test('the honeycombs', () => {
  expect(['CB', 'C', 'D', 'A'].map(name => Object.keys(schulteOf(name).data).length)).toEqual([9, 16, 18, 4])
  expect([0, 0.55, 0.65, 0.95].map(draw => schulteNumbers(4, () => draw)[0])).toEqual([1, 6, 2, 5])
  expect(schulteNumbers(9, high)[0]).toBe(1)
  expect([[-5], [7, 120, -33]].map(operands => fillersFor(operands, 1, high)[0])).toEqual([99, 999])
  const stored = [{ value: 2, active: true }, { value: '0.5', active: true }, { value: 3 }]
  // Two gears are active; the later one gives the time, 0.5 s, though it is stored as text.
  expect([stored, [], 'broken'].map(lightingTime)).toEqual([500, 1000, 1000])
})

test('the chapters stand in the order of the course', () => {
  const types = ChapterSetsData.data.map(({ type }) => type)
  expect(new Set(types).size).toBe(95)
  expect([3, 10, 11, 28, 29, 36, 38, 44, 45, 56, 62, 94].map(k => types[k])).toEqual([
    ...['+1=+5-4', '-4=-5+1', '+1=+10-9', '-9=-10+1', '6-9:+9', '6-9:-6', '40-50:6-9:+', '100-90:6-9:-'],
    ...['level_cn2017-10-plus', 'level_cn2017-6-divide', 'level_cn2017-5-decimal_minus'],
    'level_cn2017-1-decimal_divide',
  ])
})
