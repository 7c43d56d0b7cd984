import type { GameSettings } from '#common/wire/settings'
import type { Sprite } from '#stage'
import { $_RANK, type RankRow } from '../../state/round.ts'
import type { EndedExam } from '../endScreens/endScreen.ts'
import { RankEnd } from '../endScreens/RankEnd.ts'
import { RankEnd2 } from '../endScreens/RankEnd2.ts'
import { RankEnd3 } from '../endScreens/RankEnd3.ts'
import { RankEndCastle } from '../endScreens/RankEndCastle.ts'

export interface EndScreen extends Sprite {
  /** Results have come in that the screen shows. */
  redrawData?(): void
}

/** What differs on screen between the types of games. */
export interface RoundLook {
  /** A board fills the screen, and students see no ranking. */
  isDuel?: boolean
  clock: { right: number; top: number }
  /** With the height that they may take. */
  hearts: { y: number; height: number }
  /** Top of the last seconds' badge. */
  countdownTop: number
  end: {
    make(rows: readonly RankRow[], exam: EndedExam): EndScreen
    /** Loaded before the end, so that the screen opens whole. */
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
    pictures: ['img/pk/bg-rank.png', 'img/pk/bg-line.png'],
    delay: 500,
    shares: [0.7, 0.95],
    isGrowing: true,
  },
}

export const looks: Readonly<Record<NonNullable<GameSettings['gameType']>, RoundLook>> = {
  '': individual,
  again: {
    clock: { right: 25, top: 80 },
    hearts: { y: 90, height: 120 },
    countdownTop: 80,
    end: {
      ...individual.end,
      make: (rows, exam) => new RankEnd2(rows, exam),
      pictures: ['img/pk/victory.png', 'img/pk/defeated.png', 'img/scorePanel.png'],
    },
  },
  boat: {
    ...individual,
    clock: { right: 25, top: 120 },
    countdownTop: 120,
    // The boats sail past the lighthouse first.
    end: {
      ...individual.end,
      make: (rows, exam) => new RankEnd3(rows, exam),
      delay: 4000,
      shares: [0.7, 0.8],
      isGrowing: false,
    },
  },
  castle: {
    ...individual,
    isDuel: true,
    // Below the strength of the chosen monster.
    clock: { right: 40, top: 110 },
    end: {
      ...individual.end,
      make: (rows, exam) => new RankEndCastle(rows, exam),
      shares: [0.7, 0.85],
      isGrowing: false,
    },
  },
  relay: { ...individual, isDuel: true },
}

export const lookOfRound = (): RoundLook => looks[$_RANK.gameSettings.gameType ?? '']
