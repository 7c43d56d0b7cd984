/*
 * Checks what the service calls put on the wire and what they make of the answer. `fetch` is
 * replaced by a mock that returns `reply` as JSON, and `asked` takes apart the latest request.
 * Each test starts with a fresh store, the token `abc` and a successful reply; the node is set
 * back afterwards because it is shared module state.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '#common/settings'
import { store } from '../store/byName.ts'
import { useUser } from '../store/index.ts'
import { Api } from './index.ts'

const { main, overseas } = settings.service
let reply: object
/**
 * Reads `reply` at the time of the call, so a test can change the answer after the stub is in
 * place.
 */
const ask = vi.fn<typeof fetch>(async () => Response.json(reply))
const asked = () => {
  const [address, { body, headers } = {}] = ask.mock.lastCall ?? []
  return { address, body, token: new Headers(headers).get('token') }
}

beforeEach(() => {
  setActivePinia(createPinia())
  useUser().token = 'abc'
  reply = { err: 0 }
  vi.stubGlobal('fetch', ask)
})

afterEach(() => {
  vi.unstubAllGlobals()
  Api.Urls.currentNode = 'default'
})

// The second row shows that a caller's `expire` replaces the default -1 and moves ahead of
// `dataFrom`.
test.each([
  [{}, 'key=k&val=5&dataFrom=vxstudent-app&expire=-1&token=abc'],
  [{ expire: 60 }, 'key=k&val=5&expire=60&dataFrom=vxstudent-app&token=abc'],
])('a cloud setting with %j is sent as %s', async (own, body) => {
  await Api.Common.setData({ key: 'k', val: 5, ...own })
  expect(asked().body).toBe(body)
})

test('a caller’s options hold over the call’s own', async () => {
  reply = { err: 0, val: null }
  // The reply's `val` is null, so the default 7 comes back.
  const options = { URL: `${main}other`, mode: 'cors', result: { key: 'val', default: 7 } } as const
  expect(await Api.Common.getData({ key: 'k' }, options)).toBe(7)
  expect(asked().address).toBe(`${main}other?key=k`)
})

test('WeChat never gets the student’s token, nor the log the app’s secret', async () => {
  const debug = vi.spyOn(console, 'debug').mockClear()
  await Api.Wechat.accessToken({
    appid: 'wx77',
    secret: 's88',
    code: 'c99',
    grant_type: 'authorization_code',
  })
  // The pattern is anchored at its end, so a token appended to the address would fail the test.
  expect(asked().address).toMatch(
    /access_token\?appid=wx77&secret=s88&code=c99&grant_type=authorization_code$/,
  )
  expect(JSON.stringify(debug.mock.calls)).not.toMatch(/wx77|s88|c99/)
})

test('the play-time check takes "not logged in" as an answer', async () => {
  reply = { err: -1 }
  expect(await Api.checkAntiAddiction()).toMatchObject({ err: -1 })
})

test('a call that no screen makes follows the node, and fills the store', async () => {
  Api.Urls.currentNode = 'serverNode1'
  reply = { err: 0, payload: { records: [1], total: 1 } }
  await store.dispatch('userPractice/loadList', { pageNum: 2 })
  const address = `${overseas}norvel/student/get_user_practice_list?pageNum=2&token=abc`
  expect(asked()).toMatchObject({ address, token: 'abc' })
  expect(store.state.userPractice.list.total).toBe(1)

  // Only the next request fails this way; later ones get `reply` again.
  ask.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  await expect(store.dispatch('user/checkMatchOpen')).rejects.toContain('网络不通')
})
