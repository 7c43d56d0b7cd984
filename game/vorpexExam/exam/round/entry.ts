import type { RoundPlayer } from '#common/wire/room'
import { readResults } from '#common/wire/room'
import { $_USER, StudentRankList } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { askAgain } from '../questions/paper.ts'
import { questionAfter } from '../questions/progress.ts'
import { isOf } from '../ranking/ranking.ts'

/** Shows the first question, or to whoever comes back into a round the one after the last answer. */
export function enterRound(exam: Exam, players: readonly RoundPlayer[] = []): void {
  const id = exam.isTeacherView ? StudentRankList[0]?.id : $_USER.id
  const { results = '', qtotal = 0 } = players.find(isOf(id)) ?? {}
  const answers = readResults(results)
  // The questions asked again stand at the end, in the order of the mistakes.
  for (const { i, a } of answers) if (a === 'F') askAgain(exam, i)

  if (!answers.some(({ isEnd }) => isEnd))
    exam.flow.waitFor(questionAfter(qtotal, exam.templateSettings), true)
  else if (!exam.isOnlooker) exam.showDone()
}
