import { log } from '#common/log'
import type { AnswerEntry } from '../../model/contract.ts'
import type { Exam } from '../Exam.ts'

/**
 * With `isAIEnabled`, each answer has the next question of the list fetched anew. No host switches it on so far, so its
 * code comes when it is needed.
 */
export class Adjusting {
  isAIEnabled = false

  adjustAfter(this: Exam, reply: AnswerEntry): void {
    if (this.isAIEnabled)
      import('./adjuster.ts').then(({ adjustAfter }) => adjustAfter(this, reply), log.warn)
  }

  confirmDoneAdjusted(this: Exam): void {
    import('./adjuster.ts').then(
      ({ goOnWhenAdjusted }) => !this.destroyed && goOnWhenAdjusted(this),
      () => this.autoNext(),
    )
  }
}
