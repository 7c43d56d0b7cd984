import type { ContestQuestion, ContestTemplateSetting, Verdict } from './records.ts'

/** Longer answers have more digits than a number keeps. */
const longestNumber = 15

/** As numbers where both are some, else as texts; an expected "1.50" asks for its last zero. */
export function judge(answer: string, expected: string, exact?: boolean): Verdict {
  const isExact = (exact ?? /\..*0$/.test(expected)) || answer.length > longestNumber
  const isSameNumber = !isExact && Number.parseFloat(answer) === Number.parseFloat(expected)
  return isSameNumber || answer === expected ? 'T' : 'F'
}

/** Two answers joined by "&&" are right only when each is. */
export const judgePair = (answer: string, expected: readonly string[]): Verdict =>
  answer.split('&&').every((half, k) => judge(half, expected[k] ?? '') === 'T') ? 'T' : 'F'

/** The older groups of the challenge are asked for the second item, not for the result. */
export function expectedAnswer({ a, qa }: ContestQuestion, title: string, groupName: string): string {
  return title.includes('心算挑战') && /[BC]/.test(groupName) ? (qa[1] ?? '').replace('-', '') : a
}

/** What a right answer earns. */
export const pointsOf = (setting?: ContestTemplateSetting): number => setting?.score || 10

/** In the lightning groups of this one contest the service decides after every answer how the run goes on. */
export const isLightningGroup = ({
  matchTitle,
  groupName,
}: {
  matchTitle: string
  groupName: string
}): boolean => matchTitle.includes('Drell少年杯') && groupName.includes('闪电算')
