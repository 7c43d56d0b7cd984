import { tnArr, typeM } from '#common/placement'
import type { ExamQuestion } from '#common/wire/questions'
import { formulaList, formulaParam } from './formulaList.ts'
import { divideStages, multiplyStages } from './stageTables.ts'

/** Untested, under test, passed, failed. */
export type Mark = '' | 'G' | 'T' | 'F'

/** An abacus move of the catalogue, with the group that it comes from and how it has gone so far. */
export interface FormulaTypeEntry {
  type: string
  name: string
  id: string
  idName: string
  times: number
  passTimes: number
  isPass: Mark
}

/** How a question is shown; times are in seconds unless they say otherwise. */
export interface Showing {
  /** Digits in all; how many numbers, where `p` gives their width. */
  n?: number
  p?: number
  /** For each digit, and for the whole question. */
  tn?: number
  t?: number
  speed?: string
  /** Milliseconds. */
  time?: number
  interval?: number
  showAgainTime?: number
}

export interface PreparedQuestion extends Showing {
  questions: ExamQuestion
  /** The score that it was made for. */
  score: number
}

const size = { maxNcCount: 20, maxPlace: 20 }
/** A row for each width, a column for each count of numbers. */
const grid = <Cell>(cell: Cell): Cell[][] =>
  Array.from({ length: size.maxPlace }, () => Array.from({ length: size.maxNcCount }, () => cell))

export const freshTest = () => ({
  /** "watch", "listen" or "light", perhaps with "_f", "_multiply" or "_divide". */
  mode: 'watch',
  /** "order": step by step; anything else: by leaps. */
  rule: 'fast',
  /** Listening questions prepared so far. */
  onlineTtsLoadTime: 0,

  formulaId: 'formula_16',
  formulaList,
  formulaParam,
  formulaTypesMapping: [] as FormulaTypeEntry[],
  /** The move under test, and the set of parameters of its question. */
  formulaCache: { testIndex: -1, testPindex: -1 },
  formulaMaxQcount: 50,

  listenConfig: { ...size, listenScoreTable: [{ score: 600, n: 1, p: 1 }] },
  tnType: 'random',
  tnArr,
  typeM,
  userScore: 0,
  /** What the last answer has changed it by. */
  vScore: 0,
  rightCount: 0,
  wrongCount: 0,
  continuityRightCount: 0,
  continuityWrongCount: 0,
  /** What each further answer of a streak adds. */
  continuityScore: 10,
  /** Milliseconds to answer; the second for the hardest questions. */
  writeTimes: 5000,
  writeTimes2: 10_000,
  qcount: 50,

  normalModeOrderRuleConfig: {
    ...size,
    /** The counts that are tried first. */
    testNcountArr: [3, 5, 10, 15, 20],
    userLevel: grid<Mark>(''),
    /** Mean milliseconds of the right answers. */
    userTime: grid(0),
  },
  /** The cell under test, by its width and count, with the answers given on it and those that decide it. */
  normalModeOrderRuleCache: {
    placeIndex: -1,
    ncCountIndex: -1,
    rightCount: 0,
    wrongCount: 0,
    rightStandard: 4,
    wrongStandard: 2,
  },

  multiplyCache: multiplyStages(),
  divideCache: divideStages(),
})

/** All that the placement test knows. A page runs one test at a time. */
export const $_mathod_cache = freshTest()

/** Questions that wait to be shown, the oldest first. */
export const $_questing_cache: PreparedQuestion[] = []

/** The page's next test knows nothing of the one before. */
export function resetTest(): void {
  Object.assign($_mathod_cache, freshTest())
  $_questing_cache.length = 0
}
