import { screenSize } from '#common/wire/questions'
import type { AnswerEntry, ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import { $_RANK, $_USER, StudentRankList } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { canShow } from '../questions/progress.ts'

/** Points for a right answer in a practice; in a live round the room gives them. */
export function practicePoints({ t = '', a, q }: ExamQuestion, { score, score2 }: TemplateSetting): number {
  const isProduct = /multiply|divide/.test(t)
  if (score2 && isProduct) return score2
  if (score) return score
  if (/plus|minus/.test(t)) return 10
  if (isProduct) return 5
  // Only a number to read.
  return a === q ? 2 : 10
}

/** Tells the room of an answer, or counts it here when the student practises alone. */
export function submitMyAnswer(exam: Exam, reply: AnswerEntry): void {
  if ($_RANK.mode === 'test') countPractice(exam, reply)
  else if ($_RANK.mode === 'pro' && !exam.isOnlooker) reportToRoom(exam, reply)
}

function countPractice({ questions, templateSettings, current, hud }: Exam, { r, u }: AnswerEntry): void {
  const row = StudentRankList.find(({ id }) => id === $_USER.id)
  if (!row) return
  const now = getDateTimeCurrent()
  row.action.push({ a: r, t: now })
  if (r === 'T') row.score += practicePoints(questions[current], templateSettings[current])
  if (r === 'T') row.right++
  else row.wrong++
  Object.assign(row, { lastU: u, qIndex: current, lastModifyTime: now })
  $_RANK.userEndtime = now
  if (hud) hud.needToChangeRank = true
}

function reportToRoom({ reports, templateSettings, current, hud }: Exam, { r, u }: AnswerEntry): void {
  const { roomId, round, roundId, time, gameSettings } = $_RANK
  const next = current + screenSize(templateSettings[current])
  const isLast = !time && gameSettings.mode !== 'level' && !canShow(next, templateSettings)
  reports.add({
    pkRoomId: roomId,
    pkRound: round,
    pkRoundId: roundId,
    a: r,
    i: current,
    u,
    t: getDateTimeCurrent(),
    ...(isLast && { isEnd: 'T' }),
    ...(hud?.hearts && { hp: hud.hearts.currentHeart }),
  })
}
