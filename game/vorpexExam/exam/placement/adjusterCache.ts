import type { QuestionParams } from './formulaList.ts'

export const freshAdjuster = () => ({
  /** What the questions are made by at first, and what the last answered request asked for. */
  qparams: {} as QuestionParams,
  lastQparms: {} as QuestionParams,
  rightCount: 0,
  wrongCount: 0,
  continuityRightCount: 0,
  continuityWrongCount: 0,
  /** Failed attempts to get the next question. */
  reloadTime: 0,
  maxReloadTime: 3,
  /** Index of the question that is being fetched. */
  current: 0,
  loading: false,
  /** Widest number, most numbers, and the digits that a sum is to have. */
  maxPlace: 20,
  maxNcount: 20,
  userNnum: 0,
  op1: 1,
  op2: 1,
  opMax: 10,
  opMin: 1,
  /** Level 1 is the highest. */
  levelId: 0,
  levelMax: 1,
  levelMin: 10,
  placeMax: 10,
  placeMin: 1,
  place: 0,
})

/** All that the difficulty adjuster knows. */
export const $_AI_cache = freshAdjuster()
