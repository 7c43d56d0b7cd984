import { computed, shallowRef } from 'vue'
import { log } from '#common/log'
import { router } from '../../core/router.ts'

/** The router counts the history's entries. */
const place = () => Number(window.history.state?.position)

/** Whether the student really wants to leave a game. */
export function useLeaveQuestion() {
  /** Settles the open question: it resolves to leave, and rejects to stay. */
  const dialogLeavePromise = shallowRef<{ resolve(): void; reject(): void }>()
  const dialogLeave = computed(() => dialogLeavePromise.value !== undefined)
  let answer: Promise<boolean> | undefined
  const home = place()
  /** The student wants to leave, and is on the way. */
  let isLeaving = false

  /** True when the student wants to leave. Who asks meanwhile gets the same answer: the router waits for each. */
  function askToLeave(): Promise<boolean> {
    answer ??= new Promise<boolean>(settle => {
      dialogLeavePromise.value = { resolve: () => settle(true), reject: () => settle(false) }
    }).then(isSure => {
      dialogLeavePromise.value = answer = undefined
      if (isSure) log.info('[BrisolExam beforeRouteLeave] 用户确认要退出做题')
      else log.debug('[BrisolExam beforeRouteLeave] 用户选择不退出做题，继续做题')
      return isSure
    })
    return answer
  }

  /** Whether the router may lead away now. */
  async function mayLeave(): Promise<boolean> {
    const steps = place() - home
    if (isLeaving || !steps) return isLeaving || askToLeave()
    // After a swipe the address has moved already, and a second one would leave the app. So it is put back first.
    if (!answer) void leaveAfterAnswer(steps)
    return false
  }

  async function leaveAfterAnswer(steps: number): Promise<void> {
    isLeaving = await askToLeave()
    if (isLeaving) router.go(steps)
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
    mayLeave,
    dialogLeaveOk,
    dialogLeaveCancel,
    dialogLeaveBeforeClose,
  }
}
