import type { Rect } from './node/geometry.ts'

/** Milliseconds between two looks at the stage: its grounds change seldom, and blurred they hardly tell. */
const interval = 1000
/** Of the blurred picture. */
const side = 96
/** Which part of the stage goes on beside it; the very edge often has a clock's strip or a frame. */
const band = { from: 0.03, to: 0.1 }

/** What lies beside a stage that doesn't fill its window: the colours of its edges, as if the scene went on. */
export class Surround {
  private readonly canvas = Object.assign(document.createElement('canvas'), { width: side, height: side })
  private readonly pen = this.canvas.getContext('2d')
  private isAbove = false
  private isOutdated = true
  private nextLook = 0

  constructor(private readonly stage: HTMLCanvasElement) {
    Object.assign(this.canvas.style, {
      position: 'absolute',
      zIndex: '-1',
      // Larger than the window, whose edges would else fade away too.
      left: '-20%',
      top: '-20%',
      width: '140%',
      height: '140%',
      filter: 'blur(6vmax) brightness(0.8)',
      pointerEvents: 'none',
    })
  }

  /** Lies beside or above and below the stage, which has this place in its window. */
  fit({ x, y }: Rect): void {
    const isShown = x + y > 0
    this.isAbove = y > x
    this.stage.style.boxShadow = isShown ? '0 0 32px rgba(0, 0, 0, 0.4)' : ''
    if (!isShown) this.canvas.remove()
    else if (!this.canvas.isConnected) this.stage.after(this.canvas)
    this.isOutdated = true
    this.nextLook = 0
  }

  /** Whether the stage is to be drawn in this frame, so that it can be looked at. */
  isDue(now: number, hasChanged: boolean): boolean {
    if (hasChanged) this.isOutdated = true
    return this.canvas.isConnected && this.isOutdated && now >= this.nextLook
  }

  /** To be called in the step that has drawn the stage; later its picture is gone. */
  look(now: number): void {
    const { stage, pen, isAbove } = this
    const { width, height } = stage
    const half = side / 2
    for (const [from, to] of [
      [band.from, 0],
      [1 - band.to, half],
    ]) {
      const deep = band.to - band.from
      if (isAbove) pen?.drawImage(stage, 0, from * height, width, deep * height, 0, to, side, half)
      else pen?.drawImage(stage, from * width, 0, deep * width, height, to, 0, half, side)
    }
    this.isOutdated = false
    this.nextLook = now + interval
  }
}
