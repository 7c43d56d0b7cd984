import * as v from 'valibot'
import { textOf } from '#common/read'
import {
  always,
  fields,
  json,
  maybe,
  maybeFlag,
  maybeNumber,
  maybeText,
  number,
  numeric,
  type Read,
  record,
  type Schema,
  text,
  textual,
} from '#common/wire/lenient'

/** What a host starts the page with. */
export const contestInitParam = fields({
  examTag: text,
  /** Seconds of rest after each part, joined by commas. */
  partWaitTime: text,
  matchTitle: text,
  /** "simulation" or "formal". */
  bsType: always(value => textOf(value) || 'simulation'),
  token: text,
  bsId: number,
  groupId: number,
  playerId: number,
  roomId: number,
  userId: number,
  /** 0 plays alone, 2 in a team, 3 on the synchronised stage. */
  groupType: number,
  round: number,
  groupName: text,
  /** The hearts of each part, as JSON text; 0 for a part without. */
  lifes: json(v.array(numeric)),
})
export type ContestInitParam = Read<typeof contestInitParam>

export interface ContestQuestion {
  id: string | number
  /** What kind it is, such as "plus" or "decimal_multiply". */
  t: string
  /** The items, joined by commas. */
  q: string
  /** The items one by one; one that is subtracted begins with "-". */
  qa: string[]
  a: string
  /** Answers to choose from. */
  oa?: string[]
}

export const contestQuestion: Schema<ContestQuestion> = v.pipe(
  record({
    id: v.fallback(v.union([v.string(), v.number()]), 0),
    t: text,
    q: text,
    a: text,
    qa: maybe(v.array(textual)),
  }),
  v.transform(question => ({ ...question, qa: question.qa ?? question.q.split(',') })),
)

/** How the questions of a group are shown and rewarded. Times are in milliseconds unless they say otherwise. */
export const contestTemplateSetting = record({
  /** The template id of the view. */
  group: text,
  /** The synchronised stage's copy of it. */
  groupKey: maybeText,
  id: maybeText,
  score: maybeNumber,
  /** Right answers that lead to the part's next level. */
  promoteNum: maybeNumber,
  /** "over": the exam ends when the part's time does. */
  timeoutRule: maybeText,
  /** The setting stands for this product of copies. */
  repeatNum: maybeNumber,
  repeatCount: maybeNumber,
  /** "choice": the exam makes answers to choose from. */
  type: maybeText,
  /** How many digits a question that is made here may have, and whether they repeat the first one. */
  op1: maybe(v.array(numeric)),
  isSame: maybeFlag,

  time: maybeNumber,
  /** -1 stands still; a word is a voice's pace. */
  speed: maybe(v.union([v.number(), v.string()])),
  answerMode: maybeText,
  showAgainTime: maybeNumber,
  timeLimit: maybeNumber,
  /** Seconds: the most of one answer that counts as the part's time, on the synchronised stage. */
  timeout: maybeNumber,
  isHorizontal: maybeFlag,
  /** Seconds. */
  intervalTime: maybeNumber,
  showQues: maybe(v.union([v.boolean(), v.number(), v.string()])),
  /** "Y": a question is asked until it is answered right. */
  forceAnswer: maybeText,
  quesNum: maybeNumber,
  /** Operands of a rising column that stand in beads. */
  beadNumber: maybeNumber,
  sortMode: maybeText,

  /** Items on one board of a game, and its columns and rows. */
  totalNum: maybeNumber,
  xNum: maybeNumber,
  yNum: maybeNumber,
  /** Seconds without taps after a wrong one. */
  errorSanctionTime: maybeNumber,
  schulteLevel: maybeNumber,
  schulteSort: maybeText,
  lollipopLevel: maybeNumber,
  steps: maybeNumber,
  mills: maybeNumber,
  lines: maybeNumber,
  beadDigitConnectLevel: maybeNumber,
  showTime: maybeNumber,
})
export type ContestTemplateSetting = Read<typeof contestTemplateSetting>

export const verdict = v.picklist(['T', 'F'])
export type Verdict = Read<typeof verdict>

/** The Schulte game answers with numbers. */
const answerText = v.fallback(v.union([v.string(), v.number()]), '')

/** One answer: its text, its verdict and its milliseconds. */
export const answerEntry = record({
  u: answerText,
  r: verdict,
  m: number,
  /** The template id of its view. */
  type: maybeText,
  /** How many items its screen or board had. */
  n: maybeNumber,
  xNum: maybeNumber,
  yNum: maybeNumber,
})
export type AnswerEntry = Read<typeof answerEntry>

/** An answer as it is booked, stored and sent. */
export const contestReply = record({
  modeIndex: maybeNumber,
  examKey: maybeText,
  type: maybeText,
  h: v.array(answerEntry),
  u: answerText,
  r: verdict,
  m: number,
  /** The question's index, in an answer given at the service's pace. */
  qindex: maybeNumber,
  id: maybe(v.union([v.string(), v.number()])),
})
export type ContestReply = Read<typeof contestReply>

/** Its fields stand in the order in which the service gets them. */
export function contestReplyOf(
  examKey: string,
  modeIndex: number,
  entry: AnswerEntry,
  id: ContestQuestion['id'],
  qindex?: number,
): ContestReply {
  const { type = '', u, r, m } = entry
  return { modeIndex, examKey, type, h: [entry], u, r, m, qindex, id }
}

/** An answer as those see it who follow the contest. */
export const liveResult = fields({ id: number, ua: text, r: verdict })
export type LiveResult = Read<typeof liveResult>

/** Right and wrong answers of a part; `index` counts from 1. */
export const partTally = fields({ index: number, qright: number, qwrong: number })
export type PartTally = Read<typeof partTally>

export const teamPlayer = record({ userId: number, avatarUrl: text, realname: text })
export type TeamPlayer = Read<typeof teamPlayer>
