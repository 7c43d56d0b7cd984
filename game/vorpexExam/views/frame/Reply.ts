import type { Button, TextInput } from '#stage'
import type { ExamHost } from '../../exam/contract.ts'
import { quicklyAdaptfontSize } from '../../exam/translation.ts'
import { type InputOrder, inputOrderFor, isFromLow, readInputOrder } from './inputOrder.ts'
import { remainderDots, shown, type TypingKey, typed } from './replyText.ts'

interface ReplyNodes {
  readonly keyboardReplyNode: TextInput
  readonly keyboardBtnDotNode: Button
}

/** What the student has typed, and the field that shows it. */
export class Reply {
  /** Without separators. */
  text = ''
  private type = ''
  private order: InputOrder = readInputOrder(undefined)

  constructor(
    private readonly nodes: ReplyNodes,
    exam: ExamHost,
  ) {
    inputOrderFor(exam).then(order => {
      this.order = order
    })
  }

  /** The next keys answer a question of this type. */
  answers(type: string): void {
    this.type = type
    const look = this.hasRemainder ? { label: remainderDots, labelSize: 60 } : { label: '.', labelSize: 100 }
    Object.assign(this.nodes.keyboardBtnDotNode, look)
  }

  press(key: TypingKey): void {
    const { keyboardReplyNode } = this.nodes
    const fromLow = isFromLow(this.type, this.order)
    keyboardReplyNode.align = fromLow ? 'right' : 'left'
    this.write(typed(this.text, key, { isFromLow: fromLow, hasRemainder: this.hasRemainder }))
  }

  write(text: string): void {
    const { keyboardReplyNode } = this.nodes
    this.text = text
    keyboardReplyNode.text = shown(text)
    quicklyAdaptfontSize(keyboardReplyNode, { isAcceptCN: true })
  }

  private get hasRemainder(): boolean {
    return this.type === 'remainder_divide'
  }
}
