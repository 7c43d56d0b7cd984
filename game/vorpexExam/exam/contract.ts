/** A question as the service delivers it; the exam fills in what is missing. */
export interface ExamQuestion {
  /** What kind of sum it is: names such as "plus" or "multiply", joined by commas. */
  t?: string
  /** The items, joined by commas. */
  q?: string
  qa?: string[]
  /** The answer. */
  a?: string
  /** Answers to choose from; `o` is the same for formulas, as JSON text. */
  oa?: string[]
  o?: string
  /** Exponent or index of a root. */
  ext?: number | string
  /** What is shown in place of `q`. */
  q1?: string
}

/** How a question is shown, answered and rewarded. Times are in milliseconds unless they say otherwise. */
export interface TemplateSetting {
  /** The view that shows the question. */
  group: string
  /** The kind as the service names it; mostly the same. */
  id: string
  /** "choice": the exam makes answers to choose from. */
  type?: string
  /** How many digits locally made bead questions may have, and whether they repeat the first one. */
  op1?: number[]
  isSame?: boolean
  time?: number
  /** -1 stands still; a word is a voice's pace. */
  speed?: number | string
  beadNumber?: number
  showNumber?: number
  answerMode?: string
  showAgainTime?: number
  timeLimit?: number
  /** Seconds. */
  interval?: number
  beadSize?: number | string
  expMode?: string
  isHorizontal?: boolean
  ansDecimal?: number
  disturb?: string
  disturbMode?: string
  trainMode?: string
  slicSort?: string
  readTimes?: number
  writeTimes?: number
  hideTime?: boolean
  /** Names of two colours joined by "-": that of the marked units bead, and that of the others. */
  beadColor?: string
  /** Counted from 1. */
  levelIndex?: number
  /** How often a question answered wrong is asked again, and which question such a copy repeats. */
  wQueRedoTime?: number
  originTemplateIndex?: number
  /** Points for a right answer; `score2` those for multiplication and division. */
  score?: number
  score2?: number
  readOrder?: number
  isReadUnit?: 'T' | 'F'
  modeType?: string
}
