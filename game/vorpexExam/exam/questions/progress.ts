import { listOf, numberOf } from '#common/read'
import type { TemplateSetting, Verdict } from '../../model/contract.ts'
import { parseJson } from '../../state/settings.ts'

/** Some screens hold several questions, which are answered together. */
const questionsOnScreen: Readonly<Record<string, number>> = { doubleCal: 2, table: 3 }

export const screenSize = (setting?: TemplateSetting): number => questionsOnScreen[setting?.group ?? ''] ?? 1

/** Index of the question that comes after so many answers. */
export function questionAfter(answers: number, settings: readonly TemplateSetting[]): number {
  let index = 0
  for (let given = 0; given < answers && index < settings.length; given++)
    index += screenSize(settings[index])
  return index
}

/** Index of the question that the screen before this one begins with; -1 before the first. */
export function questionBefore(index: number, settings: readonly TemplateSetting[]): number {
  let before = -1
  for (let next = 0; next < index; next += screenSize(settings[next])) before = next
  return before
}

/** Whether a screen can begin with this question; the second half of a pair can't. */
export function canShow(index: number, settings: readonly TemplateSetting[]): boolean {
  const missing = settings[index]?.group === 'doubleCal' ? 1 : 0
  return index >= 0 && index < settings.length - missing
}

/** An answer as the service keeps it: which question, right or wrong, and whether it ended the round. */
export interface BookedAnswer {
  i: number
  a: Verdict
  isEnd: boolean
}

/** From the JSON text of a player's answers; none when it can't be read. */
export const readResults = (text: string): BookedAnswer[] =>
  listOf(parseJson(text), ({ i, a, isEnd }) => ({
    i: numberOf(i),
    a: a === 'T' ? 'T' : 'F',
    isEnd: isEnd === 'T',
  }))
