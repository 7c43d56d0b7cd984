import type { ExamHost } from '../model/contract.ts'
import { HwProgressUI } from '../ui/HwProgressUI.ts'

/** The ground of a homework's progress bar, without the layout's sample parts. */
export class HwProgress extends HwProgressUI {
  constructor(readonly exam: ExamHost) {
    super()
    this.bg.destroyChildren()
  }
}
