/*
 * Lets the student mark any number of options on cards and submits the marked texts together with
 * the verdict. `present` turns the question into texts, keeps the right ones and lays out the
 * cards; `clear` hides everything again. The colour of an option's text is the only record of
 * whether it is chosen: `select` sets it, and the tap and confirm handlers read it. Options and
 * cards belong together by index.
 */
import { formatQuesText } from '#common/numbers'
import { firstFitting, widthIn } from '#shared/text/measure'
import { Image, Text } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import { formulaOptUI } from '../../ui/formulaOptUI.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { questionView, type VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { choiceAnswer, getAnswerArr } from './choices.ts'
import { formulaList, getFormulaNameByValue } from './formulaList.ts'

/**
 * These are more than looks: comparing with `resting` is how a chosen option is told from an
 * unchosen one.
 */
const colors = { resting: 'black', chosen: '#0ac52f' }
/** Each option lies on a card, which begins above its text and has a tick box at its left. */
const card = { margin: 20, above: 35, height: 130, tick: 90 }

/** Lowers a text's size until it fits; it doesn't grow back. */
function shrink(node: Text, width: number): void {
  const { font, bold, text } = node
  // Falls back to size 1 if no size fits. The text has to be set beforehand, as it is what gets
  // measured.
  node.fontSize =
    firstFitting(node.fontSize, fontSize => widthIn({ font, bold, fontSize }, text) <= width) ?? 1
}

/** Asks which rules a sum uses, or which sums use a rule; any number of the four options may be right. */
export class FormulaOpt extends questionView(formulaOptUI) {
  readonly formulaList = formulaList
  readonly formatQuesText = formatQuesText
  readonly getFormulaNameByValue = getFormulaNameByValue
  readonly getAnswerArr = getAnswerArr
  modeType = ''
  /** The texts of the right options. */
  musicAnswerArr: string[] = []
  private readonly options = this.answerBox.children.filter(node => node instanceof Text)
  /**
   * Has to stand after `options`, since it makes one card for each of them.
   */
  private readonly cards = this.options.map(() =>
    this.cardBox.addChild(new Image().set({ skin: 'img/keyboard3-input.png', sizeGrid: '40,40,40,40' })),
  )

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
    this.resultWrongNode.zOrder = 99
    for (const option of this.options) option.on('click', this, this.onClickMusicAnswerOption, [option])
    quicklyAdaptfontSize(this.btnConfirm, { max_width: this.btnConfirm.width - 60 })
    this.btnConfirm.on('click', this, this.onClickMusicConfirmAnswer)
    this.tisText.x = Math.min(this.btnConfirm.x, this.width - 20 - this.tisText.width)
  }

  onClickMusicAnswerOption(option: Text): void {
    if (this.refusesTaps()) return
    game.clickAudioPlay()
    // A second tap takes the choice back.
    this.select(option, option.color === colors.resting)
  }

  onClickMusicConfirmAnswer(): void {
    if (this.refusesTaps() || this.isClosed()) return
    game.clickAudioPlay()
    // The texts come in the order of the options, not of the taps; `choiceAnswer` ignores the
    // order anyway.
    const ua = this.options.filter(({ color }) => color !== colors.resting).map(({ text }) => text)
    if (ua.length > 0) this.submit(choiceAnswer(ua, this.musicAnswerArr))
    else this.alert('请选择答案')
  }

  protected override present(): void {
    const { exam, question } = this
    this.modeType = exam.templateSettings[exam.current].modeType ?? ''
    const texts = this.getAnswerArr(question, this.modeType)
    // Written into the question object itself: the raw sum when rules are asked for, and else the
    // name of the rule.
    question.q1 = this.modeType === 'formula' ? question.q : texts.question
    this.musicAnswerArr = texts.right
    // Cards and texts lie in different boxes, so these need the same left edge to stay aligned. A
    // ranking 300 wide moves them to 300, and without one they stand at 60.
    for (const box of [this.questionBox, this.cardBox, this.answerBox])
      box.left = Math.max(60, this.rankWidth)
    this.setQuestionBoxText(texts.question)
    this.setAnswerBoxText(texts.options)
    this.showAll(true)
  }

  protected override clear(): void {
    this.showAll(false)
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { ...super.verdictPlaces(), robot: { x: 280, y: 700 } }
  }

  private showAll(visible: boolean): void {
    for (const node of [this.questionBox, this.cardBox, this.answerBox, this.btnConfirm, this.tisText])
      node.visible = visible
  }

  private setQuestionBoxText(text: string): void {
    const { quesText, answerBox } = this
    shrink(quesText.set({ text }), answerBox.width)
    quesText.x = (answerBox.width - quesText.width) / 2
  }

  private setAnswerBoxText(texts: readonly string[]): void {
    const half = this.answerBox.width / 2
    const width = half - 2 * card.margin
    for (const [k, option] of this.options.entries()) {
      // Even indexes go to the left column and odd ones to the right. Options without a text are
      // hidden along with their cards.
      const [left, visible] = [(k % 2) * half, k < texts.length]
      // In an answer box 1000 wide a column has 500, a card 460 and its text 280, as room for the
      // tick box is left on both sides to keep the text centred.
      shrink(option.set({ text: texts[k] ?? '', visible }), width - 2 * card.tick)
      option.x = left + (half - option.width) / 2
      const place = { x: left + card.margin, y: option.y - card.above, width, height: card.height }
      this.cards[k].set({ ...place, visible })
      // Makes the whole card react to taps. The area is relative to the text: in the right column
      // of that box a text 200 wide stands at 650 and its card at 520, so the area begins at -130.
      option.hitRect = { ...place, x: place.x - option.x, y: -card.above }
      // Clears a choice left over from the question before and draws the empty tick box.
      this.select(option, false)
    }
  }

  private select(option: Text, isChosen: boolean): void {
    option.color = isChosen ? colors.chosen : colors.resting
    const { draw } = this.cards[this.options.indexOf(option)]
    // The drawing is rebuilt each time, or an old tick would remain after the choice is taken
    // back.
    draw
      .clear()
      .rect(30, 41, 48, 48, isChosen ? colors.chosen : undefined, isChosen ? colors.chosen : '#8899aa', 4)
    const tick = [
      { x: 39, y: 66 },
      { x: 50, y: 78 },
      { x: 70, y: 52 },
    ]
    if (isChosen) draw.lines(tick, '#ffffff', 7)
  }
}
