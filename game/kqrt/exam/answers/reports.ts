/** What the service is told without anybody waiting for it. */

import { log } from '#common/log'
import { isRecord } from '#common/read'
import { dateFormat } from '#common/time'
import { numeric } from '#common/wire/lenient'
import { timers } from '#stage'
import type { ContestReply } from '../../model/records.ts'
import { SApi } from '../../SApi/SApi.ts'
import { patience } from '../../SApi/untilAnswered.ts'
import type { Run } from '../run/RunState.ts'

const retryDelay = 2000
/** On a dead line a few reports would else hold all connections, and with them what the student waits for. */
const quietly = { isQuiet: true, timeout: patience }

const ignore = (failure: unknown): void => log.warn('[Exam] a report has not arrived:', failure)

/** For those who follow the contest. */
export function setLiveData(this: Run): void {
  const { current, groupName } = this
  const question = this.questions[current]
  const views = {
    lifes: this.lifes,
    userLifes: this.remainingLifes,
    score: this.score,
    speedIdx: this.speedIdx,
    speedNum: this.speedNum,
    partName: `${groupName}_${this.modeName}`,
    partNum: this.timeLimits.length,
    qId: Number(question?.id),
    result: JSON.stringify(this.result),
    replyList: JSON.stringify(this.replyList),
    qa: question?.qa,
    qt: this.templateSettings[current]?.group || 'light',
    finished: 'F',
    modelIdx: this.modeIndex,
  }
  const { userId, groupId } = this
  const report = { userId, groupId, clientTimestamp: Date.now(), views: JSON.stringify(views) }
  this.store.keep('rankLiveData', report)
  SApi.saveRankLiveData(report, quietly).catch(ignore)
}

/**
 * An answer at the service's pace. It is tried once more. After that it goes with the next, since each carries them
 * all, when the line is back, or before the end.
 */
export function saveResult(
  this: Run,
  answerIsRight: 0 | 1,
  index: number,
  reply: ContestReply,
  isRetry = false,
): void {
  const partUseTime = this.savesUseTime ? JSON.stringify(this.partUseTime) : undefined
  const request = {
    roomId: this.roomId,
    answerIsRight,
    qpart: reply.modeIndex,
    qid: index + 1,
    groupId: this.groupId,
    bsId: this.bsId,
    partUseTime,
    usetime: reply.m,
    results: JSON.stringify(this.replyList),
  }
  // Just after a reload there is no question to tell of.
  if (this.current >= 0) this.setLiveData()
  this.saveTime = dateFormat(new Date(), 'YYYY-MM-DD hh:mm:ss')
  const { store } = this
  if (!isRetry) store.keep('unsavedAnswer', index)
  SApi.saveResult(request).then(
    () => {
      if (store.read('unsavedAnswer', numeric) === index) store.remove('unsavedAnswer')
    },
    failure => {
      if (isRetry) ignore(failure)
      // Not a timer of the stage, which stands still while the page is hidden.
      else setTimeout(() => this.saveResult(answerIsRight, index, reply, true), retryDelay)
    },
  )
}

/** A reload or a lost line has cut a save off, and no later answer may come to carry it. */
export function resumeSave(this: Run, isRetry = false): void {
  const reply = unsaved(this)
  if (reply?.qindex !== undefined) this.saveResult(reply.r === 'T' ? 1 : 0, reply.qindex, reply, isRetry)
}

/** The contest is over. Its host may close the page then, so the last answer gets some more tries before. */
export function finishSaved(this: Run, delay: number, tries = 10): void {
  this.resumeSave(true)
  timers.once(delay, this, () => {
    if (tries > 0 && unsaved(this)) this.finishSaved(delay, tries - 1)
    else this.finish()
  })
}

function unsaved({ store, replyList }: Run): ContestReply | undefined {
  const index = store.read('unsavedAnswer', numeric)
  return index === undefined ? undefined : replyList.find(({ qindex }) => qindex === index)
}

export function submitErrLog(key: string, error: unknown, tag = ''): void {
  const what = (isRecord(error) && error.stack) || JSON.stringify(error)
  SApi.submitErrLog({ key, content: `[${tag}] ---> ${what}` }, quietly).catch(ignore)
}

export { dateFormat }
