/** Frames a second and script time of a frame, in the upper left corner. */
export class Stats {
  private readonly panel = document.createElement('div')
  private frames = 0
  private scriptTime = 0
  private since = performance.now()

  constructor(host: HTMLElement) {
    this.panel.style.cssText =
      'position:absolute;left:0;top:0;padding:4px 8px;font:14px monospace;color:#fff;background:#000a;pointer-events:none'
    host.append(this.panel)
  }

  remove(): void {
    this.panel.remove()
  }

  /**
   * Call it once a frame, with a time from the clock of performance.now(), where the first span
   * starts.
   */
  frame(now: number, scriptTime: number): void {
    this.frames++
    this.scriptTime += scriptTime
    const passed = now - this.since
    // Shorter spans only add up, so the division below has at least 500 ms; 30 frames in 500 ms
    // with 90 ms of script show 60 fps and 3.0 ms.
    if (passed < 500) return
    const rate = Math.round((this.frames * 1000) / passed)
    this.panel.textContent = `${rate} fps  ${(this.scriptTime / this.frames).toFixed(1)} ms`
    this.frames = this.scriptTime = 0
    this.since = now
  }
}
