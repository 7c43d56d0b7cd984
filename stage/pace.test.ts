/*
 * Feeds `Pace` with made-up frame times and counts those it lets through.
 */
import { expect, test } from 'vitest'
import { Pace } from './pace.ts'

/** Frames let through in ten seconds on a display of so many hertz. */
function framesOn(hertz: number, jitter = 0): number {
  const pace = new Pace()
  let count = 0
  for (let i = 0; i < hertz * 10; i++) {
    // Each odd frame comes late by the jitter, so the gaps are uneven.
    if (pace.due((i * 1000) / hertz + (i % 2) * jitter)) count++
  }
  return count
}

test.each([
  [30, 0, 300],
  [60, 0, 600],
  [60, 1.5, 600],
  [75, 0, 600],
  [90, 0, 600],
  [120, 0, 600],
  [144, 0, 600],
  [240, 0, 600],
])('a display of %i Hz with %d ms jitter gives %i ticks in 10 s', (hertz, jitter, ticks) => {
  expect(Math.abs(framesOn(hertz, jitter) - ticks)).toBeLessThanOrEqual(1)
})

test('a pause is not caught up', () => {
  const pace = new Pace()
  pace.due(0)
  // 5000 starts the rhythm anew with the next frame due at 5016.7, so 5004 and 5008 are refused.
  expect([5000, 5004, 5008, 5017].map(now => pace.due(now))).toEqual([true, false, false, true])
})
