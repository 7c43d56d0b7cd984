import type { Question, QuestionParams } from '../questions/types.ts'

/** How a run of questions is shown; the pages copy it to each of them. */
export interface TemplateSetting {
  group: string
  id: string
  /** Milliseconds; what they time depends on the group. */
  time: number
  /** -1 stands still, a word is a voice's pace. */
  speed: number | string
  isHorizontal: boolean
  showAgainTime: number
  /** Points for a right answer; `score2` those for multiplication and division. */
  score: number
  score2?: number
  /** How often a question answered wrong is asked again. */
  wQueRedoTime?: number
  /** Seconds between two numbers. */
  interval?: number
  op1?: number[]
  type?: string
  modeType?: string
  beadNumber?: number
  readOrder?: number
  isReadUnit?: 'T' | 'F'
}

export interface QuestionBlock {
  questions: Question[]
  templates: TemplateSetting
}

/** A run of questions as planned: made anew for each round, or always the same. */
export type BlockPlan = { templates: TemplateSetting } & (
  | { params: QuestionParams }
  | { questions: Question[] }
)

/** The round's settings as the pages read them. */
export interface GameSettings {
  mode: string
  lifeCount: number
  timeLimitMode: boolean
  /** Minutes. */
  timeLimit: number
  resultAniEnabled: boolean
  studentCanControlSpeed: boolean
  groupCount: number
  contestType: 'individual' | 'group' | 'team'
  gameType: '' | 'again' | 'boat'
  gameExtra: Record<string, never>
}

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

/** "DESTORY" is how the pages spell a round that the teacher ended. */
export type RoundStatus = 'INIT' | 'RUNNING' | 'WILL_BE_CLOSED' | 'FINISHED' | 'DESTORY'

/** One answer as a page reports it and as the room keeps it. */
export interface Answer {
  /** Right or wrong. */
  a: 'T' | 'F'
  /** The question's place in the page's list. */
  i: number
  /** What was answered. */
  u: string
  /** When, in milliseconds. */
  t: number
  /** The student has finished the round. */
  isEnd?: 'T'
  /** Lives left. */
  hp?: number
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
  status: RoundStatus
  startedAt: number
  blocks: QuestionBlock[]
  players: Player[]
}
