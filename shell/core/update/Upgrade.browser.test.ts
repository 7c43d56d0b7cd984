/*
 * Runs the update logic against a fake phone plugin, a fake `fetch` and fake timers, so that
 * minutes of waiting pass at once. Tests steer it by the plugin's answers, by `published` and by
 * events raised on the document, then look at the plugin calls and the flags on `Upgrade`. That
 * object is shared by all tests, so its fields, the listeners and the mocks are put back around
 * each one.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { settings } from '#common/settings'
import { type HotUpdate, type PhoneBridge, updateCode } from '../../../phone/contract.ts'
import { Api } from '../api/index.ts'
import { app } from '../app.ts'
import { nativeBridge } from '../native/bridge.ts'
import { Upgrade } from './Upgrade.ts'

const outcome = (code: number) => JSON.stringify({ error: { code, description: 'why' } })
const plugin = {
  checkAppUpdate: vi.fn<HotUpdate['checkAppUpdate']>(async () => 'lastVersion'),
  installAppUpdate: vi.fn<HotUpdate['installAppUpdate']>(async () => 'nowUpdate'),
  fetchUpdate: vi.fn<HotUpdate['fetchUpdate']>(async () => outcome(updateCode.NOTHING_TO_UPDATE)),
  installUpdate: vi.fn<HotUpdate['installUpdate']>(async () => '{}'),
  configure: vi.fn<HotUpdate['configure']>(),
  registerPushListener: vi.fn<HotUpdate['registerPushListener']>(),
}
const open = vi.fn()
/** What the service's small files say. */
let published: object
/**
 * `published` is read at each request, so a test can change the answer between two polls.
 */
const ask = vi.fn(async () => ({ json: async () => published }))
/**
 * Taken before any test runs. `Upgrade` is the state object itself, so copying these fields back
 * also resets the flags and intervals that the update modules share.
 */
const atFirst = { ...Upgrade }
const listen = vi.spyOn(document, 'addEventListener')
const raise = (type: string) => document.dispatchEvent(new CustomEvent(type))
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  vi.stubGlobal('phone', {
    version: '1',
    isReady: true,
    hotUpdate: plugin,
    browser: { open },
  } satisfies PhoneBridge)
  vi.stubGlobal('fetch', ask)
  published = { err: 0, show: 'F' }
  settings.devHostnames = []
  Object.assign(app, { platform: 'ios', version: '1.0.0', allowInstall: true })
  Object.assign(Upgrade, atFirst)
})

afterEach(() => {
  // Must come before the mocks are reset, which empties the recorded calls. A listener left behind
  // would answer the events of later tests.
  for (const [type, listener] of listen.mock.calls) document.removeEventListener(type, listener)
  vi.resetAllMocks()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

describe('by itself', () => {
  test('it checks after five seconds, and once there was nothing new every minute', async () => {
    Upgrade.deviceready()
    // The first check runs at 5,000 ms and the next is due at 65,000, so this stops one
    // millisecond short. The three file requests are the tip switch's: one at the start, two by
    // its interval.
    await pass(5000 + 59_999)
    expect(plugin.fetchUpdate).toHaveBeenCalledOnce()
    expect(ask).toHaveBeenCalledTimes(3)
    await pass(1)
    expect(plugin.fetchUpdate).toHaveBeenCalledTimes(2)
  })

  test('it does nothing on a development host', async () => {
    settings.devHostnames = [location.hostname]
    Upgrade.deviceready()
    await pass(100_000)
    // The device still counts as ready, because that is set before the host is looked at.
    expect([app.deviceready, plugin.fetchUpdate.mock.calls, ask.mock.calls]).toEqual([true, [], []])
  })

  test('it checks on resume, at most every quarter of an hour', async () => {
    Upgrade.init()
    // Resumes come at minutes 0, 10 and 16. The second falls within a quarter of an hour of the
    // first and is dropped; the third is late enough.
    for (const minutes of [10, 6, 1]) {
      raise('resume')
      await pass(minutes * 60_000)
    }
    expect(plugin.fetchUpdate).toHaveBeenCalledTimes(2)
  })

  test('frequent checks calm down with the first result', async () => {
    Upgrade.init()
    Upgrade.start(true)
    // The frequent check runs at 3,000 ms and finds nothing new, which restarts the timer with the
    // normal interval. The second check is therefore due at 63,000 ms.
    await pass(3000 + 59_999)
    expect([plugin.fetchUpdate.mock.calls.length, Upgrade.isWebFrequently]).toEqual([1, false])
    await pass(1)
    expect(plugin.fetchUpdate).toHaveBeenCalledTimes(2)
  })

  test('a ready update is offered when the switch turns on, and never over a game', async () => {
    Upgrade.init()
    await pass(0)
    raise('updateReady')
    expect(Upgrade.isTipShown).toBe(false)
    published = { err: 0, show: 'T' }
    await pass(30_000)
    expect(Upgrade.isTipShown).toBe(true)
    Upgrade.UIUpdateTipHide()
    // The switch is looked at again and is still on, which must not repeat the offer. The last
    // expectation covers this as well as the event after `stop`.
    await pass(30_000)
    Upgrade.stop()
    raise('updateReady')
    expect(Upgrade.isTipShown).toBe(false)
  })

  test.each(['ios', 'android'] as const)('on %s a game keeps a downloaded update waiting', async platform => {
    Object.assign(app, { platform, allowInstall: false })
    plugin.checkAppUpdate.mockResolvedValue('waitUpdate')
    Upgrade.deviceready()
    raise('updateReady')
    await pass(20_000)
    const install = platform === 'ios' ? plugin.installUpdate : plugin.installAppUpdate
    expect(install).not.toHaveBeenCalled()
    app.allowInstall = true
    // Nothing asks for the installation again: once it is allowed, the checks that went on
    // meanwhile must start it by themselves.
    await pass(5000)
    expect(install).toHaveBeenCalledOnce()
  })
})

describe('a check by hand', () => {
  test('waits for the download and installs it, whatever the plugin then answers', async () => {
    plugin.fetchUpdate.mockResolvedValue(undefined)
    plugin.installUpdate.mockResolvedValue('OK')
    const checked = Upgrade.manualUpgrade()
    // The polls at 500, 1,000, 1,500 and 2,000 ms find nothing ready; the one at 2,500 installs.
    await pass(2000)
    Upgrade.isReadyToWebInstall = true
    await pass(500)
    expect(await checked).toBeUndefined()
    expect(plugin.installUpdate).toHaveBeenCalledOnce()
  })

  test('fails with the plugin’s reason', async () => {
    plugin.fetchUpdate.mockResolvedValue(outcome(-5))
    await expect(Upgrade.manualUpgrade()).rejects.toEqual({ code: -5, description: 'why' })
  })

  test.each([
    ['ios', 'a download that never ends', async (): Promise<undefined> => undefined],
    ['ios', 'a silent plugin', () => new Promise<never>(() => {})],
    ['android', 'a silent plugin', () => new Promise<never>(() => {})],
  ] as const)('on %s gives up on %s', async (platform, _case, answer) => {
    app.platform = platform
    plugin.fetchUpdate.mockImplementation(answer)
    plugin.checkAppUpdate.mockImplementation(async () => (await answer()) ?? '')
    // The expectation is attached before time moves, or the rejection would go unhandled. For the
    // endless download, 80 polls of 500 ms would take 40 seconds, so the limit of 30 seconds ends
    // the wait first, with its own text.
    const checked = expect(Upgrade.manualUpgrade()).rejects.toBe('检测更新超时-')
    await pass(30_000)
    await checked
  })
})

test('an installation that the plugin begins by itself covers the page; other news is shown', async () => {
  nativeBridge.registerPushListener()
  // The callback that the bridge has handed to the plugin; calling it plays the plugin's part.
  const [[tell]] = plugin.registerPushListener.mock.calls
  tell('disk full')
  await pass(0)
  expect([document.querySelector('.el-message--error')?.textContent, Upgrade.isRestarting]).toEqual([
    'disk full',
    false,
  ])
  tell('nowUpdate')
  expect(Upgrade.isRestarting).toBe(true)
})

test.each([
  [updateCode.NOTHING_TO_UPDATE, 'fulfilled'],
  [updateCode.DOWNLOAD_ALREADY_IN_PROGRESS, 'fulfilled'],
  [updateCode.ASSETS_FOLDER_NOT_INSTALLED, 'fulfilled'],
  [-5, 'rejected'],
])('a plain fetch that the plugin answers with %d is %s', async (code, status) => {
  plugin.fetchUpdate.mockResolvedValue(outcome(code))
  // `allSettled` turns success and failure alike into a status, so one expectation serves all
  // rows.
  expect(await Promise.allSettled([Api.fetchHotUpdate({ 'config-file': 'other' })])).toMatchObject([
    { status },
  ])
  expect(plugin.fetchUpdate).toHaveBeenCalledWith({ 'config-file': 'other' })
})

test.each([
  ['https://store.example/app', true],
  ['javascript:alert(1)', false],
  ['http://store.example/app', false],
])('a newer app at %s is offered: %s', async (url, isOffered) => {
  published = { latest: { version: '1.0.1', url } }
  // The result is empty whether or not there is an offer, since the dialog isn't awaited. Only the
  // click shows the difference: a refused address opens no dialog, hence the optional call.
  expect(await Upgrade.appCheck()).toBe('')
  await pass(0)
  document.querySelector<HTMLElement>('.el-message-box .el-button--primary')?.click()
  await pass(1000)
  expect(open.mock.calls).toEqual(isOffered ? [[url]] : [])
})
