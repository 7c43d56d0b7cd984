/*
 * Checks `nextStep` as a table: each row gives a situation, a plan and the step expected, or
 * undefined where the room has to wait. The function keeps no state, so each row stands alone and
 * changes only the fields it is about.
 */
import { expect, it } from 'vitest'
import { normalPace as pace } from '../pace.ts'
import { nextStep, type Situation, type Step } from './course.ts'
import { timed, untimed } from './kinds.ts'

/**
 * Without a status the default branch decides, which also serves FINISHED and DESTORY. An optional
 * field left out means that its condition does not hold now.
 */
const before: Situation = { status: undefined, startedAt: 0, warnedAt: 0, teacher: false, gathered: false }
const init: Situation = { ...before, status: 'INIT', gathered: true }
/**
 * The start is not 0, so the expected times show that it counts: 10,000 + 180,000 − 5,000 =
 * 185,000 for three minutes, and 905,000 for the quarter of an hour.
 */
const running: Situation = { ...before, status: 'RUNNING', startedAt: 10_000 }
const over: Situation = { ...before, status: 'FINISHED' }

const threeMinutes = { kind: timed(3) }
/**
 * Here `done` can bring the warning forward, because the earliest of the three candidate times
 * wins.
 */
const openEnd = { kind: untimed(5) }

it.each<[what: string, Situation, { kind: typeof openEnd.kind; byHand?: boolean }, Step | undefined]>([
  [
    'an empty room gets its round at once',
    { ...before, empty: 5 },
    threeMinutes,
    { action: 'create', at: 5 },
  ],
  ['a room run by hand gets none', { ...before, empty: 5 }, { ...threeMinutes, byHand: true }, undefined],
  ['a new round waits for a person', { ...init, gathered: false, empty: 5 }, threeMinutes, undefined],
  ['and for everybody to be ready', init, threeMinutes, undefined],
  ['it starts a second later', { ...init, ready: 100 }, threeMinutes, { action: 'start', at: 1100 }],
  ['unless a teacher decides', { ...init, ready: 100, teacher: true }, threeMinutes, undefined],
  ['classmates leave an empty hall', { ...init, empty: 0 }, threeMinutes, { action: 'disperse', at: 30_000 }],
  ['the warning comes 5 s before the end', running, threeMinutes, { action: 'warn', at: 185_000 }],
  [
    'a timed round ignores who is done',
    { ...running, done: 1 },
    threeMinutes,
    { action: 'warn', at: 185_000 },
  ],
  ['an untimed one ends then', { ...running, done: 20_000 }, openEnd, { action: 'warn', at: 20_000 }],
  ['or after a quarter of an hour', running, openEnd, { action: 'warn', at: 905_000 }],
  ['a deserted round ends early', { ...running, empty: 50_000 }, openEnd, { action: 'warn', at: 80_000 }],
  [
    'the close follows the warning by 5 s',
    { ...running, status: 'WILL_BE_CLOSED', warnedAt: 70 },
    openEnd,
    { action: 'close', at: 5070 },
  ],
  ['the end screen is left in peace', over, threeMinutes, undefined],
  [
    'the next round comes 12 s after a return',
    { ...over, returned: 3 },
    openEnd,
    { action: 'create', at: 12_003 },
  ],
  ['or at once when all have gone', { ...over, returned: 3, empty: 9 }, openEnd, { action: 'create', at: 9 }],
  [
    'a teacher creates it himself',
    { ...over, status: 'DESTORY', returned: 3, teacher: true },
    openEnd,
    undefined,
  ],
])('%s', (_, situation, plan, step) => {
  // Times are exact sums with the normal pace: a return at 3 plus a pause of 12,000 gives 12,003.
  expect(nextStep(situation, plan, pace)).toEqual(step)
})
