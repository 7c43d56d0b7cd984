import { query } from '#shared/address'
import { withParts } from '#shared/classes'
import { timers } from '#stage'
import { Game } from '../Game.ts'
import type { TemplateEntry } from '../model/contract.ts'
import { type ContestPlan, firstOfPart } from '../model/plan.ts'
import type { TeamPlayer } from '../model/records.ts'
import type { QuestionAudio } from '../model/speech.ts'
import type { SyncQuestionStatus } from '../model/syncStatus.ts'
import { handOver } from '../state/handOver.ts'
import type { Notice } from '../widgets/Notice.ts'
import { ExamFrame } from './frame/ExamFrame.ts'
import { runState } from './run/RunState.ts'

/** All that the exam knows beyond any run. Indices count from 0; times are in milliseconds unless they say otherwise. */
export class ExamState extends withParts(ExamFrame, [runState(handOver.isPractice)]) {
  // The contest and the player

  /** Only "exam" has questions. */
  readonly mode = query('mode') ?? 'exam'
  /** The tags that a reply may carry. */
  readonly examTagData = [
    { v: 'wzf-10', t: '第十届' },
    { v: 'wzf-9', t: '第九届' },
    { v: 'wzf-8', t: '第八届' },
    { v: '', t: '' },
  ]
  readonly groupTitle: string = ''
  gameGroup: '' | 'teamExam' | 'pkExam' = ''
  playerList: TeamPlayer[] = []
  /** The level at which a run without a group goes on after a rest. */
  choiceDiff = 0

  // The plan

  bsQuery: Partial<ContestPlan> = {}
  bsModeArr: string[] = []
  qcountArr: number[][] = []
  /** How many groups each part has, and a time that stands in for every measured one unless it is -1. */
  readonly pkExam = { partNum: [] as number[], time: -1 }
  /** The mode title of each question. */
  templateInfos: string[] = []

  // Where the run stands

  modeIndex = 0
  /** In a practice of one part, that part's index in the whole plan. */
  modePart = 0
  templates: TemplateEntry[] = []
  template: TemplateEntry | undefined
  declare notice: Notice
  readonly startTimes: number[] = []
  /** A part is about to begin: its first view starts the clock. */
  isChangeMode = false
  /** The part of the question on screen is over. */
  loveFinish = false

  // Answers

  qrightNum = 0
  difficulty = 0
  disturbMode = 0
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

  questionAudios: QuestionAudio[] = []
  questionAudioInited = false
  /** How many questions ahead their speech is asked for. */
  readonly listenPreloadNum = 5
  /** How often all clips were moved to another host. */
  resetAudioIdx = 0

  // A team at the service's pace

  getRoomStatusTimer: ReturnType<typeof setInterval> | undefined
  getRoomQuesTimer: ReturnType<typeof setInterval> | undefined
  pollTimer: ReturnType<typeof setTimeout> | undefined
  readonly pollInterval = 500
  isPolling = false
  responseData: SyncQuestionStatus | undefined
  differenceNum = 0
  statusAsked = 0
  isCutOff = false
  /** A rest that the service has begun is running. */
  switchParting = false
  /** The service has said that the contest is over. */
  finishTag = false
  /** The part of the service's question. */
  partIndex = 0
  /** Counts the requests for the teams' ranking. */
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

  get modeName(): string {
    return this.templateInfos[this.current]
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
