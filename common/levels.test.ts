/*
 * Checks when the levels of a round begin and end, written in seconds as one line of start-end
 * pairs.
 */
import { expect, test } from 'vitest'
import { timetable } from './levels.ts'

const settings = { levelCount: 3, minute: 0, second: 0, rule1: 1, loopType: '' } as const
const level = (second: number, temCount = 1) => ({ levelName: '', minute: 0, second, temCount })

// After a first level that ends at 63, a rest of 10 seconds plus 1.5 for the name gives 74.5; a
// countdown gives 66 instead. Leaving at 20 moves the next start to 31.5.
test.each([
  [
    'a class takes all of each level, with a rest between them',
    10,
    [level(60), level(30)],
    [],
    '3-63 74.5-104.5',
  ],
  ['a level of several kinds begins with a countdown', 10, [level(60), level(30, 2)], [], '3-63 66-96'],
  ['without a length a rest takes three seconds', 0, [level(60), level(30)], [], '3-63 67.5-97.5'],
  ['who is through early goes on early', 10, [level(60), level(30)], [20_000], '3-20 31.5-61.5'],
  [
    'nobody knows the end of a level without a time',
    10,
    [level(0), level(30)],
    [],
    '3-Infinity Infinity-Infinity',
  ],
])('%s', (_, grassTime, set, left, expected) => {
  // `undefined` keeps the default opening of 3000, hence the 3 that begins each line.
  const times = timetable({ levelSettings: { ...settings, grassTime, set } }, undefined, left)
  expect(times.map(({ start, end }) => `${start / 1000}-${end / 1000}`).join(' ')).toBe(expected)
})
