/*
 * Puts a batch of questions on the screen as loose items and removes each once it is answered
 * right. `restart` cuts the batch from the exam's questions, creates the items and scatters them;
 * a click chooses one, and `answer` compares the typed text with it. Right answers gather in
 * `resultArr`, and when `quesItemContainer` is empty they are reported together, in one contest
 * only after the honeycomb. `stop` empties all of this shared state.
 */
import { isSecondTap, questionStarted } from '#shared/keypad/secondTap'
import { type Rect, type Sprite, stage, type Text, timers } from '#stage'
import { effects } from '#stage/sound'
import type { AnsweredItem, ExamHost } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import { clearScreenUI } from '../../ui/viewLayouts.ts'
import { answerView } from '../frame/answerView.ts'
import { placeKeypad, promptAnswer } from '../frame/keypad.ts'
import { schulteOf } from '../honeycomb/rules.ts'
import { Schulte } from '../honeycomb/Schulte.ts'
import { QuestionItem } from './QuestionItem.ts'
import { anySpot, countScale, isCollision, pushApart, scatter } from './scatter.ts'

const usualCount = 2
const wrongTime = 1000
/** In this contest a honeycomb follows every cleared screen. */
const schulteTag = 'wzf-9'

/** Scatters several sums; each goes when it is chosen and answered right, and the exam hears of all at the end. */
export class ClearScreen extends answerView(clearScreenUI) {
  readonly templateId = 'clearScreen'
  quesItemContainer: QuestionItem[] = []
  /** Of the chosen item. */
  activeText: Text | undefined
  /** The right answers on this screen. */
  resultArr: AnsweredItem[] = []
  readonly schulteUI = this.addChild(new Schulte())
  readonly isCollision = isCollision
  readonly countScale = countScale
  private quesNum = usualCount

  constructor(exam: ExamHost) {
    super(exam)
    placeKeypad(this, exam)
    this.eventInit()
    this.containerBox.set({ x: 100, y: 200, width: this.keyboardNode.x - 100, height: stage.height - 250 })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId, this.keyboardNode)
    // 0 counts as not set.
    this.quesNum = setting.quesNum || usualCount
    super.start(setting, index)
  }

  restart(): void {
    const { current, questions, partLast } = this.exam
    // The next part's questions would be booked to this one, and then asked again.
    const count = current <= partLast ? Math.min(this.quesNum, partLast + 1 - current) : this.quesNum
    // With `current` 8, `partLast` 9 and a `quesNum` of 5, only questions 8 and 9 are taken; past
    // `partLast` there is no such cut.
    const batch = questions.slice(current, current + count)
    const width = Math.floor(this.containerBox.width / batch.length)
    const height = Math.floor(this.containerBox.height / 3)
    this.resultArr = []
    for (const [slot, question] of batch.entries())
      this.createQuestionItem(question, width, height, current + slot, slot)
    // Only now are all items in the list, so that they can be placed against each other.
    this.checkPosition(0)
  }

  createQuestionItem(
    question: ContestQuestion,
    width: number,
    height: number,
    index: number,
    slot: number,
  ): void {
    const item = new QuestionItem(question, index)
    const { box, sprite, text } = item
    const scale = countScale(box.width, box.height, width, height)
    box.set({ scaleX: scale, scaleY: scale })
    // Each item starts in its own strip: slot 2 with a width of 300 starts at 600. `checkPosition`
    // then moves it.
    box.set({ x: slot * width, y: anySpot(item.area, this.containerBox).y })
    this.containerBox.addChild(box).on('click', this, () => this.onClickQuesText(sprite, text))
    this.quesItemContainer.push(item)
  }

  checkPosition(pass: number): void {
    this.arrange(areas => scatter(areas, this.containerBox, pass))
  }

  /** An earlier way to scatter, which nothing takes. */
  checkPosition1(pass: number): void {
    if (pass < 1000 && this.arrange(areas => pushApart(areas, this.containerBox)))
      this.checkPosition(pass + 1)
  }

  onClickQuesText(sprite: Sprite, text: Text): void {
    for (const item of this.quesItemContainer) item.mark(item.sprite === sprite)
    this.activeText = text
  }

  /**
   * Without a chosen item there is nothing to compare with, so the student is prompted, though not
   * on a second tap.
   */
  override confirm(value = this.replyVal): void {
    if (this.activeText) super.confirm(value)
    else if (!isSecondTap()) promptAnswer('请点击要作答的题目')
  }

  clear(): void {
    this.write('')
  }

  /**
   * Hands in what has been solved so far, even if items remain.
   */
  lastOver(): void {
    this.schulteUI.hide()
    this.exam.confirmClearScreen(this.resultArr, 'last')
  }

  override show(): void {
    super.show()
    this.keyboardNode.visible = this.containerBox.visible = true
  }

  override stop(): void {
    super.stop()
    effects.stopAll()
    this.schulteUI.hide()
    this.containerBox.destroyChildren()
    this.quesItemContainer = []
    this.resultArr = []
    this.activeText = undefined
  }

  /** It has to be the very text of the answer; a wrong one costs nothing but time. */
  protected override answer(value: string): void {
    const { activeText, quesItemContainer: items } = this
    // The name carries answer and question index: '42_7' gives '42' and '7'. With nothing chosen
    // both are undefined, and no typed text matches.
    const [expected, index] = activeText?.name.split('_') ?? []
    this.clear()
    questionStarted()
    if (value !== expected) {
      this.resultWrongNode.visible = true
      // The item stays chosen after a wrong answer, so the student can type again at once.
      timers.once(wrongTime, this, this.hideWrong)
      return
    }
    this.countAnswerTime()
    // The next item's time starts here, after this one's has been counted.
    this.exam.quesStartTime = timers.now()
    this.resultArr.push({ idx: Number(index), ua: value, r: 'T' })
    // The next answer needs a new choice; the local `activeText` still finds the item to remove.
    this.activeText = undefined
    items.find(({ text }) => text === activeText)?.box.destroy()
    this.quesItemContainer = items.filter(({ text }) => text !== activeText)
    if (this.quesItemContainer.length === 0) this.onCleared()
  }

  private onCleared(): void {
    const { exam, schulteUI } = this
    const report = () => {
      schulteUI.hide()
      exam.confirmClearScreen(this.resultArr)
    }
    if (exam.examTag === schulteTag) {
      // The keypad makes room for the honeycomb; `show` brings it back.
      this.keyboardNode.visible = this.resultWrongNode.visible = false
      schulteUI.start(schulteOf(exam.groupName), report)
    } else report()
  }

  private hideWrong(): void {
    this.resultWrongNode.visible = false
  }

  /** Moves the items to where a rule has moved their areas. */
  private arrange<Result>(move: (areas: Rect[]) => Result): Result {
    const areas = this.quesItemContainer.map(({ area }) => area)
    const result = move(areas)
    // Areas are matched to items by index, so `move` must change them in place and keep their
    // order.
    for (const [k, { x, y }] of areas.entries()) this.quesItemContainer[k].box.set({ x, y })
    return result
  }
}
