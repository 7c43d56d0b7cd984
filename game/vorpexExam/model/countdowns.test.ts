/*
 * Checks the reading and answering countdowns against fixed values, with no clock involved. An
 * answer time of -1 stands for no limit, while 0 means that the time is up.
 */
import { expect, test } from 'vitest'
import { hasReadingTime, phaseOf, remainingSeconds } from './countdowns.ts'

test.each([
  [100, 5000, 'reading'],
  [0, 5000, 'answering'],
  [0, 0, 'over'],
  [100, -1, 'reading'],
  [0, -1, 'read'],
])('%i ms to read and %i to answer: %s', (read, answer, phase) => expect(phaseOf(read, answer)).toBe(phase))

test('only what is read from the screen has a time to read', () => {
  const kinds = ['watch', 'watchBead', 'light', 'verticalMultiply', 'listen']
  // The group is the same for all five, so only the id decides.
  const timed = kinds.filter(id => hasReadingTime({ group: 'watch', id, readTimes: 3000 }))
  expect(timed).toEqual(['watch', 'watchBead', 'light'])
})

// Part seconds are dropped: 12,900 ms count as 12 s and leave 48. A start 500 ms ahead gives -1 s
// passed, which is held at 0.
test.each([
  ['before the start', 0, 60],
  ['after a while', 1_000_000 - 12_900, 48],
  ['long after the end', 1, 0],
  ['when the clocks differ', 1_000_500, 60],
])('a minute %s', (_, start, seconds) => expect(remainingSeconds(60, start, 1_000_000)).toBe(seconds))
