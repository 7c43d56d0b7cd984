import { createApp } from 'vue'
import { recordPause, recordStart } from './accessRecords.ts'
import { Api } from './api/index.ts'
import { app } from './app.ts'
import { GameApi } from './gameBridge/gameApi.ts'
import { loadLanguage } from './lang/index.ts'
import { Lib } from './lib/index.ts'
import { takeBackKey } from './native/backKey.ts'
import { nativeBridge } from './native/bridge.ts'
import { loadPhone, onPhoneReady } from './native/phone.ts'
import RootView from './RootView.vue'
import { router } from './router.ts'
import { createShellRouter } from './routes.ts'
import { persistentData, sessionData } from './sharedStorage.ts'
import { fixPhone } from './start/phoneFixes.ts'
import { addressKeys, findPlatform, findVersion, withQueryInFragment } from './start/platform.ts'
import { compareVersions, readVersionInfo, type VersionInfo } from './start/versionInfo.ts'
import { createStore, useUserUses } from './store/index.ts'
import { Upgrade } from './update/upgrade.ts'
import { setLocale } from './widgetLocale.ts'

/** One record of a pause and one of a resume in this time. */
const recordPauseTime = 180000

/** From the loaded page to its first screen. */
export async function start(): Promise<void> {
  describePage()
  const shell = createApp(RootView).use(createStore())
  Object.assign(window, { app, Api, Lib, log: Lib.log, GameApi })

  onPhoneReady(() => {
    app.deviceready = true
    Upgrade.init()
  })
  loadPhone().catch(error => Lib.log.error('[start] no phone bridge:', error))
  GameApi.init()

  // The first screen loads while the phone gets ready.
  const node = persistentData.get('serverNode')
  if (node) Api.setServiceNode(node)
  router.original = createShellRouter()
  shell.use(router.original)
  const langType = useUserUses().getLangType
  await Promise.all([
    nativeBridge.ready(),
    router.original.isReady(),
    loadLanguage(langType),
    setLocale(shell, langType),
  ])

  preparePhone()
  followUse(noteVersions())
  shell.mount('#app')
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

/** Any of the phone's plugins may be missing. */
function preparePhone(): void {
  const { phone } = globalThis
  app.platformVersion = phone?.device?.version ?? ''
  phone?.statusBar?.hide()
  phone?.fullScreen?.immersiveMode()
  fixPhone()
  takeBackKey(() => router.back())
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
