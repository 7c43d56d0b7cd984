/*
 * Runs right answers through `pointsFor`, with and without scores in the setting. The rows with a
 * score of 0 show that zero counts as a setting and doesn't fall through to the points by kind.
 */
import { expect, test } from 'vitest'
import { pointsFor } from './answers.ts'

// '7,1' with the answer 8 gets 10, since answer and question differ; '7' with 7 is mere reading
// and gets 2.
test.each([
  ['plus', '3,4', '7', {}, 10],
  ['plus,minus', '1,2', '3', {}, 10],
  ['a_clear_multiply', '3,*4', '12', {}, 5],
  ['divide', '6,2', '3', {}, 5],
  ['memory', '007', '007', {}, 2],
  ['number', '7', '7', {}, 2],
  ['number', '7,1', '8', {}, 10],
  ['divide3', '17,/5', '3', { score: 8 }, 8],
  ['multiply', '3,*4', '12', { score: 8, score2: 6 }, 6],
  ['minus', '4,-3', '1', { score: 8, score2: 6 }, 8],
  ['plus', '3,4', '7', { score: 0 }, 0],
  ['multiply', '3,*4', '12', { score: 8, score2: 0 }, 0],
])(
  'a right answer to %s %s = %s scores by its setting %o, else by its kind: %i',
  (t, q, a, scores, expected) => {
    expect(pointsFor({ t, q, a }, scores)).toBe(expected)
  },
)
