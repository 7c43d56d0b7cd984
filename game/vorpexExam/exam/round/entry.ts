import { readResults } from '#common/wire/room'
import { isOf } from '../../state/ranking.ts'
import { $_USER } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'

/** Shows the first question, or to whoever comes back into a round the one after the last answer. */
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

  if (!answers.some(({ isEnd }) => isEnd)) exam.waitFor(exam.questionDue(qtotal, answers.at(-1)?.i))
  else if (exam.isTeacherView)
    exam.showStudentCompletionTip({ name: exam.selectedStudent?.name ?? '', right, wrong })
  else if (!exam.isOnlooker) exam.showDone()
}
