import { timers } from '#stage'

/** Runs steps one after the other, each after its delay, on timers of the owner. */
export function inTurn(owner: object, ...steps: readonly [delay: number, step: () => void][]): void {
  if (steps.length === 0) return
  const [[delay, step], ...rest] = steps
  timers.chain(delay, owner, () => {
    step()
    inTurn(owner, ...rest)
  })
}
