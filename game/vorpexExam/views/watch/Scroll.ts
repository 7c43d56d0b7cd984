import { type Sprite, timers } from '#stage'

/** Slides a node along one axis by the clock, so that a slow device takes no longer. */
export class Scroll {
  private axis: 'x' | 'y' = 'y'
  private origin = 0
  private from = 0
  private to = 0
  private startTime = 0
  private endTime = 0
  isRunning = false

  constructor(
    private readonly node: Sprite,
    private readonly done: () => void,
  ) {}

  /** Milliseconds until it has arrived. */
  get timeLeft(): number {
    return this.endTime - timers.time
  }

  start(axis: 'x' | 'y', to: number, duration: number): void {
    this.axis = axis
    this.to = to
    this.origin = this.node[axis]
    this.run(duration)
  }

  /** Goes on from where the node is, at the pace at which the whole way takes `duration`. */
  changePace(duration: number): void {
    this.run((duration * (this.node[this.axis] - this.to)) / (this.origin - this.to))
  }

  /** Puts the node where it was to arrive. */
  end(): void {
    if (!this.isRunning) return
    this.isRunning = false
    timers.clear(this.node, this.step)
    this.node[this.axis] = this.to
  }

  private run(duration: number): void {
    this.from = this.node[this.axis]
    this.startTime = timers.time
    this.endTime = this.startTime + duration
    this.isRunning = true
    timers.everyTick(this.node, this.step)
    if (duration <= 0) this.step()
  }

  private readonly step = (): void => {
    const { from, to, startTime, endTime } = this
    if (timers.time < endTime) {
      this.node[this.axis] = from + ((to - from) * (timers.time - startTime)) / (endTime - startTime)
    } else {
      this.end()
      this.done()
    }
  }
}
