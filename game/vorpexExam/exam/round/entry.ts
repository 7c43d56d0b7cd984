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
  const followed = exam.isTeacherView ? exam.selectedStudent : undefined
  const players = exam.rankInfo.pkRoundPlayerVOList ?? []
  const { results = '', qtotal = 0 } = players.find(isOf(followed?.id ?? $_USER.id)) ?? {}
  const answers = readResults(results)
  if (exam.isOnlooker) exam.recallMistakes(players)
  else exam.recallLevels(answers)
  const open = exam.firstOpenQuestion()

  if (open > 0 && open === exam.questions.length) {
    exam.endCountdown()
    // The room may stay open for long.
    GApi.post('showCloseBtn')
  } else if (!answers.some(({ isEnd }) => isEnd)) {
    const due = Math.max(exam.questionDue(qtotal, answers.at(-1)?.i), open)
    exam.waitFor(followed ? exam.questionOfStudent(followed) : due)
  } else if (followed) exam.showStudentCompletionTip(followed)
  else if (!exam.isOnlooker) exam.showDone()
}
