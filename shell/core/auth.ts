import { ref } from 'vue'
import { core } from './http/core.ts'
import { isRecord } from './http/reply.ts'
import { getLang } from './lang/index.ts'
import { catchErrorMessage } from './lib/failures.ts'
import { log } from './lib/log.ts'
import { showLoading } from './loading.ts'
import { router } from './router.ts'
import { checkPersonalSetting, checkStandard } from './standards.ts'
import { useUser, useUserUses } from './store/index.ts'
import { session } from './store/session.ts'

/** Between two attempts to reach the service: at once, then with a pause, then also whenever the user asks. */
const pauses = [0, 3000]
const longPause = 10000

/** The service can't be reached: the root view offers to try again. */
export const isReloadEnabled = ref(false)
let tryNow: (() => void) | undefined

/** All who ask for the session at the same time wait for one answer. */
let confirming: Promise<void> | undefined

/**
 * Every main screen asks this when it is created. Resolves once the student is signed in, with a complete
 * profile and known standards; fails when the student has to go elsewhere first, and is on the way there.
 * `noCache` asks the service even when the student is known.
 */
export async function auth(silent = false, noCache = false): Promise<void> {
  const done = silent ? undefined : showLoading(getLang(useUserUses().getLangType, '加载中'))
  try {
    if (noCache || !useUser().userId) {
      confirming ??= confirmSession().finally(() => {
        confirming = undefined
      })
      await confirming
    }
    await checkUserInfo()
    await checkStandard(noCache).catch(error => {
      catchErrorMessage(error)
      throw error
    })
  } finally {
    done?.()
  }
}

/** The user's tap on "重新加载". */
export function reloadTap(): void {
  tryNow?.()
}

/** A service that can't be reached is asked again until it answers. */
async function confirmSession(): Promise<void> {
  for (let attempt = 0; ; attempt++) {
    try {
      const isFirst = !useUser().userId
      await session.check()
      isReloadEnabled.value = false
      if (isFirst) checkPersonalSetting().catch(error => log.warn('[auth] checkPersonalSetting:', error))
      return
    } catch (error) {
      log.warn('[auth] 用户未登录', error)
      // The sign-in screen is on its way.
      if (isRecord(error) && error.err === core.errIsLogout) throw error
      await pause(attempt)
    }
  }
}

async function pause(attempt: number): Promise<void> {
  const time = pauses.at(attempt)
  if (time === undefined) isReloadEnabled.value = true
  await new Promise<void>(resolve => {
    tryNow = resolve
    setTimeout(resolve, time ?? longPause)
  })
  isReloadEnabled.value = false
}

/** Sends an incomplete account to the screen that completes it, and back here afterwards. */
async function checkUserInfo(): Promise<void> {
  const { verify, realname } = useUser()
  const needsName = (verify === 1 || verify === 3) && !realname
  if (!needsName && verify !== 2) return
  const { fullPath, query } = router.original.currentRoute.value
  await router.replace({
    path: needsName ? '/perfect/' : '/verify/',
    query: { ...query, redirect: fullPath },
  })
  throw new Error(needsName ? 'The profile is not complete' : 'The phone is not verified')
}
