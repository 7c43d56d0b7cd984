/** The answers of views that are not in the exam's table. */

import { GApi } from '../../GApi/GApi.ts'
import type { AnsweredItem, FishPairReport, LinkReport } from '../../model/contract.ts'
import { type AnswerEntry, type ContestQuestion, contestReplyOf } from '../../model/records.ts'
import type { Exam } from '../Exam.ts'

/** These views know no points of their group. */
const points = 10

/** A table is three questions; it is right only as a whole, yet each right cell earns its points. */
export function confirmToTable(
  this: Exam,
  cells: readonly Pick<AnsweredItem, 'r' | 'ua'>[],
  last?: 'last',
): void {
  const { current } = this
  const rightCells = cells.filter(({ r }) => r === 'T').length
  const blank: AnswerEntry = { u: '', r: rightCells === cells.length ? 'T' : 'F', m: 0, type: 'table' }
  const u = JSON.stringify({ ua: cells.map(({ ua }) => ua), r: cells.map(({ r }) => r) })
  this.score += points * rightCells
  for (const [k, reply] of [{ ...blank, u, m: this.timeOf(current) }, blank, blank].entries()) {
    this.replyPush({ index: current + k, reply })
  }
  this.store.remove('tableCacheExam', 'tableCacheCurrent')
  this.current += 2
  this.setCacheCurrent()
  if (!last) this.confirmDone()
}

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
  this.replies.push(contestReplyOf(this.examTag, this.modeIndex + this.modePart, reply, id))
}

export function confirmToLink(this: Exam, { resultArr, type }: LinkReport): void {
  for (const { id, u, r, m } of resultArr.filter(pair => pair.r === 'T')) {
    for (const [index, question] of this.questions.entries()) {
      if (index >= this.current && question.id === id) this.book(index, { u, r, m }, points)
    }
  }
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
