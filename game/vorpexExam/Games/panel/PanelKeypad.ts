import { log } from '#common/log'
import type { ExamQuestion } from '#common/wire/questions'
import { eventInit, type KeyboardKey } from '#shared/keypad/keys'
import { shown } from '#shared/keypad/replyText'
import { Button, type Rect, tweens } from '#stage'
import type { Exam } from '../../exam/Exam.ts'
import type { ViewStartOptions } from '../../model/contract.ts'
import { $_USER } from '../../state/round.ts'
import { GameActionUI } from '../../ui/duel/GameActionUI.ts'
import { answerHint } from '../../views/frame/answerHint.ts'
import { getUserSet, type InputOrder } from '../../views/frame/inputOrder.ts'
import { alignReply, pointLabel, pressKey, typesRemainder } from '../../views/frame/typing.ts'

/** Share of the panel's width that the keypad may take. */
const widest = { student: 0.3, teacher: 0.2 }
/** Opacities of the keypad's and the buttons' pictures over the board. */
const glass = { body: 0.12, key: 0.35, field: 0.4, button: 0.5 }

/** The question panel as far as its keypad goes. */
export abstract class PanelKeypad extends GameActionUI {
  /** What has been typed, without separators. */
  replyVal = ''
  /** From an answer to the next question. */
  isReplyLocked = false
  /** The question's type. */
  qt = ''
  keyboardBounds: Rect = { x: 0, y: 0, width: 0, height: 0 }
  inputOrder: InputOrder = $_USER.inputOrder

  constructor(readonly exam: Exam) {
    super()
  }

  abstract confirm(value?: string): void

  get remainderDivideType(): boolean {
    return typesRemainder(this.qt)
  }

  get keyboardWidth(): number {
    return this.keyboardBounds.width
  }

  get paddingRight(): number {
    return this.keyboardWidth
  }

  protected get question(): ExamQuestion {
    return this.exam.questions[this.exam.current] ?? {}
  }

  protected get group(): string {
    return this.exam.templateSettings[this.exam.current]?.group ?? ''
  }

  protected get keys(): Button[] {
    return this.keyboardNode.keyboardNode.children.filter(node => node instanceof Button)
  }

  protected initKeypad(): void {
    const pad = this.keyboardNode
    const { isTeacherView } = this.exam
    const room = this.width * widest[isTeacherView ? 'teacher' : 'student']
    const { y, height } = this.qLabelBox
    const wide = pad.displayWidth > room ? room / pad.displayWidth : pad.scaleX
    // It ends below the bar with the question.
    pad.scaleX = pad.scaleY = Math.min(wide, (this.height - y - height) / pad.height)
    if (isTeacherView) pad.set({ bottom: undefined, top: 200 })
    this.keyboardBounds = { x: pad.x, y: pad.y, width: pad.displayWidth, height: pad.displayHeight }
    this.glaze()
    this.eventInit()
    getUserSet(this.exam).then(order => {
      this.inputOrder = order
    })
  }

  /** The game goes on behind keypad and buttons, so these are of glass, with signs outlined against any ground. */
  private glaze(): void {
    const { bg, keyboardReplyNode, keyboardBtnDelNode, keyboardBtnOkNode } = this.keyboardNode
    bg.skinAlpha = glass.body
    // A teacher's field stands above the road, and shows answers in green, which grass would swallow.
    if (!this.exam.isTeacherView)
      keyboardReplyNode.set({ skinAlpha: glass.field, stroke: 6, strokeColor: '#ffffff' })
    for (const key of this.keys)
      key.set({ skinAlpha: glass.key, labelColors: '#ffffff', labelStroke: 8, labelStrokeColor: '#123158' })
    keyboardBtnDelNode.labelStrokeColor = '#7c1313'
    keyboardBtnOkNode.labelStrokeColor = '#0e771f'
    for (const button of [this.divisible, this.indivisible, this.btnAgainNode])
      button.set({
        skinAlpha: glass.button,
        labelColors: '#823838',
        labelStroke: 6,
        labelStrokeColor: '#ffffff',
      })
  }

  eventInit(): void {
    const pad = this.keyboardNode
    eventInit(Object.assign(pad, { onKeyboardBtnClick: (key: KeyboardKey) => this.onKeyboardBtnClick(key) }))
    for (const key of this.keys) key.on('mousedown', this, this.onTouchStart, [key])
    // A finger that misses a key doesn't drag the scene.
    pad.bg.mouseEnabled = pad.mouseThrough = pad.keyboardNode.mouseThrough = true
  }

  onTouchStart(key: Button): void {
    tweens.stopAll(key)
    tweens.to(key, { scaleX: 1.1, scaleY: 1.1 }, 50, {
      done: () => tweens.to(key, { scaleX: 1, scaleY: 1 }, 50),
    })
  }

  onKeyboardBtnClick(key: KeyboardKey): void {
    if (!this.refuses('key')) pressKey(this, key)
  }

  getInputOrder(): 'left' | 'right' {
    return alignReply(this.keyboardNode.keyboardReplyNode, this)
  }

  /** A teacher sees only what the student answers. */
  setKeyboardOnlyShowInput(): void {
    const pad = this.keyboardNode
    pad.bg.height = 198
    for (const node of [...this.keys, pad.keepDecimalsNode]) node.visible = false
  }

  protected refuses(what: string): boolean {
    if (this.isReplyLocked) log.debug(`[GameAction] the reply is locked: ${what} ignored`)
    return this.isReplyLocked || this.exam.isAnswerDisabled
  }

  writeReply(reply: string): void {
    this.replyVal = reply
    const field = this.keyboardNode.keyboardReplyNode.set({ text: shown(reply), fontSize: 90 })
    const room = field.width - 40
    if (field.textWidth > room) field.fontSize = Math.floor((90 * room) / field.textWidth)
  }

  /** Fits the keypad to the current question. */
  protected prepareKeypad({ ansDecimal, labelText }: ViewStartOptions): void {
    const { keepDecimalsNode, keyboardBtnDotNode } = this.keyboardNode
    const told = labelText ? `(${labelText.text})` : answerHint(this.question, ansDecimal)
    const hint = this.group === 'listenBeadToDigit' ? undefined : told
    keepDecimalsNode.set({ text: hint ?? '', visible: hint !== undefined })
    keyboardBtnDotNode.label = pointLabel(this.qt)
  }
}
