/*
 * Gives a layout the handling of answers set in beads, on top of the reply lock, the question view
 * and the feedback. `addBoard` puts each board into `abacuses`, and a click on it goes to
 * `onAbacusClick`, which switches the button; the button joins the values and `confirm` submits
 * them. Locking the reply also stops the drawing on the boards listed at that time.
 */
import { log } from '#common/log'
import { type Class, mixin } from '#shared/classes'
import type { Button, Sprite, View } from '#stage'
import { game } from '../../Game.ts'
import type { Abacus } from '../../widgets/Abacus.ts'
import { recycle, takeAbacus } from '../../widgets/abacusPool.ts'
import { promptAnswer } from '../frame/keypad.ts'
import { type QuestionNodes, questionView } from '../frame/questionView.ts'
import { replyLock } from '../frame/replyLock.ts'
import { withFeedback } from '../frame/withFeedback.ts'

export type BoardLayout<Nodes> = Class<View & QuestionNodes & { readonly btnConfirmNode: Button } & Nodes>

/** A view whose answer is set in beads and handed in with a button. Its constructor calls `eventInit`. */
export const boardView = mixin((Layout: BoardLayout<unknown>) => {
  abstract class Boards extends withFeedback(questionView(replyLock(Layout))) {
    readonly abacuses: Abacus[] = []
    /** Beads can't tell 1.5 from 1.50. */
    protected readonly isExact: boolean = false

    eventInit(): void {
      this.btnAgainNode?.on('mousedown', this, this.onBtnAgainClick)
      this.btnConfirmNode.on('mousedown', this, this.onBtnConfirmClick)
    }

    override stop(): void {
      super.stop()
      this.abacusClear()
      this.btnConfirmNode.disabled = true
    }

    override lockReply(): void {
      super.lockReply()
      this.allowDrawing(false)
    }

    override unlockReply(): void {
      super.unlockReply()
      this.allowDrawing(true)
    }

    onAbacusClick(abacus: Abacus): void {
      // Stays disabled at 0 or without a value; a view where 0 can be right overrides this.
      this.btnConfirmNode.disabled = !abacus.val
    }

    onBtnConfirmClick(): void {
      if (this.isReplyLocked) {
        log.debug(`[${this.templateId} onBtnConfirmClick] 锁定回答，禁止作答`)
        return
      }
      game.clickAudio.play()
      // Values are joined by commas in the order the boards were added: 12 and 30 give '12,30'. A
      // single board without a value gives '', which `confirm` answers with a prompt.
      if (this.abacuses.length > 0) this.confirm(this.abacuses.map(({ val }) => val).join())
    }

    confirm(answer = '', index = this.exam.current): void {
      if (answer) this.submit(answer, this.isExact, index)
      else promptAnswer()
    }

    abacusClear(): void {
      recycle(this.abacuses)
    }

    /** The first of the operands tells where the units are. */
    protected addBoard(parent: Sprite, rods: number, operands: readonly string[]): Abacus {
      const board = parent.addChild(takeAbacus())
      board.drawingBoard(rods, operands)
      this.abacuses.push(board.on('click', this, this.onAbacusClick, [board]))
      return board
    }

    protected allowDrawing(isAllowed: boolean): void {
      // A board added later is not reached by an earlier call.
      for (const board of this.abacuses) board.isDrawEnabled = isAllowed
    }
  }
  return Boards
})
