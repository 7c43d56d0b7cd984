import { mixin } from '#shared/classes'
import { eventInit, type KeyboardKey } from '#shared/keypad/keys'
import { shown } from '#shared/keypad/replyText'
import { isSecondTap } from '#shared/keypad/secondTap'
import type { Button, Label, Sprite, TextInput } from '#stage'
import { game } from '../../Game.ts'
import type { ViewStartOptions } from '../../model/contract.ts'
import { $_RANK } from '../../state/round.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import type { Abacus } from '../abacus/Abacus.ts'
import { answerHint } from './answerHint.ts'
import { getUserSet, readInputOrder } from './inputOrder.ts'
import { questionView, type VerdictPlaces, type ViewLayout } from './questionView.ts'
import { alignReply, pointLabel, pressKey, typesRemainder } from './typing.ts'

interface KeypadNodes {
  readonly keyboardNode: Sprite
  readonly keyboardReplyNode: TextInput
  readonly keyboardBtnDotNode: Button
  readonly keepDecimalsNode?: Label
  /** Stand in the keypad's place when the question is whether a divisor goes in. */
  readonly divisible?: Button
  readonly indivisible?: Button
}

/** What the clock of a timed round takes up of the room above the keys. */
const clockWidth = 150
/** Right of a keypad that stands beside its question. */
const edge = 15

/** The frame of a view whose answer is typed. */
export const keypadView = mixin((Layout: ViewLayout<KeypadNodes>) => {
  abstract class KeypadFrame extends questionView(Layout) {
    /** The abacus pictures on screen. */
    readonly beads: Abacus[] = []
    paddingTop = 50
    /** What the keypad takes up. */
    paddingRight = this.keyboardNode.width
    /** The question is answered by "goes in" or "doesn't go in". */
    divide4EN = false
    /** The exam's "估首商". */
    labelText: Label | undefined
    /** What the student has typed, without separators. */
    replyVal = ''
    /** The type of the question. */
    qt = ''
    inputOrder = readInputOrder(undefined)

    override init(): void {
      super.init()
      this.getUserSet()
    }

    override eventInit(): void {
      super.eventInit()
      eventInit(this)
      this.divisible?.on('mousedown', this, this.divisibleClick, ['E'])
      this.indivisible?.on('mousedown', this, this.divisibleClick, ['N'])
    }

    async getUserSet(): Promise<void> {
      this.inputOrder = await getUserSet(this.exam)
    }

    get remainderDivideType(): boolean {
      return typesRemainder(this.qt)
    }

    get keyboardWidth(): number {
      return this.keyboardNode.displayWidth
    }

    override start(options: ViewStartOptions, index = this.exam.current): void {
      const { t = '' } = this.exam.questions[index]
      this.divide4EN = this.divisible !== undefined && /^divide4_[en]$/.test(t)
      this.labelText = options.labelText
      this.labelText?.set({ x: Math.max(this.labelText.x, this.rankWidth + 20) })
      this.answers(t)
      super.start(options, index)
    }

    override stop(): void {
      super.stop()
      this.writeReply('')
      this.isShowLabelText('hide')
    }

    override confirm(value = this.replyVal, index?: number): void {
      super.confirm(value, index)
    }

    onKeyboardBtnClick(key: KeyboardKey): void {
      if (!this.isReplyLocked) pressKey(this, key)
    }

    getInputOrder(): 'left' | 'right' {
      return alignReply(this.keyboardReplyNode, this)
    }

    divisibleClick(answer: string): void {
      // The second of a double tap would answer a question that nobody has read.
      if (this.refusesTaps() || isSecondTap()) return
      game.clickAudioPlay()
      this.writeReply(answer)
      this.confirm()
    }

    isShowLabelText(what: 'show' | 'hide'): void {
      if (this.labelText) this.labelText.visible = what === 'show'
    }

    /** The next keys answer a question of this type. */
    protected answers(type: string): void {
      this.qt = type
      this.keyboardBtnDotNode.set({ label: pointLabel(type), labelSize: this.remainderDivideType ? 60 : 100 })
    }

    writeReply(text: string): void {
      this.replyVal = text
      this.keyboardReplyNode.text = shown(text)
      quicklyAdaptfontSize(this.keyboardReplyNode, { isAcceptCN: true })
    }

    /** The keypad, or the two keys that stand in for it. */
    protected showKeys(isShown: boolean): void {
      // Only the keypad can show a teacher what a student has answered.
      const hasTwoKeys = this.divide4EN && !this.exam.isFollowing
      // A teacher who follows a student is shown the keypad all the time; it must not hide the question.
      this.keyboardNode.set({ visible: isShown && !hasTwoKeys, alpha: isShown ? 1 : 0.15 })
      for (const key of [this.divisible, this.indivisible]) key?.set({ visible: isShown && hasTwoKeys })
    }

    /** The question stays on screen, and the keypad stands beside it. */
    protected get isBeside(): boolean {
      return this.time === -1
    }

    /** For views that show their question first and the keypad after it. */
    protected centerKeypad(): void {
      const { isBeside } = this
      const free = this.width - this.keyboardWidth
      const x = isBeside ? free - edge : free / 2
      this.keyboardNode.x = x
      for (const key of [this.divisible, this.indivisible])
        key?.set(isBeside ? { centerX: undefined, right: 200 } : { right: undefined, centerX: 0 })
      this.btnAgainNode?.set({
        x: x + this.keyboardWidth + 80,
        y: this.keyboardNode.y + 180 * this.keyboardNode.scaleY,
      })
    }

    /** The mark on a keypad in the middle, and the robot to its right. */
    protected placesAtKeypad(): VerdictPlaces {
      if (this.isBeside) return { mark: { x: this.middle, y: this.height / 2 }, robot: { x: 280, y: 700 } }
      const { x } = this.keyboardNode
      return { mark: { x: this.width / 2, y: 620 }, robot: { x: x + this.keyboardWidth + 200, y: 700 } }
    }

    /** The middle of the room between the ranking and a keypad at the right edge. */
    protected get middle(): number {
      return (this.paddingLeft + this.width - this.paddingRight) / 2
    }

    /** In the keypad's own units. */
    protected get clockRoom(): number {
      return $_RANK.time && this.keyboardNode.right !== undefined ? clockWidth / this.keyboardNode.scaleX : 0
    }

    /** Says above the reply field, or above `bottom`, how exact the answer has to be. */
    protected showHint(text: string | undefined, bottom = this.keyboardReplyNode.y - 10): void {
      const { keepDecimalsNode: hint, keyboardNode, labelText } = this
      if (!hint) return
      // The exam's label may reach over the keypad; a hint that only repeats it gives way sooner.
      const x = labelText
        ? Math.max(0, keyboardNode.fromParent({ x: labelText.x + labelText.width, y: 0 }).x)
        : 0
      const width = keyboardNode.width - this.clockRoom - x
      const isCrowded = width < (text === `(${labelText?.text})` ? 450 : 150)
      hint.set({ x, width, text: text ?? '', visible: text !== undefined && !isCrowded })
      quicklyAdaptfontSize(hint)
      hint.y = bottom - hint.height
    }

    protected hintFor({ ansDecimal }: ViewStartOptions): string | undefined {
      return answerHint(this.question, ansDecimal)
    }
  }
  return KeypadFrame
})
