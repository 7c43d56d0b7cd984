import { log } from '#common/log'
import { getRandomId } from '#common/numbers'
import { isRecord, numberOf, textOf } from '#common/read'
import { settings } from '#common/settings'
import { type UpdateReport, updateCode } from '../../../phone/contract.ts'
import { app } from '../app.ts'
import { updateState } from './state.ts'

/** Read by the phone's update plugin: what the published web content holds. */
const hotUpdateConfigUrl = `${settings.service.web}app/hotUpdate.json`

const plugin = () => {
  const hotUpdate = globalThis.phone?.hotUpdate
  if (!hotUpdate) throw new Error('这台设备不支持在应用内更新')
  return hotUpdate
}

/**
 * One step towards the newest version: looks for it, or installs what is downloaded when that is allowed.
 * The report says where the update stands; a failed step fails with the plugin's reason.
 */
export const updateVersion = (): Promise<UpdateReport> =>
  app.platform === 'android' ? updateAndroid() : updateVersionIOS()

const report = (code: number, description: string): UpdateReport => ({ code, description })

/** On Android the plugin looks after app and web content together. */
async function updateAndroid(): Promise<UpdateReport> {
  const answer = await plugin().checkAppUpdate()
  switch (answer) {
    case 'lastVersion':
      return report(updateCode.nothingToUpdate, '已更新为最新版')
    case 'downloadUpdate':
      return report(updateCode.inProgress, '正在下载更新文件，保持屏幕常亮，请勿退出应用和切换后台运行...')
    case 'newVersion':
      return report(updateCode.started, '发现新版本，正在下载更新文件...')
    case 'waitUpdate':
      return installUpdate()
    default:
      throw answer
  }
}

async function installUpdate(): Promise<UpdateReport> {
  log.info('[installUpdate] app.allowInstall:', app.allowInstall)
  if (!app.allowInstall) return report(updateCode.waiting, '')
  const answer = await plugin().installAppUpdate()
  if (answer === 'pauseUpdate') return report(updateCode.waiting, '应用即将更新，请稍后...')
  if (answer !== 'nowUpdate') return report(updateCode.waiting, '')
  // The app restarts in a moment.
  updateState.installingText = '应用更新中...'
  return report(updateCode.waiting, updateState.installingText)
}

async function updateVersionIOS(): Promise<UpdateReport> {
  if (updateState.isWebInstalling) return report(updateCode.inProgress, '应用正在安装')
  if (updateState.isReadyToWebInstall) {
    if (!app.allowInstall) return report(updateCode.waiting, '正在等待安装')
    await installUpdateIOS()
    return report(updateCode.nothingToUpdate, '')
  }
  // The address changes so that no cache answers.
  const answer = await plugin().fetchUpdate({ 'config-file': `${hotUpdateConfigUrl}?r=${getRandomId()}` })
  if (!answer) return report(updateCode.started, '发现新版本')
  const outcome = errorIn(answer) ?? report(updateCode.nothingToUpdate, '')
  if (outcome.code === updateCode.nothingToUpdate || outcome.code === updateCode.inProgress) return outcome
  throw outcome
}

/** Installs the downloaded web content; the plugin then reloads the page. */
export async function installUpdateIOS(): Promise<void> {
  log.info('[installUpdateIOS] 尝试安装更新')
  const failure = errorIn(await plugin().installUpdate())
  if (failure) throw failure
}

/** The plugin answers with JSON text. */
function errorIn(answer: string): UpdateReport | undefined {
  const value: unknown = JSON.parse(answer)
  const error = isRecord(value) ? value.error : undefined
  return isRecord(error) ? report(numberOf(error.code), textOf(error.description)) : undefined
}
