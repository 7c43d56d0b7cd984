/** Lets one event through, then none until `time` ms have passed. */
export class PreventConcurrent {
  switch = false

  constructor(readonly time = 900000) {}

  /** True while an earlier event still counts. */
  check(): boolean {
    if (this.switch) return true
    this.switch = true
    setTimeout(() => {
      this.switch = false
    }, this.time)
    return false
  }
}
