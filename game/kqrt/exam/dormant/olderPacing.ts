/** How the earlier forms of the exam followed the service. */

import { read } from '#common/wire/lenient'
import { timers } from '#stage'
import { emptyTeamRow } from '../../model/ranking.ts'
import { momentOf, type SyncQuestionStatus, syncQuestionStatus } from '../../model/syncStatus.ts'
import { SApi } from '../../SApi/SApi.ts'
import { Exam } from '../Exam.ts'

const second = 1000
const wholeSeconds = (ms: number): number => Math.floor(ms / second) * second

async function statusOf({ groupId, playerId }: Exam): Promise<SyncQuestionStatus> {
  const status = read(syncQuestionStatus, (await SApi.getPKQuestion({ groupId, playerId })).payload)
  if (!status) throw new Error('The reply holds no status')
  return status
}

/** The question, counted from 1, that it last went to, and the number of its last request. */
type FirstExam = Exam & { quesIndex: number; requests: number }

/** In whole seconds. A new part's window is moved to the device's clock, and opens when the rest before it begins. */
function roughly(exam: Exam, status: SyncQuestionStatus): SyncQuestionStatus {
  const [serverTime, end] = [status.serverTime, status.end].map(wholeSeconds)
  const start = wholeSeconds(status.start) + second
  if (status.eindex === exam.modeIndex) return { ...status, serverTime, start, end }
  const now = Date.now()
  const shift = wholeSeconds(now - serverTime) + second
  const rest = second * (exam.partWaitTime[exam.modeIndex] ?? 0)
  return { ...status, serverTime: now, start: start + shift - rest, end: end + shift }
}

async function getPKQuestion(this: FirstExam): Promise<void> {
  const request = ++this.requests
  const status = await statusOf(this).catch(this.handleError)
  if (!status || request !== this.requests) return
  const moment = { ...momentOf(roughly(this, status), 0, this.questionsArr), rest: undefined }
  if (status.hasAnswer || moment.index !== this.current) this.template?.ui.waiting?.(this.current)
  if (status.qid === this.quesIndex && !moment.isOver) return
  const { eindex, index, start, now, end } = moment
  // Its own plan tells how long the rest before a part is.
  if (moment.isFirstOfPart && eindex === this.modeIndex + 1 && start < now && now < end) {
    this.partIndex = eindex
    this.checkNext(index)
  } else this.follow(moment, 2 * second)
  if (moment.index === this.current) this.quesIndex = status.qid
}

/** It asks for the ranking and the question once a second, and acts on each reply. */
export const firstPacing = {
  getPKQuestion,

  initPK(this: FirstExam, first: number): void {
    if (this.isPractice) this.go(first)
    else {
      this.getRoomStatusTimer = setInterval(() => {
        this.updateRankList()
        getPKQuestion.call(this)
      }, second)
    }
  },

  /** The view gets all that the service tells of a team. */
  updateRankList(this: Exam): Promise<void> {
    return Exam.prototype.updateRankList.call(this, team => ({ ...emptyTeamRow(team), ...team }))
  },

  stopTeamPacing(this: Exam): void {
    clearInterval(this.getRoomStatusTimer)
  },
}

/** It checks by the device's clock, but nothing starts its poll. */
export const secondPacing = {
  initPK(this: Exam, first: number): void {
    if (this.isPractice) this.go(first)
    else {
      this.getRoomQuesTimer = setInterval(() => this.checkQuestion(), 200)
      this.getRoomStatusTimer = setInterval(() => this.updateRankList(), second)
    }
  },

  async fetchServerStatus(this: Exam): Promise<SyncQuestionStatus> {
    const status = await statusOf(this)
    this.differenceNum ||= status.serverTime - timers.now()
    return status
  },

  checkQuestion(this: Exam): void {
    const { responseData: status, differenceNum: offset } = this
    if (!status) return
    const moved = {
      ...status,
      serverTime: timers.now(),
      start: status.start + offset,
      end: status.end + offset,
    }
    this.follow(momentOf(moved, offset, this.questionsArr))
  },

  /** The moment at which the device's clock shows what China's shows at `time`. */
  getTruthTime: (time: number): number => time + (new Date(time).getTimezoneOffset() + 8 * 60) * 60 * second,
}
