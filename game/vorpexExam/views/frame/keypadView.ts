import { mixin } from '#shared/classes'
import { eventInit, type KeyboardKey } from '#shared/keypad/keys'
import { shown } from '#shared/keypad/replyText'
import { isSecondTap } from '#shared/keypad/secondTap'
import type { Button, Label, Rect, Sprite, TextInput } from '#stage'
import { game } from '../../Game.ts'
import type { ViewStartOptions } from '../../model/contract.ts'
import { boxOf, freeBottom, freeTop, lowerKeypad } from '../../model/freePlaces.ts'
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
    private keypadHome: { y: number; scale: number } | undefined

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
      this.keepDecimalsNode?.set({ visible: false })
      this.fitKeypad()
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
      const { labelText: label } = this
      if (!label) return
      label.visible = what === 'show'
      if (label.visible) this.settle(label, { x: Math.max(label.x, this.rankWidth + 20), y: label.y })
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

    /** What stands above the reply field, in the keypad's own units. */
    protected get headHeight(): number {
      const { keepDecimalsNode: hint, keyboardReplyNode: field } = this
      return hint?.visible ? field.y - hint.y : 0
    }

    /** Brings the keypad out from under what stands at the top; `more` of its units stay free above it. */
    protected fitKeypad(more = 0): void {
      const { keyboardNode: pad } = this
      this.keypadHome ??= { y: pad.y, scale: pad.scaleX }
      const end = pad.x + this.keyboardWidth
      const taken = this.exam.taken()
      const top = freeTop(taken, pad.x, end - this.clockRoom * pad.scaleX)
      const free = lowerKeypad(this.keypadHome, top, this.headHeight + more)
      const { y, scale } = lowerKeypad(free, freeTop(taken, pad.x, end), 0, freeBottom(taken, pad.x, end))
      pad.set({ y, scaleX: scale, scaleY: scale })
    }

    protected override ownPlaces(node: Sprite): Rect[] {
      const { keyboardNode: pad, keyboardReplyNode: field, labelText } = this
      const label = labelText?.visible && labelText !== node ? [boxOf(labelText)] : []
      const y = pad.y + (field.y - this.headHeight) * pad.scaleY
      const keys = pad.visible ? [{ x: pad.x, y, width: this.keyboardWidth, height: this.height - y }] : []
      return [...super.ownPlaces(node), ...label, ...keys]
    }

    /** For views that show their question first and the keypad after it. */
    protected centerKeypad(): void {
      const { isBeside } = this
      const place = () => {
        const free = this.width - this.keyboardWidth
        this.keyboardNode.x = isBeside ? free - edge : free / 2
      }
      place()
      this.fitKeypad()
      place()
      for (const key of [this.divisible, this.indivisible])
        key?.set(isBeside ? { centerX: undefined, right: 200 } : { right: undefined, centerX: 0 })
      const { x, y, scaleY } = this.keyboardNode
      this.againPlace = { x: x + this.keyboardWidth + 80, y: y + 180 * scaleY }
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
      const { keepDecimalsNode: hint, keyboardNode } = this
      if (!hint || text === undefined) return
      hint.set({ width: keyboardNode.width - this.clockRoom, text, visible: true })
      quicklyAdaptfontSize(hint)
      hint.y = bottom - hint.height
      this.fitKeypad()
    }

    protected hintFor({ ansDecimal }: ViewStartOptions): string | undefined {
      return answerHint(this.question, ansDecimal)
    }
  }
  return KeypadFrame
})
