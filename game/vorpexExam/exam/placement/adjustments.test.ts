/*
 * Each row seeds the shared cache with parameters and a streak, then compares everything that
 * getParam returns.
 */
import { expect, test } from 'vitest'
import { $_AI_cache, freshAdjuster } from './adjusterCache.ts'
import { getParam } from './adjustments.ts'

// With `place1: 10` the target of 11 digits drops by 2 to 9, and 9 / 2 rounds to five two-digit
// numbers.
test.each([
  [{ levelId: 5 }, 2, { levelId: 5 }],
  [{ levelId: 5 }, 3, { levelId: 4 }],
  [{ levelId: 10 }, -3, { levelId: 10 }],
  [{ place: 3 }, -2, { place: 2 }],
  [{ op1: 10, op2: 2 }, 2, { op1: 10, op2: 3 }],
  [{ place2: 4 }, 1, { place2: 5 }],
  [{ place1: 10 }, 1, { place2: 5 }],
  [{ place2: 3 }, -1, { place1: 6 }],
  [{ place1: 2 }, -5, { place1: 2 }],
  [{ place1: 3, place3: 1 }, 1, { place1: 1, place2: 2, place3: 1 }],
])('%o becomes, after a streak of %d, %o', (qparams, streak, adjusted) => {
  const streaks = { continuityRightCount: Math.max(0, streak), continuityWrongCount: Math.max(0, -streak) }
  // Later sources win, so the fresh state comes first; its empty `lastQparms` makes getParam start
  // from the row's `qparams`.
  Object.assign($_AI_cache, freshAdjuster(), streaks, { qparams })
  expect(getParam()).toEqual(adjusted)
})
