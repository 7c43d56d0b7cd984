import { log } from '#common/log'
import { timers } from '#stage'
import { countDownSeconds, type Moment, momentOf, type SyncQuestionStatus } from '../model/syncStatus.ts'
import { fetchServerStatus, type Polling, pollServer, stopPolling } from '../SApi/statusPoll.ts'
import type { SyncExamStage } from './SyncExamStage.ts'

interface PollOptions {
  pollInterval: number
  onError(failure: unknown): void
}

/** A question that was let in, as the service told it then. */
interface OpenQuestion {
  partIdx: number
  qIdx: number
  /** Its count-down has been started. */
  timer: boolean
  hasAnswer: boolean
  currentTime: number
  startTime: number
  endTime: number
}

const decisionPeriod = 500
const watchPeriod = 200
const endDelay = 1000

/**
 * Keeps the stage in step with the service. The poll never pauses. The decision loop lets a question in, starts its
 * count-down and stops; a time-out arms it again, and after an answer the watch does, when the question changes.
 */
export class GetSyncQuestion implements Polling {
  readonly options: PollOptions
  isPolling = false
  pollTimer: ReturnType<typeof setTimeout> | undefined
  responseData: SyncQuestionStatus | undefined
  differenceNum = 0
  statusAsked = 0
  isCutOff = false
  currentQuestion: OpenQuestion | undefined
  /** For good. */
  overFlag = false
  /** A rest that was begun here has not yet led to its question. */
  switchParting = false

  readonly pollServer = pollServer
  readonly fetchServerStatus = fetchServerStatus
  readonly stop = stopPolling

  constructor(
    readonly syncExamStage: SyncExamStage,
    readonly groupId: number,
    readonly playerId: number,
    options: Partial<PollOptions> = {},
  ) {
    this.options = { pollInterval: 500, onError() {}, ...options }
  }

  get pollInterval(): number {
    return this.options.pollInterval
  }

  start(): void {
    if (this.isPolling) {
      log.warn('[GetSyncQuestion start] it is polling already')
      return
    }
    this.isPolling = true
    this.checkNext(true)
    this.pollServer()
  }

  reset(): void {
    this.stop()
    this.currentQuestion = undefined
  }

  /** The contest is over, whoever has found that out. */
  end(): void {
    this.overFlag = true
    timers.clearAll(this)
    this.reset()
  }

  /** Arms the decision loop, or else the watch. */
  checkNext(decides: boolean): void {
    if (decides) timers.loop(decisionPeriod, this, this.handleServerResponse)
    else timers.loop(watchPeriod, this, this.checkNextQues)
  }

  clearTimer(): void {
    timers.clear(this, this.handleServerResponse)
  }

  handleServerResponse(): void {
    if (!this.responseData || this.overFlag) return
    try {
      this.decide(momentOf(this.responseData, this.differenceNum, this.syncExamStage.questionsArr))
    } catch (error) {
      this.reportFailure('_handleServerResponse', error)
    }
  }

  checkNextQues(): void {
    if (!this.responseData || this.overFlag) return
    const { qid, hasAnswer } = this.responseData
    if (qid !== -1 && (hasAnswer || qid - 1 === this.currentQuestion?.qIdx)) return
    this.syncExamStage.countDownTimer.hide()
    timers.clear(this, this.checkNextQues)
    this.checkNext(true)
  }

  handleError(failure: unknown): void {
    this.reportFailure('_handleError', failure)
    this.options.onError(failure)
  }

  resumeSave(): void {
    this.syncExamStage.resumeSave()
  }

  private decide(moment: Moment): void {
    const stage = this.syncExamStage
    const { index, secondsToGo } = moment
    if (moment.isOver) {
      this.end()
      stage.finishSaved(endDelay)
      return
    }
    if (!stage.questions[index]) throw new RangeError(`No question ${moment.qid}`)
    if (secondsToGo !== undefined && !stage.tips.visible) stage.showTips('', secondsToGo)
    if (!stage.answerIds.length) stage.updateTopProgressBar()
    if (moment.hasAnswer) {
      if (!stage.answerIds.includes(index)) {
        stage.answerIds.push(index)
        this.checkNext(false)
      }
      stage.hideNode()
    }
    if (this.currentQuestion?.qIdx === index) this.startCountDown(this.currentQuestion, moment)
    else this.meet(moment)
  }

  private startCountDown(question: OpenQuestion, moment: Moment): void {
    const stage = this.syncExamStage
    const { index } = moment
    const { timeLimit = Number.POSITIVE_INFINITY } = stage.templateSettings[index]
    const seconds = countDownSeconds(moment, 1000 * timeLimit)
    if (question.timer || seconds === undefined) return
    question.timer = true
    stage.countDownTimer.startCountTime(seconds, () => stage.checkAnswer('timeout', index, true))
    this.clearTimer()
    // Answered before it was let in, as before a reload: no answer and no time-out will lead on from it.
    if (stage.answerIds.includes(index)) this.checkNext(false)
  }

  /** The service has another question than the one that was let in last. */
  private meet(moment: Moment): void {
    const stage = this.syncExamStage
    const { index, eindex, rest, hasAnswer, now, start, end } = moment
    if (rest && !this.switchParting) {
      this.switchParting = true
      stage.partIndex = eindex - 1
      stage.intermission(rest)
    }
    if (!moment.opensEarly && (now < start || now > end)) return
    this.report('', `qId：${index}-下一题`)
    this.switchParting = false
    // Opened late, or back from a lost line: its part has begun, and a rest before it would cover the question.
    if (eindex !== stage.partIndex) {
      stage.partIndex = eindex
      stage.store.keep(stage.storageKey.modeIndex, eindex)
      stage.updateTopProgressBar()
    }
    const window = { currentTime: now, startTime: start, endTime: end }
    this.currentQuestion = { partIdx: eindex, qIdx: index, timer: false, hasAnswer, ...window }
    stage.checkNext(index)
  }

  private reportFailure(source: string, failure: unknown): void {
    log.warn(`[GetSyncQuestion${source}]`, failure)
    this.report(source, `handleServerResponse：${JSON.stringify(failure)}`)
  }

  private report(source: string, message: string): void {
    const stage = this.syncExamStage
    stage.submitErrLog(`KQRT_contest${source}-${stage.bsId}`, `${stage.userId}-${message}`)
  }
}
