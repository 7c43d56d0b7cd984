/** What an answer leads to, as the service books it in a live round and the page in a practice. */

import { type ExamQuestion, screenSize, type TemplateSetting } from './wire/questions.ts'

/** For a right answer: what its setting says, which may be nothing, else by its kind. */
export function pointsFor(
  { t = '', a, q }: ExamQuestion,
  { score, score2 }: Pick<TemplateSetting, 'score' | 'score2'>,
): number {
  const isProduct = /multiply|divide/.test(t)
  if (isProduct && score2 !== undefined) return score2
  if (score !== undefined) return score
  if (/plus|minus/.test(t)) return 10
  if (isProduct) return 5
  // Only a number to read.
  return a === q ? 2 : 10
}

/** Whether a question answered wrong comes once more at the end, after so many copies of it. */
export const isAskedAgain = (setting: TemplateSetting, copies = 0): boolean =>
  copies < (setting.wQueRedoTime ?? 0) && screenSize(setting) === 1 && setting.group !== 'formulaOpt'
