import { cookie, tokenCookie } from '#common/cookie'
import type { Exam } from '../../game/kqrt/exam/Exam.ts'
import { openExam, skipIntro } from '../../game/kqrt/exam/testing.ts'
import { game } from '../../game/kqrt/Game.ts'
import { started } from '../../game/kqrt/main.ts'
import type { Contest } from '../../game/kqrt/model/testing.ts'

/** The page runs, and has what an exam shows. */
export const prepared = started

/** Done when the first question is there; no intro goes before it. `change` gets the exam just before. */
export async function play(contest: Contest, change?: (exam: Exam) => unknown): Promise<Exam> {
  const exam = openExam({ ...contest, init: { ...contest.init, token: cookie.get(tokenCookie) } })
  game.screen = exam
  change?.(exam)
  if (!exam.isFinished) await skipIntro(exam)
  return exam
}
