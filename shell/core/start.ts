import { createApp } from 'vue'
import type { RouteLocationNormalized } from 'vue-router'
import { persistentData, sessionData } from '#common/storage'
import { widgets } from '../widgets/index.ts'
import { recordPause, recordStart } from './accessRecords.ts'
import { Api } from './api/index.ts'
import { app } from './app.ts'
import { GameApi } from './gameBridge/gameApi.ts'
import { Lib } from './lib/index.ts'
import { takeBackKey } from './native/backKey.ts'
import { nativeBridge } from './native/bridge.ts'
import { loadPhone, onPhoneReady } from './native/phone.ts'
import RootView from './RootView.vue'
import { router } from './router.ts'
import { createShellRouter } from './routes.ts'
import { speak, widgetLocale } from './speak.ts'
import { fixPhone } from './start/phoneFixes.ts'
import { addressKeys, findPlatform, findVersion, withQueryInFragment } from './start/platform.ts'
import { compareVersions, readVersionInfo, type VersionInfo } from './start/versionInfo.ts'
import { createStore, useUserUses } from './store/index.ts'
import { allowInstall } from './update/allowInstall.ts'
import { Upgrade } from './update/upgrade.ts'

/** One record of a pause and one of a resume in this time. */
const recordPauseTime = 180000

/** From the loaded page to its first screen. */
export async function start(): Promise<void> {
  describePage()
  const shell = createApp(RootView).use(createStore()).use(widgetLocale).use(widgets)
  Object.assign(window, { app, Api, Lib, log: Lib.log, GameApi })

  onPhoneReady(() => {
    allowInstall(app.allowInstall)
    Upgrade.init()
  })
  loadPhone().catch(error => Lib.log.error('[start] no phone bridge:', error))
  GameApi.init()

  // The first screen loads while the phone gets ready.
  const node = persistentData.get('serverNode')
  if (node) Api.setServiceNode(node)
  router.original = createShellRouter()
  router.original.onError(reopen)
  shell.use(router.original)
  await Promise.all([nativeBridge.ready(), router.original.isReady(), speak(useUserUses().getLangType)])

  app.platformVersion = globalThis.phone?.device?.version ?? ''
  fixPhone()
  takeBackKey(() => router.back())
  followUse(noteVersions())
  shell.mount('#app')

  // Last, as a plugin that fails must not keep the first screen back.
  globalThis.phone?.statusBar?.hide()
  globalThis.phone?.fullScreen?.immersiveMode()
}

function describePage(): void {
  const keys = addressKeys(window.location.href)
  app.release = document.querySelector<HTMLMetaElement>('meta[name=release]')?.content ?? app.release
  app.platform = findPlatform(keys, sessionData.get('appPlatform'), navigator.userAgent)
  app.version = findVersion(keys, sessionData.get('appVersion'))
  if (keys.get('runEnv') === 'dev') app.runEnv = 'dev'
  sessionData.set('appPlatform', app.platform)
  sessionData.set('appVersion', app.version)

  const address = withQueryInFragment(window.location.href)
  if (address !== window.location.href) window.history.pushState(null, '', address)
}

/** A screen whose code doesn't arrive: the network is away, or a newer version has taken its place. */
async function reopen(error: unknown, to: RouteLocationNormalized): Promise<void> {
  Lib.log.error('[router]', to.fullPath, error)
  // Before the first screen, the splash says what is wrong.
  if (!router.original.currentRoute.value.matched.length) return
  await Lib.alert('页面打不开，请检查网络，然后重新加载')
  window.location.hash = to.fullPath
  window.location.reload()
}

function noteVersions(): VersionInfo {
  const last = readVersionInfo(persistentData.read('versionInfo'))
  // A phone that hasn't told the app's version hasn't changed it.
  const current = { app: app.version || (last?.app ?? ''), web: app.release }
  const { info, event } = compareVersions(last, current)
  if (event) persistentData.set('versionInfo', JSON.stringify(info))
  recordStart(info, event)
  return info
}

function followUse(version: VersionInfo): void {
  const paused = new Lib.PreventConcurrent(recordPauseTime)
  const resumed = new Lib.PreventConcurrent(recordPauseTime)
  recordPosition()
  document.addEventListener('pause', () => {
    if (!paused.check()) recordPause('pause', version)
  })
  document.addEventListener('resume', () => {
    if (resumed.check()) return
    recordPause('resume', version)
    recordPosition()
  })
}

/** Where the device is, once the user has agreed to the terms. */
function recordPosition(): void {
  if (persistentData.get('termsAgreed')) Lib.recordGeolocation().catch(Lib.log.debug)
}
