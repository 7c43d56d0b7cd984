import type { PhoneBridge } from './contract.ts'

let wanted = false
let lock: WakeLockSentinel | undefined

/** The browser drops the lock whenever the page is hidden, so it is taken anew when the page shows again. */
async function hold(): Promise<void> {
  if (!wanted || document.hidden || (lock && !lock.released)) return
  lock = await navigator.wakeLock?.request('screen').catch(() => undefined)
  if (!wanted) void lock?.release()
}

document.addEventListener('visibilitychange', hold)

export const keepAwake: PhoneBridge['keepAwake'] = {
  keepAwake() {
    wanted = true
    void hold()
  },
  allowSleepAgain() {
    wanted = false
    void lock?.release()
  },
}
