import { getLang, getLangArr } from '#common/lang/index'
import { log } from '#common/log'
import { randomInt, versionLess } from '#common/numbers'
import { settings } from '#common/settings'
import { Sound } from '#stage/sound'
import { app } from '../app.ts'
import { useUser } from '../store/index.ts'
import { alert, message } from './dialogs.ts'
import { catchError, catchErrorMessage } from './failures.ts'
import { recordGeolocation } from './position.ts'
import { PreventConcurrent } from './preventConcurrent.ts'

export const clickSound = (): Sound => new Sound({ src: [`${app.static}audio/click.mp3`] })

/** The small services that every part of the shell shares. */
export const Lib = {
  /** The version that rooms compare with the lowest one they admit. */
  version: '1.0.7',
  log,
  PreventConcurrent,
  language: { getLang, getLangArr },
  message,
  alert,
  catchError,
  catchErrorMessage,
  randomInt,
  versionLess,
  recordGeolocation,

  /** The sound of a tap; the start replaces it where web audio fails. */
  clickAudio: clickSound(),

  /** Whether the user sees every contest and every practice set. */
  isAdmin: (): boolean => settings.privilegedUserIds.includes(Number.parseInt(String(useUser().userId), 10)),
}
