import { timers } from '#stage/timers'

/** Nobody answers this fast: such a tap on "ok" is the second of a double tap that has ended the question before. */
const fastest = 400

let startedAt = Number.NEGATIVE_INFINITY

/** The page shows its next question. */
export function questionStarted(): void {
  startedAt = timers.time
}

export const isSecondTap = (): boolean => timers.time - startedAt < fastest
