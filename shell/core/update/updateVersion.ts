import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { isRecord, numberOf, parseJson, recordOf, textOf } from '#common/read'
import { type FetchOptions, type UpdateReport, updateCode } from '../../../phone/contract.ts'
import { Urls } from '../api/urls/index.ts'
import { app } from '../app.ts'
import { toast } from '../lib/dialogs.ts'
import { addressOf, calmCheckTimeout, stopWebCheck, updateState } from './state.ts'

const plugin = () => {
  const hotUpdate = globalThis.phone?.hotUpdate
  if (!hotUpdate) throw new Error('这台设备不支持在应用内更新')
  return hotUpdate
}

/** The address changes so that no cache answers. */
export function fetchOptions(): FetchOptions {
  const address = addressOf('hotUpdateConfigUrl')
  const r = `${String(Date.now()).slice(2)}${randomInt(99)}`
  return { 'config-file': `${address}${address.includes('?') ? '&' : '?'}r=${r}` }
}

/**
 * One step towards the newest version: looks for it, or installs what is downloaded when that is allowed.
 * On Android the plugin looks after app and web content together, and the outcome is a text for the user.
 */
export async function updateVersion(isLoop = false): Promise<string | UpdateReport | undefined> {
  if (app.platform === 'ios') return updateVersionIOS(fetchOptions())
  const answer = await plugin().checkAppUpdate()
  switch (answer) {
    case 'lastVersion':
      updateState.checkUpdateTimeout = calmCheckTimeout
      return '已更新为最新版'
    case 'downloadUpdate':
      return '正在下载更新文件，保持屏幕常亮，请勿退出应用和切换后台运行...'
    case 'newVersion':
      return '发现新版本，正在下载更新文件...'
    case 'waitUpdate':
      return installUpdate(isLoop)
    default:
      throw answer
  }
}

/** Only a check by hand has something to say. */
export async function installUpdate(isLoop = false): Promise<string> {
  log.info('installUpdate - app.allowInstall：', app.allowInstall)
  if (!app.allowInstall) return ''
  const answer = await plugin().installAppUpdate()
  if (answer === 'nowUpdate') updateTips()
  if (isLoop) return ''
  return { nowUpdate: '应用更新中...', pauseUpdate: '应用即将更新，请稍后...' }[answer] ?? ''
}

/** Says where the web content's update stands; nothing once it is installed. */
export async function updateVersionIOS(options: FetchOptions): Promise<UpdateReport | undefined> {
  if (updateState.isReadyToWebInstall) {
    if (app.allowInstall) return installUpdateIOS().then(() => undefined)
    log.info('更新内容已下载完成，不再重复下载，等待一个合适的时机更新')
    return { code: updateCode.WAITING, description: '正在等待安装' }
  }
  const answer = await plugin().fetchUpdate(options)
  if (!answer) {
    stopWebCheck()
    return { code: updateCode.STARTED, description: '发现新版本' }
  }
  const outcome = processMessageFromNative(answer).error ?? {
    code: updateCode.NOTHING_TO_UPDATE,
    description: '',
  }
  if (outcome.code === updateCode.NOTHING_TO_UPDATE) updateState.checkUpdateTimeout = calmCheckTimeout
  else if (outcome.code !== updateCode.DOWNLOAD_ALREADY_IN_PROGRESS) throw outcome
  return outcome
}

/** Installs the downloaded web content; the plugin then reloads the page. */
export async function installUpdateIOS(): Promise<unknown> {
  log.info('installUpdateIOS 尝试安装更新')
  const { error, data } = processMessageFromNative(await plugin().installUpdate())
  if (!error) return data
  log.error('安装失败', error)
  // The next attempt must not follow within seconds.
  updateState.checkUpdateTimeout = calmCheckTimeout
  throw error
}

/** The plugin answers with JSON text; any other answer says nothing. */
export function processMessageFromNative(answer: string) {
  const parsed = parseJson(answer)
  if (parsed === undefined) log.error('[NativeBridge processMessageFromNative] no JSON:', answer)
  const { action = null, error, data = null } = recordOf(parsed)
  const report = isRecord(error)
    ? { code: numberOf(error.code), description: textOf(error.description) }
    : null
  return { action, error: report, data }
}

/** Covers the page until the app restarts. */
export function updateTips(): void {
  updateState.isRestarting = true
}

/** Follows the installations that the plugin starts by itself. */
export function registerPushListener(): void {
  const complain = (reason: unknown) => toast({ message: String(reason), type: 'error', showClose: true })
  plugin().registerPushListener(text => (text === 'nowUpdate' ? updateTips() : complain(text)), complain)
}

const harmless: readonly number[] = [
  updateCode.NOTHING_TO_UPDATE,
  updateCode.DOWNLOAD_ALREADY_IN_PROGRESS,
  updateCode.ASSETS_FOLDER_NOT_INSTALLED,
]

/** Has the published web content fetched, without following it up. */
export async function fetchHotUpdate(options?: Partial<FetchOptions>): Promise<void> {
  if (updateState.isWebInstalling) return
  const answer = await plugin().fetchUpdate({ 'config-file': Urls.HOT_UPDATE_CONFIG, ...options })
  const error = answer && processMessageFromNative(answer).error
  if (error && !harmless.includes(error.code)) throw error
}
