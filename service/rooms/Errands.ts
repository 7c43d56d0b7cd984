import type { Clock } from '../clock.ts'

/** Things to do later that can all be dropped at once. */
export class Errands {
  private readonly pending = new Set<() => void>()

  constructor(private readonly clock: Clock) {}

  after(delay: number, run: () => void): void {
    const cancel = this.clock.after(delay, () => {
      this.pending.delete(cancel)
      run()
    })
    this.pending.add(cancel)
  }

  dropAll(): void {
    for (const cancel of this.pending) cancel()
    this.pending.clear()
  }
}
