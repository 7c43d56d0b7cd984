import type { QuestionBlock } from '#common/wire/questions'
import { type RoomDetail, readResults } from '#common/wire/room'
import { isOf } from '../../state/ranking.ts'
import { catchUp, type Push, takePush } from '../../state/roomQuestions.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { inOpenLevels } from '../levels/levelRules.ts'
import { retraceOrder } from '../questions/retrace.ts'
import { recallOrder, rememberOrder } from './listOrder.ts'

/** Takes the room's blocks of questions into the exam's list. */
export class RoomQuestions {
  /** For each block taken, how many questions asked again stand before it. */
  private copiesBefore: number[] = []

  /** The list at the start; for a student who comes back, in the order that the answers were given in. */
  takeRoomQuestions(this: Exam): void {
    const own = this.isOnlooker ? undefined : this.rankInfo.pkRoundPlayerVOList?.find(isOf($_USER.id))
    const answers = readResults(own?.results ?? '')
    const mistakes = answers.filter(({ a }) => a === 'F')
    const order = retraceOrder($_RANK.questions, answers, recallOrder() ?? $_RANK.questions.map(() => 0))
    const askAgainUpTo = (copies: number) => {
      while (this.redoQueNum < copies && mistakes[0]?.i < this.questions.length)
        this.askAgain(mistakes.splice(0, 1)[0].i)
    }
    for (const [k, block] of $_RANK.questions.entries()) {
      askAgainUpTo(order[k])
      this.takeBlocks([block])
    }
    askAgainUpTo(Number.POSITIVE_INFINITY)
  }

  takePush(this: Exam, push: Push): void {
    this.takeBlocks(takePush(push))
  }

  /** The line is back. */
  catchUp(this: Exam, room: RoomDetail): void {
    this.takeBlocks(catchUp(room))
    if (this.isOnlooker) this.recallMistakes(room.pkRoundPlayerVOList)
  }

  private takeBlocks(this: Exam, blocks: readonly QuestionBlock[]): void {
    // The placement test makes its own.
    if (blocks.length === 0 || this.mode === 'aitest') return
    this.copiesBefore.push(...blocks.map(() => this.redoQueNum))
    if (!this.isOnlooker) rememberOrder(this.copiesBefore)
    this.appendQuestions(inOpenLevels(blocks, this.templateSettings.at(-1)))
  }
}
