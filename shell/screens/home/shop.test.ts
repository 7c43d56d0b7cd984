/*
 * Checks the way from the shop's app to its web page, and whether the shop's last change was seen.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { isSeeshop, toShop } from './shop.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  [true, ['shop://']],
  [false, ['shop://', 'https://shop.example/']],
])('when the shop’s app has taken over: %s, it opens %j', (hidden, opened) => {
  vi.useFakeTimers()
  const open = vi.fn()
  vi.stubGlobal('phone', { browser: { open } })
  vi.stubGlobal('document', { hidden })
  toShop('shop://', 'https://shop.example/')
  // Runs the waiting time out at once; `document.hidden` is read only then.
  vi.runAllTimers()
  expect(open.mock.calls.flat()).toEqual(opened)
})

// Null stands for a shop never looked at.
test.each([
  [null, false],
  ['99', false],
  ['101', true],
])('last seen at %s, a shop changed at 100 is known: %s', (seen, isKnown) => {
  vi.stubGlobal('localStorage', { getItem: () => seen })
  expect(isSeeshop(100)).toBe(isKnown)
})
