import { query } from '#shared/address'
import { withParts } from '#shared/classes'
import { Label } from '#stage'
import { CountDown } from '../components/CountDown.ts'
import type { RankPanel } from '../components/RankPanel.ts'
import { partsFrame } from '../exam/run/partsFrame.ts'
import { runState } from '../exam/run/RunState.ts'
import type { ContestPlan } from '../model/plan.ts'
import type { RankRow } from '../model/ranking.ts'
import { handOver } from '../state/handOver.ts'
import { SyncExamStageUI } from '../ui/stageLayouts.ts'
import type { GetSyncQuestion } from './GetSyncQuestion.ts'
import type { KeyboardMind } from './KeyboardMind.ts'
import type { SyncNotice } from './SyncNotice.ts'
import type { SyncWatch } from './SyncWatch.ts'
import { TestParam } from './TestParam.ts'

const storageKey = {
  cacheMode: 'cacheMode',
  gameState: 'gameState',
  remainingLifes: 'remainingLifes',
  modeIndex: 'modeIndex',
  modePracticeInfo: 'modePracticeInfo',
  queswrong: 'queswrong',
  modelevelCurrent: 'modelevelCurrent',
  correctAnswerCount: 'correctAnswerCount',
  modelevel: 'modelevel',
  remainingTime: 'remainingTime',
  partUseTime: 'partUseTime',
  questions: 'questions',
} as const

const isPractice = (): boolean => query('mode') === 'test' || handOver.isPractice()

/** All that the stage knows beyond any run. Indices count from 0. */
export class StageState extends withParts(partsFrame(SyncExamStageUI), [runState(isPractice)]) {
  /** "test" plays `testParam`, as a practice. */
  readonly mode = query('mode') ?? 'exam'
  readonly testParam = new TestParam()
  /** The tags that a reply may carry. */
  readonly examTagData = [{ v: 'wzf11', t: '第十一届' }]
  readonly storageKey = storageKey

  groupParamSet: Partial<ContestPlan> = {}
  /** Of each question: its view's name, and its number among the questions in a row that have this view. */
  templateInfos: [name: string, number: string][] = []
  /** In a practice of one part, that part's index in the whole plan. */
  practicePartIdx = 0

  partIndex = 0
  /** The questions that take no answer any more, at the service's pace. */
  answerIds: number[] = []
  getSyncQuestion: GetSyncQuestion | undefined

  templateList: SyncWatch[] = []
  /** None before the first question. */
  currentTemplate: SyncWatch | undefined
  /** The notice that is running. */
  introduction: Promise<void> | undefined
  /** What the ranking and the keypad leave for the question. */
  questionRegion = { x: 0, y: 0, w: 0, h: 0 }
  readonly tips = new Label().set({ font: 'SimHei', color: '#ffffff', visible: false })
  readonly countDownTimer = new CountDown()
  declare keyboardMind: KeyboardMind
  declare syncNotice: SyncNotice

  /** The rows of the panel, and those of the service's last reply. */
  studentRank: RankRow[] | undefined
  responseStudentRank: RankRow[] = []
  rankPanel: RankPanel | undefined
  rankRequestTimer: ReturnType<typeof setTimeout> | undefined
  isRankPanelTimerOn = false

  get isRanked(): boolean {
    return !this.isPractice && this.bsType !== 'simulation'
  }

  // Under these names the operations that the exam shares find them.

  get modeIndex(): number {
    return this.partIndex
  }

  set modeIndex(part: number) {
    this.partIndex = part
  }

  get modePart(): number {
    return this.practicePartIdx
  }

  get modeName(): string {
    return this.templateInfos[this.current]?.[0] ?? ''
  }
}
