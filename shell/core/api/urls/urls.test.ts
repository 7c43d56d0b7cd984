/*
 * Checks against the configured hosts that addresses made at each call follow `currentNode`, while
 * plain texts and services with a single host stay put.
 */
import { afterEach, expect, test } from 'vitest'
import { settings } from '#common/settings'
import { Urls } from './index.ts'

// `Urls` is one shared object, so a switched node would leak into the next test.
afterEach(() => {
  Urls.currentNode = 'default'
})

test('a switch of the node moves every service but the login and the contest configuration', () => {
  const { main, overseas, login } = settings.service
  expect(Urls.SET_DATA()).toBe(`${main}commons/set_shared_val`)
  Urls.currentNode = 'serverNode1'
  expect(Urls.SET_DATA()).toBe(`${overseas}commons/set_shared_val`)
  expect(Urls.GET_MATCH_INFO()).toBe(`${main}kqrt/config/getByName`)
  expect(Urls.LOGIN).toBe(`${login}login`)
  Urls.currentNode = ''
  expect(Urls.SET_DATA()).toBe(`${main}commons/set_shared_val`)
})
