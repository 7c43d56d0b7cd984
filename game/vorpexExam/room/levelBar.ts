import { scoreTitleForUser as titles } from '#common/titles'

/** The bar from title to title, when it is full. */
export const barWidthMax = 650
/** What the bar spans at the last title. */
const lastSpan = 1000

/** One movement of the bar, from width to width. */
export interface BarStep {
  from: number
  to: number
  /** The score at its end. */
  score: number
  /** It ends with a new title. */
  isLevelUp: boolean
}

/** The bar's way through the titles while points are added to a score. */
export function barSteps(start: number, won: number): BarStep[] {
  const end = start + won
  const steps: BarStep[] = []
  let score = start
  while (score < end) {
    const row = Math.max(
      titles.findLastIndex(title => title.score <= score),
      0,
    )
    const lowest = titles[row].score
    const next = titles[row + 1]?.score
    const widthAt = (points: number) =>
      Math.min(Math.max((points - lowest) / ((next ?? lowest + lastSpan) - lowest), 0), 1) * barWidthMax
    const reached = Math.min(end, next ?? end)
    steps.push({ from: widthAt(score), to: widthAt(reached), score: reached, isLevelUp: reached === next })
    score = reached
  }
  return steps
}
