import { sendForm } from '#common/http'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { isRecord, recordOf } from '#common/read'
import { app } from '../app.ts'
import { patience } from '../http/jsonp.ts'
import { alert } from '../lib/dialogs.ts'
import { useUserUses } from '../store/index.ts'
import { addressOf, calmCheckTimeout, updateState } from './state.ts'
import { installUpdateIOS } from './updateVersion.ts'

/** One of the small files that say what is published; no cache may answer. */
export async function fetchFile(file: 'iosVersionUrl' | 'tipSwitchUrl'): Promise<Record<string, unknown>> {
  const URL = `${addressOf(file)}?${randomInt(9_999_999_999)}`
  const answer = await sendForm({ method: 'GET', URL, timeout: patience })
  return recordOf(await answer.json())
}

/** What the student sees of an update. */
export const notices = {
  UILoadingShow(text?: string): void {
    if (text) updateState.loadingText = text
    updateState.isLoadingShown = true
  },

  UILoadingHide(): void {
    updateState.isLoadingShown = false
  },

  /** For `time` milliseconds, or until it is hidden. */
  UIUpdateTipShow(time?: number): void {
    clearTimeout(updateState.UIUpdateTipTimer)
    updateState.isTipShown = true
    if (time) updateState.UIUpdateTipTimer = setTimeout(notices.UIUpdateTipHide, time)
  },

  UIUpdateTipHide(): void {
    clearTimeout(updateState.UIUpdateTipTimer)
    updateState.isTipShown = false
  },

  fetchTipSwitch: () => fetchFile('tipSwitchUrl'),

  /** An offer comes when the switch turns on, not again at every look; without an answer nothing changes. */
  async checkTipSwitch(): Promise<void> {
    const reply = await notices.fetchTipSwitch().catch(log.debug)
    if (!reply) return
    const isForbidden = reply.err !== 0 || reply.show !== 'T'
    if (isForbidden === updateState.isHideWebInstallTip) return
    updateState.isHideWebInstallTip = isForbidden
    if (isForbidden) notices.UIUpdateTipHide()
    else if (updateState.isReadyToWebInstall && app.allowInstall && !updateState.isStop)
      notices.UIUpdateTipShow()
  },
}

/** The student takes the offer. */
export function takeOffer(): void {
  installUpdateIOS().catch(error => tellFailure('手动安装失败-2-(【-x1-】)', error))
}

/** Shows what the plugin reports of downloads and installations. */
export function followPlugin(): void {
  document.addEventListener('updateReady', () => {
    updateState.isReadyToWebInstall = true
    if (!updateState.isStop && !updateState.isHideWebInstallTip) notices.UIUpdateTipShow()
  })
  document.addEventListener('updateInstalling', ({ details }) => {
    if (details?.error) return tellFailure('更新失败(【-x1-】)', details.error)
    updateState.isWebInstalling = true
    notices.UILoadingShow()
  })
  document.addEventListener('updateInstalled', ({ details }) => {
    if (details?.error) tellFailure('安装失败-1-(【-x1-】)', details.error)
    else log.info('[Upgrade] 应用更新成功')
    endInstalling()
  })
  document.addEventListener('updateFailed', ({ details }) => {
    if (details?.error) tellFailure('安装失败-2-(【-x1-】)', details.error)
    else log.error('[Upgrade] the installation has failed')
    endInstalling()
  })
}

function endInstalling(): void {
  updateState.isWebInstalling = false
  notices.UILoadingHide()
}

/** The next attempt must not follow within seconds. */
function tellFailure(what: string, error: unknown): void {
  updateState.checkUpdateTimeout = calmCheckTimeout
  log.error('[Upgrade]', what, error)
  const reason = isRecord(error) ? `${error.code}:${error.description}` : String(error)
  void alert(getLang(useUserUses().getLangType, what, { customize: [reason] }))
}
