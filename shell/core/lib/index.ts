import type { ComponentPublicInstance, VNode } from 'vue'
import { cookie } from '#common/cookie'
import { log } from '#common/log'
import { getRandomId, randomInt, thousandBitSeparator, versionLess } from '#common/numbers'
import { settings } from '#common/settings'
import { getLevelColor, getLevelName, scoreTitleForUser } from '#common/titles'
import { Sound } from '#stage/sound'
import { Urls } from '../api/urls/index.ts'
import { app } from '../app.ts'
import { vorpexBsInfo } from '../catalogue.ts'
import { getLang, getLangArr } from '../lang.ts'
import { takeBackKey } from '../native/backKey.ts'
import { nativeBridge } from '../native/bridge.ts'
import { router } from '../router.ts'
import { getPlatform, getVersion, loadScript } from '../start/platform.ts'
import { store } from '../store/byName.ts'
import { useUser } from '../store/index.ts'
import { Url } from './address.ts'
import { alert, message } from './dialogs.ts'
import { eleOuterHeight, eleOuterWidth, inViewport } from './elements.ts'
import { catchError, catchErrorMessage, screen } from './failures.ts'
import { PreventConcurrent } from './PreventConcurrent.ts'
import { recordGeolocation } from './position.ts'
import { formatTime, time } from './time.ts'
import * as values from './values.ts'
import type { View } from './view.ts'

export const clickSound = (): Sound => new Sound({ src: [`${app.static}audio/click.mp3`] })

/** The small services that every part of the shell shares. What no screen needs joins it later, from `library.ts`. */
export const Lib = {
  /** The version that rooms compare with the lowest one they admit. */
  version: '1.0.7',
  ...{ cookie, nativeBridge, log, Url, time, PreventConcurrent, Sound, vorpexBsInfo, router, store },
  vorpex: { scoreTitleForUser, getLevelName, getLevelColor },
  language: { getLang, getLangArr },
  /** From the first screen on. */
  get rootView() {
    return screen.rootView
  },
  set rootView(view: ComponentPublicInstance | undefined) {
    screen.rootView = view
  },
  /** The sound of a tap; the start replaces it where web audio fails. */
  clickAudio: clickSound(),

  ...{ message, alert, catchError, catchErrorMessage },
  confirm: (view: View, content: string | VNode, title?: string) => view.$confirm(content, title),

  ...values,
  ...{ randomInt, getRandomId, thousandBitSeparator, versionLess, formatTime },
  ...{ inViewport, eleOuterWidth, eleOuterHeight, recordGeolocation, getPlatform },
  getVersion: (): string => getVersion(getPlatform() === 'android' ? '1.0.0' : '1.0.1'),
  loadScript: (address: string): Promise<void> => loadScript(address).catch(log.warn),

  /** Whether the user sees every contest and every practice set. */
  isAdmin(): boolean {
    const ids = [...settings.privilegedUserIds, ...(Urls.checkEnv() ? [] : settings.developerUserIds)]
    return ids.includes(Number.parseInt(String(useUser().userId), 10))
  },

  /** From now on the back key leads one screen back, where no screen takes it. */
  devicereadyInit(): void {
    log.debug('[Lib devicereadyInit]')
    takeBackKey(router.backbuttonHandler)
  },
}
