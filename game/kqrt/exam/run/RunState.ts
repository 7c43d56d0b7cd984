import type { ContestPlan } from '../../model/plan.ts'
import type {
  AnswerEntry,
  ContestQuestion,
  ContestReply,
  ContestTemplateSetting,
  LiveResult,
  PartTally,
} from '../../model/records.ts'
import type { PartTimes } from '../../model/times.ts'
import { ResumeStore } from '../../state/ResumeStore.ts'

/**
 * What the exam and the synchronised stage both know of a run through a contest.
 * Indices count from 0; times are in milliseconds unless they say otherwise.
 */
export class RunState {
  readonly store: ResumeStore

  constructor(readonly isPractice: boolean) {
    this.store = new ResumeStore(isPractice)
  }

  // The contest and the player

  /** Goes with every reply. */
  examTag = ''
  matchTitle = ''
  bsType = 'simulation'
  bsId = 0
  groupId = 0
  playerId = 0
  roomId = 0
  userId = 0
  round = 0
  groupType = 0
  groupName = ''

  // The plan

  viewSet: ContestPlan['viewSet']
  viewSetParts: string[] = []
  qcounts: string[] = []
  timeLimits: string[] = []
  /** Seconds of rest after each part. */
  partWaitTime: number[] = []
  /** The hearts that each part begins with; 0 for none. */
  lifes: number[] = []
  questionsArr: ContestQuestion[][] = []
  questions: ContestQuestion[] = []
  /** One of each for every question: its setting and, at the service's pace, its time. */
  templateSettings: ContestTemplateSetting[] = []
  questionTimeList: number[] = []

  // Where the run stands

  current = -1
  quesStartTime = 0
  /** Counts the questions shown and the parts ended; what has waited compares it to see whether it is too late. */
  turn = 0
  isFinished = false
  /** Of the part; 0 when the clock counts up. */
  timeLimit = 0
  /** When the part or the rest ends; when the part began, if the clock counts up. */
  endTimes = 0
  /** Seconds. */
  restTime = 30

  // Answers

  score = 0
  scoreArr: number[] = []
  partUseTime: PartTimes = {}
  remainingLifes: number[] = []
  /** Answers that have cost a heart. */
  qwrong = 0
  level = 0
  correctAnswerCount = 0
  /** By part; one without a typed answer has none. */
  disuse: (PartTally | null)[] = []
  result: LiveResult[] = []
  replies: ContestReply[] = []
  /** The answers given at the service's pace, as it gets them. */
  replyList: ContestReply[] = []
  saveTime = ''
  /** Whether each of them is saved with the parts' times. */
  savesUseTime = true
}

/** Either screen, as the operations see it that serve both. */
export interface Run extends RunState {
  /** The index of the part. */
  modeIndex: number
  /** In a practice of one part, that part's index in the whole plan. */
  readonly modePart: number
  /** What the view of the question on screen is called. */
  readonly modeName: string
  readonly examTagData: readonly { v: string }[]
  /** The gear of the flashed numbers. */
  readonly speedIdx?: number
  readonly speedNum?: number
  replyPush(booked: { index: number; reply: AnswerEntry }): void
  saveResult(answerIsRight: 0 | 1, index: number, reply: ContestReply, isRetry?: boolean): void
  setLiveData(): void
  resumeSave(isRetry?: boolean): void
  finishSaved(delay: number, tries?: number): void
  finish(): void
}

/** These fields, as a part of a screen. */
export const runState = (isPractice: () => boolean) =>
  class extends RunState {
    constructor() {
      super(isPractice())
    }
  }
