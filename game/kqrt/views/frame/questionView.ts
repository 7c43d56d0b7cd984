import { type Class, mixin } from '#shared/classes'
import { type Button, type Sprite, timers } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import type { TemplateId } from '../../model/templates.ts'
import type { LockedView } from './replyLock.ts'

/** What a layout may have that is hidden between questions. */
export interface QuestionNodes {
  readonly resultRightNode?: Sprite
  readonly resultWrongNode?: Sprite
  readonly btnAgainNode?: Button
  readonly nextNode?: Sprite
}

/** A view's life in the exam, however its answer is given: start, replays, lock and stop. */
export const questionView = mixin((Layout: Class<LockedView & QuestionNodes>) => {
  abstract class Question extends Layout implements TemplateView {
    abstract readonly templateId: TemplateId
    /** How long an item is shown. */
    time = 3000
    /** The index of the item on screen; -1 before the first. */
    current = 0
    answerMode = 'default'
    timeLimit = 1
    canShowAgainTime = 1
    doAgainTime = 0
    canDoAgain = true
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
      this.doAgainTime = 0
      this.canDoAgain = true
      for (const fairy of [this.exam.fairyHappy, this.exam.fairySad]) {
        fairy.stop()
        this.removeChild(fairy)
      }
      this.unlockReply()
    }

    onBtnAgainClick(): void {
      if (this.isReplyLocked) return
      this.playAgainClick()
      this.exam.doAgain(this)
      this.restart()
      if (this.btnAgainNode) this.btnAgainNode.visible = false
    }

    /** The question's first showing. */
    protected present(): void {
      this.restart()
    }

    protected playAgainClick(): void {
      game.clickAudio.play()
    }
  }
  return Question
})

export type QuestionView = InstanceType<ReturnType<typeof questionView>>
