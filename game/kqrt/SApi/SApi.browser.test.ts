import { afterEach, expect, test, vi } from 'vitest'
import { login } from '../state/login.ts'
import { SApi } from './SApi.ts'
import { chosenSet, SApiUrls } from './SApiUrls.ts'

const answer = vi.fn<(address: string, options: RequestInit) => Promise<Response>>()
vi.stubGlobal('fetch', answer)
const reply = (body: unknown) => answer.mockResolvedValueOnce(Response.json(body))
const URL = 'https://service.test/call'
login.token = 'secret'
afterEach(() => vi.restoreAllMocks())

test("the token goes to the service unless the call has its own, never to the page's host, and into no log", async () => {
  const logged = vi.spyOn(console, 'error')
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
  expect(JSON.stringify(logged.mock.calls)).toContain('groupId')
  expect(JSON.stringify(logged.mock.calls)).not.toContain('secret')
})

test('a refusal gives its reason, and missing speech is an empty text', async () => {
  reply({ err: 3, msg: 'x' })
  await expect(SApi.saveResult({})).rejects.toBe('x')
  reply({ err: 0, data: null })
  expect(await SApi.onlineTtsV2({ text_put: '7' }, () => {})).toBe('')
})

test('nothing is heard of a request that its caller has given up', async () => {
  const heard = vi.fn()
  reply({ err: 0, data: 'late' })
  SApi.onlineTtsV2({}, outgoing => queueMicrotask(outgoing.detach)).then(heard, heard)
  reply({ err: 0, data: 'second' })
  expect(await SApi.onlineTts({})).toBe('second')
  expect(heard).not.toHaveBeenCalled()
})

test.each([
  [{}, 'debug'],
  [{ serverNode: 'default', runEnvFlag: 'pro' }, 'production'],
  [{ serverNode: 'serverNode1', runEnvFlag: 'dev' }, 'serverNode1'],
] as const)('with %o stored the servers are those of %s', (stored, set) => {
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation(key => Reflect.get(stored, key) ?? null)
  expect(chosenSet()).toBe(SApiUrls[set])
})
