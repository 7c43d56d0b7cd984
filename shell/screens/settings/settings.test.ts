/*
 * Checks the text helpers of the settings with fixed inputs: build times, the question for parents
 * and translated names.
 */
import { expect, test } from 'vitest'
import { buildVersion } from './app/versionText.ts'
import { drawChallenge } from './challenge.ts'
import { withNameTrans } from './preferences/nameTrans.ts'

test.each([
  ['260514161317', '2026.5.14.1613'],
  ['270101000500', '2027.1.1.0005'],
])('the build of %s is %s', (release, text) => {
  expect(buildVersion(release)).toBe(text)
})

test('a parent is asked for two to four digits in capital numerals', () => {
  // Before each digit, and once after the last, the limit is drawn anew.
  const draws = [1, 7, 3, 0, 1]
  // The limits are 1 + 1, 1 + 3 and 1 + 1: 7 is added at length 0, 0 at length 1, and length 2
  // ends the loop.
  expect(drawChallenge(() => draws.shift() ?? 0)).toEqual({ chineseNum: '柒零', ansNum: '70' })
})

test.each([
  ['加减同步', undefined],
  ['先加后减， 由易到难,新', '[先加后减]，[由易到难]，[新]'],
])('the standard "%s" is shown as %s', (name, nameTrans) => {
  expect(withNameTrans({ id: 1, name }, text => `[${text}]`).nameTrans).toBe(nameTrans)
})
