import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type HotUpdate, type PhoneBridge, updateCode } from '../../../phone/contract.ts'
import { app } from '../app.ts'
import { updateState } from './state.ts'
import { updateVersion } from './updateVersion.ts'
import { Upgrade } from './upgrade.ts'

vi.mock('../lib/dialogs.ts', () => ({ alert: vi.fn() }))

const outcome = (code: number) => JSON.stringify({ error: { code, description: 'why' } })
const plugin = {
  checkAppUpdate: vi.fn<HotUpdate['checkAppUpdate']>(),
  installAppUpdate: vi.fn<HotUpdate['installAppUpdate']>(async () => 'nowUpdate'),
  fetchUpdate: vi.fn<HotUpdate['fetchUpdate']>(),
  installUpdate: vi.fn<HotUpdate['installUpdate']>(async () => '{}'),
  configure: vi.fn<HotUpdate['configure']>(),
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  vi.stubGlobal('phone', { version: '1', isReady: true, hotUpdate: plugin } satisfies PhoneBridge)
  Object.assign(app, { platform: 'ios', allowInstall: true })
  Object.assign(updateState, { isReadyToWebInstall: false, isWebInstalling: false, installingText: '' })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  [undefined, updateCode.started],
  [outcome(updateCode.nothingToUpdate), updateCode.nothingToUpdate],
  [outcome(updateCode.inProgress), updateCode.inProgress],
])('the plugin answers %s to a search for web content', async (answer, code) => {
  plugin.fetchUpdate.mockResolvedValue(answer)
  expect(await updateVersion()).toMatchObject({ code })
})

test('any other answer is a failure', async () => {
  plugin.fetchUpdate.mockResolvedValue(outcome(-5))
  await expect(updateVersion()).rejects.toEqual({ code: -5, description: 'why' })
})

test.each(['ios', 'android'] as const)('on %s a game keeps a downloaded update waiting', async platform => {
  Object.assign(app, { platform, allowInstall: false })
  updateState.isReadyToWebInstall = true
  plugin.checkAppUpdate.mockResolvedValue('waitUpdate')
  expect((await updateVersion()).code).toBe(updateCode.waiting)
  expect(plugin.installUpdate).not.toHaveBeenCalled()
  expect(plugin.installAppUpdate).not.toHaveBeenCalled()

  app.allowInstall = true
  await updateVersion()
  expect(platform === 'ios' ? plugin.installUpdate : plugin.installAppUpdate).toHaveBeenCalledOnce()
})

test('a check by hand waits for the download and installs it', async () => {
  plugin.fetchUpdate.mockResolvedValue(undefined)
  const checked = Upgrade.manualUpgrade()
  await vi.advanceTimersByTimeAsync(2000)
  updateState.isReadyToWebInstall = true
  await vi.advanceTimersByTimeAsync(500)
  expect(await checked).toBe('')
  expect(plugin.installUpdate).toHaveBeenCalledOnce()
})

test('a check by hand gives up on a download that never ends', async () => {
  plugin.fetchUpdate.mockResolvedValue(undefined)
  const checked = expect(Upgrade.manualUpgrade()).rejects.toBe('检测更新超时-')
  await vi.advanceTimersByTimeAsync(30000)
  await checked
})
