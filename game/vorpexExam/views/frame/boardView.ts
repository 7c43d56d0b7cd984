/*
 * Adds abacus boards and a confirm button to a question view. `addBoard` puts each board into
 * `abacuses` and listens for taps on it; a tap enables the button as soon as something is drawn,
 * and the button sends the drawn answer to `confirm`. Locking the reply also stops the drawing.
 */
import { mixin } from '#shared/classes'
import type { Button, Sprite } from '#stage'
import { game } from '../../Game.ts'
import { $_RANK } from '../../state/round.ts'
import type { Abacus } from '../abacus/Abacus.ts'
import { recycle, takeAbacus } from '../abacus/pooled.ts'
import { questionView, type ViewLayout } from './questionView.ts'

interface BoardNodes {
  readonly btnConfirmNode: Button
}

/** The frame of a view whose answer is set in beads. */
export const boardView = mixin((Layout: ViewLayout<BoardNodes>) => {
  abstract class BoardFrame extends questionView(Layout) {
    readonly abacuses: Abacus[] = []

    override init(): void {
      super.init()
      // Starts disabled, as nothing is drawn yet, and stays hidden in the teacher's view.
      this.btnConfirmNode.set({ disabled: true, visible: $_RANK.viewPoint !== 'teacher' })
    }

    override eventInit(): void {
      super.eventInit()
      this.btnConfirmNode.on('mousedown', this, this.onBtnConfirmClick)
    }

    override lockReply(): void {
      super.lockReply()
      this.allowDrawing(false)
    }

    override unlockReply(): void {
      super.unlockReply()
      this.allowDrawing(true)
    }

    /** An empty board is no answer. */
    onAbacusClick(): void {
      this.btnConfirmNode.disabled = !this.isDrawn()
    }

    onBtnConfirmClick(): void {
      if (this.refusesTaps()) return
      game.clickAudioPlay()
      this.confirm(this.drawnAnswer())
    }

    protected isDrawn(): boolean {
      // A board set to zero can't be told from an untouched one, so neither can be confirmed.
      return this.drawnAnswer() !== '0'
    }

    protected drawnAnswer(): string {
      // Reads the first board only, and needs `addBoard` to have run before.
      return this.abacuses[0].drawnAnswer
    }

    protected allowDrawing(isAllowed: boolean): void {
      // Reaches just the boards that exist at the time of the call.
      for (const board of this.abacuses) board.isDrawEnabled = isAllowed
    }

    /** An empty one; the first of `questions` tells its decimals. */
    protected addBoard(
      parent: Sprite,
      rods: number,
      questions: readonly string[] = [],
      isOnDark = false,
    ): Abacus {
      const board = parent.addChild(takeAbacus(isOnDark))
      board.drawingBoard(rods, questions, this.exam.beadColor)
      // The bead has had the tap by then.
      board.on('click', this, this.onAbacusClick)
      this.abacuses.push(board)
      return board
    }

    protected clearBoards(): void {
      recycle(this.abacuses)
      // The next question begins without an answer, so the button waits for a new tap on a board.
      this.btnConfirmNode.disabled = true
    }
  }
  return BoardFrame
})
