/*
 * Speaks a number through the listening base and places one board for it beside the note.
 * `present` starts the speech by `restart`, then replaces the board; `renderingComplete` runs as
 * the player's callback and may offer to hear the number again.
 */
import { fullWidth } from '#shared/abacus/placing'
import type { ExamHost } from '../../model/contract.ts'
import { listenDrawBeadUI } from '../../ui/beadLayouts.ts'
import { listeningView } from './listeningView.ts'
import { rodsFor } from './rules.ts'

/** Speaks a number, which the student sets on a board. */
export class ListenDrawBead extends listeningView(listenDrawBeadUI) {
  readonly templateId = 'listenDrawBead'

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  renderingComplete(): void {
    const mayRepeat = this.exam.canDoAgain && this.canDoAgain && this.canShowAgainTime > 0
    if (mayRepeat && !this.isReplyLocked) this.btnAgainNode.visible = true
  }

  override stop(): void {
    super.stop()
    this.questionNoteNode.visible = false
  }

  protected override present(): void {
    const { width, questionNoteNode: note } = this
    const [operand] = this.question.qa
    this.restart()
    // A board left in `abacuses` would add its value to the joined answer.
    this.abacusClear()
    const board = this.addBoard(this, rodsFor(operand), [operand])
    // Shrinks both to fit but never enlarges: if they need 1500 and the view has 1200, the scale
    // is 0.8.
    const scale = Math.min(1, width / (note.width + note.x + fullWidth(board) + 200))
    board.setScale(scale)
    note.set({ scaleX: scale, scaleY: scale })
    const left = note.x + note.displayWidth
    board.set({ x: (left + width - fullWidth(board)) / 2 + board.spaceLeft, y: 280 })
    this.btnAgainNode.x = (note.x + left - this.btnAgainNode.width) / 2
  }

  protected override showNext(): void {
    super.showNext()
    this.abacusClear()
  }
}
