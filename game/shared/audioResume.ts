import { log } from '#common/log'
import { audio } from '#stage/sound'

/** How often a clip that plays looks whether the system has suspended the page's sound. */
const wakePeriod = 200

let keepAlive: ReturnType<typeof setInterval> | undefined

/** Every start of a sound goes through this: the system may have suspended the page's sound. */
export function audioResume(start: () => void): void {
  clearInterval(keepAlive)
  audio.resume(start)
}

/** The same for a clip that must not be suspended on its way; it calls `stop` at its end. */
export function audioResumeKeep(start: (stop: () => void) => void): void {
  audioResume(() => {
    start(stopKeeping)
    clearInterval(keepAlive)
    keepAlive = setInterval(() => audio.resume(() => {}), wakePeriod)
  })
}

function stopKeeping(): void {
  log.debug('[Game audioResumeKeep] end')
  clearInterval(keepAlive)
}
