/** The clock of a part: down to its limit, or up when it has none. */

import { numeric } from '#common/wire/lenient'
import { timers } from '#stage'
import { clockText } from '../../model/times.ts'
import type { Exam } from '../Exam.ts'

const period = 1000

/** After a reload it goes on where it stood. */
export function startClock(this: Exam): void {
  this.isChangeMode = false
  const stored = this.store.read('remainingTime', numeric)
  if (this.timeLimit > 0) {
    this.endTimes = timers.now() + ((this.isTeam ? undefined : stored) ?? this.timeLimit)
    timers.loop(period, this, this.countDown)
    this.countDown()
    return
  }
  this.endTimes = timers.now() - (stored ?? 0)
  if (this.gameGroup === 'pkExam') return
  timers.loop(period, this, this.clockTimer)
  this.clockTimer()
}

export function stopClock(this: Exam): void {
  timers.clear(this, this.countDown)
  timers.clear(this, this.clockTimer)
}

export function countDown(this: Exam): void {
  const remaining = showTime(this, this.endTimes - timers.now())
  this.progressNode.value = remaining / this.timeLimit
  this.timeNodeBG.zOrder = 303
  if (remaining === 0) timeOut(this)
}

export function clockTimer(this: Exam): void {
  showTime(this, timers.now() - this.endTimes)
}

function showTime(exam: Exam, span: number): number {
  const ms = Math.max(Math.round(span), 0)
  exam.store.save('remainingTime', ms)
  exam.timeNode.text = clockText(ms)
  return ms
}

function timeOut(exam: Exam): void {
  const { template } = exam
  if (exam.isTeam) {
    if (exam.isPractice) exam.teamPKCheckNext()
    else template?.ui.waiting?.()
    return
  }
  const { timeoutRule } = exam.templateSettings[exam.current]
  // What the view still books leads to no other question.
  exam.closeQuestion()
  // Behind an intro the view hasn't begun, and has nothing to wrap up.
  if (!exam.notice.visible) {
    template?.ui.lastOver?.()
    template?.ui.finished?.()
  }
  if (timeoutRule === 'over') exam.finishForGood()
  else exam.intermission()
}
