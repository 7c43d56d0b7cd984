import { Panel, stage, timers } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { $_GAME } from '../../state/address.ts'
import { choosesSpeed } from '../../state/round.ts'
import { watchUI } from '../../ui/watchUI.ts'
import { keypadView } from '../frame/keypadView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { userTime } from '../frame/userSpeed.ts'
import { SpeedBox } from '../SpeedBox.ts'
import { getScrollTotalTime } from './placing.ts'
import { htmlHideScroll, htmlInitScrollArea, htmlStartScroll, stageToPagePx } from './shellLines.ts'
import { WrittenSum } from './WrittenSum.ts'

/** A gear chosen this late changes nothing any more. */
const lastMoment = 100

/** The moving half of the view of a sum: it slides the sum by the clock, so that a slow device takes no longer. */
export abstract class WatchScroll extends keypadView(watchUI) {
  readonly sprite: WrittenSum
  /** Milliseconds that a scrolling sum needs across the room. */
  time = 3000
  isHorizontal = false
  isQuestionScrolling = false
  scrollStartTime = 0
  scrollEndTime = 0
  /** Along the way of the sum: where it ends, where it began, and where its pace last changed. */
  scrollTarget = 0
  spriteOriginPos: number | undefined
  questionScrollFrom = 0
  readonly htmlInitScrollArea = htmlInitScrollArea
  readonly htmlStartScroll = htmlStartScroll
  readonly htmlHideScroll = htmlHideScroll
  readonly stageToPagePx = stageToPagePx
  /** A row that scrolls out of the room doesn't show between the ranking's names. */
  protected readonly window = this.addChild(new Panel())
  /** The shell draws the lines in place of `sprite`. */
  private isAtShell = false

  constructor(exam: ExamHost) {
    super(exam)
    scaleKeyboard(this)
    initUIAndLanguage(this)
    this.initSpeedBox()
    // The exam hides the sum when the time to read is over.
    this.sprite = this.window.addChild(new WrittenSum(() => this.takeFromShell()))
  }

  abstract questionRenderingComplete(): void

  getScrollTotalTime(time = this.time): number {
    const { ink } = this.sprite
    return this.isHorizontal
      ? getScrollTotalTime(time, this.width - this.paddingRight - this.paddingLeft, ink.width)
      : getScrollTotalTime(time, this.height, ink.height)
  }

  /** From where the sum is. */
  startQuestionScroll(target: number, duration: number, isNewOrigin = false): void {
    this.scrollTarget = target
    this.questionScrollFrom = this.sprite[this.axis]
    if (isNewOrigin) this.spriteOriginPos = undefined
    this.spriteOriginPos ??= this.questionScrollFrom
    this.scrollStartTime = timers.time
    this.scrollEndTime = this.scrollStartTime + duration
    this.isQuestionScrolling = true
    if (duration > 0) timers.everyTick(this, this.questionScrollStep)
    else this.completeQuestionScroll(true)
  }

  questionScrollStep(): void {
    const { questionScrollFrom: from, scrollTarget: to, scrollStartTime: start, scrollEndTime: end } = this
    if (timers.time >= end) this.completeQuestionScroll(true)
    else this.sprite[this.axis] = from + ((to - from) * (timers.time - start)) / (end - start)
  }

  /** Puts the sum where it was to arrive; with `notify` it counts as read. */
  completeQuestionScroll(notify = false): void {
    if (this.isQuestionScrolling) this.sprite[this.axis] = this.scrollTarget
    this.isQuestionScrolling = false
    timers.clear(this, this.questionScrollStep)
    this.takeFromShell()
    if (notify) this.questionRenderingComplete()
  }

  initSpeedBox(): void {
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
    const { scrollTarget: to, spriteOriginPos: origin = 0 } = this
    if (!this.isQuestionScrolling) return
    this.setUserSpeed()
    if (this.scrollEndTime > timers.time + lastMoment) {
      const share = (this.sprite[this.axis] - to) / (origin - to)
      this.startQuestionScroll(to, this.getScrollTotalTime() * share)
    }
    if (this.isAtShell) this.scrollAtShell(false)
  }

  /** A column that has just begun to scroll; powers and roots only this page can draw. */
  protected offerToShell(): void {
    if (!$_GAME.useHtml || !this.isQuestionScrolling || this.isHorizontal || this.sprite.hasMark) return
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
    this.sprite.alpha = 1
    this.htmlHideScroll()
  }
}
