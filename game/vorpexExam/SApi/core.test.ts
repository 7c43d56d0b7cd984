/*
 * Runs the calls of `SApi` and `SApiCore` over a replaced `fetch`, from the options down to the
 * address, the body and the thrown text. A test first queues its answers and then calls, so the
 * order of the two matters. The record of calls is shared and not cleared here, which is why the
 * assertions look at the latest calls only.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { SApiCore } from './core.ts'
import { SApi } from './SApi.ts'

const answer = vi.fn<(address: string, options: RequestInit) => Promise<Response>>()
// Imports are evaluated before these stubs, so the stubs count only for what the modules read at
// the time of a call.
vi.stubGlobal('fetch', answer)
vi.stubGlobal('location', new URL('http://pages.test/game/'))
vi.stubGlobal('document', { cookie: 'a=1; _tv_token=secret' })
// Restores the real clock even when a test with a fake one fails half-way.
afterEach(() => vi.useRealTimers())

const reply = (body: unknown, status = 200) => answer.mockResolvedValueOnce(Response.json(body, { status }))
const offline = '网络出错了，请稍后重试或联系管理员'
const ask = (URL = 'http://service.test/call') =>
  SApiCore.post({ URL, data: { q: '1,2' }, keyWord: '获取题目' })

// Only the number 0 in `err` is a success, and a failed status outweighs even that. A refusal
// passes on its `msg`, or the general text when it has none.
test.each([
  ['a refusal gives its reason', { err: 3, msg: '房间不存在' }, 200, '房间不存在'],
  ['so does a text in place of the number 0', { err: '0', msg: 'x' }, 200, 'x'],
  ['and a student who is not signed in', { err: -1, msg: 'y' }, 200, 'y'],
  ['a refusal without a reason', { err: 3 }, 200, offline],
  ['a failed delivery, whatever it carries', { err: 0 }, 500, offline],
  ['an answer that is no record', [], 200, offline],
])('%s', async (_, body, status, text) => {
  reply(body, status)
  // `toBe` fits because the calls reject with the bare text, not with an Error.
  await expect(ask()).rejects.toBe(text)
})

test('an answer that takes too long has failed', async () => {
  vi.useFakeTimers()
  // This answer settles only by the abort signal, so the test also proves that the call passes one
  // on.
  answer.mockImplementationOnce(
    (_, { signal }) => new Promise((_, fail) => signal?.addEventListener('abort', () => fail(signal.reason))),
  )
  // The expectation is attached before the clock moves, or the rejection would find no handler.
  const asked = expect(ask()).rejects.toBe(offline)
  await vi.advanceTimersByTimeAsync(20_000)
  await asked
})

test("the login token goes to the service, never to the page's own host", async () => {
  for (const address of ['http://service.test/call', 'http://pages.test/call']) {
    reply({ err: 0 })
    await ask(address)
  }
  // The first host differs from the stubbed page's origin and gets the token; the second shares
  // that origin and does not.
  expect(answer.mock.calls.slice(-2).map(([, { body }]) => body)).toEqual(['q=1%2C2&token=secret', 'q=1%2C2'])
})

test('speech that the service has none of is an empty text', async () => {
  reply({ err: 0 })
  expect(await SApi.onlineTts({ text_put: '7' })).toBe('')
})

test.each([[{}], [{ payload: null }], [{ payload: [] }]])(
  '%j is no empty room, but a failure',
  async body => {
    reply({ err: 0, ...body })
    await expect(SApi.getPkRoomDetail({ id: 1 })).rejects.toBe(offline)
  },
)

test.each([
  ['listRoom', 'GET', 'pkRoom/listRoom?id=4'],
  ['addTeacher', 'POST', 'teacher/addTeacher'],
  ['addClass', 'POST', 'class/add'],
  ['listClassStudent', 'GET', 'class/listClassStudent?id=4'],
  ['updateClass', 'POST', 'class/update'],
  ['studentJoinClass', 'POST', 'class/studnetJoinClass'],
  ['createPkRoom', 'POST', 'pkRoom/createPkRoom'],
  ['updatePkRoom', 'POST', 'pkRoom/update'],
  ['getStudentClass', 'GET', 'class/getStudentClass?id=4'],
] as const)("a teacher's %s goes by %s to the room service", async (call, method, path) => {
  reply({ err: 0, payload: 7 })
  expect(await SApi[call]({ id: 4 })).toEqual({ err: 0, payload: 7 })
  const [address, options] = answer.mock.lastCall ?? []
  // `fetch` means GET when no method is given, hence the default.
  expect([address, options?.method ?? 'GET']).toEqual([expect.stringContaining(`/vorpex/${path}`), method])
})

test('a caller may send one call elsewhere', async () => {
  reply({ err: 0, val: '{}' })
  await SApi.get_shared_val({ key: 'a' }, { URL: 'http://other.test/val' })
  expect(answer.mock.lastCall?.[0]).toBe('http://other.test/val?key=a&token=secret')
})

test('a dead connection that swallows the question about the room delays it by seconds only', async () => {
  vi.useFakeTimers()
  // The first request never settles, so only a second one can take the queued reply, and it must
  // go out within 3000 ms.
  answer.mockReturnValueOnce(new Promise(() => {}))
  reply({ err: 0, payload: {} })
  const asked = SApi.getPkRoomDetail({ id: 1 })
  await vi.advanceTimersByTimeAsync(3000)
  await expect(asked).resolves.toHaveProperty('payload')
})
