import { timers } from '#stage'
import { answeredBy, countActions, planActions } from '../../state/ranking.ts'
import { $_RANK, type RankRow, StudentRankList } from '../../state/round.ts'
import { recountRankingAt } from '../../state/roundChanges.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { hasWon, isRobot, robotSchedule } from './practice.ts'

/** A practice counts its last seconds by itself. */
const lastSeconds = 10

/** What the room does in a live round, a practice does by itself: it counts the answers and finds its end. */
export class Practising {
  /** How many answers the list asks for; a pair or a table takes one. */
  answersDue(this: Exam): number {
    return this.playableScreens().length
  }

  /** Gives each robot its answers. What it has answered stays; the rest is planned anew, so that it never gives too many. */
  initRobot(this: Exam, rows: readonly RankRow[] = StudentRankList): readonly RankRow[] {
    for (const row of rows.filter(isRobot)) {
      const given = row.action.slice(0, answeredBy(row))
      const start = Math.max($_RANK.starttime, $_RANK.lastModifyTime)
      planActions(row, [...given, ...robotSchedule(this.answersDue() - given.length, start)])
    }
    return rows
  }

  /** The pass that finds the practice over is the last, and still counts what was answered before its end. */
  countPractice(this: Exam): void {
    const now = getDateTimeCurrent()
    const until = Math.min(now, $_RANK.endtime || now)
    if (until < now) for (const loop of [this.updateRank, this.getStudentRankInfo]) timers.clear(this, loop)
    for (const row of StudentRankList) countActions(row, until)
    recountRankingAt(until)
  }

  checkAllStudentsCompleted(this: Exam): boolean {
    const due = this.answersDue()
    return StudentRankList.every(row => answeredBy(row) >= due)
  }

  checkAndStartCountdown(this: Exam): void {
    if (this.countdownStarted || this.isPkEnded) return
    if (this.clock && this.clock.time <= lastSeconds) {
      this.startCountdown(lastSeconds)
      return
    }
    // A level that is refilled has no last question.
    if (this.isCurrentLevelCountdownActive()) return
    const due = this.answersDue()
    const isWon = !$_RANK.time && StudentRankList.some(row => hasWon(row, due))
    if (due > 0 && (isWon || this.checkAllStudentsCompleted())) this.rankEnds()
  }
}
