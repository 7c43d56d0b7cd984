import { ref, shallowRef } from 'vue'
import { log } from '#common/log'
import { app } from '../../../core/app.ts'
import { alert } from '../../../core/lib/dialogs.ts'
import { catchError } from '../../../core/lib/failures.ts'
import { showLoading } from '../../../core/loading.ts'
import { Upgrade } from '../../../core/update/Upgrade.ts'
import { getLang } from '../lang.ts'

const pause = 5000
/** The next attempt; it outlives the screen. */
export const updateObj = shallowRef<ReturnType<typeof setTimeout>>()
/** Failed attempts of the present check. */
export const updateCount = ref(0)

/** Looks for a newer version; while the phone is busy with one, the check goes on by itself. */
export async function upgrade(): Promise<void> {
  clearTimeout(updateObj.value)
  updateCount.value = 0
  const done = showLoading(getLang('正在检测更新，请稍候'))
  try {
    await check()
  } catch (error) {
    log.warn('[upgrade]', error)
    // An exception: this device can't update itself.
    if (error instanceof Error) catchError(error)
    else {
      void alert(getLang('正在检测更新，您无需操作，耐心等待即可，更新完将自动重启APP'))
      checkLater()
    }
  } finally {
    done()
  }
}

async function check(): Promise<void> {
  const result = await Upgrade.manualUpgrade().catch(error => {
    updateCount.value++
    throw error
  })
  void alert(getLang(result || '检测更新完成'))
}

/** Not while a game runs, which nothing may cover. */
async function checkAgain(): Promise<void> {
  try {
    if (app.allowInstall) return await check()
  } catch (error) {
    log.warn('[upgrade] again:', error)
  }
  checkLater()
}

/** Only one waits, also when an older check fails after a newer one. */
function checkLater(): void {
  clearTimeout(updateObj.value)
  updateObj.value = setTimeout(checkAgain, pause)
}
