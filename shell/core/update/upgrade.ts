import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { isRecord } from '#common/read'
import { settings } from '#common/settings'
import { type UpdateReport, updateCode } from '../../../phone/contract.ts'
import { app } from '../app.ts'
import { alert } from '../lib/dialogs.ts'
import { useUserUses } from '../store/index.ts'
import { updateState } from './state.ts'
import { installUpdateIOS, updateVersion } from './updateVersion.ts'

/** Milliseconds between two checks: while versions come in, and once there was nothing new. */
const busy = 5000
const calm = 60000
const tipSwitchCheckInterval = 30000
/** How long the user waits for a check of their own. */
const patience = 30000

/** The service's switch that allows the app to offer an installation. */
const tipSwitchUrl = `${settings.service.main}vxstudent/hot_push_show`

let checkUpdateTimeout = busy
let checkTimer: ReturnType<typeof setTimeout> | undefined
let tipSwitchCheckTimer: ReturnType<typeof setInterval> | undefined
let isStop = false
let isTipAllowed = false

/** Keeps the app current without disturbing a game: while one runs, the router forbids installing. */
export const Upgrade = {
  /** Runs once the phone's plugins can be called. */
  init(): void {
    if (settings.developmentHosts.includes(window.location.hostname)) {
      log.warn('[Upgrade] no updates on a development host')
      return
    }
    document.addEventListener('updateReady', () => {
      updateState.isReadyToWebInstall = true
      if (!isStop) Upgrade.start()
    })
    document.addEventListener('updateInstalling', ({ detail }) => {
      updateState.isWebInstalling = !detail?.error
      updateState.installingText = detail?.error ? '' : '应用更新中，请稍候'
      if (detail?.error) show('更新失败(【-x1-】)', detail.error)
    })
    document.addEventListener('updateInstalled', ({ detail }) =>
      endInstalling('安装失败-1-(【-x1-】)', detail?.error),
    )
    document.addEventListener('updateFailed', ({ detail }) =>
      endInstalling('安装失败-2-(【-x1-】)', detail?.error),
    )
    document.addEventListener('visibilitychange', scheduleCheck)
    scheduleCheck()
  },

  /** An update that is ready offers itself as soon as the service allows that. */
  start(): void {
    isStop = false
    if (!updateState.isReadyToWebInstall) return
    clearInterval(tipSwitchCheckTimer)
    tipSwitchCheckTimer = setInterval(checkTipSwitch, tipSwitchCheckInterval)
    void checkTipSwitch()
  },

  /** No offers while a game is shown; checks and downloads go on. */
  stop(): void {
    isStop = true
    isTipAllowed = false
    updateState.isTipShown = false
    clearInterval(tipSwitchCheckTimer)
  },

  /** The user takes the offer. */
  install(): void {
    installUpdateIOS().catch(error => show('手动安装失败-2-(【-x1-】)', error))
  },

  /** The user asks for the newest version; resolves with a text to show, if there is one. */
  async manualUpgrade(): Promise<string> {
    const { code, description } = await updateVersion()
    if (app.platform === 'android') return description
    if (code > 0) return ''
    const deadline = Date.now() + patience
    while (Date.now() < deadline) {
      if (updateState.isReadyToWebInstall && app.allowInstall) {
        await installUpdateIOS()
        return ''
      }
      await new Promise(resolve => setTimeout(resolve, 500))
    }
    throw '检测更新超时-'
  },
}

/** Hidden pages don't check. */
function scheduleCheck(): void {
  clearTimeout(checkTimer)
  if (!document.hidden) checkTimer = setTimeout(check, checkUpdateTimeout)
}

async function check(): Promise<void> {
  try {
    const { code } = await updateVersion()
    if (code === updateCode.nothingToUpdate) checkUpdateTimeout = calm
  } catch (error) {
    log.warn('[Upgrade check]', error)
  }
  scheduleCheck()
}

/** An offer comes when the switch turns on, not again at every look; without an answer nothing changes. */
async function checkTipSwitch(): Promise<void> {
  const reply: unknown = await fetch(`${tipSwitchUrl}?${Date.now()}`)
    .then(answer => answer.json())
    .catch(() => undefined)
  if (!isRecord(reply) || isStop) return
  const isAllowed = reply.err === 0 && reply.show === 'T'
  if (isAllowed !== isTipAllowed) updateState.isTipShown = isAllowed && app.allowInstall
  isTipAllowed = isAllowed
}

function endInstalling(failure: string, error: UpdateReport | undefined): void {
  updateState.isWebInstalling = false
  updateState.installingText = ''
  if (error) show(failure, error)
  else log.info('[Upgrade] 应用更新成功')
}

/** Tells of an installation that failed; the next attempt must not follow within seconds. */
function show(what: string, error: unknown): void {
  checkUpdateTimeout = calm
  log.error('[Upgrade]', what, error)
  const reason = isRecord(error) ? `${error.code}:${error.description}` : String(error)
  void alert(getLang(useUserUses().getLangType, what, { customize: [reason] }))
}
