import { app } from '../../../core/app.ts'
import { Lib } from '../../../core/lib/index.ts'
import { showLoading } from '../../../core/loading.ts'
import { Upgrade } from '../../../core/update/upgrade.ts'
import { getLang } from '../lang.ts'

const pause = 5000
let timer: ReturnType<typeof setTimeout> | undefined

/** Looks for a newer version; while the phone is busy with one, the check goes on by itself. */
export async function upgradeHandler(): Promise<void> {
  clearTimeout(timer)
  const done = showLoading(getLang('正在检测更新，请稍候'))
  try {
    await check()
  } catch (error) {
    Lib.log.warn('[upgradeHandler]', error)
    // An exception: this device can't update itself.
    if (error instanceof Error) Lib.catchError(error)
    else {
      void Lib.alert(getLang('正在检测更新，您无需操作，耐心等待即可，更新完将自动重启APP'))
      timer = setTimeout(checkAgain, pause)
    }
  } finally {
    done()
  }
}

async function check(): Promise<void> {
  const result = await Upgrade.manualUpgrade()
  void Lib.alert(getLang(result || '检测更新完成'))
}

/** Not while a game runs, which nothing may cover. */
async function checkAgain(): Promise<void> {
  try {
    if (app.allowInstall) return await check()
  } catch (error) {
    Lib.log.warn('[upgradeHandler] again:', error)
  }
  timer = setTimeout(checkAgain, pause)
}
