import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { recordOf, textOf } from '#common/read'
import { type UpdateReport, updateCode } from '../../../phone/contract.ts'
import { app } from '../app.ts'
import { confirmBox } from '../lib/dialogs.ts'
import { useUserUses } from '../store/index.ts'
import { fetchFile } from './notices.ts'
import { updateState } from './state.ts'
import { fetchOptions, installUpdateIOS, updateVersion, updateVersionIOS } from './updateVersion.ts'

/** How long the user waits for a check of their own. */
const patience = 30000
const poll = { pause: 500, most: 80 }
const nothingToDo: UpdateReport = { code: updateCode.NOTHING_TO_UPDATE, description: '' }

/** The version file comes from outside: it may lead to a store or a secure page, and nowhere else. */
const isStoreAddress = (address: string): boolean =>
  /^(https|itms-apps|itms-appss|market):\/\//i.test(address)

const mayInstall = (): boolean => updateState.isReadyToWebInstall && app.allowInstall

/** The single checks: for new web content, for a new app, and the one that the user asks for. */
export const checks = {
  /** On Android the native check looks after the web content too. */
  async webCheck(): Promise<UpdateReport> {
    if (updateState.isWebInstalling)
      return { code: updateCode.DOWNLOAD_ALREADY_IN_PROGRESS, description: '应用正在安装' }
    if (app.platform === 'android') return nothingToDo
    return (await updateVersionIOS(fetchOptions())) ?? nothingToDo
  },

  check: (): Promise<UpdateReport[]> => Promise.all([checks.webCheck()]),

  fetchIOSVersion: () => fetchFile('iosVersionUrl'),

  async appCheck(): Promise<string> {
    if (app.platform === 'android') return textOf(await updateVersion())
    if (app.platform !== 'ios') return ''
    const { version, url } = recordOf((await checks.fetchIOSVersion()).latest)
    if (versionLess(app.version, textOf(version))) void offerStore(textOf(url))
    return ''
  },

  /** Resolves with a text to show, if there is one; a plugin that stays silent doesn't keep the user waiting. */
  manualUpgrade: (): Promise<string | undefined> =>
    new Promise((resolve, reject) => {
      setTimeout(reject, patience, '检测更新超时-')
      if (app.platform === 'android') updateVersion().then(outcome => resolve(textOf(outcome)), reject)
      else checks.manualUpgradeWebCheck(() => resolve(undefined), reject)
    }),

  /** Settles neither way when a game forbids the installation meanwhile. */
  manualUpgradeWebCheck(resolve: () => void, reject: (reason: unknown) => void): void {
    const install = () =>
      installUpdateIOS().then(resolve, error => {
        const { code, description } = recordOf(error)
        log.error(`手动安装失败(${code}:${description})`)
        reject(error)
      })
    const wait = (polls: number): void => {
      if (mayInstall()) void install()
      else if (polls === poll.most) reject('更新超时')
      else if (app.allowInstall) setTimeout(wait, poll.pause, polls + 1)
    }
    if (mayInstall()) {
      log.info('isReadyToWebInstall --- 尝试安装')
      void install()
      return
    }
    checks.webCheck().then(
      ({ code }) => {
        log.info(code > 0 ? '无需更新' : '等待更新')
        if (code > 0) resolve()
        else setTimeout(wait, poll.pause, 1)
      },
      error => {
        log.error('[manualUpgrade] webCheck err', error)
        reject(error)
      },
    )
  },
}

async function offerStore(address: string): Promise<void> {
  if (!isStoreAddress(address)) return log.warn('[Upgrade appCheck] no address of a store:', address)
  const isWanted = await confirmBox(getLang(useUserUses().getLangType, '发现新版本，马上更新？'))
  if (isWanted) globalThis.phone?.browser?.open(address)
}
