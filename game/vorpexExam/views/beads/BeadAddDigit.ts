import { thousandBitSeparator } from '#common/numbers'
import { timers, tweens } from '#stage'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { freeBottom } from '../../model/freePlaces.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import { beadAddDigitUI } from '../../ui/beadViews.ts'
import { recycle, sizeFactor, takeAbacus } from '../abacus/pooled.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'
import { placeColumn } from './placing.ts'

/** A column to add up, whose first numbers stand in beads; it is shown for a while, or scrolls by. */
export class BeadAddDigit extends keypadView(beadAddDigitUI) {
  readonly keyboardScale = scaleKeyboard(this)
  mode: 'fixed' | 'scroll' = 'fixed'
  /** Per cent of the view's height in a second. */
  speed = 0
  beadSize: number | string = 'large'
  scrollAnimationStart: number | undefined
  scrollAnimationStop = false
  /** Owns the frames of `scrollAnimation`. */
  private readonly scrollTimer = {}
  private questionRenderingTween: { stop(): void } | undefined

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
  }

  override restart(): void {
    const { questionNode: column, height, time } = this
    column.set({ visible: true, y: this.mode === 'scroll' ? height : 150 })
    if (this.mode === 'scroll') {
      const drawn = column.measuredBounds()
      const length = drawn.y + drawn.height - height
      const duration = ((height + length) / ((height / 100) * this.speed)) * 1000
      this.questionRenderingTween = tweens.to(column, { y: -length }, duration, {
        done: () => this.renderingComplete(),
      })
    } else if (time !== -1) timers.once(time, this, this.renderingComplete)
  }

  override renderingComplete(): void {
    this.questionNode.visible = false
    super.renderingComplete()
  }

  /** Scrolls the column frame by frame by the room's clock, until it is told to stop. */
  scrollAnimation(): void {
    if (this.scrollAnimationStop) {
      timers.clearAll(this.scrollTimer)
      return
    }
    this.scrollAnimationStart ??= getDateTimeCurrent()
    const seconds = (getDateTimeCurrent() - this.scrollAnimationStart) / 1000
    this.questionNode.y = this.height * (1 - (this.speed * seconds) / 100)
    timers.everyTick(this.scrollTimer, this.nextFrame)
  }

  beadClear(): void {
    recycle(this.beads)
  }

  protected override present({ speed, time = -1, beadSize, beadNumber = 1 }: ViewStartOptions): void {
    const { qa = [] } = this.question
    this.clear()
    this.speed = Number(speed ?? -1)
    // A column without speed would never come into sight.
    this.mode = this.speed > 0 ? 'scroll' : 'fixed'
    this.time = time
    this.beadSize = beadSize ?? this.beadSize
    for (const item of qa.slice(0, beadNumber)) {
      const abacus = this.questionNode.addChild(takeAbacus())
      abacus.init(item, item.startsWith('-'), this.exam.beadColor)
      this.beads.push(abacus)
    }
    this.questionTextNode.text = qa.slice(beadNumber).map(thousandBitSeparator).join('\n')
    this.placeColumn()
    this.restart()
  }

  /** The column goes on beside the verdict. */
  protected override answered(): void {}

  protected override endPresentation(): void {
    this.questionRenderingTween?.stop()
    timers.clear(this, this.renderingComplete)
    timers.clearAll(this.scrollTimer)
  }

  protected override clear(): void {
    this.beadClear()
    this.questionNode.visible = false
    this.questionTextNode.text = ''
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: this.middle, y: this.height / 2 }, robot: { x: 280, y: 700 } }
  }

  private readonly nextFrame = (): void => this.scrollAnimation()

  /** Everything ends at one right edge. */
  private placeColumn(): void {
    const { beads, questionTextNode: text, rankWidth } = this
    const { beadHeight = 0, spaceRight = 0, spaceLeftIncludeOperator = 0 } = beads[0] ?? {}
    let y = 0
    for (const abacus of beads) {
      abacus.set({ x: -abacus.contentWidth - spaceRight, y })
      y += abacus.contentHeight + (beadHeight * 2) / 3
    }
    text.set({ x: -text.width - spaceRight - 12, y })
    const beadWidth = Math.max(0, ...beads.map(({ contentWidth }) => contentWidth))
    const end = this.keyboardNode.x
    const { right, scale } = placeColumn({
      width: Math.max(beadWidth + spaceLeftIncludeOperator + spaceRight, -text.x),
      height: 20 + y + text.height,
      // The beams end before the keys.
      free: end - rankWidth,
      viewHeight: Math.min(this.height, freeBottom(this.exam.taken(), rankWidth, end) + 30),
      size: sizeFactor(this.beadSize),
      isScrolling: this.mode === 'scroll',
    })
    this.questionNode.set({ x: rankWidth + right, scaleX: scale, scaleY: scale })
  }
}
