/*
 * Shows two questions in the left and right halves of the screen and collects one joint answer.
 * `present` loads the current question and the one after it into `sides`, the state that nearly
 * every method here shares, and then starts the `items` run. The run calls `rendering` for each
 * step; at its end the halves give way to two answer boxes and the keys. What is typed goes to the
 * active side, and `confirm` joins both sides into one text.
 */
import { ItemRun } from '#shared/flash/ItemRun'
import type { KeyboardKey } from '#shared/keypad/keys'
import { plain } from '#shared/keypad/replyText'
import { flashedTexts, isRunningSum } from '#shared/operands'
import { cellFontSize } from '#shared/text/measure'
import { type Rect, type Sprite, stage } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { boxOf, freeBottom } from '../../model/freePlaces.ts'
import { $_color } from '../../state/theme.ts'
import { Util } from '../../Util/Util.ts'
import { doubleCalUI } from '../../ui/flashViews.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { answerHint } from '../frame/answerHint.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage, scaleKeyboard } from '../frame/theming.ts'

/** What the exam is told of a pair. */
type DoubleCalAnswer = `${string}&&${string}`

/** The screen is empty this long before each step, so that the same number twice is seen as two. */
const gap = 10
const largestSize = 160
/** Where the figures of both halves stand. */
const ground = 1030

/** Flashes two questions side by side, step by step, and takes both answers as one. */
export class DoubleCal extends keypadView(doubleCalUI) {
  /**
   * Index 0 is the left side and 1 the right. This order decides which question a side gets, which
   * box a tap selects and which answer comes first, so it mustn't change. `steps` is filled by
   * `present`; `given` repeats the text in the answer box.
   */
  private readonly sides = [
    {
      half: this.leftBox,
      label: this.leftLabel,
      box: this.leftAnswerBox,
      arrow: this.leftArrow,
      answer: this.leftAnswer,
      kept: this.leftQuestion,
    },
    {
      half: this.rightBox,
      label: this.rightLabel,
      box: this.rightAnswerBox,
      arrow: this.rightArrow,
      answer: this.rightAnswer,
      kept: this.rightQuestion,
    },
  ].map(nodes => ({ ...nodes, steps: [] as string[], given: '' }))
  /** The side that the keys write to. */
  private active = this.sides[0]
  /**
   * The left question alone sets the number of steps. `rendering` leaves the right half blank once
   * its own steps have run out.
   */
  protected override readonly items: ItemRun = new ItemRun({
    count: () => this.sides[0].steps.length,
    gapBefore: () => gap,
    rendering: step => this.rendering(step),
    clear: () => this.emptyLabels(),
    complete: () => this.renderingComplete(),
    stays: () => this.keepQuestions(),
  })

  constructor(exam: ExamHost) {
    super(exam)
    // Field initialisers such as `sides` run only after `super` returns, so `init` is called here,
    // when they exist.
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    initUIAndLanguage(this)
    const half = this.width / 2
    // Dashes 16 high begin every 30, at 0, 30, 60 and so on, which leaves gaps of 14 between them.
    for (let y = 0; y < this.height; y += 30)
      this.dottedLine.draw.rect(half - 1, y, 2, 16, $_color.drawLineColor)
  }

  override eventInit(): void {
    super.eventInit()
    for (const { box } of this.sides) box.on('click', this, this.onClickAnswerBox, [box.name])
  }

  override restart(): void {
    this.showPhase('question')
    this.items.restart()
  }

  override renderingComplete(): void {
    this.showPhase('answer')
    super.renderingComplete()
  }

  override onKeyboardBtnClick(key: KeyboardKey): void {
    super.onKeyboardBtnClick(key)
    // Runs after the base has handled the key, because it copies the finished text of the reply
    // field into the active box. With `divide4EN` the boxes are filled by `divisibleClick`
    // instead.
    if (!this.isReplyLocked && !this.divide4EN) this.write(this.keyboardReplyNode.text)
  }

  override divisibleClick(answer: string): void {
    if (this.refusesTaps()) return
    game.clickAudioPlay()
    this.replyVal = answer
    // The box, and through it the joint answer, gets the word, while `replyVal` keeps the code
    // that came in.
    this.keyboardReplyNode.text = answer === 'E' ? '够除' : '不够除'
    this.write(this.keyboardReplyNode.text)
    // The first tap fills one side and waits, as the other is still empty; once both are filled
    // the answer goes out without a further key. The tap doesn't move on to the other box by
    // itself.
    if (this.sides.every(({ given }) => given)) this.confirm()
  }

  /** Whatever it is handed: the answer is what the two boxes hold. */
  override confirm(): void {
    const [left, right] = this.sides.map(({ given }) => given)
    const answer: DoubleCalAnswer = `${left}&&${right}`
    // With "12" and "7" the answer is "12&&7". If one side is empty, the base gets an empty text.
    // A typed "0" counts as given, because it is a text and not a number.
    super.confirm(left && right ? answer : '')
  }

  onClickAnswerBox(name: string): void {
    game.clickAudioPlay()
    this.swapAnswerLabel(name)
  }

  /** Typing goes on with what the box holds. */
  swapAnswerLabel(name: string): void {
    // A name without "left" in it selects the right side.
    this.active = this.sides[name.includes('left') ? 0 : 1]
    for (const side of this.sides) side.arrow.visible = side.answer.selected = side === this.active
    this.writeReply(plain(this.active.given))
  }

  protected override present(options: ViewStartOptions): void {
    const { question, exam, paddingLeft: x } = this
    this.clear()
    // Halves and boxes keep clear of the ranking, and the boxes of the keys.
    const room = this.width - (this.divide4EN ? 525 : this.keyboardWidth) - 30 - x
    // Never enlarges a box. With a room of 900 and a box 1200 wide the scale is at most 0.75, and
    // a narrow stage can lower it further.
    const scale = Math.min(1, stage.width / stage.designWidth, room / this.leftAnswerBox.width)
    const end = Math.min(ground, freeBottom(exam.taken(), 0, this.width))
    for (const [k, side] of this.sides.entries()) {
      // The right side takes the question at `current + 1`. Whether the steps are a running sum is
      // judged by the first question, for both sides.
      side.steps = flashedTexts(exam.questions[exam.current + k] ?? {}, isRunningSum(question))
      side.half.set({
        x: k ? this.width / 2 : this.rankWidth,
        width: this.width / 2 - this.rankWidth,
        height: end - side.half.y,
      })
      side.box.set({ x, scaleX: scale, scaleY: scale })
    }
    // Only the type is passed on, so decimals in the answer bring up no hint here.
    this.showHint(answerHint({ t: question.t }, options.ansDecimal))
    // Comes last, since the run reads the steps that were set above.
    this.restart()
  }

  protected override ownPlaces(node: Sprite): Rect[] {
    // Hidden boxes take up no place, so they count only in the answer phase.
    const boxes = this.sides.flatMap(({ box }) => (box.visible ? boxOf(box) : []))
    return [...super.ownPlaces(node), ...boxes]
  }

  protected override endPresentation(): void {
    this.items.stop()
  }

  protected override clear(): void {
    this.showPhase('none')
    this.emptyLabels()
    for (const side of this.sides) side.answer.label = side.given = ''
    // Has to follow the emptying of `given`: it puts the active side's text back into the reply,
    // which would otherwise be the old answer.
    this.swapAnswerLabel('left')
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: this.middle, y: this.height / 2 }, robot: { x: 280, y: 700 } }
  }

  private write(text: string): void {
    const { active } = this
    active.answer.label = active.given = text
    quicklyAdaptfontSize(active.answer, { isAcceptCN: true, max_width: active.answer.width - 70 })
  }

  /**
   * The halves and the boxes are never visible together, and "none" hides both along with the
   * keys.
   */
  private showPhase(phase: 'question' | 'answer' | 'none'): void {
    this.dottedLine.visible = phase === 'question'
    for (const { half, box } of this.sides) {
      half.visible = phase === 'question'
      box.visible = phase === 'answer'
    }
    this.showKeys(phase === 'answer')
    this.isShowLabelText(phase === 'answer' ? 'show' : 'hide')
  }

  private emptyLabels(): void {
    for (const { label, kept } of this.sides) label.text = kept.text = ''
  }

  /** Each last step stays, above the box for its answer. */
  private keepQuestions(): void {
    // Copies what the flashing labels hold at this moment, so it has to run before `emptyLabels`
    // wipes them.
    this.showPhase('answer')
    for (const { label, kept } of this.sides)
      kept.set({ text: label.text, fontSize: cellFontSize(kept, label.text, 80, kept.width) })
  }

  private setCellFontSize(text: string): number {
    return cellFontSize(this.leftLabel, text, largestSize, this.leftLabel.width)
  }

  private rendering(step: number): number {
    this.playSwitch()
    const texts = this.sides.map(({ steps }) =>
      steps[step] ? Util.replaceEqualSign(this.exam.qparams, steps[step]) : '',
    )
    // Both halves share the smaller size so that neither number stands out. If 160 fits on the
    // left and 120 on the right, both are drawn at 110.
    const fontSize = Math.min(...texts.map(text => this.setCellFontSize(text))) - 10
    for (const [k, { label }] of this.sides.entries()) label.set({ fontSize, text: texts[k] })
    return this.time
  }
}
