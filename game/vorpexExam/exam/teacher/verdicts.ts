import type { ExamQuestion } from '#common/wire/questions'
import { isRight } from '../answers/judging.ts'

interface Counts {
  right: number
  wrong: number
}

/** Whether the last answer was right, if only one of the two counts has risen. */
export function bookedVerdict(now: Counts, before: Counts = { right: 0, wrong: 0 }): boolean | undefined {
  const [hasRight, hasWrong] = [now.right > before.right, now.wrong > before.wrong]
  return hasRight === hasWrong ? undefined : hasRight
}

/** By the teacher's own copy of the question, whose numbers may differ from the student's. */
export function comparedVerdict(question: ExamQuestion | undefined, given: string): boolean {
  if (!question) return false
  const { a = '' } = question
  return isRight(question, given, (a.includes('.') && a.endsWith('0')) || given.length > 15)
}
