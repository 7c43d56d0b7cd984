import { thousandBitSeparator } from '#common/numbers'
import { isRecord, parseJson, textOf } from '#common/read'
import type { ExamQuestion } from '#common/wire/questions'
import { getLang } from '../../lang.ts'
import { isRight, timeout } from '../answers/judging.ts'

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

const letters: Readonly<Record<string, string>> = { E: '够除', N: '不够除' }

/** Whether a divisor goes in is answered by a letter, but nobody is shown one. */
export const inWords = (answer: string): string => getLang(letters[answer] ?? answer)

/** Between the answers to questions that share a screen. */
export const divider = ' | '

/** An answer as the student has read it last. A table is handed in as a record of its cells, the grand total last. */
export function typedAnswer(given: string): string {
  if (given === timeout) return ''
  const table = parseJson(given)
  if (isRecord(table) && isRecord(table.ua)) return textOf(Object.values(table.ua).at(-1))
  const halves = given.split('&&').map(half => thousandBitSeparator(inWords(half)))
  return halves.join(divider)
}
