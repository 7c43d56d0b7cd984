/** Lets one event through, then none until `time` ms have passed. */
export class PreventConcurrent {
  private armed = false

  constructor(private readonly time = 900000) {}

  /** True while an earlier event still counts. */
  check(): boolean {
    if (this.armed) return true
    this.armed = true
    setTimeout(() => {
      this.armed = false
    }, this.time)
    return false
  }
}
