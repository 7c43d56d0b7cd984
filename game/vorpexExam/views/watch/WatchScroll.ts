import { Panel, type Point, type Rect, stage, timers } from '#stage'
import { $_GAME } from '../../state/address.ts'
import { choosesSpeed } from '../../state/round.ts'
import { isCovered } from '../../Util/overlay.ts'
import { watchUI } from '../../ui/watchUI.ts'
import { keypadView } from '../frame/keypadView.ts'
import { userTime } from '../frame/userSpeed.ts'
import { SpeedBox } from '../SpeedBox.ts'
import { getScrollTotalTime } from './placing.ts'
import { htmlHideScroll, htmlInitScrollArea, htmlStartScroll, stageToPagePx } from './shellLines.ts'
import { WrittenSum } from './WrittenSum.ts'

/** A gear chosen this late changes nothing any more. */
const lastMoment = 100

/** The moving half of the view of a sum: it slides the sum by the clock, so that a slow device takes no longer. */
export abstract class WatchScroll extends keypadView(watchUI) {
  /** The exam hides it when the time to read is over. */
  readonly sprite = new WrittenSum(() => this.takeFromShell())
  isHorizontal = false
  isQuestionScrolling = false
  scrollStartTime = 0
  scrollEndTime = 0
  /** Where the sum ends, where it began, and where its pace last changed; only the axis of its way counts. */
  scrollTarget: Partial<Point> | undefined
  spriteOriginPos: Point | undefined
  questionScrollFrom: Partial<Point> = {}
  readonly htmlInitScrollArea = htmlInitScrollArea
  readonly htmlStartScroll = htmlStartScroll
  readonly htmlHideScroll = htmlHideScroll
  readonly stageToPagePx = stageToPagePx
  /** A row that scrolls out of the room doesn't show between the ranking's names. */
  protected readonly window = this.addChild(new Panel())
  /** The shell draws the lines in place of `sprite`. */
  private isAtShell = false

  abstract questionRenderingComplete(): void

  /** What the sum covers at full size. */
  get bounds(): Rect {
    return this.sprite.ink
  }

  override stop(): void {
    super.stop()
    if (this.usesOverlay) this.htmlHideScroll()
  }

  /** `time` is what a sum needs across the room. */
  getScrollTotalTime(time = this.time): number {
    const { bounds } = this
    return this.isHorizontal
      ? getScrollTotalTime(time, this.width - this.paddingRight - this.paddingLeft, bounds.width)
      : getScrollTotalTime(time, this.height, bounds.height)
  }

  /** From where the sum is. */
  startQuestionScroll(target: Partial<Point>, duration: number, isNewOrigin = false): void {
    this.scrollTarget = target
    const { x, y } = this.sprite
    this.questionScrollFrom = { x, y }
    if (isNewOrigin || !this.spriteOriginPos) this.spriteOriginPos = { x, y }
    this.scrollStartTime = timers.time
    this.scrollEndTime = this.scrollStartTime + duration
    this.isQuestionScrolling = true
    if (duration > 0) timers.everyTick(this, this.questionScrollStep)
    else this.completeQuestionScroll(true)
  }

  questionScrollStep(): void {
    if (isCovered()) this.takeFromShell()
    const { scrollStartTime: start, scrollEndTime: end } = this
    const [from, to] = [this.along(this.questionScrollFrom), this.along(this.scrollTarget)]
    if (timers.time >= end) this.completeQuestionScroll(true)
    else this.sprite[this.axis] = from + ((to - from) * (timers.time - start)) / (end - start)
  }

  /** Puts the sum where it was to arrive; with `notify` it counts as read. */
  completeQuestionScroll(notify = false): void {
    if (this.isQuestionScrolling) this.sprite[this.axis] = this.along(this.scrollTarget)
    this.isQuestionScrolling = false
    timers.clear(this, this.questionScrollStep)
    this.takeFromShell()
    if (notify) this.questionRenderingComplete()
  }

  override initSpeedBox(): void {
    if (!choosesSpeed()) return
    const { keyboardNode, keyboardReplyNode, clockRoom } = this
    const box = new SpeedBox('mental', this.speedChange, undefined, this)
    const isWide = keyboardNode.scaleX > 0.95
    const scale = Math.min(
      isWide ? 0.85 : (0.4 * stage.width) / box.width,
      (keyboardNode.width - clockRoom) / box.width,
    )
    const y = keyboardReplyNode.y - box.height - (isWide ? 3 : 8)
    const right = Math.max(20, clockRoom)
    this.speedBox = keyboardNode.addChild(
      box.set({ scaleX: scale, scaleY: scale, right, y, zOrder: 1, visible: false }),
    )
  }

  setUserSpeed(): void {
    this.time = userTime('mental') ?? this.time
  }

  /** Another pace holds at once, for what is left of the way. */
  speedChange(): void {
    const { scrollTarget: target } = this
    if (!this.isQuestionScrolling || !target) return
    this.setUserSpeed()
    if (this.scrollEndTime > timers.time + lastMoment) {
      const [now, to, origin] = [this.sprite, target, this.spriteOriginPos].map(place => this.along(place))
      this.time = (this.getScrollTotalTime() * (now - to)) / (origin - to)
      this.startQuestionScroll(target, this.time)
    }
    if (this.isAtShell) this.scrollAtShell(false)
  }

  /** A sum that has just begun to scroll. */
  protected offerToShell(): void {
    if (!this.usesOverlay || !this.isQuestionScrolling) return
    const { x, y, width, height } = this.window
    this.isAtShell = true
    this.sprite.alpha = 0
    this.htmlInitScrollArea({
      x: this.stageToPagePx('x', x),
      y: this.stageToPagePx('y', y),
      width: this.stageToPagePx('width', width),
      height: this.stageToPagePx('height', height),
    })
    this.scrollAtShell(true)
    // Its lines have their size in pixels; here the sum has come just as far.
    stage.once('resize', this, this.takeFromShell)
  }

  /** The shell takes columns of numbers; powers, roots and the sign of a product only this page can draw. */
  private get usesOverlay(): boolean {
    const type = this.exam.questions[this.exam.current]?.t
    return $_GAME.useHtml && !!type && !this.sprite.hasMark && this.time > 0 && !this.isHorizontal
  }

  private along(place: Partial<Point> | undefined): number {
    return place?.[this.axis] ?? 0
  }

  private get axis(): 'x' | 'y' {
    return this.isHorizontal ? 'x' : 'y'
  }

  private scrollAtShell(init: boolean): void {
    const {
      questionRenderingText: { text, fontSize, color, bold },
      scaleX: scale,
    } = this.sprite
    const lines = { text, fontSize: this.stageToPagePx('height', fontSize), color, scale, bold }
    this.htmlStartScroll({ type: 'watch-ver', ...lines, time: this.scrollEndTime - timers.time, init })
  }

  private takeFromShell(): void {
    if (!this.isAtShell) return
    this.isAtShell = false
    stage.off('resize', this, this.takeFromShell)
    this.sprite.alpha = 1
    this.htmlHideScroll()
  }
}
