/*
 * Puts a number on the left and an empty board on the right, sized for that number. present adds
 * the board, starts the showing and then scales both to fit side by side. With a time set, the
 * numbers of the question follow one another and the text is hidden after the last; without one,
 * the first stays until showNext hides it.
 */
import { thousandBitSeparator } from '#common/numbers'
import { fullWidth } from '#shared/abacus/placing'
import { timers } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { digitDrawBeadUI } from '../../ui/beadLayouts.ts'
import { boardView } from './boardView.ts'
import { rodsFor } from './rules.ts'

/** Shows a number beside an empty board, on which the student sets it. */
export class DigitDrawBead extends boardView(digitDrawBeadUI) {
  readonly templateId = 'digitDrawBead'

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    this.eventInit()
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.time = setting.time ?? -1
    super.start(setting, index)
  }

  restart(): void {
    this.current = -1
    this.questionTextNode.visible = true
    this.renderingAutoNext()
  }

  renderingAutoNext(): void {
    // Counts up before reading, so the -1 set by restart leads to the first number. Past the end
    // the value is undefined, which ends the showing.
    const operand = this.question.qa[++this.current]
    if (operand === undefined) {
      this.renderingComplete()
      return
    }
    this.questionTextNode.text = thousandBitSeparator(operand)
    if (this.time !== -1) timers.chain(this.time, this, this.renderingAutoNext)
  }

  renderingComplete(): void {
    this.questionTextNode.visible = false
  }

  override stop(): void {
    super.stop()
    this.questionTextNode.text = ''
  }

  protected override present(): void {
    const { width, questionTextNode: text } = this
    const [operand] = this.question.qa
    const board = this.addBoard(this, rodsFor(operand), [operand])
    // Runs before the measuring below, because it writes the number whose textWidth decides the
    // scale.
    this.restart()
    // Never enlarges. On a width of 1920, a text of 1000 and a board of 1220 need 2400 with the
    // 180 of spacing, so both get 0.8.
    const scale = Math.min(1, width / (text.textWidth + fullWidth(board) + 180))
    board.setScale(scale)
    board.set({ x: width - board.contentWidth - board.spaceRight - 50, y: 280 })
    text.set({
      x: (width - fullWidth(board) - 50 - text.textWidth * scale) / 2,
      scaleX: scale,
      scaleY: scale,
    })
  }

  protected override showNext(): void {
    super.showNext()
    this.renderingComplete()
  }
}
