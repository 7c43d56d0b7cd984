/*
 * Adds up one table of two rows whose sums a double could not hold exactly.
 */
import { expect, test } from 'vitest'
import { totalsOf } from './tableTotals.ts'

test('the totals are exact, without closing zeros, and stand in the order of the answer', () => {
  const totals = totalsOf(
    [
      ['1.25', '999999999999999999999'],
      ['2.75', '2'],
      ['0', '-5000'],
    ],
    2,
  )
  // Entries are compared because `toEqual` ignores the order of an object's keys.
  expect(Object.entries(totals)).toEqual([
    ['n20', '1,000,000,000,000,000,000,000.25'],
    ['n21', '4.75'],
    ['n03', '4'],
    ['n22', '-5,000'],
    ['n13', '999,999,999,999,999,995,001'],
    ['n23', '999,999,999,999,999,995,005'],
  ])
})
