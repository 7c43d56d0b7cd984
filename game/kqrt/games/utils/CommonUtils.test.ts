/*
 * Checks the time formats on fixed values, and that both shuffles lose or double no item.
 */
import { expect, test } from 'vitest'
import { CommonUtils } from './CommonUtils.ts'

test('times are written with leading zeros, and minutes do not wrap', () => {
  expect([61_005, 3_723_456].map(CommonUtils.formateTime)).toEqual(['01:01.005', '62:03.456'])
  expect(CommonUtils.formateTime2(59_999)).toBe('00:59')
  expect(CommonUtils.formatTimestamp(new Date(2026, 2, 9, 8, 5, 7, 40).getTime())).toBe(
    '2026-03-09 08:05:07.040',
  )
})

test.each([0, 1, 9])('both shuffles keep all of %i items', length => {
  const list = Array.from({ length }, (_, i) => i)
  const mixed = CommonUtils.upSet([...list])
  CommonUtils.randomArray(mixed)
  // The default sort compares as text, which gives the right order here because the numbers have
  // one digit.
  expect(mixed.sort()).toEqual(list)
})
