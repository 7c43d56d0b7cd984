import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import type { Player } from './types.ts'

/** Points for a right answer, by the same rule as in practice. */
export function points(question?: ExamQuestion, setting?: TemplateSetting): number {
  const isProduct = /multiply|divide/.test(question?.t ?? '')
  if (isProduct && setting?.score2 !== undefined) return setting.score2
  if (setting?.score !== undefined) return setting.score
  if (/plus|minus/.test(question?.t ?? '')) return 10
  if (isProduct) return 5
  return question && question.a === question.q ? 2 : 10
}

/** Best first: points, right answers, the earlier last answer, the lower id. */
export function ranked(players: readonly Player[]): Player[] {
  return [...players].sort(
    (one, other) =>
      other.score - one.score ||
      other.right - one.right ||
      one.lastAnswerAt - other.lastAnswerAt ||
      one.userId - other.userId,
  )
}
