/** A team's run: the service says which question is shown when. In a practice each has the part's time to itself. */

import { log } from '#common/log'
import { read } from '#common/wire/lenient'
import { timers } from '#stage'
import type { TeamView } from '../../model/contract.ts'
import { emptyTeamRow, type RankedTeam, type TeamRankRow, teamRanking } from '../../model/ranking.ts'
import { type Moment, momentOf, startText } from '../../model/syncStatus.ts'
import { SApi } from '../../SApi/SApi.ts'
import type { Exam } from '../Exam.ts'

export { fetchServerStatus, pollServer, stopPolling } from '../../SApi/statusPoll.ts'

const checkPeriod = 800
const endDelay = 1000

export function initPK(this: Exam, first: number): void {
  if (this.isPractice) {
    this.go(first)
    return
  }
  this.resumeSave()
  this.isPolling = true
  this.pollServer()
  this.timeNodeBG.visible = false
  this.getRoomQuesTimer = setInterval(() => this.checkQuestion(), checkPeriod)
}

export function handleError(failure: unknown): void {
  log.warn('[Exam pollServer]', failure)
}

export function checkQuestion(this: Exam): void {
  if (this.responseData) this.follow(momentOf(this.responseData, this.differenceNum, this.questionsArr))
}

/** Brings the screen in line with the service. */
export function follow(this: Exam, moment: Moment, delay = endDelay): void {
  if (this.finishTag) return
  const { index, secondsToGo, rest, start, now, end } = moment
  if (moment.isOver) {
    this.finishTag = true
    this.finishSaved(delay)
  } else if (!this.questions[index]) log.warn('[Exam checkQuestion] no such question:', moment.qid)
  else if (index === this.current) this.waitIfAnswered()
  else if (secondsToGo !== undefined) {
    if (!this.waitTips.visible) this.showWaitTips(secondsToGo)
  } else if (moment.opensEarly || (start < now && now < end)) open(this, moment)
  else if (this.switchParting || this.loveFinish) log.debug('[Exam checkQuestion] a rest is running')
  else if (rest) restUntil(this, moment, rest)
  this.quesTips.text = `${this.current + 1} / ${this.questions.length}`
}

function restUntil(exam: Exam, { eindex, index }: Moment, seconds: number): void {
  exam.switchParting = true
  exam.partWaitTime[eindex - 1] = seconds
  exam.modeIndex = eindex - 1
  // The rest shows the part's first question by itself, and its answer is the new part's.
  exam.partIndex = eindex
  exam.current = index - 1
  exam.intermission()
}

function open(exam: Exam, moment: Moment): void {
  const { index, eindex, now, end } = moment
  timers.clear(exam, exam.showWaitTips)
  exam.waitTips.visible = false
  if (exam.loveFinish) {
    // The rest before this question has lasted too long.
    exam.stopRest()
    exam.isChangeMode = true
    exam.loveFinish = false
  }
  // Opened late, or back from a lost line: its part has begun, and a rest before it would cover the question.
  if (eindex !== exam.modeIndex) {
    exam.modeIndex = eindex
    exam.store.keep('modeIndex', eindex)
    exam.updateTopProgressBar()
  }
  exam.timeLimit = Math.min(end - now, exam.questionTimeList[index] || end - now)
  exam.endTimes = timers.now() + exam.timeLimit
  exam.partIndex = eindex
  exam.checkNext(index)
}

/** An answer that is stored here counts, whether or not the service has got it. */
export function waitIfAnswered(this: Exam): void {
  const { current, responseData } = this
  const isKnown = responseData?.hasAnswer && responseData.qid === current + 1
  if (isKnown || this.replyList.some(({ qindex }) => qindex === current)) this.template?.ui.waiting?.(current)
}

/** Its last number stays until the question opens. */
export function showWaitTips(this: Exam, seconds: number): void {
  const shown = this.waitTips.visible ? this.waitTips.text : ''
  this.waitTips.zOrder = 100
  this.showWaitLabel(seconds ? startText(seconds) : shown, 60)
  if (seconds) timers.chain(1000, this, this.showWaitTips, [seconds - 1])
}

export function checkNext(this: Exam, index: number): void {
  if (index > this.partLast) this.intermission()
  else this.pkConfirmDone(index)
}

export function teamPKCheckNext(this: Exam): void {
  this.checkNext(this.current + 1)
}

export function pkConfirmDone(this: Exam, index: number): void {
  if (this.loveFinish) log.debug('[Exam pkConfirmDone] 阻挡了提交结束动画')
  else this.autoNext(index)
}

/** Only the reply to the last request is shown. */
export async function updateRankList(
  this: Exam,
  rowOf: (team: RankedTeam) => TeamRankRow = emptyTeamRow,
): Promise<void> {
  const request = ++this.rankIndex
  try {
    const ranking = read(
      teamRanking,
      (await SApi.getRoomRank({ groupId: this.groupId }, { isQuiet: true })).payload,
    )
    if (!ranking || request !== this.rankIndex) return
    const players = ranking.playerVOList.map(each =>
      each.userId === this.userId ? { ...each, isSelf: true } : each,
    )
    const view: Partial<TeamView> | undefined = this.findTemplate('watchPK')?.ui
    view?.updateRank?.(players, ranking.teamScoreDTOList.map(rowOf))
  } catch (failure) {
    log.warn('[Exam updateRankList]', failure)
  }
}

export function stopTeamPacing(this: Exam): void {
  timers.clear(this, this.showWaitTips)
  clearInterval(this.getRoomStatusTimer)
  clearInterval(this.getRoomQuesTimer)
  this.stopPolling()
}
