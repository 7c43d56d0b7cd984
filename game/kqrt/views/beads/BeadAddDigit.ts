/*
 * Shows a column of numbers, the first of them as abacuses and the rest as lines of text beneath.
 * The setting's speed decides the mode in start, and present then fills the column, places it for
 * that mode and calls restart to run it. A fixed column is hidden by a timer, a scrolling one by
 * the end of its tween. Abacuses come from a shared pool, so stop gives them back and resets the
 * column's place and scale for the next question.
 */
import { thousandBitSeparator } from '#common/numbers'
import { fullWidth } from '#shared/abacus/placing'
import { timers, tweens } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { beadAddDigitUI } from '../../ui/beadLayouts.ts'
import type { Abacus } from '../../widgets/Abacus.ts'
import { recycle, takeAbacus } from '../../widgets/abacusPool.ts'
import { answerView } from '../frame/answerView.ts'
import { placeRising, standingScale } from './rules.ts'

/** Between the figures' right edge and that of the beads. */
const indent = 12
/** Between the rods and the first figures under them. */
const gap = 20

/** A column to add up, whose first numbers stand in beads; it is shown for a while, or rises past. */
export class BeadAddDigit extends answerView(beadAddDigitUI) {
  readonly templateId = 'beadAddDigit'
  readonly beads: Abacus[] = []
  mode: 'fixed' | 'scroll' = 'fixed'
  /** Per cent of the view's height in a second. */
  speed = 0
  keyboardScale = 1
  questionRenderingTween: ReturnType<typeof tweens.to> | undefined
  protected override readonly countsTime = false
  private beadNumber = 0

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    this.keyboardScale = this.exam.scaleKeyboard(this)
    this.eventInit()
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.speed = Number(setting.speed ?? 0)
    // A column without speed would never come into sight.
    this.mode = this.speed > 0 ? 'scroll' : 'fixed'
    // A time of -1 stands for no limit: restart then sets no timer, and a fixed column stays until
    // the view stops.
    this.time = setting.time ?? -1
    // A fixed column has exactly one abacus, on which placeStanding relies; a scrolling one may
    // have none, and then is all text.
    this.beadNumber = this.mode === 'scroll' ? (setting.beadNumber ?? 0) : 1
    super.start(setting, index)
  }

  restart(): void {
    const { questionNode: column, height } = this
    column.visible = true
    if (this.mode === 'scroll') {
      const length = column.set({ y: height }).measuredBounds().height
      // The way is the view's height plus the column's length, from below the lower edge to above
      // the upper one. With height 1000, length 500 and speed 10 that is 1500 at 100 a second, so
      // 15000 ms.
      const ms = ((height + length) / ((height / 100) * this.speed)) * 1000
      this.questionRenderingTween = tweens.to(column, { y: -length }, ms, {
        done: () => this.renderingComplete(),
      })
    } else if (this.time !== -1) timers.once(this.time, this, this.renderingComplete)
  }

  /** The same rise frame by frame, until the view stops. Nothing starts it. */
  scrollAnimation(since = timers.now()): void {
    // The divisor joins per cent and milliseconds, 100 times 1000. At speed 10, after 5000 ms, y
    // is half the height. The start time is handed on with each tick, so the rise is counted from
    // the first call.
    this.questionNode.y = this.height * (1 - (this.speed * (timers.now() - since)) / 100_000)
    timers.everyTick(this, this.scrollAnimation, [since])
  }

  renderingComplete(): void {
    this.questionNode.visible = false
  }

  override stop(): void {
    super.stop()
    // Ended before the resets below, so that a running tween can't move the column again after its
    // y is back at 0.
    this.questionRenderingTween?.complete()
    recycle(this.beads)
    this.questionNode.set({ visible: false, x: 0, y: 0, scaleX: 1, scaleY: 1 })
    this.questionTextNode.set({ text: '', width: 0, x: 0, y: 0 })
  }

  /**
   * The order matters: the text needs its width before it is placed, and restart comes last
   * because it measures the finished column. With five numbers and a beadNumber of 2, two abacuses
   * and three lines result.
   */
  protected override present(): void {
    const { qa } = this.question
    for (const operand of qa.slice(0, this.beadNumber)) {
      const abacus = this.questionNode.addChild(takeAbacus())
      abacus.init(operand, this.mode === 'scroll')
      this.beads.push(abacus)
    }
    const text = this.questionTextNode
    text.text = qa.slice(this.beadNumber).map(thousandBitSeparator).join('\n')
    text.width = text.textWidth
    if (this.mode === 'scroll') this.placeRising()
    else this.placeStanding()
    this.restart()
  }

  private placeRising(): void {
    const { beads, questionTextNode: text } = this
    // Without abacuses the spaces count as 0, and the width of the text decides the scale.
    const { spaceLeftIncludeOperator = 0, spaceRight = 0, beadHeight = 0 } = beads[0] ?? {}
    const widest = Math.max(0, ...beads.map(({ contentWidth }) => contentWidth))
    const { scale, right } = placeRising(
      beads.length > 0 ? widest + spaceLeftIncludeOperator + spaceRight : text.width,
      this.displayWidth - this.keyboardNode.width * this.keyboardScale,
    )
    // The column is scaled as a whole, so the view's edge is turned into the column's own units: a
    // right of 1200 at scale 0.5 becomes 2400.
    const edge = right / scale - spaceRight
    let [y, bottom] = [0, 0]
    for (const abacus of beads) {
      abacus.set({ x: edge - abacus.contentWidth, y })
      bottom = y + abacus.rodBottom + gap
      // Two thirds of a bead part the abacuses, 40 for a bead 60 high. The text goes under the
      // last rod, or to 0 if there are no abacuses.
      y += abacus.contentHeight + (beadHeight * 2) / 3
    }
    text.set({ x: edge - text.width - indent, y: bottom })
    this.questionNode.set({ scaleX: scale, scaleY: scale })
  }

  /**
   * Needs the one abacus of the fixed mode, so the question must have at least one number.
   */
  private placeStanding(): void {
    const [abacus] = this.beads
    const { contentWidth, rodBottom, spaceRight } = abacus
    const text = this.questionTextNode
    const free = this.width - this.paddingRight
    text.set({ x: contentWidth - text.width - spaceRight - indent, y: rodBottom + gap })
    const scale = standingScale(
      { width: fullWidth(abacus), height: text.y + text.textHeight },
      free,
      this.height,
    )
    this.questionNode.set({ x: (free - contentWidth * scale) / 2, y: 150, scaleX: scale, scaleY: scale })
  }
}
