import { onBeforeUnmount } from 'vue'
import { log } from '#common/log'

/** Between two attempts. */
const pause = 5000

/** For a screen: tries a task again until it succeeds, or the student has left. */
export function useUntilDone() {
  let hasLeft = false
  onBeforeUnmount(() => {
    hasLeft = true
  })

  return async (
    task: () => Promise<void>,
    tellFailure: (error: unknown) => void = log.warn,
  ): Promise<void> => {
    while (!hasLeft) {
      try {
        return await task()
      } catch (error) {
        tellFailure(error)
        await new Promise(resolve => setTimeout(resolve, pause))
      }
    }
  }
}
