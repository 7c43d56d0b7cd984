/*
 * Shows a row of letters for a set time, then takes the typed row as the answer. The constructor
 * wires the letter keys and fits the keypad, and start reads the setting before the parent begins
 * the question. Each showing makes the whole answer the one item, scales it to the screen and sets
 * a timer for the next step. When answers are forced, a wrong one leads through retry back to
 * restart instead of on to the exam.
 */
import { thousandBitSeparator } from '#common/numbers'
import { stage, timers } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import { gearsOf } from '../model/gears.ts'
import type { ContestTemplateSetting } from '../model/records.ts'
import { alphabetMemoryUI, letterKey, letters } from '../ui/alphabetMemoryUI.ts'
import { memoryView } from './frame/memoryView.ts'

/**
 * The largest scale for the row; longer rows get less, as rendering works out.
 */
const letterScale = 3.5
/** How long the cross shows before the letters come again. */
const retryDelay = 500

/** Flashes a row of letters once, and has it typed back. */
export class AlphabetMemory extends memoryView(alphabetMemoryUI, gearsOf.alphabetMemory) {
  readonly templateId = 'alphabetMemory'
  /** "Y": a wrong answer brings the letters again, and never reaches the exam. */
  forceAnswer = 'N'

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    this.eventInit()
    // The tighter of two limits: the stage's width against the design, and its height less 120. A
    // stage as wide as the design and 1080 high gives min(1, 960 / 1080), about 0.89.
    const scale = Math.min(stage.width / stage.designWidth, (stage.height - 120) / stage.height)
    this.keyboardNode.set({ scaleX: scale, scaleY: scale })
    this.btnAgainNode.centerX = 0
    // The wrong mark's size decides the place for both marks, so they need images of equal size to
    // be centred alike.
    const { width, height } = this.resultWrongNode
    const middle = { x: (stage.width - width) / 2, y: (stage.height - height) / 2 }
    for (const mark of [this.resultRightNode, this.resultWrongNode]) mark.set(middle)
  }

  override eventInit(): void {
    super.eventInit()
    for (const letter of letters)
      this[letterKey(letter)].on('mousedown', this, this.onKeyboardBtnClick, [letter])
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.initGearBox()
    this.exam.resetBaseNodePoint(this.templateId, this.gearBox)
    // With || an empty string counts as 'N' too, not just a missing setting.
    this.forceAnswer = setting.forceAnswer || 'N'
    super.start(setting, index)
  }

  /** The whole answer is the question's one item. */
  override renderingAutoNext(): void {
    this.question.qa = [this.question.a]
    super.renderingAutoNext()
  }

  rendering(text: string): void {
    const node = this.questionTextNode
    node.text = thousandBitSeparator(text)
    // Keeps 100 free on either side. On a width of 1920, a row 800 wide gets 1720 / 800 = 2.15 and
    // starts at x 100; a row 400 wide would get 4.3, is held to 3.5 and starts at 260.
    const scale = Math.min(letterScale, (this.displayWidth - 200) / node.width)
    const x = (this.displayWidth - node.width * scale) / 2
    const y = (this.displayHeight - node.height * scale) / 2
    node.set({ scaleX: scale, scaleY: scale, x, y })
    timers.once(this.time, this, this.renderingAutoNext)
  }

  protected override answer(value: string): void {
    const { exam } = this
    if (this.forceAnswer === 'Y' && value !== this.question.a) {
      this.keyboardNode.visible = false
      this.resultWrongNode.visible = true
      this.write('')
      timers.once(retryDelay, this, this.retry)
      return
    }
    exam.confirmNext(this.countAnswerTime(), value, true)
    exam.confirmDone()
  }

  private retry(): void {
    this.resultWrongNode.visible = false
    this.restart()
  }
}
