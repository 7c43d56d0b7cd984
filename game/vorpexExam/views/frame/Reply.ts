/*
 * Keeps the typed reply in plain form and mirrors it in the reply field in display form. `answers`
 * has to be told the question type first, because the type decides the label of the dot key, the
 * remainder handling and the typing direction. Each `press` then works out the new text from the
 * old one and passes it to `write`.
 */
import { remainderDots, shown, type TypingKey, typed } from '#shared/keypad/replyText'
import type { Button, TextInput } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { getUserSet, type InputOrder, isFromLow, readInputOrder } from './inputOrder.ts'

interface ReplyNodes {
  readonly keyboardReplyNode: TextInput
  readonly keyboardBtnDotNode: Button
}

/** What the student has typed, and the field that shows it. */
export class Reply {
  /** Without separators. */
  replyVal = ''
  qt = ''
  inputOrder: InputOrder = readInputOrder(undefined)

  constructor(
    private readonly nodes: ReplyNodes,
    exam: ExamHost,
  ) {
    // Until the user's setting arrives the default order holds. Keys pressed later follow the new
    // one, since `press` looks it up each time.
    getUserSet(exam).then(order => {
      this.inputOrder = order
    })
  }

  /** The next keys answer a question of this type. */
  answers(type: string): void {
    // Set first, as `hasRemainder` reads it.
    this.qt = type
    const look = this.hasRemainder ? { label: remainderDots, labelSize: 60 } : { label: '.', labelSize: 100 }
    this.nodes.keyboardBtnDotNode.set(look)
  }

  press(key: TypingKey): void {
    const isFromLow = this.getInputOrder() === 'right'
    this.write(typed(this.replyVal, key, { isFromLow, hasRemainder: this.hasRemainder }))
  }

  /** The side of the field from which the reply grows. */
  getInputOrder(): 'left' | 'right' {
    const side = isFromLow(this.qt, this.inputOrder) ? 'right' : 'left'
    // Asking for the side also aligns the field to it.
    this.nodes.keyboardReplyNode.align = side
    return side
  }

  write(text: string): void {
    const { keyboardReplyNode } = this.nodes
    this.replyVal = text
    keyboardReplyNode.text = shown(text)
    quicklyAdaptfontSize(keyboardReplyNode, { isAcceptCN: true })
  }

  private get hasRemainder(): boolean {
    return this.qt === 'remainder_divide'
  }
}
