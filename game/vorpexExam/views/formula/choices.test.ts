/*
 * Pins down how encoded questions become readable texts in both modes, and when a choice counts as
 * right.
 */
import { expect, test } from 'vitest'
import { choiceAnswer, getAnswerArr } from './choices.ts'

const encoded = (list: string[]) => encodeURIComponent(JSON.stringify(list))

test('a sum is shown with rules to choose from, and a rule with sums', () => {
  // Here each option is encoded by itself, whereas `a` is encoded as a whole list. An unknown rule
  // gives an empty text.
  const o = JSON.stringify(['+1=+5-4', 'unknown'].map(encodeURIComponent))
  expect(getAnswerArr({ q: '1200,-3,4', a: encoded(['+1=+5-4']), o }, 'formula')).toEqual({
    question: '1,200-3+4',
    options: ['+1下9', ''],
    right: ['+1下9'],
  })
  expect(getAnswerArr({ q: '-', a: encoded(['4,-1']), o: '["3,1","4,-1"]' }, '')).toEqual({
    question: '直减',
    options: ['3+1', '4-1'],
    right: ['4-1'],
  })
})

test('a choice is right only with all right options and no other', () => {
  // The first choice has the right options in another order.
  const verdicts = [['b', 'a'], ['a'], ['a', 'b', 'c']].map(
    ua => JSON.parse(choiceAnswer(ua, ['a', 'b'])).isRight,
  )
  expect(verdicts).toEqual([true, false, false])
})
