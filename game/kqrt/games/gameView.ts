import { type Class, mixin } from '#shared/classes'
import { stage, timers, type View } from '#stage'
import type { ExamHost } from '../model/contract.ts'
import type { ContestTemplateSetting } from '../model/records.ts'
import { replyLock } from '../views/frame/replyLock.ts'
import { stopFeedback } from './booking.ts'

/** The base of a game on its layout: it fills the stage, and does what the exam asks of every view. */
export const gameView = mixin((Layout: Class<View>) => {
  return class extends replyLock(Layout) {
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
  }
})
