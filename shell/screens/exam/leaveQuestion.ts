import { computed, shallowRef } from 'vue'

/** Whether the student really wants to leave a game. */
export function useLeaveQuestion() {
  /** Settles the open question: it resolves to leave, and rejects to stay. */
  const dialogLeavePromise = shallowRef<{ resolve(): void; reject(): void }>()
  const dialogLeave = computed(() => dialogLeavePromise.value !== undefined)
  let answer: Promise<boolean> | undefined

  /** True when the student wants to leave. Who asks meanwhile gets the same answer: the router waits for each. */
  function askToLeave(): Promise<boolean> {
    answer ??= new Promise<boolean>(settle => {
      dialogLeavePromise.value = { resolve: () => settle(true), reject: () => settle(false) }
    }).finally(() => {
      dialogLeavePromise.value = answer = undefined
    })
    return answer
  }

  const dialogLeaveOk = () => dialogLeavePromise.value?.resolve()
  const dialogLeaveCancel = () => dialogLeavePromise.value?.reject()

  function dialogLeaveBeforeClose(done?: () => void): void {
    dialogLeaveCancel()
    done?.()
  }

  return {
    dialogLeave,
    dialogLeavePromise,
    askToLeave,
    dialogLeaveOk,
    dialogLeaveCancel,
    dialogLeaveBeforeClose,
  }
}
