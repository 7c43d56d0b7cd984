/*
 * Drives a keypad question in which an eater at a table reacts to the answers handed in. start()
 * writes the question and show() opens it; confirm() has the exam judge the reply, hides question
 * and keypad, and swaps the idle eater for a one-shot reaction before it tells the exam that it is
 * done. The reaction's end runs finAmi(), which picks the dish from qright and brings the idle
 * eater back. So the questions can move on while a reaction still plays, and animationStatus keeps
 * a second one from starting over it.
 */
import { Animation, stage } from '#stage'
import { effects } from '#stage/sound'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import { bigStomachKingUI } from '../../ui/bigStomachKingUI.ts'
import { promptAnswer } from '../../views/frame/keypad.ts'
import { keypadView } from '../../views/frame/keypadView.ts'
import { playOnce, putAway, writeFitted } from '../dressing.ts'
import { blankFormula } from '../formulas.ts'

const dishes = 11

/** A big eater gets a new dish for every right answer, and chokes on a wrong one. */
export class BigStomachKing extends keypadView(bigStomachKingUI) implements TemplateView {
  readonly templateId = 'bigStomachKing'
  /** Right answers since the menu began; it picks the dish. */
  qright = 0
  /** False while he reacts. */
  animationStatus = true
  paddingRight = this.keyboardNode.displayWidth
  /**
   * Both reactions are built before the constructor's body runs, so createAni() can rely only on
   * what the base class has set up.
   */
  readonly fatRight = this.createAni('fat_right').set({ interval: 120 })
  readonly fatWrong = this.createAni('fat_wrong').set({ interval: 150 })
  protected override readonly logsKeys = true

  constructor(readonly exam: ExamHost) {
    super()
    this.isLock = true
    this.set({ width: stage.width, height: stage.height })
    this.keyboardNode.zOrder = 5
    this.init()
  }

  init(): void {
    const { keyboardNode: keypad, table, rightFood } = this
    table.set({ x: -30, y: stage.height - 450 })
    rightFood.set({ x: 150, y: table.y - rightFood.height / 3 })
    this.fat.interval = 110
    this.qImg.set({ width: stage.width - keypad.width - 90, x: 45, y: keypad.y + this.keyboardReplyNode.y })
    this.exam.scaleKeyboard(this)
    this.eventInit()
    this.initAmi()
  }

  start(_: ContestTemplateSetting, index = this.exam.current): void {
    this.exam.current = index
    this.setQuesText(this.exam.questions[index])
    this.show()
  }

  show(): void {
    this.isLock = false
    this.set({ zOrder: 0, visible: true })
    this.showQuestion(true)
  }

  hide(): void {
    this.set({ zOrder: -1, visible: false })
    this.stop()
  }

  stop(): void {
    this.write('')
    effects.stopAll()
    for (const fairy of [this.exam.fairyHappy, this.exam.fairySad]) {
      fairy.stop()
      this.removeChild(fairy)
    }
    this.isLock = false
  }

  confirm(answer = this.replyVal): void {
    if (!answer) {
      promptAnswer()
      return
    }
    const isRight = this.exam.confirm(answer).r === 'T'
    this.showQuestion(false)
    putAway(this.fat)
    if (isRight) this.qright++
    // An answer during a reaction still counts in qright but starts no animation; finAmi() then
    // shows the dish for the newest count.
    if (this.animationStatus) {
      this.animationStatus = false
      playOnce(isRight ? this.fatRight : this.fatWrong)
    }
    this.stop()
    this.exam.confirmDone()
  }

  setQuesText(question: ContestQuestion): void {
    const { qImg: strip, qLabel } = this
    writeFitted(qLabel, blankFormula(question, this.exam.groupName), strip.width)
    const { width, height } = qLabel
    // Centres the fitted label on the strip: a strip at x 45 that is 600 wide puts a label 400
    // wide at 45 + 100 = 145.
    const place = { x: strip.x + (strip.width - width) / 2, y: strip.y + (strip.height - height) / 2 }
    this.qLabelBox.set({ width, height, ...place })
  }

  /** Quick answers may have counted past the menu's end; before the first right one the first dish stays. */
  finAmi(): void {
    // Wraps into 1 to 11: 12 becomes (11 % 11) + 1 = 1 and 13 becomes 2, while 11 itself stays.
    if (this.qright > dishes) this.qright = ((this.qright - 1) % dishes) + 1
    this.rightFood.skin = `ui/big-stomach-king/food_right_${this.qright || 1}.png`
    this.initAmi()
    this.animationStatus = true
  }

  createAni(name: string): Animation {
    const reaction = this.foodBox.addChildAt(new Animation(), 0)
    reaction.on('complete', this, this.finAmi)
    return reaction.set({
      source: `anis/${name}.ani`,
      x: this.fat.x - 550,
      y: this.fat.y - 600,
      visible: false,
    })
  }

  initAmi(): void {
    // Both reactions are put away, whichever has played, so that neither shows beside the idle
    // eater.
    putAway(this.fatRight)
    putAway(this.fatWrong)
    this.fat.set({ visible: true }).play()
  }

  private showQuestion(visible: boolean): void {
    for (const node of [this.keyboardNode, this.qImg, this.qLabelBox]) node.visible = visible
  }
}
