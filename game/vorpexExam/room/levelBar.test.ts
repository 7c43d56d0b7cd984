import { expect, test } from 'vitest'
import { barSteps } from './levelBar.ts'

test.each([
  ['within a title', 100, 50, [[325, 487.5, 150, false]]],
  [
    'past a new title',
    1900,
    150,
    [
      [568.75, 650, 2000, true],
      [0, 32.5, 2050, false],
    ],
  ],
  ['not at all for a loss', 100, -50, []],
  ['in one go from below the first title', -10, 300, [[0, 650, 290, false]]],
  ['exactly to a new title', 1900, 100, [[568.75, 650, 2000, true]]],
  [
    'past the last title',
    159_000,
    3000,
    [
      [633.75, 650, 160_000, true],
      [0, 650, 162_000, false],
    ],
  ],
])('the bar moves %s', (_, start, won, expected) => {
  const steps = barSteps(start, won).map(({ from, to, score, isLevelUp }) => [from, to, score, isLevelUp])
  expect(steps).toEqual(expected)
})
