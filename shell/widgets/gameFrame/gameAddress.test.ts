/*
 * Checks the address built for a game's page, and which paths are refused one.
 */
import { expect, test } from 'vitest'
import { gameAddress } from './gameAddress.ts'

test.each([
  ['schulte/index.html', './game/thought/schulte/index.html?'],
  ['dice/index.html?sides=6', './game/mini/dice/index.html?sides=6&'],
  ['unknown/index.html', './game/find/unknown/index.html?'],
])('%s opens %s', (page, start) => {
  expect(gameAddress(page, 'EN')?.replace(/r=\d+/, 'r')).toBe(
    `${start}r&runEnv=production&lang=EN&app=vxstudent-app`,
  )
})

// Each leads out of `game/` once dots are resolved, backslashes read as slashes or encoded slashes
// decoded.
test.each([
  '../../index.html',
  '%2e%2e/%2E%2E/x/index.html',
  '..\\..\\x/index.html',
  '..%2f..%2fx/index.html',
])('%s is no game', page => expect(gameAddress(page, 'CN')).toBeUndefined())
