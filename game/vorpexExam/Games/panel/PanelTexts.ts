import { thousandBitSeparator } from '#common/numbers'
import { type Rect, Sprite, Text, timers, tweens } from '#stage'
import type { Tween } from '#stage/tweens'
import { Game } from '../../Game.ts'
import { kindOf, type QuestionKind } from '../../model/kinds.ts'
import { method } from '../../Util/method.ts'
import { Util } from '../../Util/Util.ts'
import { composeQuestion } from '../../views/watch/questionText.ts'
import { PanelKeypad } from './PanelKeypad.ts'

const usualTime = 3000

/** The panel with the questions that are read: in the bar, in a column, or flashed. */
export abstract class PanelTexts extends PanelKeypad {
  /** Milliseconds: of a picture, a flash or the pause after a clip; and of the blank between two flashes. */
  time = usualTime
  interval = 10
  expMode = ''
  /** A sum goes into the bar, not into the column. */
  isHorizontal = false
  /** The question asks whether a division can be done, and is answered with two buttons. */
  divide4EN = false
  /** How often the question may be shown again, and how often it was. */
  canShowAgainTime = 1
  doAgainTime = 0
  canDoAgain = true
  /** The item that flashes. */
  questionCurrent = -1
  questionScrollTween: Tween | undefined
  /** Pixels a second. */
  readonly fixedScrollSpeed = 200
  /** Holds the column's text and its line. */
  readonly sprite = this.vertical.addChild(new Sprite())
  readonly questionRenderingText = this.sprite.addChild(new Text())
  /** How the holder lay before the first column. */
  boundsInfo: Rect | undefined
  /** What comes next for the question on screen: its picture goes, or an item flashes. */
  timeTimerCallback: (() => void) | undefined

  /** What is set on a real abacus is read here, since the panel can't ask how it went. */
  isTemListenGroup(): boolean {
    return this.kind?.comes === 'spoken' && this.kind.answered !== 'abacus'
  }

  protected get kind(): QuestionKind['question'] | undefined {
    return kindOf(this.group)?.question
  }

  protected get isDrawing(): boolean {
    return this.kind?.answered === 'board'
  }

  protected get items(): readonly string[] {
    return this.question.qa ?? []
  }

  /** Takes the place of the step that waits. */
  protected nextStep(delay: number, step: () => void): void {
    this.cancelStep()
    this.timeTimerCallback = () => {
      this.timeTimerCallback = undefined
      step()
    }
    timers.chain(delay, this, this.timeTimerCallback)
  }

  protected cancelStep(): void {
    if (this.timeTimerCallback) timers.clear(this, this.timeTimerCallback)
    this.timeTimerCallback = undefined
  }

  /** What is heard is offered again only when it has been heard to its end. */
  showAgainButtonIfNeeded(): void {
    if (!this.isTemListenGroup()) this.offerAgain()
  }

  protected offerAgain(): void {
    const { exam } = this
    const mayRepeat = exam.canDoAgain && this.canDoAgain && this.canShowAgainTime > 0
    if (mayRepeat && !this.isReplyLocked && !exam.isTeacherView) this.btnAgainNode.visible = true
  }

  protected showNote(text: '请听题' | '写答案'): void {
    this.noteNode.set({ text, visible: true })
  }

  /** The keypad or the two buttons; where both show, the buttons step aside. */
  protected showAnswerMeans(keepsKeypad = false): void {
    // A teacher reads every answer in the reply field.
    const hasBoth = keepsKeypad || this.exam.isTeacherView
    this.keyboardNode.visible = hasBoth || !this.divide4EN
    const right = hasBoth ? this.keyboardWidth + 30 : 174
    for (const button of [this.divisible, this.indivisible]) button.set({ visible: this.divide4EN, right })
  }

  // In the bar

  setQlabel(): void {
    if (this.items.length === 0) {
      this.qLabel.text = ''
      return
    }
    const text = this.formula()
    this.updateQuestionDisplay(this.isDrawing ? text.replace('=', '') : text)
  }

  /** What is wider than the bar passes through it once. */
  updateQuestionDisplay(text: string): void {
    const { qLabel, qLabelBox } = this
    this.centreInBar(text)
    if (qLabel.width <= qLabelBox.width) return
    qLabel.x = qLabelBox.width
    this.questionScrollTween = tweens.to(
      qLabel,
      { x: -qLabel.width },
      ((qLabelBox.width + qLabel.width) / this.fixedScrollSpeed) * 1000,
      {
        done: () => {
          this.showNote('写答案')
          this.showAgainButtonIfNeeded()
        },
      },
    )
  }

  protected stopScroll(): void {
    this.questionScrollTween?.stop()
    this.questionScrollTween = undefined
  }

  private formula(): string {
    return composeQuestion(this.question, { isHorizontal: true }, this.exam.qparams).text
  }

  private centreInBar(text: string): void {
    const { qLabel, qLabelBox } = this
    this.stopScroll()
    qLabel.set({ text, visible: true })
    qLabel.x = (qLabelBox.width - qLabel.width) / 2
  }

  // In the column

  setQlabelVer(): void {
    if (this.items.length === 0) this.qLabel.text = ''
    else {
      const { x, y, width, height } = this.sprite
      this.boundsInfo ??= { x, y, width, height }
      this.sprite.set(this.boundsInfo)
      this.questionRenderingText.text = this.shiftSpace()
      this.startScroll()
    }
  }

  /** The column's lines, stepped if the question asks for that. */
  shiftSpace(): string {
    return composeQuestion(this.question, { isHorizontal: false, expMode: this.expMode }).text
  }

  /** Underlines the column, and fits it into its ground; it stands still. */
  startScroll(): void {
    const { sprite, vertical } = this
    const { textWidth: width, textHeight: height } = this.questionRenderingText
    const room = Math.min(this.height - 300, vertical.height - 60)
    const scale = Math.min(1, (vertical.width - 160) / width, room / height)
    sprite.draw.clear().lines(
      [-100, width + 50].map(x => ({ x, y: height })),
      '#ffffff',
      3,
    )
    sprite.set({ visible: true, scaleX: scale, scaleY: scale })
    sprite.set({ x: (vertical.width - width * scale) / 2, y: (vertical.height - height * scale) / 2 })
  }

  /** Sets the signs of the column apart from its numbers. */
  addSpace(): void {
    const column = this.questionRenderingText
    column.text = column.text.replace(/[-+×÷]/g, '\u00a0$&\u00a0')
  }

  // Flashed

  startLightRendering(): void {
    this.cancelStep()
    this.questionCurrent = -1
    this.renderingLightAutoNext()
  }

  renderingLightAutoNext(): void {
    this.qLabel.set({ text: '', visible: false })
    const next = this.questionCurrent + 1
    const text = this.flashes().at(next)
    if (text === undefined) this.renderingLightComplete()
    else {
      this.questionCurrent = next
      this.nextStep(next === 0 ? 10 : this.interval || 1, () => this.renderingLightQuestion(text))
    }
  }

  renderingLightQuestion(text: string): void {
    Game.audioResume(() => this.exam.switchAudio.play())
    this.centreInBar(text)
    this.nextStep(this.time > 0 ? this.time : usualTime, () => this.renderingLightAutoNext())
  }

  renderingLightComplete(): void {
    this.qLabel.visible = false
    this.showAnswerMeans(this.group === 'memory')
    this.offerAgain()
  }

  /** A sum comes number by number, anything else at once. */
  private flashes(): string[] {
    if (!/plus|minus/.test(this.qt) && !method.isNumeric(this.question.q ?? '')) return [this.formula()]
    return this.items.map(item => Util.replaceEqualSign(this.exam.qparams, thousandBitSeparator(item)))
  }
}
