/*
 * Pins down how `judge` compares a given value with the expected one: as numbers by default,
 * letter for letter where a number would lose something. The cases go from single answers through
 * pairs joined by "&&" to the JSON of tables and formula choices.
 */
import { expect, test } from 'vitest'
import { judge } from './judging.ts'

// "1.50" and "1.5" parse to the same number, so only the exact comparison tells them apart. An "E"
// without a division kind parses to NaN, which equals nothing, not even another NaN.
test.each([
  ['a closing zero counts', 'watch', { a: '1.50' }, '1.5', 'F'],
  ['a zero too many does not', 'watch', { a: '12' }, '12.0', 'T'],
  ['nor does a blank', 'watch', { a: '12' }, ' 12', 'T'],
  ['more digits than a number holds', 'watch', { a: '1234567890123456' }, '1234567890123457', 'F'],
  ['an answer with a remainder', 'watch', { a: '3......2' }, '3......1', 'F'],
  ['the same, right', 'watch', { a: '3......2' }, '3......2', 'T'],
  ['a letter', 'watch', { a: 'E', t: 'divide4_e' }, 'E', 'T'],
  ['a letter where a number is asked for', 'watch', { a: 'E' }, 'E', 'F'],
  ['no answer in time', 'watch', { a: '12' }, 'timeout', 'F'],
] as const)('%s', (_, group, question, value, r) => {
  expect(judge(group, [question], value, 5)).toEqual({
    reply: { u: value, r, m: 5 },
    entries: [{ u: value, r, m: 5 }],
  })
})

test('what has to be remembered must be the same to the letter', () => {
  expect(judge('memory', [{ a: '007' }], '7', 0, true).reply.r).toBe('F')
  expect(judge('memory', [{ a: '007' }], '7', 0).reply.r).toBe('T')
})

const fits = { a: 'E', t: 'divide4_e' }
// The reply keeps the raw text, while the entries keep the letter that a word stands for. In an
// entry `r` is the verdict on the pair and `d` that on the half. In the last row "1.50" switches
// the exact comparison on, and it stays on, so "45.0" fails against "45".
test.each([
  ['both right, one in words', [fits, { a: '45' }], '够除&&45', 'T', ['E', '45'], ['T', 'T']],
  ['one wrong', [fits, { a: '45' }], '不够除&&45', 'F', ['N', '45'], ['F', 'T']],
  ['a remainder', [{ a: '3......2' }, { a: '45' }], '3......1&&45', 'F', ['3......1', '45'], ['F', 'T']],
  [
    'the second is as exact as the first',
    [{ a: '1.50' }, { a: '45' }],
    '1.50&&45.0',
    'F',
    ['1.50', '45.0'],
    ['T', 'F'],
  ],
])('two sums at once: %s', (_, questions, value, r, given, halves) => {
  const { reply, entries } = judge('doubleCal', questions, value, 9)
  expect(reply).toEqual({ u: value, r, m: 9 })
  expect(entries).toEqual(given.map((u, k) => ({ u, r, m: 9, d: halves[k] })))
})

test.each([
  ['table', { a: { x: '1' }, ua: { x: '1', y: '2' } }, 'T', undefined],
  ['table', { a: { x: '1', y: '3' }, ua: { x: '1' } }, 'F', undefined],
  ['formulaOpt', { ua: ['+5-2', '+3'], isRight: true }, 'T', '+5-2,+3'],
  ['formulaOpt', { ua: [], isRight: false }, 'F', ''],
])('%s %o', (group, answer, r, kept) => {
  // Where `kept` is undefined, the JSON text itself is what the reply keeps.
  const value = JSON.stringify(answer)
  expect(judge(group, [{}], value, 0).reply).toMatchObject({ r, u: kept ?? value })
  expect(judge(group, [{}], '', 0).reply.r).toBe('F')
})
