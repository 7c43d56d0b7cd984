import * as v from 'valibot'
import {
  listOf,
  maybe,
  maybeFlag,
  maybeNumber,
  maybeOneOf,
  maybeText,
  numeric,
  type Read,
  readList,
  record,
  textual,
} from './lenient.ts'

const numberOrText = maybe(v.union([v.number(), v.string()]))

/** A question as the service delivers it; the exam fills in what is missing. */
export const examQuestion = record({
  /** What kind of sum it is: names such as "plus" or "multiply", joined by commas. */
  t: maybeText,
  /** The items, joined by commas; a later item carries its sign unless it is added. */
  q: maybeText,
  qa: maybe(v.array(textual)),
  /** The answer as plain text, without separators. */
  a: maybeText,
  /** Answers to choose from; `o` is the same for formulas, as JSON text. */
  oa: maybe(v.array(textual)),
  o: maybeText,
  /** Exponent or index of a root. */
  ext: numberOrText,
  /** What is shown in place of `q`. */
  q1: maybeText,
})
export type ExamQuestion = Read<typeof examQuestion>

/** How a question is shown, answered and rewarded. Times are in milliseconds unless they say otherwise. */
export const templateSetting = record({
  /** The view that shows the question. */
  group: v.string(),
  /** The kind as the service names it; mostly the same. */
  id: v.fallback(textual, ''),
  /** "choice": the exam makes answers to choose from. */
  type: maybeText,
  /** How many digits locally made bead questions may have, and whether they repeat the first one. */
  op1: maybe(v.array(numeric)),
  isSame: maybeFlag,
  time: maybeNumber,
  /** -1 stands still; a word is a voice's pace. */
  speed: numberOrText,
  beadNumber: maybeNumber,
  showNumber: maybeNumber,
  answerMode: maybeText,
  showAgainTime: maybeNumber,
  timeLimit: maybeNumber,
  /** Seconds. */
  interval: maybeNumber,
  beadSize: numberOrText,
  expMode: maybeText,
  isHorizontal: maybeFlag,
  ansDecimal: maybeNumber,
  disturb: maybeText,
  disturbMode: maybeText,
  trainMode: maybeText,
  slicSort: maybeText,
  readTimes: maybeNumber,
  writeTimes: maybeNumber,
  hideTime: maybeFlag,
  /** Names of two colours joined by "-": that of the marked units bead, and that of the others. */
  beadColor: maybeText,
  /** Counted from 1. */
  levelIndex: maybeNumber,
  /** How often a question answered wrong is asked again, and which question such a copy repeats. */
  wQueRedoTime: maybeNumber,
  originTemplateIndex: maybeNumber,
  /** Points for a right answer; `score2` those for multiplication and division. */
  score: maybeNumber,
  score2: maybeNumber,
  readOrder: maybeNumber,
  isReadUnit: maybeOneOf(['T', 'F']),
  modeType: maybeText,
})
export type TemplateSetting = Read<typeof templateSetting>

/** Questions that share one setting of how they are shown. */
export const questionBlock = record({ questions: listOf(examQuestion), templates: templateSetting })
export type QuestionBlock = Read<typeof questionBlock>

export const readQuestions = (list: unknown): ExamQuestion[] => readList(examQuestion, list)
export const readQuestionBlocks = (list: unknown): QuestionBlock[] => readList(questionBlock, list)

/** Some screens hold several questions, which are answered together. */
const questionsOnScreen: Readonly<Record<string, number>> = { doubleCal: 2, table: 3 }

export const screenSize = (setting?: TemplateSetting): number => questionsOnScreen[setting?.group ?? ''] ?? 1
