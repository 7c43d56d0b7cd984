import { ref } from 'vue'
import { clock } from '#common/clock'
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

/** Before the second and the third attempt to reach the service. */
const pauses = [0, 3000]
/** After those the user is asked to reload, but needn't: it goes on at this pace. */
const longPause = 10000

/** How many of `pauses` are used up. */
export const runTime = ref(0)
/** A session check has failed since the last one that passed. */
export const isLoad = ref(false)
export const isReloadEnabled = ref(false)
/** Why the service doesn't confirm the session; the root view shows it beside the offer to reload. */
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
  const done = silent ? undefined : cover()
  try {
    if (noCache || !useUser().userId) {
      confirming ??= confirmSession().finally(() => {
        confirming = undefined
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

const cover = () => showLoading(getLang(useUserUses().getLangType, '加载中'))

/** The user's tap on "重新加载": one attempt now, one more after a pause, then the offer again. */
export function reloadTap(): void {
  isReloadEnabled.value = false
  runTime.value = 1
  tryNow?.()
}

/** A service that can't confirm the session is asked again until it does; from the first failure on the screen is covered. */
async function confirmSession(): Promise<void> {
  const isFirst = !useUser().userId
  let uncover: (() => void) | undefined
  try {
    while (!(await isConfirmed())) {
      uncover ??= cover()
      const pause = pauses.at(runTime.value)
      if (pause === undefined) isReloadEnabled.value = true
      else runTime.value++
      await new Promise<void>(resolve => {
        tryNow = resolve
        setTimeout(resolve, pause ?? longPause)
      })
    }
  } finally {
    uncover?.()
    runTime.value = 0
    isLoad.value = false
    isReloadEnabled.value = false
  }
  // Not before now, or the preferences would be kept as nobody's.
  if (isFirst) checkPersonalSetting().catch(error => log.warn('[App checkPersonalSetting]', error))
}

/** One attempt; it fails when no other is to follow. */
async function isConfirmed(): Promise<boolean> {
  const start = clock.now()
  try {
    await session.check()
    return true
  } catch (error) {
    log.warn('[App auth] 用户未登录', error)
    const isSignedOut = isRecord(error) && error.err === core.errIsLogout
    const { name } = router.original.currentRoute.value
    // A game that has begun since the question was asked is never covered for it.
    const isPlaying = router.isInGame && Boolean(useUser().userId)
    if (isSignedOut || name === 'login' || isPlaying) throw error
    isLoad.value = true
    trouble.value = failureText(error)
    // A silent service has kept the student waiting long enough.
    if (clock.now() - start > longPause) isReloadEnabled.value = true
    return false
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
