import type { Sprite } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { $_RANK, type RankRow } from '../../state/round.ts'
import { endPictures, RankEnd } from '../endScreens/RankEnd.ts'

export interface EndScreen extends Sprite {
  /** Results have come in that the screen shows. */
  redrawData?(): void
}

/** What differs on screen between the types of games. */
interface RoundLook {
  /** A board fills the screen, and students see no ranking. */
  isDuel?: boolean
  clock: { right: number; top: number }
  /** With the height that they may take. */
  hearts: { y: number; height: number }
  /** Top of the last seconds' badge. */
  countdownTop: number
  end: {
    make(rows: readonly RankRow[], exam: Pick<ExamHost, 'backToReadyRoom'>): EndScreen
    pictures: readonly string[]
    /** Milliseconds from the end of the round. */
    delay: number
    /** Of the stage's width and height. */
    shares: readonly [number, number]
    /** It grows out of the middle. */
    isGrowing: boolean
  }
}

const individual: RoundLook = {
  clock: { right: 40, top: 80 },
  hearts: { y: 130, height: 80 },
  countdownTop: 50,
  end: {
    make: (rows, exam) => new RankEnd(rows, exam),
    pictures: endPictures,
    delay: 500,
    shares: [0.7, 0.95],
    isGrowing: true,
  },
}

const looks = {
  '': individual,
  again: { ...individual, clock: { right: 25, top: 80 }, hearts: { y: 90, height: 120 }, countdownTop: 80 },
  boat: { ...individual, clock: { right: 25, top: 120 }, countdownTop: 120 },
  castle: { ...individual, isDuel: true },
  relay: { ...individual, isDuel: true },
} satisfies Record<string, RoundLook>

export const lookOfRound = (): RoundLook => looks[$_RANK.gameSettings.gameType ?? '']
