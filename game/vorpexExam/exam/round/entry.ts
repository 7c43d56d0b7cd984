import { readResults } from '#common/wire/room'
import { GApi } from '../../GApi/GApi.ts'
import { isOf } from '../../state/ranking.ts'
import { $_USER } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'

/**
 * Shows the first question, or to whoever comes back into a round the one after the last answer. Levels that the class
 * has left are over.
 */
export function enterRound(exam: Exam): void {
  const id = exam.isTeacherView ? exam.selectedStudentId : $_USER.id
  const {
    results = '',
    qtotal = 0,
    qright: right = 0,
    qwrong: wrong = 0,
  } = exam.rankInfo.pkRoundPlayerVOList?.find(isOf(id)) ?? {}
  const answers = readResults(results)
  // A student's own list has them already.
  if (exam.isTeacherView) for (const { i, a } of answers) if (a === 'F') exam.askAgain(i)

  if (!exam.isOnlooker) exam.recallLevels(answers)
  const open = exam.firstOpenQuestion()

  if (open > 0 && open === exam.questions.length) {
    exam.endCountdown()
    // The room may stay open for long.
    GApi.post('showCloseBtn')
  } else if (!answers.some(({ isEnd }) => isEnd))
    exam.waitFor(Math.max(exam.questionDue(qtotal, answers.at(-1)?.i), open))
  else if (exam.isTeacherView)
    exam.showStudentCompletionTip({ name: exam.selectedStudent?.name ?? '', right, wrong })
  else if (!exam.isOnlooker) exam.showDone()
}
