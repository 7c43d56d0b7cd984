import type { ExamQuestion, QuestionBlock, TemplateSetting } from '#common/wire/questions'
import type { Answer, RoundStatus } from '#common/wire/room'
import type { GameSettings } from '#common/wire/settings'
import type { QuestionParams } from '../questions/types.ts'

/** A run of questions as planned: made anew for each round, or always the same. */
export type BlockPlan = { templates: TemplateSetting } & (
  | { params: QuestionParams }
  | { questions: ExamQuestion[] }
)

const sounds = {
  effects: true,
  resultSound: true,
  backgroundSound: true,
  clickSound: true,
  countdownSound: true,
  noticeSound: true,
}

/** Which sounds play on either side, before a teacher changes it. */
export const everySound = { teacher: sounds, student: { ...sounds, mute: false } }

/** What differs between the kinds of rounds. */
export interface RoundKind {
  game: GameSettings
  /** Milliseconds from the start to the close, when nothing ends the round before. */
  length: number
  /** Closes as soon as every connected student has finished. */
  endsWhenDone: boolean
}

export interface RoomPlan {
  id: number
  title: string
  teacherId: number
  members: number[]
  kind: RoundKind
  blocks: BlockPlan[]
  /** The simulated teacher leaves creating a round to others. */
  byHand?: boolean
  /** The lowest app version that may join, as the room list tells it. */
  listVersion?: string
  /** The same as the room itself tells it. */
  roomVersion?: string
}

export interface Player {
  userId: number
  ready: boolean
  score: number
  right: number
  wrong: number
  answers: Answer[]
  /** Which of the round's questions stands at each place of the player's list; repeats come last. */
  list: number[]
  finished: boolean
  lastAnswerAt: number
}

export interface Round {
  id: number
  number: number
  status: Exclude<RoundStatus, ''>
  startedAt: number
  blocks: QuestionBlock[]
  players: Player[]
}
