import type { Pace } from '../pace.ts'

/** When a question may be answered, on the service's clock. */
export interface AnswerWindow {
  part: number
  start: number
  end: number
}

/** One window for each question of parts of these sizes; each begins where the last ended, a part after a rest. */
export function timetable(
  begin: number,
  sizes: readonly number[],
  { lead, window, rest }: Pick<Pace, 'lead' | 'window' | 'rest'>,
): AnswerWindow[] {
  return sizes
    .flatMap((size, part) => Array<number>(size).fill(part))
    .map((part, index) => {
      const start = begin + lead + index * window + part * rest
      return { part, start, end: start + window }
    })
}

/** The index of the question that runs or comes next; -1 after the last. */
export const questionAt = (windows: readonly AnswerWindow[], now: number): number =>
  windows.findIndex(({ end }) => now < end)
