import { stage, timers, type View } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import type { ContestTemplateSetting } from '../model/records.ts'
import { stopFeedback } from './booking.ts'

/** What every game that is a node does for the exam. */
export interface GameView {
  readonly exam: ExamHost
  /** Nothing reads it: each game knows by itself when it takes taps. */
  isReplyLocked: boolean
  start(setting: ContestTemplateSetting, index?: number): void
  show(): void
  hide(): void
  stop(): void
  lockReply(): void
  unlockReply(): void
}

/** The base of a game on its layout: it fills the stage, and does what the exam asks of every view. */
export function gameView<Nodes extends View>(
  Layout: new () => Nodes,
): new (
  exam: ExamHost,
) => Nodes & GameView
export function gameView(Layout: new () => View): new (exam: ExamHost) => View & GameView {
  return class extends Layout implements GameView {
    isReplyLocked = false

    constructor(readonly exam: ExamHost) {
      super()
      this.set({ width: stage.width, height: stage.height })
    }

    /** A game goes on from here: it reads its setting, and shows itself. */
    start(_: ContestTemplateSetting, index = this.exam.current): void {
      this.exam.current = index
      this.exam.quesStartTime = timers.now()
    }

    show(): void {
      this.set({ zOrder: 0, visible: true })
    }

    hide(): void {
      this.set({ zOrder: -1, visible: false })
      this.stop()
    }

    stop(): void {
      timers.clearAll(this)
      stopFeedback(this.exam)
      this.unlockReply()
    }

    lockReply(): void {
      this.isReplyLocked = true
    }

    unlockReply(): void {
      this.isReplyLocked = false
    }
  }
}
