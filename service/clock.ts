/** Time as the service sees it; tests bring one that moves only when told. */
export interface Clock {
  now(): number
  /** Runs once after the delay in milliseconds; the answer cancels it. */
  after(delay: number, run: () => void): () => void
}

export const systemClock: Clock = {
  now: () => Date.now(),
  after(delay, run) {
    const timer = setTimeout(run, delay)
    return () => clearTimeout(timer)
  },
}

/** A clock that stands still until `advance` is called, then runs what has fallen due, in order. */
export class ManualClock implements Clock {
  private due: { at: number; run: () => void }[] = []

  constructor(private time = 1_700_000_000_000) {}

  now(): number {
    return this.time
  }

  after(delay: number, run: () => void): () => void {
    const entry = { at: this.time + delay, run }
    this.due.push(entry)
    return () => {
      this.due = this.due.filter(other => other !== entry)
    }
  }

  advance(duration: number): void {
    const end = this.time + duration
    for (let next = this.earliest(); next && next.at <= end; next = this.earliest()) {
      this.due = this.due.filter(entry => entry !== next)
      this.time = Math.max(this.time, next.at)
      next.run()
    }
    this.time = end
  }

  private earliest() {
    return this.due.reduce<(typeof this.due)[0] | undefined>(
      (first, entry) => (first && first.at <= entry.at ? first : entry),
      undefined,
    )
  }
}
