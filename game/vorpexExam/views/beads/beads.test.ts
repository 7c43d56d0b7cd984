import { expect, test } from 'vitest'
import { placeOptions, placeRow } from '#shared/abacus/placing'
import { generateSeed, seededRandom } from '../../model/seeds.ts'
import { boardShapes, placeColumn } from './placing.ts'
import { splitBeadQuestion } from './slices.ts'

test.each([
  ['305', '1', ['300', '005']],
  ['305', '2', ['005', '300']],
  ['-40', '1', ['-40']],
  ['0', '1', ['0']],
  ['12.5', '1', ['12.5']],
  [' 7 ', '1', ['7']],
  ['', '1', []],
])('"%s" digit by digit in order %s', (number, order, items) => {
  expect(splitBeadQuestion(number, order)).toEqual(items)
})

test('the mixed order is the same on every device', () => {
  const seed = generateSeed('12_3_1')
  expect(seed).toBe(1451886599)
  expect(splitBeadQuestion('1234', '3', seededRandom(seed))).toEqual(['1000', '0200', '0004', '0030'])
})

test('options stand at equal gaps, and shrink before their beams meet', () => {
  const option = { contentWidth: 402, spaceLeft: 100, spaceRight: 50 }
  expect(placeOptions([option, option, option], 1920)).toEqual({ scale: 1, xs: [178.5, 759, 1339.5] })
  const { scale, xs } = placeOptions([option, option, option, option], 1440)
  expect(xs[0]).toBeGreaterThan(100 * scale)
  expect(xs[1] - xs[0]).toBeGreaterThan(552 * scale)
})

test.each([
  ['12', '12,7,37', '2/0 2/0 2/0'],
  ['1234', '1234,10000', '4/0 5/0'],
  ['1.5', '1.5,4', '3/1 3/1'],
  ['1.5', '1.5,3.75', '3/1 4/2'],
  ['2', '2,2.5', '2/0 3/1'],
])('rods and decimals of the boards from %s on, for the totals %s', (first, totals, shapes) => {
  const found = boardShapes(first, totals.split(',')).map(({ rods, decimals }) => `${rods}/${decimals}`)
  expect(found.join(' ')).toBe(shapes)
})

test('a row scrolls only when it is too wide, and never to the right of its start', () => {
  expect(placeRow(1638, 3, 1920)).toEqual({ x: 101, lowest: 101 })
  expect(placeRow(4000, 4, 1920)).toEqual({ x: 0, lowest: -1710 })
  const { x, lowest } = placeRow(1930, 3, 1920)
  expect(lowest).toBe(x)
})

test('a wanted size bounds a fixed column, and multiplies a scrolling one', () => {
  const column = { width: 2000, height: 600, free: 1000, viewHeight: 1080, size: 0.8 }
  expect(placeColumn({ ...column, isScrolling: false })).toEqual({ right: 1000, scale: 0.5 })
  expect(placeColumn({ ...column, isScrolling: true }).scale).toBe(0.4)
  expect(placeColumn({ ...column, width: 400, height: 1800, isScrolling: false })).toEqual({
    right: 700,
    scale: 0.5,
  })
})
