/*
 * Checks the placement calculations by their rules where many inputs are possible, and by a table
 * where one value is sought.
 */
import { expect, test } from 'vitest'
import { digitsOf, drawTn, method__allocatePoints, method__mode_watch_calculateUnknown } from './placement.ts'

test('digits are spread without loss, over at least two numbers that are no wider than asked', () => {
  for (let digits = 2; digits <= 130; digits++) {
    for (let width = 1; width <= 20; width++) {
      for (const narrower of [0, 1, width]) {
        const counts = method__allocatePoints(digits, width, narrower)
        const numbers = counts.reduce((sum, count) => sum + count)
        expect([digitsOf(counts), numbers >= 2, counts.length]).toEqual([digits, true, width])
      }
    }
  }
})

// The complete rows fit first × third × fourth = second / 500, as in 5000 / 500 = 10. With nothing
// missing, or two values, the result is 0.
test.each([
  [[1, 5000, undefined, 1], 10],
  [[1.2, 6000, 10, undefined], 1],
  [[1, undefined, 2, 1], 1000],
  [[1, 1000, 2, 1], 0],
  [[undefined, 1000, 2, undefined], 0],
])('what is missing of %o is %d', (given, missing) => {
  expect(method__mode_watch_calculateUnknown(...given)).toBeCloseTo(missing)
})

test('both ends of a band of times are drawn, and nothing beyond', () => {
  const drawn = new Set(Array.from({ length: 500 }, () => drawTn(30_000)))
  // The comparison is exact, so a drawn value with a rounding remainder would fail.
  expect([...drawn].sort()).toEqual([0.3, 0.4, 0.5])
})
