/*
 * On a fake clock, a second check within the 1000 ms window reports true, and one made after it
 * reports false again.
 */
import { expect, test, vi } from 'vitest'
import { PreventConcurrent } from './PreventConcurrent.ts'

test('a latch lets one event through per window', () => {
  vi.useFakeTimers()
  const latch = new PreventConcurrent(1000)
  expect([latch.check(), latch.check()]).toEqual([false, true])
  vi.advanceTimersByTime(1000)
  expect(latch.check()).toBe(false)
  vi.useRealTimers()
})
