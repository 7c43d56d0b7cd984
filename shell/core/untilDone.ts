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
    task: () => Promise<unknown>,
    tellFailure: (error: unknown) => void = log.warn,
  ): Promise<void> => {
    for (let attempt = 0; !hasLeft; attempt++) {
      try {
        await task()
        return
      } catch (error) {
        // Told once: the attempts that follow are no news.
        if (attempt === 0) tellFailure(error)
        else log.warn(error)
        await new Promise(resolve => setTimeout(resolve, pause))
      }
    }
  }
}
