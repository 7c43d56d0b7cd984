/*
 * Tests the calls of `core` against a stubbed `fetch` and a router in memory, so no request leaves
 * the page. `answer` sets what the next calls receive, and the tests then look at the outcome, the
 * address asked and the route reached. The store, the router and the stub are shared by all tests,
 * which is why they are set up anew before each and reset after it. Questions by script bypass
 * `fetch` and are caught where the script is appended.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { settings } from '#common/settings'
import { router } from '../router.ts'
import { useUser } from '../store/index.ts'
import { core } from './core.ts'

const URL = `${settings.service.main}commons/call`
const call = { URL, keyWord: '保存云数据' }
const ask = vi.fn<typeof fetch>()
const answer = (body: unknown, status = 200) =>
  ask.mockResolvedValue(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))

beforeEach(async () => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', ask)
  const screen = { template: '' }
  router.original = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:any(.*)', component: screen }],
  })
  // Awaited, because the login redirect is taken from the current route, which must be this one
  // before a test starts.
  await router.original.push('/game/exam/?roomId=12')
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  // The mock outlives the single test, so its calls and its answer would otherwise reach the next
  // one.
  ask.mockReset()
})

describe('a reply', () => {
  test.each<['post' | 'postV2' | 'get' | 'getV2', unknown, unknown]>([
    ['post', { err: 0, val: 5 }, { resolved: { err: 0, val: 5 } }],
    ['get', { err: 3, msg: '房间已满' }, { rejected: '房间已满' }],
    ['post', { err: '0', msg: '不是数字' }, { rejected: '不是数字' }],
    ['postV2', { err: '0' }, { resolved: { err: '0' } }],
    ['getV2', { questions: [] }, { resolved: { questions: [] } }],
    ['post', { err: 7 }, { rejected: '保存云数据失败，请稍后重试或联系管理员' }],
    ['getV2', '<html>', { rejected: '数据解析错误，保存云数据失败，请稍后重试或联系管理员' }],
    ['get', '[]', { rejected: '数据解析错误，保存云数据失败，请稍后重试或联系管理员' }],
  ])('%s of %j', async (kind, body, outcome) => {
    // Status 500 goes with every row, even the resolved ones, to show that only the body decides.
    answer(body, 500)
    const settled = core[kind](call).then(
      resolved => ({ resolved }),
      rejected => ({ rejected }),
    )
    expect(await settled).toEqual(outcome)
  })

  test('that never comes names the call', async () => {
    ask.mockRejectedValue(new TypeError('Failed to fetch'))
    await expect(core.post(call)).rejects.toContain('（保存云数据失败）')
  })

  test('that is left hanging fails in the end', async () => {
    // Faked before the call, so that the timeout it starts runs on the faked clock.
    vi.useFakeTimers()
    ask.mockImplementation(
      (_, init) =>
        new Promise((_, reject) =>
          init?.signal?.addEventListener('abort', () => reject(init.signal?.reason)),
        ),
    )
    // The expectation is attached before the clock moves; otherwise the rejection would come while
    // nobody handles it.
    const asked = expect(core.get(call)).rejects.toContain('（保存云数据失败）')
    await vi.advanceTimersByTimeAsync(20000)
    await asked
  })

  test('that knows no login leads to the login screen, and from there back to the first place', async () => {
    const loggedOut = { err: -1, msg: '请登录' }
    // The second round starts on the login screen. Its redirect must still be the game's address,
    // not that of the login screen.
    for (let i = 0; i < 2; i++) {
      // Set again in each round, since the body of a `Response` can be read only once.
      answer(loggedOut)
      await expect(core.getV2(call)).rejects.toEqual(loggedOut)
      await expect.poll(() => router.original.currentRoute.value.path).toBe('/login/')
      expect(router.original.currentRoute.value.query).toEqual({ redirect: '/game/exam/?roomId=12' })
    }
  })

  test('that knows no login but comes after a new one leads nowhere', async () => {
    answer({ err: -1 })
    const asked = core.get(call)
    // The call has already noted the old token, and its reply is judged only later. The two tokens
    // then differ, so the user isn't sent to log in.
    useUser().token = 'new'
    await expect(asked).rejects.toEqual({ err: -1 })
    expect(router.original.currentRoute.value.path).toBe('/game/exam/')
  })
})

describe('the token', () => {
  const sentTo = async (options: Parameters<typeof core.get>[0]) => {
    answer({ err: 0 })
    // `assign` adds the token to the fields and chooses the mode; without it only the header could
    // carry a token.
    await core.get(core.assign({ ...options }))
    const [address, init] = ask.mock.lastCall ?? []
    return [address, new Headers(init?.headers).get('token')]
  }

  test('goes to the service, never to the page’s own origin', async () => {
    expect(await sentTo({ ...call, withHeaderToken: true })).toEqual([URL, null])
    useUser().token = 'abc'
    expect(await sentTo({ ...call, data: { key: 'k' } })).toEqual([`${URL}?key=k&token=abc`, null])
    expect(await sentTo({ ...call, withHeaderToken: true })).toEqual([`${URL}?token=abc`, 'abc'])
    // A relative address is the page's own origin, so `assign` adds no token although the user has
    // one.
    expect(await sentTo({ ...call, URL: './webVer.json' })).toEqual(['./webVer.json', null])
  })
})

describe('a question by script', () => {
  const login = { URL: `${settings.service.login}login`, data: { name: '小明' }, keyWord: '登录' }

  /** Takes the place of the browser's loading of scripts. */
  const onScript = (answerWith: (script: HTMLScriptElement, callback: string) => void) =>
    vi.spyOn(document.head, 'append').mockImplementation(script => {
      if (!(script instanceof HTMLScriptElement)) throw new Error('not a script')
      // The constant `URL` above hides the browser's class, hence `globalThis`.
      const callback = new globalThis.URL(script.src).searchParams.get('jsoncallback') ?? ''
      // Deferred, so that the answer comes after `append` has returned, as with a real script.
      queueMicrotask(() => answerWith(script, callback))
    })

  test('is encoded twice, carries no token and leaves nothing behind', async () => {
    useUser().token = 'abc'
    let callback = ''
    let address = ''
    onScript((script, name) => {
      ;[address, callback] = [script.src, name]
      Reflect.get(window, name)({ err: 1, code: '012345' })
    })
    expect(await core.untreatedJsonp(login)).toEqual({ err: 1, code: '012345' })
    // The first encoding turns 小 into `%E5%B0%8F`, the second turns each `%` into `%25`.
    expect(address).toContain('login?name=%25E5%25B0%258F%25E6%2598%258E&jsoncallback=')
    expect(address).not.toContain('token')
    expect(callback in window).toBe(false)
  })

  test('fails when the script fails', async () => {
    onScript(script => script.dispatchEvent(new Event('error')))
    await expect(core.jsonp(login)).rejects.toContain('（登录失败）')
  })

  test.each(['https://elsewhere.example/login', `${settings.service.overseas}login`])(
    'never goes to %s',
    async address => {
      // A spy without a replacement is enough, as the address is refused before a script is made.
      const append = vi.spyOn(document.head, 'append')
      await expect(core.jsonp({ ...login, URL: address })).rejects.toContain('（登录失败）')
      expect(append).not.toHaveBeenCalled()
    },
  )
})
