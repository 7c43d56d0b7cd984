import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { watchUI } from '../../ui/viewLayouts.ts'

/** What a new view starts from: the operations that the exam calls, on a layout with nothing bound. */
export class GameTemplate extends watchUI {
  constructor(readonly exam: ExamHost) {
    super()
  }

  start(_setting: ContestTemplateSetting, _index = this.exam.current): void {}
  stop(): void {}
  lockReply(): void {}
  unlockReply(): void {}
  confirm(): void {}

  show(): void {
    this.set({ zOrder: 0, visible: true })
  }

  hide(): void {
    this.set({ zOrder: -1, visible: false })
    this.stop()
  }
}
