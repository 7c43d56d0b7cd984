/*
 * Takes one answer from the view to the report, with all state in the exam that is passed in.
 * Replies are locked and the timer stopped before judging, and a refused answer leaves both as
 * they are.
 */
import { timers } from '#stage'
import type { AnswerEntry } from '../../model/contract.ts'
import type { Exam } from '../Exam.ts'
import { askAgain, replyPush } from '../questions/paper.ts'
import { judge } from './judging.ts'
import { submitMyAnswer } from './reporting.ts'

/** Judges, keeps and reports an answer to the question on screen; nothing when answers are refused. */
export function answer(exam: Exam, value: string, exact?: boolean): AnswerEntry | undefined {
  const { current, questions, templateSettings, view } = exam
  if (exam.isAnswerDisabled || !questions[current]) return undefined
  view?.lockReply()
  exam.timer.stop()

  const { group } = templateSettings[current]
  const time = timers.now() - exam.shownAt
  const { reply, entries } = judge(group, questions.slice(current), value, time, exact)
  // A pair such as "3&&45" gives two entries, kept at the current question and the next.
  for (const [k, entry] of entries.entries()) replyPush(exam, current + k, entry)
  if (reply.r === 'F') {
    askAgain(exam, current)
    exam.hud?.hearts?.vBlood(-1)
  }
  submitMyAnswer(exam, reply)
  return reply
}
