import { computed, onScopeDispose, reactive, watch } from 'vue'
import { log } from '#common/log'
import { twoDigits } from '#common/time'
import { Api } from '../../core/api/index.ts'
import { isDevelopmentHost } from '../../core/app.ts'
import { toast } from '../../core/lib/dialogs.ts'
import { PreventConcurrent } from '../../core/lib/PreventConcurrent.ts'
import { formatTime } from '../../core/lib/time.ts'
import { signOut } from '../../core/signOut.ts'
import { useUser } from '../../core/store/index.ts'

export const defaultAutoCheckIntervalTime = 20000
const resumeCheckTime = 180000
const offline = '网络错误，请确认手机已打开网络，并允许“珠心算Vorpex学生端APP”访问网络后重试。（错误码:101）'

/** Asks the service again and again whether the student has to rest, and counts the rest down. */
export function usePlayTime() {
  const user = useUser()
  const rest = reactive({ show: false, unlockSecond: -1, useMinute: -1, pauseMinute: -1 })
  const unlockTime = computed(() =>
    rest.unlockSecond === -1 ? '' : formatTime(rest.unlockSecond).map(twoDigits).join(':'),
  )
  let checkTimer: ReturnType<typeof setInterval> | undefined
  let countdownTimer: ReturnType<typeof setInterval> | undefined
  let isGone = false

  function startChecks(): void {
    clearInterval(checkTimer)
    checkTimer = setInterval(check, defaultAutoCheckIntervalTime)
  }

  async function check(): Promise<void> {
    try {
      const { err, sec, useMinute, pauseMinute } = await Api.checkAntiAddiction()
      if (err === 0 || err === -1) rest.show = false
      if (err !== 1 || isGone) return
      Object.assign(rest, { show: true, unlockSecond: sec, useMinute, pauseMinute })
      clearInterval(checkTimer)
      clearInterval(countdownTimer)
      countdownTimer = setInterval(() => --rest.unlockSecond <= 0 && endRest(), 1000)
    } catch {
      toast({ message: offline, type: 'error', duration: 9000, showClose: true })
    }
  }

  function endRest(): void {
    clearInterval(countdownTimer)
    rest.show = false
    if (!isGone) startChecks()
  }

  async function logout(): Promise<void> {
    if (await signOut()) endRest()
  }

  const resumed = new PreventConcurrent(resumeCheckTime)
  function onResume(): void {
    if (!user.antiAddictionStopped && !resumed.check()) void check()
  }

  if (isDevelopmentHost()) log.info('[AntiAddiction] no checks on a development host')
  else {
    startChecks()
    document.addEventListener('resume', onResume)
  }
  watch(
    () => user.antiAddictionStopped,
    () => clearInterval(checkTimer),
  )
  onScopeDispose(() => {
    isGone = true
    clearInterval(checkTimer)
    clearInterval(countdownTimer)
    document.removeEventListener('resume', onResume)
  })

  return { rest, unlockTime, check, logout }
}
