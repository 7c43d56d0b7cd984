/*
 * Follows failures from their cause to what the user gets to see, with the dialogs and the service
 * replaced by mocks. The first tests hand failures straight to the two catch functions; the later
 * ones reach them through `recordGeolocation`, with a faked device position. `screen.rootView` is
 * shared by the whole module, so a test that depends on it sets it itself.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ComponentPublicInstance } from 'vue'
import { Api } from '../api/index.ts'
import { router } from '../router.ts'
import { alert, toast } from './dialogs.ts'
import { catchError, catchErrorMessage, screen } from './failures.ts'
import { recordGeolocation } from './position.ts'

vi.mock('./dialogs.ts', () => ({ alert: vi.fn(), toast: vi.fn() }))
vi.mock('../api/index.ts', () => ({ Api: { saveGeolocation: vi.fn() } }))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.stubGlobal('localStorage', { getItem: () => null })
  vi.stubGlobal('console', { ...console, error: vi.fn(), warn: vi.fn() })
})

// Clears the recorded calls too, so that the counts in each test start from zero.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.resetAllMocks()
})

test.each<[failure: unknown, text: string]>([
  [new TypeError('Failed to fetch'), '网络错误，请稍后重试或联系管理员'],
  [new TypeError('Load failed'), '网络错误，请稍后重试或联系管理员'],
  [new TypeError('NetworkError when attempting to fetch resource.'), '网络错误，请稍后重试或联系管理员'],
  [new Error('坏了'), '坏了'],
  [{ err: -1, msg: '请登录' }, '请登录'],
  ['房间已满', '房间已满'],
  ['', ''],
  [undefined, ''],
])('%j is shown as "%s"', (failure, text) => {
  screen.rootView = {} as ComponentPublicInstance
  catchError(failure)
  catchErrorMessage(failure)
  // An empty text opens no box, but the toast is still called with it.
  expect(vi.mocked(alert).mock.calls).toEqual(text ? [[text]] : [])
  expect(toast).toHaveBeenCalledWith({ message: text, type: 'error', duration: 8000, showClose: true })
})

test('before the first screen a failure only goes to the log', () => {
  screen.rootView = undefined
  catchError('坏了')
  catchErrorMessage('坏了')
  expect([alert, toast].map(show => vi.mocked(show).mock.calls.length)).toEqual([0, 0])
  expect(console.error).toHaveBeenCalledTimes(2)
})

test('the service hears of a position, and of an attempt without one', async () => {
  vi.spyOn(router, 'isInGame', 'get').mockReturnValue(false)
  vi.mocked(Api.saveGeolocation).mockResolvedValue({ err: 0 })
  const getCurrentPosition = vi.fn()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } })

  // Only two of the coordinates are given. The others are undefined, which JSON leaves out, while
  // the null of `speed` stays in the expected text.
  getCurrentPosition.mockImplementation(found =>
    found({ coords: { latitude: 31, speed: null }, timestamp: 5 }),
  )
  await recordGeolocation()
  const location = JSON.stringify({ coords: { latitude: 31, speed: null }, timestamp: 5 })
  expect(Api.saveGeolocation).toHaveBeenLastCalledWith({ location }, { isQuiet: false })

  getCurrentPosition.mockImplementation((_found, failed) => failed({ code: 1 }))
  // Code 1 picks the reason for a refusal. The service is called with empty fields before the
  // promise rejects, so both can be checked.
  await expect(recordGeolocation()).rejects.toBe('用户拒绝对获取地理位置的请求。')
  expect(Api.saveGeolocation).toHaveBeenLastCalledWith({}, { isQuiet: false })
})

test.each([
  [false, 1],
  [true, 0],
])('in a game (%s) nobody reads that the position was not saved', async (isInGame, count) => {
  // Without a root view no toast would come in either case, and the row outside a game would fail.
  screen.rootView = {} as ComponentPublicInstance
  vi.spyOn(router, 'isInGame', 'get').mockReturnValue(isInGame)
  vi.mocked(Api.saveGeolocation).mockRejectedValue('网络错误')
  const getCurrentPosition = (found: (position: object) => void) => found({ coords: {}, timestamp: 5 })
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } })
  await recordGeolocation()
  expect(toast).toHaveBeenCalledTimes(count)
})
