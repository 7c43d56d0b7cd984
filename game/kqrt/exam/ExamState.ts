import { query } from '#shared/address'
import type { SpeechEntry } from '#shared/speech/clipList'
import { timers } from '#stage'
import { Game } from '../Game.ts'
import type { TemplateEntry } from '../model/contract.ts'
import { type ContestPlan, firstOfPart } from '../model/plan.ts'
import type {
  ContestQuestion,
  ContestReply,
  ContestTemplateSetting,
  LiveResult,
  PartTally,
  TeamPlayer,
} from '../model/records.ts'
import type { PartTimes } from '../model/times.ts'
import { handOver } from '../state/handOver.ts'
import { ResumeStore } from '../state/ResumeStore.ts'
import type { Notice } from '../widgets/Notice.ts'
import { ExamFrame } from './frame/ExamFrame.ts'

/** All that the exam knows. Indices count from 0; times are in milliseconds unless they say otherwise. */
export class ExamState extends ExamFrame {
  // The contest and the player

  /** Only "exam" has questions. */
  readonly mode = query('mode') ?? 'exam'
  readonly isPractice = handOver.isPractice()
  readonly store = new ResumeStore(this.isPractice)
  /** Goes with every reply; one of `examTagData`. */
  examTag = ''
  readonly examTagData = [
    { v: 'wzf-10', t: '第十届' },
    { v: 'wzf-9', t: '第九届' },
    { v: 'wzf-8', t: '第八届' },
    { v: '', t: '' },
  ]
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
  readonly groupTitle: string = ''
  gameGroup: '' | 'teamExam' | 'pkExam' = ''
  playerList: TeamPlayer[] = []
  /** The level at which a run without a group goes on after a rest. */
  choiceDiff = 0

  // The plan

  bsQuery: Partial<ContestPlan> = {}
  viewSet: ContestPlan['viewSet']
  viewSetParts: string[] = []
  bsModeArr: string[] = []
  qcounts: string[] = []
  qcountArr: number[][] = []
  timeLimits: string[] = []
  /** Seconds of rest after each part. */
  partWaitTime: number[] = []
  /** The hearts that each part begins with; 0 for none. */
  lifes: number[] = []
  /** How many groups each part has, and a time that stands in for every measured one unless it is -1. */
  readonly pkExam = { partNum: [] as number[], time: -1 }
  questionsArr: ContestQuestion[][] = []
  questions: ContestQuestion[] = []
  /** One of each for every question: its setting, its mode title and, for a team, its time. */
  templateSettings: ContestTemplateSetting[] = []
  templateInfos: string[] = []
  questionTimeList: number[] = []

  // Where the run stands

  modeIndex = 0
  /** In a practice of one part, that part's index in the whole plan. */
  modePart = 0
  current = -1
  templates: TemplateEntry[] = []
  template: TemplateEntry | undefined
  declare notice: Notice
  readonly startTimes: number[] = []
  quesStartTime = 0
  /** Counts the questions shown and the parts ended; what has waited compares it to see whether it is too late. */
  turn = 0
  /** A part is about to begin: its first view starts the clock. */
  isChangeMode = false
  /** The part of the question on screen is over. */
  loveFinish = false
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
  qrightNum = 0
  level = 0
  correctAnswerCount = 0
  difficulty = 0
  disturbMode = 0
  /** By part; one without a typed answer has none. */
  disuse: (PartTally | null)[] = []
  result: LiveResult[] = []
  replies: ContestReply[] = []
  /** A team's answers, as the service gets them. */
  replyList: ContestReply[] = []
  saveTime = ''
  /** The gear of the flashed numbers. */
  speedIdx = 2
  speedNum = 1000
  /** The lightning group's last save, and whether its top level has been passed. */
  drellShaoNianBeiSaveData: object | undefined
  drellfinished = false
  readonly lockInput = false
  readonly canDoAgain = true
  readonly doAgainTime = 0

  // Spoken numbers

  questionAudios: SpeechEntry[] = []
  questionAudioInited = false
  /** How many questions ahead their speech is asked for. */
  readonly listenPreloadNum = 5

  // A team at the service's pace

  getRoomStatusTimer: ReturnType<typeof setInterval> | undefined
  getRoomQuesTimer: ReturnType<typeof setInterval> | undefined
  pollTimer: ReturnType<typeof setTimeout> | undefined
  responseData: unknown
  differenceNum = 0
  switchParting = false
  finishTag = false
  partIndex = 0
  rankIndex = 0

  // Sounds that the views share

  readonly rightAudios = (['right', 'right2', 'right3', 'right4', 'right5'] as const).map(Game.sound)
  readonly wrongAudios = (['wrong', 'wrong2'] as const).map(Game.sound)
  readonly rightAudio = this.rightAudios[0]
  readonly wrongAudio = this.wrongAudios[0]
  readonly nextAudio = Game.sound('next')
  readonly switchAudio = Game.sound('switch')
  readonly writeAnswerAudio = Game.sound('writeAnswer')

  get isTeam(): boolean {
    return this.groupType === 2
  }

  get hasGroup(): boolean {
    return this.groupName !== this.groupTitle
  }

  /** The indices of the present part's first and last question. */
  get partFirst(): number {
    return firstOfPart(this.questionsArr, this.modeIndex)
  }

  get partLast(): number {
    return firstOfPart(this.questionsArr, this.modeIndex + 1) - 1
  }

  /** How many questions the view on screen shows at once. */
  get step(): number {
    return this.template?.id === 'doubleCal' ? 2 : 1
  }

  /** Since the view of a question was started. */
  timeOf(index: number): number {
    return timers.now() - (this.startTimes[index] ?? timers.now())
  }

  get hasPart(): boolean {
    return this.modeIndex < Math.min(this.bsModeArr.length, this.questionsArr.length)
  }
}
