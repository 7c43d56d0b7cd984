/*
 * Runs `environmentOf` over a table of openings, each with the same fixed settings. The real
 * page's address is never read, so no row depends on another.
 */
import { expect, test } from 'vitest'
import { environmentOf, RunEnv } from './environment.ts'

const settings = {
  devHostnames: ['localhost'],
  development: { service: 'http://test.lan:81/', places: ['/workspace/'], token: '', userId: 0, mobile: '' },
}
const { Dev, Production } = RunEnv

// Expected lists hold runEnv, env, isTestingInLocal and isTestingInLocal2. With `runEnv=prod` at
// test.lan:81 only env turns to 'prod': the host still counts as the test service, so
// isTestingInLocal stays false.
test.each([
  ['file:///game/index.html', false, true, [Dev, 'prod', true, true]],
  ['file:///game/index.html', true, true, [Production, 'prod', false, false]],
  ['http://localhost/?runEnv=dev', false, true, [Dev, 'dev', false, true]],
  ['http://school.example/workspace/game/', true, true, [Production, 'prod', true, true]],
  ['http://test.lan:81/game/', true, true, [Production, 'dev', false, true]],
  ['http://test.lan:81/game/?runEnv=prod', true, true, [Production, 'prod', false, true]],
  ['http://localhost/workspace/?runEnv=dev', false, false, [Production, 'dev', false, false]],
])("%s, in a frame: %s, a developer's build: %s", (address, isFramed, isDevelopersBuild, expected) => {
  const found = environmentOf({ address: new URL(address), isFramed, isDevelopersBuild }, settings)
  expect([found.runEnv, found.env, found.isTestingInLocal, found.isTestingInLocal2]).toEqual(expected)
})
