/*
 * Passes a judged answer on by the mode of the round: 'test' books it in the local ranking row,
 * 'pro' adds it to the reports for the room, and any other mode does nothing. An onlooker's
 * answers are not reported.
 */
import { pointsFor } from '#common/answers'
import type { AnswerEntry } from '../../model/contract.ts'
import { bookAnswer, rankRow } from '../../state/ranking.ts'
import { $_RANK } from '../../state/round.ts'
import { finishOwnAt } from '../../state/roundChanges.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'

/** Tells the room of an answer, or counts it here when the student practises alone. */
export function submitMyAnswer(exam: Exam, reply: AnswerEntry): void {
  if ($_RANK.mode === 'test') notePractice(exam, reply)
  else if ($_RANK.mode === 'pro' && !exam.isOnlooker) reportToRoom(exam, reply)
}

function notePractice(exam: Exam, { r, u }: AnswerEntry): void {
  const { questions, templateSettings, current } = exam
  const row = rankRow()
  if (!row) return
  // One reading of the clock serves both the answer and the finish, so they carry the same moment.
  const now = getDateTimeCurrent()
  const points = r === 'T' ? pointsFor(questions[current], templateSettings[current]) : 0
  bookAnswer(row, points, { a: r, t: now }, { lastU: u, qIndex: current })
  // A level that is refilled has no last question.
  if (row.action.length < exam.answersDue() || exam.isCurrentLevelCountdownActive()) return
  exam.showMaskTip('已完成作答', '')
  finishOwnAt(now)
}

function reportToRoom(exam: Exam, { r, u }: AnswerEntry): void {
  const { reports, current, hearts } = exam
  const { roomId, round, roundId, time } = $_RANK
  // While the round has a time set, no answer is marked as the last, even if the course is over.
  const isLast = !time && exam.course.isOver(exam)
  if (isLast) exam.showDone()
  // `isEnd` and `hp` are absent from the report, not false or empty, when they don't apply.
  reports.add({
    pkRoomId: roomId,
    pkRound: round,
    pkRoundId: roundId,
    a: r,
    i: current,
    u,
    t: getDateTimeCurrent(),
    ...(isLast && { isEnd: 'T' }),
    ...(hearts && { hp: hearts.currentHeart }),
  })
}
