/*
 * Runs the real `auth` against a mocked session check, with fake timers in place of the pauses
 * between attempts. Each test starts with an empty store and a memory router standing at
 * `/set/?from=home`, then sets how `check` behaves or what the account holds. What counts
 * afterwards is whether `auth` settles, how often the service was asked, what covers the screen
 * and where the router went.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { auth, isReloadEnabled, reloadTap, trouble } from './auth.ts'
import { loading } from './loading.ts'
import { router } from './router.ts'
import { checkStandard } from './standards.ts'
import { useUser } from './store/index.ts'
import { session } from './store/session.ts'

// `failureText` becomes `String`, so `trouble` holds exactly the text that `check` rejects with.
vi.mock('./lib/failures.ts', () => ({ catchErrorMessage: vi.fn(), failureText: String }))
vi.mock('./standards.ts', () => ({
  checkStandard: vi.fn(async () => {}),
  checkPersonalSetting: vi.fn(async () => {}),
}))
vi.mock('./store/session.ts', () => ({ session: { check: vi.fn() } }))

const check = vi.mocked(session.check)
/**
 * Stands in for a check that passes: `confirmSession` ignores the reply, but `auth` reads the
 * account from the store afterwards.
 */
const signIn = async () => {
  useUser().$patch({ userId: 2001, realname: '小明', verify: 0 })
  return { err: 0 }
}

beforeEach(async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.spyOn(console, 'debug').mockReturnValue()
  // The mock outlives a test, so its call count and its rejection have to be dropped here.
  check.mockReset()
  setActivePinia(createPinia())
  const names = ['set', 'perfect', 'verify', 'login', 'gameExam']
  const routes = names.map(name => ({ name, path: `/${name}/`, component: {} }))
  router.original = createRouter({ history: createMemoryHistory(), routes })
  await router.original.push('/set/?from=home')
})

test('a service that answers again lets the screen go on', async () => {
  check.mockRejectedValue('网络错误')
  const ready = vi.fn()
  // Two callers share one confirmation. The two calls counted below are the first attempt and its
  // repeat after the pause of 0 ms; without sharing there would be four.
  const asked = Promise.all([auth(true), auth(true)]).then(ready)
  await vi.advanceTimersByTimeAsync(0)
  expect(check).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(3000)
  expect(check).toHaveBeenCalledTimes(3)
  expect([isReloadEnabled.value, trouble.value, loading.length]).toEqual([true, '网络错误', 1])

  // The tap sets `runTime` to 1, so the failed fourth attempt waits `pauses[1]`, 3000 ms, before
  // the fifth; only then does the offer to reload return.
  reloadTap()
  await vi.advanceTimersByTimeAsync(2999)
  expect([isReloadEnabled.value, check.mock.calls.length]).toEqual([false, 4])
  await vi.advanceTimersByTimeAsync(1)
  expect([isReloadEnabled.value, check.mock.calls.length]).toEqual([true, 5])
  expect(ready).not.toHaveBeenCalled()

  check.mockImplementation(signIn)
  await vi.advanceTimersByTimeAsync(10_000)
  await asked
  expect([isReloadEnabled.value, loading.length]).toEqual([false, 0])
  expect(checkStandard).toHaveBeenCalled()
})

// "login" ends the attempts by its name alone, "gameExam" only because a user is known, hence
// `signIn` first. The failure is thrown before any cover is put up.
test.each(['login', 'gameExam'])('a failed check does not follow the student to "%s"', async name => {
  await signIn()
  await router.original.push({ name })
  check.mockRejectedValue('网络错误')
  await expect(auth(true, true)).rejects.toBe('网络错误')
  expect(loading).toHaveLength(0)
})

// On "set" with no user known, only the signed-out code in `err` can end the attempts; any other
// failure would be retried.
test('who is not signed in is not kept waiting', async () => {
  const reply = { err: -1, msg: '请先登录' }
  check.mockRejectedValue(reply)
  await expect(auth(true)).rejects.toBe(reply)
})

test.each([
  [{ verify: 1, realname: '' }, '/perfect/'],
  [{ verify: 3, realname: '' }, '/perfect/'],
  [{ verify: 2, realname: '小明' }, '/verify/'],
])('an account with %o is completed first', async (account, path) => {
  useUser().$patch({ userId: 2001, ...account })
  await expect(auth(true)).rejects.toThrow()
  // `checkUserInfo` doesn't await `router.replace`, so the navigation needs a turn to finish after
  // `auth` has failed.
  await vi.advanceTimersByTimeAsync(0)
  expect(router.original.currentRoute.value).toMatchObject({
    path,
    query: { from: 'home', redirect: '/set/?from=home' },
  })
})

// A missing name matters only when `verify` is 1 or 3, so an undefined `verify` passes even
// without one.
test.each([
  { verify: 1, realname: '小明' },
  { verify: undefined, realname: '' },
])('an account with %o is complete', async account => {
  useUser().$patch({ userId: 2001, ...account })
  await auth(true)
  expect(router.original.currentRoute.value.path).toBe('/set/')
})
