import { screenSize, type TemplateSetting } from '#common/wire/questions'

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
