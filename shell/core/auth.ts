import { ref } from 'vue'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { isRecord } from '#common/read'
import { core } from './http/core.ts'
import { catchErrorMessage, failureText } from './lib/failures.ts'
import { showLoading } from './loading.ts'
import { router } from './router.ts'
import { checkPersonalSetting, checkStandard } from './standards.ts'
import { useUser, useUserUses } from './store/index.ts'
import { session } from './store/session.ts'

/** Between two attempts to reach the service: at once, then with a pause, then also whenever the user asks. */
const pauses = [0, 3000]
const longPause = 10000

/** Why the service doesn't confirm the session: the root view says so, and offers to try again. */
export const trouble = ref('')
let tryNow: (() => void) | undefined

/** All who ask for the session at the same time wait for one answer. */
let confirming: Promise<void> | undefined

/**
 * Every main screen asks this when it is created. Resolves once the student is signed in with a complete
 * profile, and has standards or is on the way to choose them; fails when the student has to sign in or
 * complete the profile first, and is on the way there.
 * `noCache` asks the service even when the student is known.
 */
export async function auth(silent = false, noCache = false): Promise<void> {
  const done = silent ? undefined : showLoading(getLang(useUserUses().getLangType, '加载中'))
  try {
    if (noCache || !useUser().userId) {
      confirming ??= confirmSession().finally(() => {
        confirming = undefined
        trouble.value = ''
      })
      await confirming
    } else {
      log.debug('[App auth] 已有用户缓存信息')
    }
    if (!checkUserInfo()) throw new Error('The account has to be completed first')
    await checkStandard({ noCache }).catch(error => {
      log.error('[App auth] checkStandard error')
      catchErrorMessage(error)
      throw error
    })
  } finally {
    done?.()
  }
}

/** The user's tap on "重新加载". */
export function reloadTap(): void {
  trouble.value = ''
  tryNow?.()
}

/** A service that can't confirm the session is asked again until it does. */
async function confirmSession(): Promise<void> {
  const start = Date.now()
  const isFirst = !useUser().userId
  for (let attempt = 0; ; attempt++) {
    try {
      await session.check()
      if (isFirst) checkPersonalSetting().catch(error => log.warn('[App checkPersonalSetting]', error))
      return
    } catch (error) {
      log.warn('[App auth] 用户未登录', error)
      // The sign-in screen is on its way.
      if (isRecord(error) && error.err === core.errIsLogout) throw error
      const pause = pauses.at(attempt)
      // A silent service may have taken long over the first attempt.
      if (pause === undefined || Date.now() - start > longPause) trouble.value = failureText(error)
      await new Promise<void>(resolve => {
        tryNow = resolve
        setTimeout(resolve, pause ?? longPause)
      })
    }
  }
}

/** Whether the account is complete; else it is on the way to the screen that completes it, and back here afterwards. */
export function checkUserInfo(): boolean {
  const { verify, realname } = useUser()
  const needsName = (verify === 1 || verify === 3) && !realname
  if (!needsName && verify !== 2) return true
  const { path, fullPath, query } = router.original.currentRoute.value
  const target = needsName ? '/perfect/' : '/verify/'
  // Another check may have led there already.
  if (path !== target) void router.replace({ path: target, query: { ...query, redirect: fullPath } })
  return false
}
