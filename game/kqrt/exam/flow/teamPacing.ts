/** A team's run. So far only its practice is played, in which each question has the part's time to itself. */

import type { Exam } from '../Exam.ts'

export function initPK(this: Exam, first: number): void {
  if (!this.isPractice) throw new Error('暂不支持团队比赛')
  this.go(first)
}

export function teamPKCheckNext(this: Exam): void {
  if (this.current >= this.partLast) this.intermission()
  else this.confirmDone()
}

export function stopTeamPacing(this: Exam): void {
  clearInterval(this.getRoomStatusTimer)
  clearInterval(this.getRoomQuesTimer)
  clearTimeout(this.pollTimer)
}
