/*
 * Plays the race between a room's full answer and a push that comes while it is awaited, on state
 * that the module keeps between cases.
 */
import { beforeEach, expect, test } from 'vitest'
import { catchUp, holdPushes, isComplete, releasePushes, takePush } from './roomQuestions.ts'
import { $_RANK } from './round.ts'

const block = (a: number) => ({ questions: [{ a: String(a) }], templates: { group: 'watch', id: 'watch' } })
const answer = (numbers: number[], servertime: number) => ({
  questions: JSON.stringify(numbers.map(block)),
  servertime,
})
const listed = () => $_RANK.questions.map(({ questions: [{ a }] }) => Number(a))

beforeEach(() => {
  // Must come before the list is emptied, since releasing appends what is still held.
  releasePushes()
  Object.assign($_RANK, { questions: [] })
})

// Block 3 is pushed at 20. An answer at 0 counts as later than any push, so its own 3 isn't
// doubled.
test.each([
  ['is older than what has come since', [1, 2], 10, true],
  ['was overtaken by what it knows already', [1, 2, 3], 30, true],
  ['comes from a copy that lacks what was sent before', [1, 2], 30, false],
  ['tells no time', [1, 2, 3], 0, true],
])('no question is lost or doubled when the answer %s', (_, numbers, time, complete) => {
  holdPushes()
  takePush({ blocks: [block(3)], time: 20 })
  expect(isComplete(answer(numbers, time))).toBe(complete)
  catchUp(answer(numbers, time))
  takePush({ blocks: [block(4)], time: 40 })
  expect(listed()).toEqual([1, 2, 3, 4])
})
