import type { ComponentPublicInstance, VNode } from 'vue'
import { cookie } from '#common/cookie'
import { getLang, getLangArr } from '#common/lang/index'
import { log } from '#common/log'
import { getRandomId, randomInt, thousandBitSeparator, versionLess } from '#common/numbers'
import { getLevelColor, getLevelName, scoreTitleForUser } from '#common/titles'
import { Sound } from '#stage/sound'
import { isAdminUser } from '../admin.ts'
import { roomVersion } from '../app.ts'
import { vorpexBsInfo } from '../catalogue.ts'
import { takeBackKey } from '../native/backKey.ts'
import { nativeBridge } from '../native/bridge.ts'
import { router } from '../router.ts'
import { getPlatform, getVersion, loadScript } from '../start/platform.ts'
import { store } from '../store/byName.ts'
import { clickAudio } from './clickAudio.ts'
import { alert, toast } from './dialogs.ts'
import { eleOuterHeight, eleOuterWidth, inViewport } from './elements.ts'
import { catchError, catchErrorMessage, screen } from './failures.ts'
import { PreventConcurrent } from './PreventConcurrent.ts'
import { recordGeolocation } from './position.ts'
import { formatTime, time } from './time.ts'
import { Url } from './Url.ts'
import * as values from './values.ts'
import type { View } from './view.ts'

/**
 * The shell's helpers in one object, for whoever looks into the page or drives it; the shell itself imports each from
 * its own module. What no screen needs joins it later, from `library.ts`.
 */
export const Lib = {
  version: roomVersion,
  cookie,
  nativeBridge,
  log,
  Url,
  time,
  PreventConcurrent,
  Sound,
  vorpexBsInfo,
  router,
  store,
  vorpex: { scoreTitleForUser, getLevelName, getLevelColor },
  language: { getLang, getLangArr },
  /** From the first screen on. */
  get rootView() {
    return screen.rootView
  },
  set rootView(view: ComponentPublicInstance | undefined) {
    screen.rootView = view
  },
  get clickAudio() {
    return clickAudio
  },

  message: toast,
  alert,
  catchError,
  catchErrorMessage,
  isAdmin: isAdminUser,
  confirm: (view: View, content: string | VNode, title?: string) => view.$confirm(content, title),

  ...values,
  randomInt,
  getRandomId,
  thousandBitSeparator,
  versionLess,
  formatTime,
  inViewport,
  eleOuterWidth,
  eleOuterHeight,
  recordGeolocation,
  getPlatform,
  getVersion: (): string => getVersion(getPlatform() === 'android' ? '1.0.0' : '1.0.1'),
  loadScript: (address: string): Promise<void> => loadScript(address).catch(log.warn),

  /** From now on the back key leads one screen back, where no screen takes it. */
  devicereadyInit(): void {
    log.debug('[Lib devicereadyInit]')
    takeBackKey(router.backbuttonHandler)
  },
}
