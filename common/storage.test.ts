/*
 * Checks that sessionData works from memory alone when there is no storage.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { sessionData } from './storage.ts'

afterEach(() => vi.unstubAllGlobals())

test('a page whose storage is refused remembers what it hands over to a game', () => {
  // Any call on null throws, which `attempt` turns into undefined.
  vi.stubGlobal('sessionStorage', null)
  expect(sessionData.set('vorpexGameParam', '{"parts":[]}')).toBe(false)
  expect(sessionData.read('vorpexGameParam')).toEqual({ parts: [] })
  sessionData.remove('vorpexGameParam')
  expect(sessionData.get('vorpexGameParam')).toBeNull()
})
