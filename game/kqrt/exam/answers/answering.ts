/** The ways in which the views hand in their answers; `ExamHost` tells them apart. */

import type { AnsweredItem } from '../../model/contract.ts'
import { expectedAnswer, isLightningGroup, judge, judgePair } from '../../model/judging.ts'
import type { AnswerEntry, Verdict } from '../../model/records.ts'
import type { Exam } from '../Exam.ts'

/**
 * Measures the time since the question's view was started, and doesn't call confirmDone: the
 * caller gets the entry instead.
 */
export function confirm(this: Exam, answer: string, exact?: boolean, index = this.current): AnswerEntry {
  return this.payFor(takeAndTally(this, answer, exact, index), index)
}

/**
 * Here the view brings its own time, and the answer skips the tally, so `disuse` and `result` stay
 * as they are.
 */
export function confirmNext(
  this: Exam,
  ms: number,
  answer: string,
  exact?: boolean,
  index = this.current,
): AnswerEntry {
  return this.payFor(take(this, ms, answer, exact, index), index)
}

/**
 * Resolves to undefined when a lightning group's answer goes to the service. `_checkResult` isn't
 * awaited; once the verdict is in, it takes the heart and calls confirmDone itself.
 */
export async function confirmPromise(
  this: Exam,
  answer: string,
  exact?: boolean,
  index = this.current,
): Promise<AnswerEntry | undefined> {
  const entry = takeAndTally(this, answer, exact, index)
  if (this.isPractice || !isLightningGroup(this)) return this.payFor(entry, index)
  this._checkResult(entry, index)
  return undefined
}

/**
 * Books one item of several and stores it, without a step in level or a check for the part's end.
 */
export function confirmResultOne(this: Exam, m: number, { idx, ua, r }: AnsweredItem, total: number): void {
  this.book(idx, { u: ua, r, m, n: total, type: this.templateSettings[idx].group })
  this.setCacheCurrent()
}

export function confirmResultTwo(this: Exam, m: number, r: Verdict, u = ''): void {
  const { current } = this
  const { group, xNum, yNum } = this.templateSettings[current]
  this.book(current, { u, r, m, type: group, xNum, yNum })
  climb(this, r, 1)
  // Read afresh, since a promotion in `climb` can have moved `current`.
  this.endsPartAt(this.current)
  this.confirmDone()
}

export function confirmClearScreen(this: Exam, items: readonly AnsweredItem[], last?: 'last'): void {
  const m = this.timeOf(this.current)
  for (const { idx, ua, r } of items) this.book(idx, { u: ua, r, m, n: items.length, type: 'clearScreen' })
  // Moves to the last question of the view: 3 items from index 4 lead to 6. An empty list would
  // otherwise step back by one.
  this.current += Math.max(items.length - 1, 0)
  // The view lists only what was answered right.
  climb(this, 'T', items.length)
  if (last) return
  this.endsPartAt(this.current)
  this.confirmDone()
}

/**
 * Books no reply, yet counts the questions as right for the level. With 12 questions, 3 more from
 * index 10 stop at 11.
 */
export function nextQuestion(this: Exam, count: number): void {
  if (this.loveFinish) return
  this.current = Math.min(this.current + count, this.questions.length) - 1
  climb(this, 'T', count)
  this.endsPartAt(this.current)
  this.confirmDone()
}

/** The step towards the next level, where the part has levels; then all is stored. */
function climb(exam: Exam, verdict: Verdict, count: number): void {
  const setting = exam.templateSettings[exam.current]
  if (setting.promoteNum) exam.promoteLevel(verdict, setting, count)
  exam.setCacheCurrent()
}

/** Judges a typed answer and books it. */
function take(exam: Exam, ms: number, u: string, exact: boolean | undefined, index: number): AnswerEntry {
  exam.template?.ui.lockReply()
  const [question, second] = exam.questions.slice(index, index + 2)
  const expected = expectedAnswer(question, exam.modeNameNode.text, exam.groupName)
  // A reply with "&&" holds several answers, and the following question's answer is expected last:
  // "12" and then "7" give ["12", "7"]. `exact` counts only for single answers.
  const r = u.includes('&&') ? judgePair(u, [...expected.split('&&'), second?.a]) : judge(u, expected, exact)
  const entry = {
    u,
    r,
    type: exam.templateSettings[index].group,
    m: exam.pkExam.time === -1 ? ms : exam.pkExam.time,
  }
  exam.book(exam.current, entry)
  climb(exam, r, 1)
  return entry
}

function takeAndTally(exam: Exam, answer: string, exact: boolean | undefined, index: number): AnswerEntry {
  const entry = take(exam, exam.timeOf(index), answer, exact, index)
  exam.tally(index, entry)
  return entry
}

/** A wrong answer costs a heart, unless it was the last of a timed part, which ends anyway. */
export function payFor(this: Exam, entry: AnswerEntry, index: number): AnswerEntry {
  // `endsPartAt` must come first, as it has to run after right answers too.
  if (!this.endsPartAt(index) && entry.r === 'F') this.changeQwrong()
  return entry
}
