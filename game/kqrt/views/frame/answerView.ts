import { type Button, type Sprite, timers, type View } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import type { TemplateId } from '../../model/templates.ts'
import { promptAnswer } from './keypad.ts'
import { type KeypadNodes, keypadView } from './keypadView.ts'

/** What the layout of such a view has. */
interface AnswerNodes extends KeypadNodes {
  readonly resultRightNode: Sprite
  readonly resultWrongNode: Sprite
  readonly btnAgainNode?: Button
  readonly nextNode?: Sprite
}

export type ViewLayout<Nodes> = new () => View & AnswerNodes & Nodes

function frameOn(Layout: ViewLayout<unknown>) {
  abstract class Frame extends keypadView(Layout) implements TemplateView {
    abstract readonly templateId: TemplateId
    /** How long an item is shown. */
    time = 3000
    /** The index of the item on screen; -1 before the first. */
    current = 0
    paddingRight = this.keyboardNode.width
    answerMode = 'default'
    timeLimit = 1
    canShowAgainTime = 1
    doAgainTime = 0
    canDoAgain = true
    /** The answer has to be the same text, not only the same number. */
    protected readonly isExact: boolean | undefined
    /** Whether the time until the answer counts as the part's. */
    protected readonly countsTime: boolean = true

    constructor(readonly exam: ExamHost) {
      super()
    }

    protected get question(): ContestQuestion {
      return this.exam.questions[this.exam.current]
    }

    /** Presents the question from its first item. */
    abstract restart(): void

    /** A view places the exam's badge and takes its own settings first, and then calls this. */
    start(setting: ContestTemplateSetting, index = this.exam.current): void {
      if (this.countsTime) this.exam.quesStartTime = timers.now()
      this.exam.current = index
      this.answerMode = setting.answerMode ?? this.answerMode
      this.canShowAgainTime = setting.showAgainTime ?? this.canShowAgainTime
      this.timeLimit = setting.timeLimit ?? this.timeLimit
      this.show()
      this.present()
    }

    show(): void {
      this.set({ zOrder: 0, visible: true })
    }

    hide(): void {
      this.set({ zOrder: -1, visible: false })
      this.stop()
    }

    /** Ends every timer that the view owns; a view adds the clearing of what it has presented. */
    stop(): void {
      timers.clearAll(this)
      for (const node of [this.resultRightNode, this.resultWrongNode, this.btnAgainNode, this.nextNode]) {
        if (node) node.visible = false
      }
      this.write('')
      this.doAgainTime = 0
      this.canDoAgain = true
      for (const fairy of [this.exam.fairyHappy, this.exam.fairySad]) {
        fairy.stop()
        this.removeChild(fairy)
      }
      this.unlockReply()
    }

    override eventInit(): void {
      super.eventInit()
      this.btnAgainNode?.on('mousedown', this, this.onBtnAgainClick)
    }

    onBtnAgainClick(): void {
      if (this.isReplyLocked) return
      this.playAgainClick()
      this.exam.doAgain(this)
      this.restart()
      if (this.btnAgainNode) this.btnAgainNode.visible = false
    }

    confirm(value = this.replyVal, index = this.exam.current): void {
      if (value) this.answer(value, index)
      else promptAnswer()
    }

    /** The question's first showing. */
    protected present(): void {
      this.restart()
    }

    /** Hands an answer to the exam, which goes on to the next question. */
    protected answer(value: string, index: number): void {
      if (this.countsTime) this.countTime()
      this.exam.confirm(value, this.isExact, index)
      this.exam.confirmDone()
    }

    /** Adds the time since the question began to the part's, and gives it. */
    protected countTime(): number {
      const { exam } = this
      const ms = timers.now() - exam.quesStartTime
      exam.countPartUseTime(exam.modeIndex, ms)
      return ms
    }

    protected playAgainClick(): void {
      game.clickAudio.play()
    }
  }
  return Frame
}

export type AnswerView = InstanceType<ReturnType<typeof frameOn>>

/**
 * What all views share whose answer is typed, on a view's own layout: their life in the exam, the keys, and an
 * answer's way to the exam. A view's constructor calls `placeKeypad` if it has the usual one, and `eventInit`.
 */
export function answerView<Nodes>(
  Layout: ViewLayout<Nodes>,
): abstract new (
  exam: ExamHost,
) => AnswerView & Nodes
export function answerView(Layout: ViewLayout<unknown>): abstract new (exam: ExamHost) => AnswerView {
  return frameOn(Layout)
}
