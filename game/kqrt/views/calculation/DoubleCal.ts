/*
 * Flashes the steps of two neighbouring questions on both sides of a dotted line, then takes both
 * answers. `restart` sets the step to -1, and `renderingAutoNext` and `rendering` call each other
 * through timers until the left question has no more texts; then `renderingComplete` swaps the
 * flashing boxes for the answer boxes and the keypad. What is typed goes through `write` into the
 * selected answer, and `confirm` submits both as one string.
 */
import { plain } from '#shared/keypad/replyText'
import { isSecondTap } from '#shared/keypad/secondTap'
import { flashedTexts, isRunningSum } from '#shared/operands'
import { cellFontSize } from '#shared/text/measure'
import { type Button, stage, timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { doubleCalUI } from '../../ui/calculationLayouts.ts'
import { answerView } from '../frame/answerView.ts'
import { withFeedback } from '../frame/withFeedback.ts'

/** The blank between two steps. */
const blink = 10
const usualTime = 3000
const fontSize = 160

/** Flashes two questions side by side; both answers are typed on one keypad and handed in together. */
export class DoubleCal extends withFeedback(answerView(doubleCalUI)) {
  readonly templateId = 'doubleCal'

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    const middle = stage.width / 2
    const scale = Math.min(1, stage.width / stage.designWidth)
    this.exam.scaleKeyboard(this)
    this.btnAgainNode.centerX = 0
    this.leftBox.x = middle - this.leftBox.width
    this.rightBox.x = middle
    const line = this.dottedLine.set({ centerX: 0, y: 0, alpha: 0.5 })
    // Dashes of 16 with gaps of 14.
    for (let y = 0; y < line.height; y += 30) line.draw.rect(0, y, line.width, 16, '#ffffff')
    this.eventInit()
    this.leftAnswerBox
      .set({ scaleX: scale, scaleY: scale })
      .on('click', this, () => this.onAnswerBoxClick(this.leftAnswer))
    this.rightAnswerBox
      .set({ scaleX: scale, scaleY: scale })
      .on('click', this, () => this.onAnswerBoxClick(this.rightAnswer))
  }

  /**
   * The time is taken out of the setting, so `super.start` gets a setting without it; 0 or a
   * negative time becomes 3000.
   */
  override start({ time = 0, ...setting }: ContestTemplateSetting, index?: number): void {
    this.showAnswerBoxes(false)
    this.keyboardNode.visible = false
    // Without a time of their own the steps would pass unseen.
    this.time = time > 0 ? time : usualTime
    super.start(setting, index)
  }

  restart(): void {
    this.current = -1
    this.renderingAutoNext()
  }

  /** The left question tells how many steps there are; a shorter right one leaves its side blank. */
  renderingAutoNext(): void {
    const { questions, current } = this.exam
    const oneByOne = isRunningSum(this.question)
    const step = ++this.current
    // With left texts 5, 3 and a right text 2, the steps show 5 and 2, then 3 and a blank; at the
    // third, `left` is undefined and the flashing ends. Without a second question the right side
    // is blank throughout.
    const [left, right = ''] = questions
      .slice(current, current + 2)
      .map(question => flashedTexts(question, oneByOne)[step])
    // Emptied for the length of `blink`, so that two equal numbers in a row are seen as two steps.
    this.emptyLabels()
    if (left === undefined) this.renderingComplete()
    else timers.chain(blink, this, this.rendering, [left, right])
  }

  rendering(left: string, right: string): void {
    this.exam.switchAudio.play()
    for (const [label, text] of [
      [this.leftLabel, left],
      [this.rightLabel, right],
    ] as const) {
      // The two texts must not meet, nor leave a narrow screen.
      const room = Math.min(label.width - 60, stage.width - label.width - 10)
      // A label 500 wide on a stage of 900 leaves room for 390, the lesser of 440 and 390.
      label.set({ text, fontSize: cellFontSize(label, text, fontSize, room), visible: true })
    }
    this.showFlashBoxes(true)
    timers.chain(this.time, this, this.renderingAutoNext)
  }

  renderingComplete(): void {
    this.showFlashBoxes(false)
    this.showAnswerBoxes(true)
    this.keyboardNode.visible = true
  }

  onAnswerBoxClick(answer: Button): void {
    game.clickAudio.play()
    this.activate(answer)
  }

  override confirm(): void {
    // Answers 12 and 30 go out as '12&&30'; if either is empty nothing is submitted.
    const answers = [this.leftAnswer, this.rightAnswer].map(({ label }) => plain(label))
    if (answers.every(Boolean)) this.submit(answers.join('&&'))
    else if (!isSecondTap()) GApi.post('alert', '请输入答案')
  }

  override stop(): void {
    super.stop()
    // Emptied before `activate`, which writes the left label back to the keypad.
    this.leftAnswer.label = this.rightAnswer.label = ''
    this.activate(this.leftAnswer)
    this.emptyLabels()
    this.showFlashBoxes(false)
    this.keyboardNode.visible = false
  }

  protected override write(reply: string): void {
    super.write(reply)
    const active = this.rightAnswer.selected ? this.rightAnswer : this.leftAnswer
    active.label = this.keyboardReplyNode.text
  }

  protected override showNext(): void {
    super.showNext()
    this.showAnswerBoxes(false)
    this.btnAgainNode.visible = false
  }

  private activate(answer: Button): void {
    // Selected before `write`, which puts the text into whichever answer is selected; the other
    // order would overwrite the one being left.
    this.leftAnswer.selected = this.leftArrow.visible = answer === this.leftAnswer
    this.rightAnswer.selected = this.rightArrow.visible = answer === this.rightAnswer
    this.write(plain(answer.label))
  }

  private emptyLabels(): void {
    for (const label of [this.leftLabel, this.rightLabel]) label.set({ text: '', visible: false })
  }

  private showFlashBoxes(areShown: boolean): void {
    this.dottedLine.visible = this.leftBox.visible = this.rightBox.visible = areShown
  }

  private showAnswerBoxes(areShown: boolean): void {
    this.leftAnswerBox.visible = this.rightAnswerBox.visible = areShown
  }
}
