import { type Class, mixin } from '#shared/classes'
import { type Sprite, timers, type View } from '#stage'
import { promptAnswer } from './keypad.ts'
import { type KeypadNodes, keypadView } from './keypadView.ts'
import { type QuestionNodes, questionView } from './questionView.ts'

export type ViewLayout<Nodes> = Class<View & KeypadNodes & QuestionNodes & Nodes>

/**
 * What all views share whose answer is typed, on a view's own layout: their life in the exam, the keys, and an
 * answer's way to the exam. A view's constructor calls `placeKeypad` if it has the usual one, and `eventInit`.
 */
export const answerView = mixin((Layout: ViewLayout<unknown>) => {
  abstract class Frame extends questionView(keypadView(Layout)) {
    paddingRight = this.keyboardNode.width
    /** The answer has to be the same text, not only the same number. */
    protected readonly isExact: boolean | undefined
    readonly hasSecondRow: boolean = true

    get headNodes(): readonly Sprite[] {
      return [this.keyboardReplyNode]
    }

    override stop(): void {
      super.stop()
      this.write('')
    }

    override eventInit(): void {
      super.eventInit()
      this.btnAgainNode?.on('mousedown', this, this.onBtnAgainClick)
    }

    confirm(value = this.replyVal, index = this.exam.current): void {
      if (value) this.answer(value, index)
      else promptAnswer()
    }

    /** Hands an answer to the exam, which goes on to the next question. */
    protected answer(value: string, index: number): void {
      if (this.countsTime) this.countAnswerTime()
      this.exam.confirm(value, this.isExact, index)
      this.exam.confirmDone()
    }

    /** Adds the time since the question began to the part's, and gives it. */
    protected countAnswerTime(): number {
      const { exam } = this
      const ms = timers.now() - exam.quesStartTime
      exam.countPartUseTime(exam.modeIndex, ms)
      return ms
    }
  }
  return Frame
})
