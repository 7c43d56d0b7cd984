import { onBeforeUnmount, ref } from 'vue'
import type { RouteLocationRaw } from 'vue-router'
import { log } from '#common/log'
import { auth } from './auth.ts'
import { getUuid } from './native/device.ts'
import { router } from './router.ts'
import { useUser } from './store/index.ts'

const pause = 5000

/** For a screen that has the service confirm the account before it leads anywhere. */
export function useAccountCheck() {
  /** The last check has passed. */
  const isLoaded = ref(false)
  /** None has passed yet. */
  const isCheckStatus = ref(true)
  let retry: ReturnType<typeof setTimeout> | undefined
  let hasLeft = false

  onBeforeUnmount(() => {
    hasLeft = true
    clearTimeout(retry)
  })

  /** A check that fails is repeated until one passes, but without its `followUp`. */
  async function authStatus(followUp?: () => unknown): Promise<void> {
    const place = router.original.currentRoute.value.path
    try {
      await auth(true, true)
    } catch (error) {
      log.warn('[authStatus]', error)
      isLoaded.value = false
      clearTimeout(retry)
      if (!hasLeft) retry = setTimeout(() => authStatus(), pause)
      return
    }
    if (useUser().token) getUuid()
    isLoaded.value = true
    isCheckStatus.value = false
    // The check itself may have led elsewhere.
    if (router.original.currentRoute.value.path === place) followUp?.()
  }

  function to(location: RouteLocationRaw): void {
    if (isCheckStatus.value) void authStatus(() => router.push(location))
    else void router.push(location)
  }

  return { isLoaded, isCheckStatus, authStatus, to }
}
