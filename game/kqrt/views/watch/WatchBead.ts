import { expressionOf, isRunningSum } from '#shared/operands'
import { type Rect, Sprite, timers } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { bandArea, largeScale, largeTop, spaced, sumText } from '../../model/sum.ts'
import { cream } from '../../ui/questionNodes.ts'
import { watchBeadUI } from '../../ui/viewLayouts.ts'
import { standInLines } from '../../widgets/scrolledSum.ts'
import { answerView } from '../frame/answerView.ts'

/** Around the writing on its sheet. */
const sheetMargin = 30

/** Shows a sum for the abacus as large as it fits, for good or for the setting's time. */
export class WatchBead extends answerView(watchBeadUI) {
  readonly templateId = 'watchBead'
  override readonly hasSecondRow = false
  /** -1: the sum stays. */
  override time = -1
  isHorizontal = false
  queScale = 1
  /** The holder as it was before the first sum. */
  boundsInfo: Rect | undefined
  /** Of the sum, unscaled. */
  bounds = { width: 0, height: 0 }
  protected override readonly countsTime = false
  /** Black ink can't be read on the dark page. */
  private readonly sheet = this.addChildAt(new Sprite(), 0).set({ bgColor: cream })

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    exam.scaleKeyboard(this)
    this.eventInit()
    const { y } = this.keyboardReplyNode
    // Where the keypad is scaled down, the block must still reach beyond its keys.
    const width = this.keyboardNode.width + 100
    this.keyboardBg.set({ text: '', x: 20, y, width, height: this.height - y, bgColor: cream })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.time = setting.time ?? -1
    this.isHorizontal = setting.isHorizontal ?? this.isHorizontal
    super.start(setting, index)
  }

  restart(): void {
    this.startScroll()
  }

  /** Nothing moves in this view: the sum shows until its time is over. */
  startScroll(): void {
    const { UIQuestion: holder, UIQuestionText: text, queScale: scale, bounds } = this
    const y = text.y + bounds.height * scale
    const ends = [-100, bounds.width + 50].map(x => ({ x: text.x + x * scale, y }))
    holder.draw.clear()
    if (this.needDrawLine()) holder.draw.lines(ends, '#333', 3 * scale)
    this.showSheet(true)
    this.changeHideTimer()
  }

  needDrawLine(): boolean {
    return isRunningSum(this.question) && !this.isHorizontal
  }

  changeHideTimer(): void {
    if (this.time !== -1) timers.once(this.time, this, this.questionHideTimer)
  }

  questionHideTimer(): void {
    this.showSheet(false)
    this.questionRenderingComplete()
  }

  /** The keypad is there already. */
  questionRenderingComplete(): void {}

  addSpace(): void {
    this.UIQuestionText.text = spaced(this.UIQuestionText.text)
  }

  override stop(): void {
    super.stop()
    this.UIQuestionText.set({ text: '', width: 0 })
    this.UIQuestion.draw.clear()
    this.showSheet(false)
  }

  protected override present(): void {
    const { UIQuestion: holder, UIQuestionText: node, question, isHorizontal } = this
    const area = bandArea(this.displayWidth, this.displayHeight, this.paddingRight)
    this.boundsInfo ??= { x: holder.x, y: holder.y, width: holder.width, height: holder.height }
    holder.set(this.boundsInfo)
    const text = isRunningSum(question) ? sumText(question, isHorizontal).text : expressionOf(question)
    node.set({ text, align: 'right', valign: 'top' })
    const { textWidth: width, textHeight: height } = node
    this.bounds = { width, height }
    if (isHorizontal && width > area.lines.width) {
      this.addSpace()
      standInLines(node, holder, area)
    } else {
      const scale = largeScale(area, this.bounds)
      const place = { x: area.still.middle - (width * scale) / 2, y: largeTop(area, height * scale) }
      node.set({ ...place, width, scaleX: scale, scaleY: scale })
    }
    this.queScale = node.scaleX
    this.startScroll()
  }

  private showSheet(visible: boolean): void {
    this.sheet.visible = this.UIQuestion.visible = visible
    if (!visible) return
    const { x, y, width, height } = this.UIQuestion.measuredBounds()
    const around = { width: width + 2 * sheetMargin, height: height + 2 * sheetMargin }
    this.sheet.set({ x: x - sheetMargin, y: y - sheetMargin, ...around })
  }
}
