/** An answer's way from the keypad or the count-down into the books. */

import { timers } from '#stage'
import { judge } from '../model/judging.ts'
import type { AnswerEntry } from '../model/records.ts'
import type { SyncExamStage } from './SyncExamStage.ts'

export { book, confirmResult, replyPush, setCacheCurrent, tally } from '../exam/answers/booking.ts'
export { finishSaved, resumeSave, saveResult, setLiveData, submitErrLog } from '../exam/answers/reports.ts'

export function checkAnswer(
  this: SyncExamStage,
  answer: string,
  index = this.current,
  isTimeout = false,
): void {
  this.hideNode()
  const ms = timers.now() - this.quesStartTime
  this.currentTemplate?.keyboardInput(answer)
  if (this.answerIds.includes(index)) return
  this.countPartUseTime(this.partIndex, ms, index)
  if (this.isPractice) {
    this.countDownTimer.hide()
    this.confirm(answer, ms, index)
    this.checkNext(index + 1)
  } else {
    this.answerIds.push(index)
    this.confirmResult(answer, ms, index, this.partIndex)
    this.getSyncQuestion?.checkNext(isTimeout)
  }
}

/** Unlike the exam it caps each answer's time, not the part's sum. */
export function countPartUseTime(this: SyncExamStage, part: number, ms: number, index: number): void {
  const caps = [this.isPractice ? this.timeLimit : 0, 1000 * (this.templateSettings[index].timeout ?? 0)]
  this.partUseTime[part] = (this.partUseTime[part] ?? 0) + Math.min(ms, ...caps.filter(cap => cap > 0))
  this.store.save(this.storageKey.partUseTime, this.partUseTime)
}

/** A practice marks its answers itself, and more kindly than the service. */
export function confirm(this: SyncExamStage, u: string, m: number, index: number): AnswerEntry {
  const entry = { u, r: judge(u, this.questions[index].a), type: this.templateSettings[index].group, m }
  this.book(index, entry)
  this.tally(index, entry)
  this.setCacheCurrent()
  return entry
}
