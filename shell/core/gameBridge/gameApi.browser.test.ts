/*
 * Drives a real `GameBridge` from an iframe whose script posts messages as a game would. Each test
 * gets a new frame and a new store, while the one bridge is shared and pointed at the frame
 * through `otherWindow`. Most tests go through `replyTo`, which sends a second request after the
 * first, so that even a missing reply can be asserted without waiting for a timeout.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { GameApiMessage } from '#common/bridge/line'
import { Api } from '../api/index.ts'
import { app } from '../app.ts'
import { router } from '../router.ts'
import { useGame, useUser } from '../store/index.ts'
import { GameBridge } from './gameApi.ts'

/** A game page that answers "yes" with true, "no" with false, and everything else never. */
const gamePage = `<script>
  var heard = []
  var send = message => parent.postMessage(message, '*')
  addEventListener('message', ({ data }) => {
    heard.push(data)
    if (data.method === 'yes' || data.method === 'no') send({ method: '', id: data.id, param: data.method === 'yes' })
  })
</script>`

/**
 * Top-level `var` in the page's script makes these properties of its window, which a test can
 * reach because a `srcdoc` frame shares its origin.
 */
interface GameWindow extends Window {
  heard: GameApiMessage[]
  send(message: unknown): void
}

const game = new GameBridge()
game.init()
let frame: HTMLIFrameElement
let page: GameWindow

async function openGame(): Promise<[HTMLIFrameElement, GameWindow]> {
  const opened = document.createElement('iframe')
  opened.srcdoc = gamePage
  // Waiting for the load ensures that the page's listener exists before anything is posted to it.
  await new Promise(resolve => {
    opened.onload = resolve
    document.body.append(opened)
  })
  return [opened, opened.contentWindow as GameWindow]
}

beforeEach(async () => {
  setActivePinia(createPinia())
  ;[frame, page] = await openGame()
  game.otherWindow = page
})

afterEach(() => {
  frame.remove()
  game.otherWindow = null
})

/** The reply to a request of the game, or nothing when none comes. */
async function replyTo(method: string, param?: unknown): Promise<GameApiMessage | undefined> {
  const id = String(Math.random()).slice(2)
  page.send({ method, param, id })
  // Messages arrive in order, so this one's reply is the last word on the other.
  page.send({ method: 'getParam', id: `${id}0` })
  await expect.poll(() => page.heard.map(message => message.id)).toContain(`${id}0`)
  return page.heard.find(message => message.id === id)
}

test('answers a request with its id and no method', async () => {
  useUser().token = 'secret'
  expect(await replyTo('getToken')).toMatchObject({ method: '', param: 'secret' })
})

test('leaves what a game hands over for the next page', async () => {
  expect(await replyTo('setAiTestMsg', { rule: 1 })).toBeDefined()
  expect(JSON.parse(sessionStorage.getItem('aiTestMsg') ?? '')).toEqual({ rule: 1 })
  // What `changeGame` carries under `param` is what a later `getParam` answers with.
  await replyTo('changeGame', { param: ['next'] })
  expect((await replyTo('getParam'))?.param).toEqual(['next'])
})

// "constructor" is inherited by ordinary objects, so a plain lookup by name would find a function
// there.
test.each(['constructor', 'unknown'])('gives no reply to the method "%s"', async method => {
  expect(await replyTo(method)).toBeUndefined()
})

// The lone brace is JSON cut short.
test.each(['message', 'setBtnBackStyle', 'login'])(
  'an unreadable "%s" gets no reply, and shows nothing',
  async method => {
    expect(await replyTo(method, '{')).toBeUndefined()
    expect(document.querySelector('.el-message-box, .el-message')).toBeNull()
  },
)

test('an alert whose time has passed goes by itself', async () => {
  const boxes = () => document.querySelectorAll('.el-message-box').length
  void replyTo('alert', 'Type an answer')
  await expect.poll(boxes).toBe(1)
  // Alerts are closed by their exact text, so another text must leave the box alone.
  await replyTo('closeAlert', 'Something else')
  expect(boxes()).toBe(1)
  await replyTo('closeAlert', 'Type an answer')
  await expect.poll(boxes).toBe(0)
})

// Only a request from "findIframe" leads to the login, so two requests make one call. The
// ampersand in `a&b` has to arrive as `%26`, or it would begin another parameter of the redirect
// address.
test('a game of the catalogue has its player signed in', async () => {
  const replace = vi.spyOn(router, 'replace').mockResolvedValue()
  await replyTo('login', { from: 'elsewhere' })
  await replyTo('login', { from: 'findIframe', iframeRedirect: 'a&b' })
  const redirect = expect.stringMatching(/^\/find\/\?(.*&)?iframeRedirect=a%26b$/)
  expect(replace.mock.calls).toEqual([[{ path: '/login/', query: { redirect } }]])
})

// The three requests build on each other: `checkUpdate` turns the permission on, the running round
// of the class leaves it on, and `hideCloseBtn` turns it off.
test('an update may be installed while a game waits for it, whatever its class does, but not in its round', async () => {
  app.allowInstall = false
  const allowed = []
  for (const [method, param] of [['checkUpdate'], ['pkRoundStatusChange', 'RUNNING'], ['hideCloseBtn']]) {
    await replyTo(method, param)
    allowed.push(app.allowInstall)
  }
  expect(allowed).toEqual([true, true, false])
})

// The first score arrives before `aiTest` is set up and earns nothing. For the second, 0.29 * 100
// falls just short of 29 in floating point, so the credit is right only because it is rounded, not
// cut off.
test('a placement test’s score is credited only where one was set up', async () => {
  const addCredit = vi.spyOn(Api.Mind, 'addCredit').mockResolvedValue({ err: 0 })
  useUser().set({ userId: 7 })
  await replyTo('setAiTestScoreMsg', { score: 9, vScore: 1 })
  useGame().set({ aiTest: { isInit: true, type: 'watch' } })
  await replyTo('setAiTestScoreMsg', { score: 9, vScore: 0.29 })
  expect(addCredit.mock.calls).toEqual([
    [{ credit: 29, sourceFrom: 'vxstudent-app', type: 'watch', uUserId: 7, note: '单题答题结算' }],
  ])
})

test('hears only the game that it shows', async () => {
  // This frame runs the same page but is never made `otherWindow`, so its message has to be
  // ignored.
  const [other, stranger] = await openGame()
  stranger.send({ method: 'setAiTestMsg', param: 'stolen', id: '1' })
  await replyTo('getToken')
  expect(sessionStorage.getItem('aiTestMsg')).not.toContain('stolen')
  other.remove()
})

// The promise must reject at once, as no page is there to reply.
test('without a game a request fails at once', async () => {
  game.otherWindow = null
  await expect(game.post('doAgain')).rejects.toBe('')
})

// The listeners are asked together, and one `true` is enough. "silent" gets no answer, so it
// counts as not taking the key once the bridge's patience of 1000 ms is over; the third case waits
// that long too, although "yes" answers at once.
test.each([
  ['nobody listens', [], false],
  ['one says no, one yes', ['no', 'yes'], true],
  ['one never answers, one says yes', ['silent', 'yes'], true],
  ['nobody answers', ['silent'], false],
])('the back key, when %s', async (_case, names, isTaken) => {
  // Each name registered here is a method that the bridge later requests from the page, whose
  // script answers by that name.
  for (const name of names) await replyTo('backAddEventListener', name)
  expect(await game.findBackEvent()).toBe(isTaken)
  // The list of listeners belongs to the shared bridge, so names left in it would be asked again
  // in the next case.
  for (const name of names) await replyTo('backRemoveEventListener', name)
})
