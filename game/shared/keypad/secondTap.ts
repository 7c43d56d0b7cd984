import { timers } from '#stage/timers'

/** Nobody answers this fast: such a tap on "ok" is the second of a double tap that has ended the question before. */
const fastest = 400

let startedAt = Number.NEGATIVE_INFINITY

/** The page asks for the next answer. */
export function questionStarted(): void {
  startedAt = timers.time
}

/** How long the present tap has waited for a page that was busy drawing the question. */
const waited = (): number => (window.event ? performance.now() - window.event.timeStamp : 0)

export const isSecondTap = (): boolean => timers.time - waited() - startedAt < fastest
