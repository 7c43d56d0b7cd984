/** The answers of views that are not in the exam's table. */

import { GApi } from '../../GApi/GApi.ts'
import type { FishPairReport, LinkReport, TableResults } from '../../model/contract.ts'
import { type AnswerEntry, type ContestQuestion, contestReplyOf } from '../../model/records.ts'
import type { Exam } from '../Exam.ts'

/** These views know no points of their group. */
const points = 10

/** A table is three questions; it is right only as a whole, yet each right cell earns its points. */
export function confirmToTable(this: Exam, cells: TableResults, over?: 'over'): void {
  const { current } = this
  const byCell = (field: 'ua' | 'r') =>
    Object.fromEntries(Object.entries(cells).map(([key, cell]) => [key, cell[field]]))
  const verdicts = Object.values(byCell('r'))
  const rightCells = verdicts.filter(r => r === 'T').length
  // Cells judged T, T and F earn 20 points, yet the verdict of the whole is F.
  const blank: AnswerEntry = { u: '', r: rightCells === verdicts.length ? 'T' : 'F', m: 0, type: 'table' }
  const u = JSON.stringify({ ua: byCell('ua'), r: byCell('r') })
  this.score += points * rightCells
  // The first reply alone carries the cells and the time; the two blank ones repeat the verdict,
  // and a question past the end of the list gets none.
  for (const [k, reply] of [{ ...blank, u, m: this.timeOf(current) }, blank, blank].entries()) {
    if (this.questions[current + k]) this.replyPush({ index: current + k, reply })
  }
  this.store.remove('tableCacheExam', 'tableCacheCurrent')
  // From question 6 this leads to 8, the table's third, from which the next step is counted.
  this.current += 2
  this.setCacheCurrent()
  // With 'over' the replies are booked, but the exam isn't led on.
  if (over) return
  this.endsPartAt(this.current)
  this.confirmDone()
}

/**
 * Both fish are questions of their own: each gets the same answer and time as right, together 20
 * points.
 */
export function confirmToFindFriend(this: Exam, { a, m, i1, i2 }: FishPairReport): void {
  this.score += 2 * points
  for (const id of [i1, i2]) this.replyPushFindFriend({ id, reply: { u: a, r: 'T', m } })
  this.setCacheCurrent()
  this.endsPartAt(this.current)
  this.confirmDone()
}

export function replyPushFindFriend(
  this: Exam,
  { id, reply }: { id: ContestQuestion['id']; reply: AnswerEntry },
): void {
  // Goes by the question's id, not by its index, and straight into the replies.
  this.replies.push(contestReplyOf(this.examTag, this.modeIndex + this.modePart, reply, id))
}

export function confirmToLink(this: Exam, { resultArr, type }: LinkReport): void {
  for (const { id, u, r, m } of resultArr.filter(pair => pair.r === 'T')) {
    for (const [index, question] of this.questions.entries()) {
      // A question before the current one stays untouched, even with the same id.
      if (index >= this.current && question.id === id) this.book(index, { u, r, m }, points)
    }
  }
  // Wrong pairs count here too: four pairs from question 8 lead to 11.
  this.current += resultArr.length - 1
  if (type) this.template?.ui.promoteLevelNext?.()
  else this.template?.ui.next?.()
}

export function pkExamConfirm(this: Exam, answer: string, ms: number): AnswerEntry {
  this.pkExam.time = ms
  const entry = this.confirm(answer)
  if (!this.isPractice) GApi.post('saveRepliesResult')
  return entry
}
