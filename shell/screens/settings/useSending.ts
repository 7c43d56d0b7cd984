import { type Ref, ref } from 'vue'
import { log } from '#common/log'
import { closeMessages } from '../../core/lib/dialogs.ts'
import { catchErrorMessage } from '../../core/lib/failures.ts'

/** For a form: sends once however often it is pressed, and says what went wrong. What loads by itself is `quiet`. */
export function useSending(): {
  isSending: Readonly<Ref<boolean>>
  send(task: () => Promise<void>, quiet?: boolean): Promise<void>
} {
  const isSending = ref(false)
  return {
    isSending,
    async send(task, quiet = false) {
      if (isSending.value) return log.info('[Set] a write is under way')
      isSending.value = true
      // What was said of the last attempt, or led to this one.
      if (!quiet) closeMessages()
      try {
        await task()
      } catch (error) {
        catchErrorMessage(error)
      } finally {
        isSending.value = false
      }
    },
  }
}
