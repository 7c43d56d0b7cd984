/*
 * Checks the address and device helpers with plain strings, apart from the real window and its
 * storage. The first table turns each address into keys once and asks both finders about them; the
 * second compares whole addresses before and after the query has moved.
 */
import { expect, test } from 'vitest'
import { addressKeys, findPlatform, findVersion, withQueryInFragment } from './platform.ts'

const page = 'http://localhost:8080/index.html'
const iPad = 'Mozilla/5.0 (iPad; CPU OS 16_0 like Mac OS X)'
/**
 * The same string stands for two devices in the table: with 0 touch points it is a browser, with 5
 * it is ios.
 */
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)'

test.each<[string, string | null, string, string, string, maxTouchPoints?: number]>([
  ['?platform=ios&ver=2.1.0#/', null, '', 'ios', '2.1.0'],
  ['#/?platform=ios&ver=2.1.0', null, '', 'ios', '2.1.0'],
  ['?platform=android#/?platform=ios', null, '', 'android', '1.0.0'],
  ['?platform=toaster#/', 'android', iPad, 'android', '1.0.0'],
  ['', null, iPad, 'ios', '1.0.0'],
  ['', null, 'Mozilla/5.0 (X11; Linux x86_64)', 'browser', '1.0.0'],
  ['', null, mac, 'browser', '1.0.0'],
  ['', null, mac, 'ios', '1.0.0', 5],
])('%s, saved %s, on "%s" is %s %s', (rest, saved, userAgent, platform, version, maxTouchPoints = 0) => {
  const keys = addressKeys(page + rest)
  expect(findPlatform(keys, saved, { userAgent, maxTouchPoints })).toBe(platform)
  expect(findVersion(keys, null)).toBe(version)
})

test.each([
  ['?platform=ios&ver=2.1.0#/', '#/?platform=ios&ver=2.1.0'],
  ['?a=1#/set/?b=2', '#/set/?b=2&a=1'],
  ['?a=1', '?a=1'],
  ['#/set/?b=2', '#/set/?b=2'],
])('the query of %s moves: %s', (before, after) => {
  expect(withQueryInFragment(page + before)).toBe(page + after)
})
