import { $_RANK, $_USER, StudentRankList } from '../../state/round.ts'
import { RelayProgressUI } from '../../ui/duel/RelayUI.ts'
import type { RunnerMotion } from './track.ts'
import { UserTarget } from './UserTarget.ts'

interface Race {
  readonly playerMotion: ReadonlyMap<number, RunnerMotion>
}

/** The small track with a pin for each player. The board keeps one, but doesn't show it. */
export class RelayProgress extends RelayProgressUI {
  constructor(readonly race: Race) {
    super()
    this.targetBox.destroyChildren()
    for (const { id, name, avatar } of StudentRankList) {
      const reverse = id === $_USER.id && $_RANK.viewPoint === 'student'
      this.targetBox.addChild(new UserTarget({ reverse, name, id, avatar })).y = reverse ? -60 : 0
    }
  }

  /** The pins stay at the start. */
  redrawData(): void {}
}
