/** The books: replies, points and times, and what of them is stored. */

import type { CacheOwner, GameCache } from '../../model/contract.ts'
import { pointsOf } from '../../model/judging.ts'
import { type AnswerEntry, contestReplyOf } from '../../model/records.ts'
import { withUseTime } from '../../model/times.ts'
import type { Exam } from '../Exam.ts'
import type { Run } from '../run/RunState.ts'

/** Books an answer and its points, for the run and for the part. */
export function book(
  this: Run,
  index: number,
  reply: AnswerEntry,
  points = pointsOf(this.templateSettings[index]),
): void {
  if (reply.r === 'T') this.score += points
  this.replyPush({ index, reply })
}

export function replyPush(this: Run, { index, reply }: { index: number; reply: AnswerEntry }): void {
  const { modeIndex, scoreArr } = this
  if (reply.r === 'T')
    scoreArr[modeIndex] = (scoreArr[modeIndex] ?? 0) + pointsOf(this.templateSettings[index])
  this.replies.push(contestReplyOf(this.examTag, modeIndex + this.modePart, reply, this.questions[index].id))
}

/** Counts a typed answer for its part, and for those who follow the contest. */
export function tally(this: Run, index: number, { u, r }: AnswerEntry): void {
  const counts = this.disuse[this.modeIndex] ?? { index: this.modeIndex + 1, qright: 0, qwrong: 0 }
  counts[r === 'T' ? 'qright' : 'qwrong']++
  this.disuse[this.modeIndex] = counts
  this.result.push({ id: Number(this.questions[index].id), ua: String(u), r })
  this.store.save('drellDisuse', this.disuse)
  this.store.save('rankLiveDataResult', this.result)
}

/** The service compares texts, and gives the points itself. No question is booked twice. */
export function confirmResult(
  this: Run,
  u: string,
  m: number,
  index: number,
  part: number,
  save = true,
): void {
  if (this.replyList.some(({ qindex }) => qindex === index)) return
  const question = this.questions[index]
  const entry: AnswerEntry = { u, r: u === question.a ? 'T' : 'F', m }
  const reply = contestReplyOf(this.examTag, part, entry, Number(question.id), index)
  this.replyList.push(reply)
  this.store.keep('replyList', this.replyList)
  if (save) this.saveResult(entry.r === 'T' ? 1 : 0, index, reply)
}

/** Takes back an answer that the service hasn't kept; the tallies and the level stay. */
export function removeResult(this: Exam, index: number, part = this.modeIndex): void {
  const place = this.replies.findIndex(({ id }) => id === this.questions[index].id)
  if (place < 0) return
  const [{ r, m }] = this.replies.splice(place, 1)
  const points = r === 'T' ? pointsOf(this.templateSettings[index]) : 0
  this.score -= points
  this.scoreArr[part] -= points
  this.countPartUseTime(part, -Math.min(m, this.partUseTime[part] ?? 0))
  this.setCacheCurrent()
}

export function setCacheCurrent(this: Run): void {
  const { store } = this
  store.keep('correctAnswerCount', this.correctAnswerCount)
  store.save('partScore', this.scoreArr)
  store.save('replies', this.replies)
  store.save('bsScore', this.score)
}

export function countPartUseTime(this: Run, part: number, ms: number): void {
  this.partUseTime = withUseTime(this.partUseTime, part, ms, this.timeLimits)
  this.store.save('partUseTime', this.partUseTime)
}

export function setTemplateCacheData(this: Run, owner: CacheOwner, cache: GameCache): void {
  this.store.keepGameCache(owner, cache)
}
