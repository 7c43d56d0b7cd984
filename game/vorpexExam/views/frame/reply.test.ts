/*
 * Runs key sequences through `typed` to check the reply text they build, and passes replies
 * through `shown` and `plain` to check the separators. JSON settings go through `readInputOrder`
 * into `isFromLow`, so reading and choosing are tested together. Nothing is shared between the
 * cases.
 */
import { expect, test } from 'vitest'
import { plain, shown, type TypingKey, typed } from '#shared/keypad/replyText'
import { answerHint } from './answerHint.ts'
import { isFromLow, readInputOrder } from './inputOrder.ts'

/**
 * Folds the keys, separated by spaces, into a reply that starts empty, as a student's taps would.
 */
const type = (keys: string, isFromLow: boolean, hasRemainder = false) =>
  keys.split(' ').reduce((reply, key) => typed(reply, key as TypingKey, { isFromLow, hasRemainder }), '')

// A second minus takes the first back, and deleting the only digit takes its sign along. From the
// units up each digit goes in front, so 1 2 3 gives 321.
test.each([
  ['1 2 3 4', false, '1234'],
  ['1 2 3 4 del', false, '123'],
  ['5 minus minus', false, '5'],
  ['5 minus del', false, ''],
  ['1 2 clear 7', false, '7'],
  ['1 2 3', true, '321'],
  ['1 2 3 4 minus', true, '-4321'],
  ['1 minus 2 . 3', true, '-3.21'],
  ['1 2 3 4 minus del', true, '4321'],
])('the keys %s, from the units up: %s, give %s', (keys, isLow, reply) => {
  expect(type(keys, isLow)).toBe(reply)
})

test('the dots before a remainder are typed with one key, and deleted one by one', () => {
  expect([type('2 2 . 3', false, true), type('2 2 . del', false, true)]).toEqual(['22......3', '22.....'])
  expect([type('3 . 2 2', true, true), type('3 . del', true, true)]).toEqual(['22......3', '.....3'])
})

test('the field shows thousands, the answer has none', () => {
  expect(['-4321', '1234567.8901', '1234......5'].map(shown)).toEqual([
    '-4,321',
    '1,234,567.8901',
    '1,234......5',
  ])
  expect(plain('1,234,567.8')).toBe('1234567.8')
})

// Mixed types show the precedence: "multiply,divide" follows the division setting, which is left
// out here and so falls back to the high end.
test.each([
  ['plus,minus', false],
  ['multiply', true],
  ['a_clear_divide', false],
  ['minus,multiply', true],
  ['multiply,divide', false],
  ['', false],
])('%s is typed from the units up: %s', (questionType, isLow) => {
  const inputOrder = {
    plusMinusName: 'Enter from the high position',
    multiplyName: 'Enter from the low position',
  }
  expect(isFromLow(questionType, readInputOrder(JSON.stringify({ inputOrder })))).toBe(isLow)
})

test.each([undefined, '', 'no json', '{"inputOrder":7}'])('settings like %j change no order', text => {
  expect(isFromLow('plus', readInputOrder(text))).toBe(false)
})

test.each([
  [{ t: 'divide', a: '0.5' }, 2, undefined],
  [{ t: 'divide', a: '0.25' }, undefined, '(答案保留两位小数)'],
  [{ t: 'multiply', a: '12.345' }, 3, '(答案保留三位小数)'],
  [{ t: 'divide', a: '12.345' }, -1, '(答案保留全部小数)'],
  [{ t: 'round_divide', a: '12' }, 1, '(答案保留一位小数)'],
  [{ t: 'divide3', a: '4' }, undefined, '(估首商)'],
  [{ t: 'plus', a: '0.25' }, undefined, undefined],
])('the answer to %j, with %j decimals, is asked for with %s', (question, decimals, hint) => {
  expect(answerHint(question, decimals)).toBe(hint)
})
