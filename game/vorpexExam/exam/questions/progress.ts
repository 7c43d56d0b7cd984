import { screenSize, type TemplateSetting } from '#common/wire/questions'

/** Index of the first question of each screen. */
export function screensOf(settings: readonly TemplateSetting[]): number[] {
  const screens: number[] = []
  for (let index = 0; canShow(index, settings); index += screenSize(settings[index])) screens.push(index)
  return screens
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
