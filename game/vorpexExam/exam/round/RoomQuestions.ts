import type { QuestionBlock } from '#common/wire/questions'
import { readResults } from '#common/wire/room'
import { isOf } from '../../state/ranking.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { appendBlocks } from '../../state/roundChanges.ts'
import type { Exam } from '../Exam.ts'
import { retraceOrder } from '../questions/retrace.ts'
import { recallOrder, rememberOrder } from './listOrder.ts'

/** Questions that the room has sent, and when by its clock. */
interface Push {
  blocks: readonly QuestionBlock[]
  time: number
}

/** Takes the room's blocks of questions into the list: each once, in the room's order, whatever the line does. */
export class RoomQuestions {
  /** For each block taken, how many questions asked again stand before it. */
  private copiesBefore: number[] = []
  /** What has come while the room is asked for what was missed. */
  private heldPushes: Push[] | undefined
  /** The blocks that the room's last detail has brought, as texts, and when it was made. */
  private caughtUp = { blocks: [] as string[], time: 0 }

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
    const { heldPushes, caughtUp } = this
    const isKnown = (block: QuestionBlock) =>
      push.time <= caughtUp.time && caughtUp.blocks.includes(JSON.stringify(block))
    if (heldPushes) heldPushes.push(push)
    else this.takeNewBlocks(push.blocks.filter(block => !isKnown(block)))
  }

  /** The line is back: what comes from now on must wait for what was missed. */
  holdPushes(): void {
    this.heldPushes ??= []
  }

  /** `all`: the round's blocks as the room had them at that time. */
  catchUp(this: Exam, all: readonly QuestionBlock[], time: number): void {
    const missed = all.slice($_RANK.questions.length)
    const held = this.heldPushes ?? []
    this.heldPushes = undefined
    this.caughtUp = {
      blocks: missed.map(block => JSON.stringify(block)),
      time: time || Number.POSITIVE_INFINITY,
    }
    this.takeNewBlocks(missed)
    for (const push of held) this.takePush(push)
  }

  private takeNewBlocks(this: Exam, blocks: readonly QuestionBlock[]): void {
    appendBlocks(blocks)
    if (blocks.length > 0) this.takeBlocks(blocks)
  }

  private takeBlocks(this: Exam, blocks: readonly QuestionBlock[]): void {
    // The placement test makes its own.
    if (this.mode === 'aitest') return
    this.copiesBefore.push(...blocks.map(() => this.redoQueNum))
    if (!this.isOnlooker) rememberOrder(this.copiesBefore)
    this.appendQuestions(blocks)
  }
}
