/** The time of day is always adjusted by a little; only more than this is a sleep or a correction. */
const adjustment = 500

interface Sources {
  timeOfDay: () => number
  /** What no correction moves, but what stands still on many devices while they sleep. */
  running: () => number
  isHidden: () => boolean
}

/**
 * Measures what lasts. It starts at the time of day, but no correction of that moves it, and the time that a device
 * sleeps counts. Both let the time of day run ahead; a device sleeps only with the page out of sight.
 */
export class Clock {
  private time: number
  private last: { timeOfDay: number; running: number; isHidden: boolean }

  constructor(private readonly sources: Sources) {
    this.last = this.read()
    this.time = this.last.timeOfDay
  }

  /** Whole milliseconds, never less than before. */
  now(): number {
    const { last } = this
    const next = this.read()
    this.last = next
    const passed = Math.max(0, next.running - last.running)
    const ahead = next.timeOfDay - last.timeOfDay - passed
    const hasSlept = ahead > adjustment && (last.isHidden || next.isHidden)
    this.time += hasSlept ? passed + ahead : passed
    return Math.floor(this.time)
  }

  private read() {
    const { timeOfDay, running, isHidden } = this.sources
    return { timeOfDay: timeOfDay(), running: running(), isHidden: isHidden() }
  }
}

const page = globalThis.document as Document | undefined

export const clock = new Clock({
  timeOfDay: () => Date.now(),
  running: () => performance.now(),
  isHidden: () => page?.hidden ?? false,
})

// Else a correction after the page was shown again could count with the sleep before it.
page?.addEventListener('visibilitychange', () => clock.now())
