import { onBeforeUnmount } from 'vue'
import { log } from '../core/lib/log.ts'

const pause = 5000

/**
 * Repeats what fails, as when the service is out of reach, until it succeeds: true.
 * A student who has left the screen in the meantime: false.
 */
export function useUntilDone(): (task: () => Promise<unknown>) => Promise<boolean> {
  let hasLeft = false
  onBeforeUnmount(() => {
    hasLeft = true
  })

  return async task => {
    while (!hasLeft) {
      try {
        await task()
        return !hasLeft
      } catch (error) {
        log.warn('[untilDone]', error)
        await new Promise(resolve => setTimeout(resolve, pause))
      }
    }
    return false
  }
}
