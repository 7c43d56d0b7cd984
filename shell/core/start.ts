import { type App, createApp } from 'vue'
import { log } from '#common/log'
import { endOpening } from '#common/opening'
import { persistentData } from '#common/storage'
import { widgets } from '../widgets/index.ts'
import { here, recordAppEvent } from './accessRecords.ts'
import { Api } from './api/index.ts'
import { Urls } from './api/urls/index.ts'
import { app } from './app.ts'
import { GameApi } from './gameBridge/gameApi.ts'
import { Lib } from './lib/index.ts'
import { PreventConcurrent } from './lib/PreventConcurrent.ts'
import { recordGeolocation } from './lib/position.ts'
import { nativeBridge } from './native/bridge.ts'
import { onPhoneReady } from './native/phone.ts'
import RootView from './RootView.vue'
import { coverNavigation, reopen } from './reopen.ts'
import { PKGlobal } from './root/duelMusic.ts'
import { router } from './router.ts'
import { createShellRouter } from './routes.ts'
import { speak, widgetLocale } from './speak.ts'
import { Base } from './start/Base.ts'
import { mendPictures } from './start/mendPictures.ts'
import { fixPhone } from './start/phoneFixes.ts'
import { withQueryInFragment } from './start/platform.ts'
import { followAspectRation, followKeyboard } from './start/shape.ts'
import { compareVersions, readVersionInfo, type VersionInfo } from './start/versionInfo.ts'
import { createStore, useUserUses } from './store/index.ts'
import { isAllowInstall } from './update/allowInstall.ts'
import { Upgrade } from './update/Upgrade.ts'

/** One record of a pause and one of a resume in this time. */
const recordPauseTime = 180000

/** From the loaded page to its first screen. */
export async function start(): Promise<void> {
  const shell = createApp(RootView).use(createStore()).use(widgetLocale).use(widgets)
  Base.init()
  describePage()
  onPhoneReady(() => {
    Upgrade.deviceready()
    // The first route may have been entered before the plugin could be told.
    void isAllowInstall(app.allowInstall)
  })
  onPhoneReady(() => nativeBridge.onDeviceReady())

  Object.assign(app, { upgrade: Upgrade })
  Object.assign(window, { app, Api, Lib, log, GameApi, PKGlobal, Base })
  GameApi.init()

  // The first screen loads while the phone gets ready.
  const node = persistentData.get('serverNode')
  if (node) Api.setServiceNode(node)
  openLine(Urls.USER_INFO)
  const { router: original, isReady } = createShellRouter()
  router.original = original
  coverNavigation(original)
  original.onError(reopen)
  shell.use(original)
  log.info('[Main] init, wait for device api ready')
  speak(useUserUses().getLangType).catch(log.warn)
  await Promise.all([nativeBridge.ready(), isReady])
  Main(shell)
}

function Main(shell: App): void {
  log.info('[Main] init, device api ready')
  fillScreen()
  app.version = nativeBridge.version
  app.platformVersion = globalThis.phone?.device?.version ?? ''
  log.info('[Main] app.version:', app.version, 'app.platformVersion:', app.platformVersion)
  fixPhone()
  mendPictures()
  followUse(noteVersions())
  Lib.devicereadyInit()
  Lib.rootView = shell.mount('#appELe')
  endOpening()
  // Without a listener the pressed look of buttons doesn't show on iOS.
  document.body.addEventListener('touchstart', () => {}, { passive: true })
  import('./lib/library.ts').then(({ library }) => Object.assign(Lib, library), log.warn)
}

/** A plugin that fails must not keep the first screen back. */
function fillScreen(): void {
  try {
    globalThis.phone?.statusBar?.hide()
    globalThis.phone?.fullScreen?.immersiveMode()
  } catch (error) {
    log.warn('[Main] full screen:', error)
  }
}

/** A safe connection takes several ways there and back: it opens while the shell starts, for the session check. */
function openLine(address: string): void {
  const link = document.createElement('link')
  Object.assign(link, { rel: 'preconnect', href: new URL(address).origin })
  document.head.append(link)
}

function describePage(): void {
  app.release = document.querySelector<HTMLMetaElement>('meta[name=release]')?.content ?? app.release
  const runEnv = Base.urlQuery('runEnv')
  log.debug('[App] url.query runEnv:', runEnv)
  if (runEnv === 'dev') app.runEnv = 'dev'
  followAspectRation()
  followKeyboard()

  const address = withQueryInFragment(window.location.href)
  if (address === window.location.href) return
  log.debug('[main history.pushState] run.', window.location.href, address)
  window.history.pushState(null, document.title, address)
}

function noteVersions(): VersionInfo {
  const last = readVersionInfo(persistentData.read('versionInfo'))
  // A phone that hasn't told the app's version hasn't changed it.
  const current = { app: app.version || (last?.app ?? ''), web: app.release }
  const { info: version, event } = compareVersions(last, current)
  if (event) {
    persistentData.set('versionInfo', JSON.stringify(version))
    recordAppEvent({ event, version }, 0)
  }
  recordAppEvent({ event: 'start', version }, 0)
  return version
}

function followUse(version: VersionInfo): void {
  const paused = new PreventConcurrent(recordPauseTime)
  const resumed = new PreventConcurrent(recordPauseTime)
  recordPosition()
  document.addEventListener('pause', () => {
    if (!paused.check()) recordAppEvent({ event: 'pause', version, router: here() })
  })
  document.addEventListener('resume', () => {
    if (resumed.check()) return
    recordAppEvent({ event: 'resume', version, router: here() }, 0)
    recordPosition()
  })
}

/** Where the device is, once the user has agreed to the terms. */
function recordPosition(): void {
  if (persistentData.get('termsAgreed')) recordGeolocation().catch(log.debug)
}
