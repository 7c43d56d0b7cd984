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

/** The title of a score, and the one after it; none below the first and from the last on. */
export const getCurrentLevel = (score: number) => titles.findLast(title => title.score <= score)
export const getNextLevel = (score: number) => titles.find(title => title.score > score)

/** How far the bar is filled at a score, between the titles around another one. */
export function getBarWidth(score: number, around = score): number {
  const lowest = getCurrentLevel(around)?.score
  if (lowest === undefined) return score > 0 ? barWidthMax : 0
  const span = (getNextLevel(around)?.score ?? lowest + lastSpan) - lowest
  return Math.min((score - lowest) / span, 1) * barWidthMax
}

/** The bar's next movement on its way up from a score: to the end, or to the next title. */
export function barStep(score: number, end: number): BarStep {
  // From below the first title there is just one step.
  const next = getCurrentLevel(score) && getNextLevel(score)?.score
  const reached = Math.min(end, next ?? end)
  return {
    from: getBarWidth(score),
    to: getBarWidth(reached, score),
    score: reached,
    isLevelUp: reached === next,
  }
}
