/** The eating is not drawn more often than this, in milliseconds. */
const shortestPeriod = 16

/** Two steps for each bite, and for each of two strides before the first. */
export function eatingPace(bites: number, time: number) {
  const steps = 2 * (bites + 2)
  const stepTime = time / steps
  return {
    steps,
    stepTime,
    period: Math.max(stepTime, shortestPeriod),
    stepsPerRun: Math.ceil(shortestPeriod / stepTime),
  }
}

/**
 * Where the creature's mouth is after so many steps, from the left edge of its meal with `left` as margin; negative
 * while it is on its way.
 */
export function mouthAfter(step: number, points: readonly number[], left: number): number {
  const bite = Math.floor(step / 2) - 3
  const stride = points.length > 1 ? points[1] - points[0] : points[0]
  return bite < 0 ? (bite + 1) * stride : points[bite] + left
}

/** What is gone after each bite: the text up to a digit, with a comma right behind it. */
export const eatenTexts = (text: string): string[] =>
  [...text.matchAll(/\d,?/g)].map(({ 0: bite, index = 0 }) => text.slice(0, index + bite.length))
