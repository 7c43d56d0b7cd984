/*
 * Runs calls of `SApi` through the real request code, with only `fetch` replaced, and checks what
 * goes out, what the caller hears and when a connection is freed. The tests share the `answer`
 * mock and the login's token. The first ones queue single replies, which requests use up in the
 * order they are sent; those on a silent line start from a mock that never answers and move a fake
 * clock by hand.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { submitErrLog } from '../exam/answers/reports.ts'
import { GApi } from '../GApi/GApi.ts'
import { login } from '../state/login.ts'
import { SApi } from './SApi.ts'
import type { ApiOptions } from './SApiCore.ts'
import { chosenSet, SApiUrls } from './SApiUrls.ts'
import { patience, untilAnswered } from './untilAnswered.ts'

const answer = vi.fn<(address: string, options: RequestInit) => Promise<Response>>()
vi.stubGlobal('fetch', answer)
/**
 * For one request only, since the body of a `Response` can be read just once.
 */
const reply = (body: unknown) => answer.mockResolvedValueOnce(Response.json(body))
const URL = 'https://service.test/call'
login.token = 'secret'
afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test("the token goes to the service unless the call has its own, never to the page's host, and into no log", async () => {
  const logged = vi.spyOn(console, 'error')
  // The second call loses its `groupId`, because `data` in the options replaces the default data
  // as a whole and is not merged with it.
  for (const options of [{ URL }, { URL, data: { token: 'own' } }, { URL: `${location.origin}/call` }]) {
    answer.mockRejectedValueOnce(new Error('offline'))
    await expect(SApi.getMatchRank({ groupId: 5 }, options)).rejects.toBe(
      '网络出错了，请稍后重试或联系管理员',
    )
  }
  expect(answer.mock.calls.map(([address]) => address.split('?')[1])).toEqual([
    'groupId=5&token=secret',
    'token=own',
    'groupId=5',
  ])
  // Shows that the request's data was logged at all; without this the next check would also pass
  // on an empty log.
  expect(JSON.stringify(logged.mock.calls)).toContain('groupId')
  expect(JSON.stringify(logged.mock.calls)).not.toContain('secret')
})

test('a refusal gives its reason, and missing speech is an empty text', async () => {
  reply({ err: 3, msg: 'x' })
  await expect(SApi.saveResult({})).rejects.toBe('x')
  // `null` is replaced by the default just as a missing member is, since the choice is made with
  // `??`.
  reply({ err: 0, data: null })
  expect(await SApi.onlineTtsV2({ text_put: '7' }, () => {})).toBe('')
})

test('nothing is heard of a request that its caller has given up', async () => {
  const heard = vi.fn()
  reply({ err: 0, data: 'late' })
  // The hook runs before `send` returns, so the microtask puts `detach` off until the call has
  // given its promise.
  SApi.onlineTtsV2({}, outgoing => queueMicrotask(outgoing.detach)).then(heard, heard)
  reply({ err: 0, data: 'second' })
  // Also proves that the first request had gone out: otherwise this one would have been handed
  // 'late'. The promise of the first never settles, so the test can't wait for it.
  expect(await SApi.onlineTts({})).toBe('second')
  expect(heard).not.toHaveBeenCalled()
})

describe('on a silent line', () => {
  // Like a dead connection: nothing but the abort of its signal ends the request.
  const swallowed: typeof answer = vi.fn(
    (_, { signal }) => new Promise((_, fail) => signal?.addEventListener('abort', () => fail(signal.reason))),
  )
  const ask = (options?: ApiOptions) => SApi.getPKQuestion({ groupId: 5, playerId: 7 }, options)
  // Asks as the contest's polling does, with `patience` as the time limit of each request.
  const askOn = () => untilAnswered(() => ask({ timeout: patience }))
  beforeEach(() => {
    // The clock is faked along with the timers, so that the age of a request grows as time is
    // advanced.
    vi.useFakeTimers({ toFake: ['Date', 'performance', 'setTimeout', 'setInterval', 'clearInterval'] })
    // Also drops earlier calls, so the counts and `mock.calls[0]` belong to the test at hand.
    answer.mockReset().mockImplementation(swallowed)
  })

  // In the last row requests go out at 0, 4 and 8 seconds. A fourth, at 12, is held back since 4 *
  // 4000 is more than 12,000, and at that moment the first one runs out of time and fails the
  // whole.
  test.each([
    ['a request', () => ask(), 60, 1],
    ['one with a time of its own', () => ask({ timeout: 5000 }), 5, 1],
    ['what the contest waits for', askOn, 12, 3],
  ])('%s is given up after %i seconds', async (_, send, seconds, tries) => {
    const failed = vi.fn()
    send().catch(failed)
    await vi.advanceTimersByTimeAsync(1000 * seconds - 1)
    expect([failed.mock.calls.length, answer.mock.calls.length]).toEqual([0, tries])
    await vi.advanceTimersByTimeAsync(1)
    expect(failed).toHaveBeenCalledOnce()
  })

  // No caller holds the promise here, so the signal that was passed to `fetch` is what shows the
  // end.
  test('a report that nobody waits for frees its connection after 12 seconds', async () => {
    submitErrLog('key', 'failure')
    await vi.advanceTimersByTimeAsync(11_999)
    const isGivenUp = () => answer.mock.calls[0][1].signal?.aborted
    expect(isGivenUp()).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    expect(isGivenUp()).toBe(true)
  })

  // The first request goes out at 0 ms, `lost` at 3000, the second request at 4000 and `late` at
  // 4049. The answer to the second comes at 4100, so whatever is at least 100 ms old is given up:
  // `lost` is 1100 ms old and fails, `late` is 51 ms old and stays.
  test('an answer that overtakes an earlier request frees the connections of all that were sent by then', async () => {
    const [lost, late] = [vi.fn(), vi.fn()]
    const asked = askOn()
    await vi.advanceTimersByTimeAsync(3000)
    SApi.saveResult({}).catch(lost)
    await vi.advanceTimersByTimeAsync(999)
    answer.mockImplementationOnce(
      () => new Promise(done => setTimeout(() => done(Response.json({ err: 0 })), 100)),
    )
    await vi.advanceTimersByTimeAsync(50)
    SApi.saveResult({}).catch(late)
    await vi.advanceTimersByTimeAsync(100)
    await expect(asked).resolves.toEqual({ err: 0 })
    expect([lost.mock.calls.length, late.mock.calls.length]).toEqual([1, 0])
  })

  test('while the student signs in again requests don’t pile up', async () => {
    // Replaced by the promise's own resolver as soon as the mock below is set up.
    let signIn = (_: unknown) => {}
    vi.spyOn(GApi, 'post')
      .mockReturnValueOnce(new Promise(done => (signIn = done)))
      .mockResolvedValueOnce('secret')
    // Makes a new reply for each request, as several of them read one.
    answer.mockImplementation(async () => Response.json({ err: -1 }))
    const asked = askOn()
    await vi.advanceTimersByTimeAsync(60_000)
    answer.mockImplementation(async () => Response.json({ err: 0 }))
    signIn(undefined)
    await expect(asked).resolves.toEqual({ err: 0 })
    // Three requests are refused and wait for the sign-in, and then each is sent once more. In the
    // minute between, the later attempts send nothing.
    expect(answer).toHaveBeenCalledTimes(3 + 3)
  })
})

test.each([
  [{}, 'debug'],
  [{ serverNode: 'default', runEnvFlag: 'pro' }, 'production'],
  [{ serverNode: 'serverNode1', runEnvFlag: 'dev' }, 'serverNode1'],
] as const)('with %o stored the servers are those of %s', (stored, set) => {
  // A key that isn't stored gives `null`, as in a real `Storage`.
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation(key => Reflect.get(stored, key) ?? null)
  // Compares by identity and calls the function anew, since `SApiUrls.use` was fixed when the
  // module loaded.
  expect(chosenSet()).toBe(SApiUrls[set])
})
