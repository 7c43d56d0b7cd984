/*
 * Checks how a sum is written out, how long it moves and where a long row breaks, each with plain
 * values and no view.
 */
import { expect, test } from 'vitest'
import { bandArea, breakRow, moveTime, spaced, sumText } from './sum.ts'

test.each([
  ['minus', '1234,-567,89', false, '1,234\n-567\n89'],
  ['minus', '1234,-567,89', true, '1,234-567+89'],
  ['compare', '-5,3', false, '-5+3'],
  ['multiply', '1200,*34,/2', false, '1,200×34÷2 ='],
])('%s of %s is written out', (t, q, isHorizontal, text) => {
  expect(sumText({ t, qa: q.split(',') }, isHorizontal).text).toBe(text)
})

// The band is 1920 - 748 = 1172 wide. A column goes 1 + 300 / 1080 ways, about 1.278, so speed 50
// takes 2556 ms, and slowing multiplies by the ways again: 3265.
test.each([
  [{ speed: 50, isHorizontal: false }, false, 2556],
  [{ speed: 50, isHorizontal: false }, true, 3265],
  [{ speed: 50, isHorizontal: true }, true, 3024],
  [{ speed: undefined, isHorizontal: false }, false, 6389],
  [{ speed: undefined, isHorizontal: true }, false, 5000],
  [{ speed: -1, isHorizontal: false }, true, -1],
  [{ speed: 0, isHorizontal: true }, false, -1],
])('a move at %o takes its time', (pace, slowsColumns, ms) => {
  const sum = { width: 600, height: 300 }
  expect(Math.round(moveTime({ time: 5000, ...pace }, bandArea(1920, 1080, 748), sum, slowsColumns))).toBe(ms)
})

test('a long row breaks before an operator, also where a number is longer than a line', () => {
  // The first line fills the 12 exactly; the last number is longer but stays whole.
  const lines = breakRow(spaced('-1,234+56-7+123,456,789,012'), line => line.length <= 12)
  expect(lines.map(line => line.replaceAll('\u00a0', ' '))).toEqual([
    '- 1,234 + 56',
    '- 7',
    '+ 123,456,789,012',
  ])
})
