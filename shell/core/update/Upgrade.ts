import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { recordOf } from '#common/read'
import { updateCode } from '../../../phone/contract.ts'
import { app, isDevelopmentHost } from '../app.ts'
import { PreventConcurrent } from '../lib/PreventConcurrent.ts'
import { isPromiseLike, promiseAll } from '../lib/values.ts'
import { urlQuery } from '../start/platform.ts'
import { checks } from './checks.ts'
import { followPlugin, notices } from './notices.ts'
import { stopWebCheck, updateState } from './state.ts'
import { updateVersion } from './updateVersion.ts'

const catchError = (error: unknown): void => log.error('[Upgrade]', error)

/** Without a phone, and on a development host, nothing is ever started. */
let isRunning = false

/** Repeats a check; in frequent mode only until it has found out whether there is something new. */
function repeat(kind: 'web' | 'app', isFrequent: boolean): void {
  const name = kind === 'web' ? 'Web' : 'App'
  const interval =
    updateState[isFrequent ? (`${kind}CheckFrequently` as const) : (`${kind}CheckInterval` as const)]
  log.info(`[Upgrade start${name}Check] start, interval:`, interval)
  updateState[`is${name}Frequently`] = isFrequent
  clearInterval(updateState[`${kind}CheckTimer`])
  if (!interval) return
  const calmDown = (outcome: unknown) => {
    // The app check tells no code: any answer is its result.
    const { code = updateCode.NOTHING_TO_UPDATE } = recordOf(outcome)
    const isSettled = code === updateCode.NOTHING_TO_UPDATE || code === updateCode.STARTED
    if (isFrequent && isSettled && !updateState.isStop) repeat(kind, false)
  }
  const check = () => Upgrade[`${kind}Check`]().then(calmDown, catchError)
  updateState[`${kind}CheckTimer`] = setInterval(check, interval)
}

/** Hidden pages don't check. */
function scheduleNativeCheck(): void {
  clearTimeout(updateState.updateTimer)
  if (!updateState.isHide) updateState.updateTimer = setTimeout(nativeCheck, updateState.checkUpdateTimeout)
}

function nativeCheck(): void {
  log.debug('[updateFun]Upgrade.isHide:', updateState.isHide)
  if (!updateState.isHide) updateVersion(true).catch(catchError).then(scheduleNativeCheck)
}

const operations = {
  /** Runs once the phone's plugins can be called. */
  deviceready(): void {
    log.info('[Upgrade deviceready] prepare')
    app.deviceready = true
    if (isDevelopmentHost()) {
      log.warn('[Upgrade deviceready] no updates on a development host')
      return
    }
    operations.init()
    document.addEventListener('visibilitychange', () => {
      updateState.isHide = document.hidden
      scheduleNativeCheck()
    })
    scheduleNativeCheck()
  },

  init(): void {
    isRunning = true
    updateState.isRunDev = import.meta.env.DEV && urlQuery('runEnv') === 'dev'
    followPlugin()
    const resumed = new PreventConcurrent()
    document.addEventListener('resume', () => {
      if (!resumed.check()) setTimeout(() => checks.check().catch(catchError))
    })
    operations.startTipSwitchCheck()
  },

  start(isFrequent?: boolean): void {
    updateState.isStop = false
    if (!isRunning) return
    operations.startWebCheck(isFrequent)
    operations.startTipSwitchCheck(isFrequent)
  },

  /** No offers while a game is shown; the native checks and their downloads go on. */
  stop(): void {
    updateState.isStop = true
    operations.stopAppCheck()
    stopWebCheck()
    operations.stopTipSwitchCheck()
  },

  startWebCheck: (isFrequent = updateState.isWebFrequently): void => repeat('web', isFrequent),
  stopWebCheck,
  startAppCheck: (isFrequent = updateState.isAppFrequently): void => repeat('app', isFrequent),
  stopAppCheck: (): void => clearInterval(updateState.appCheckTimer),

  startTipSwitchCheck(isFrequent?: boolean): void {
    log.info('[Upgrade startTipSwitchCheck] frequently:', isFrequent)
    operations.stopTipSwitchCheck()
    updateState.tipSwitchCheckTimer = setInterval(notices.checkTipSwitch, updateState.tipSwitchCheckInterval)
    void notices.checkTipSwitch()
  },
  stopTipSwitchCheck: (): void => clearInterval(updateState.tipSwitchCheckTimer),

  urlQuery,
  versionLess,
  isPromiseLike,
  promiseAll,
  catchError,
}

/** Keeps the app current without disturbing a game: while one runs, the router forbids installing. */
export const Upgrade = Object.assign(updateState, operations, checks, notices)
