import { type Sprite, timers } from '#stage'

/** Slides a node along one axis by the clock, so that a slow device takes no longer. */
export class Scroll {
  private axis: 'x' | 'y' = 'y'
  private spriteOriginPos = 0
  private questionScrollFrom = 0
  private scrollTarget = 0
  private scrollStartTime = 0
  private scrollEndTime = 0
  isQuestionScrolling = false

  constructor(
    private readonly node: Sprite,
    private readonly done: () => void,
  ) {}

  /** Milliseconds until it has arrived. */
  get timeLeft(): number {
    return this.scrollEndTime - timers.time
  }

  startQuestionScroll(axis: 'x' | 'y', to: number, duration: number): void {
    this.axis = axis
    this.scrollTarget = to
    this.spriteOriginPos = this.node[axis]
    this.run(duration)
  }

  /** Goes on from where the node is, at the pace at which the whole way takes `duration`. */
  changePace(duration: number): void {
    this.run(
      (duration * (this.node[this.axis] - this.scrollTarget)) / (this.spriteOriginPos - this.scrollTarget),
    )
  }

  /** Puts the node where it was to arrive. */
  completeQuestionScroll(): void {
    if (!this.isQuestionScrolling) return
    this.isQuestionScrolling = false
    timers.clear(this.node, this.questionScrollStep)
    this.node[this.axis] = this.scrollTarget
  }

  private run(duration: number): void {
    this.questionScrollFrom = this.node[this.axis]
    this.scrollStartTime = timers.time
    this.scrollEndTime = this.scrollStartTime + duration
    this.isQuestionScrolling = true
    timers.everyTick(this.node, this.questionScrollStep)
    if (duration <= 0) this.questionScrollStep()
  }

  private readonly questionScrollStep = (): void => {
    const { questionScrollFrom: from, scrollTarget: to, scrollStartTime: start, scrollEndTime: end } = this
    if (timers.time < end) {
      this.node[this.axis] = from + ((to - from) * (timers.time - start)) / (end - start)
    } else {
      this.completeQuestionScroll()
      this.done()
    }
  }
}
