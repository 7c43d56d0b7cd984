/*
 * Checks how typedAnswer turns what a student handed in into what the teacher reads: separators,
 * pairs, letters, a timeout and a table's total.
 */
import { expect, test } from 'vitest'
import { typedAnswer } from './verdicts.ts'

test.each([
  ['1234.5', '1,234.5'],
  ['1234&&-5', '1,234 | -5'],
  ['N', '不够除'],
  ['timeout', ''],
  ['够除&&不够除', '够除 | 不够除'],
  [JSON.stringify({ ua: { n20: '7', n23: '1,234' } }), '1,234'],
])('the teacher reads %s as %s', (given, shown) => {
  expect(typedAnswer(given)).toBe(shown)
})
