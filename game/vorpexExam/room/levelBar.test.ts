/*
 * Checks single movements of the level bar, whose full width is 650.
 */
import { expect, test } from 'vitest'
import { barStep } from './levelBar.ts'

// From 1900 the bar stops at the title of 2000 although 2050 is due; the rest is a second step,
// which starts from 0 again.
test.each([
  ['within a title', 100, 150, [325, 487.5, 150, false]],
  ['no further than a new title', 1900, 2050, [568.75, 650, 2000, true]],
  ['on from a new title', 2000, 2050, [0, 32.5, 2050, false]],
  ['in one go from below the first title', -10, 290, [0, 650, 290, false]],
  ['exactly to a new title', 1900, 2000, [568.75, 650, 2000, true]],
  ['to the last title', 159_000, 162_000, [633.75, 650, 160_000, true]],
  ['past the last title', 160_000, 162_000, [0, 650, 162_000, false]],
])('the bar moves %s', (_, start, end, expected) => {
  const { from, to, score, isLevelUp } = barStep(start, end)
  expect([from, to, score, isLevelUp]).toEqual(expected)
})
