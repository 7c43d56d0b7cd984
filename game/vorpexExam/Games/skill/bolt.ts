import type { Point } from '#stage'

/** The next state of the bolts' generator. */
export const nextState = (state: number): number => (Math.imul(1664525, state) + 1013904223) >>> 0

export interface Jag {
  segmentCount: number
  /** How far a bend may lie from the straight line. */
  jitterAmount: number
}

/** The corners of one strand between two ends; `draw` gives a number between two others. */
export function strand(
  from: Point,
  to: Point,
  { segmentCount, jitterAmount }: Jag,
  draw: (low: number, high: number) => number,
): Point[] {
  const [dx, dy] = [to.x - from.x, to.y - from.y]
  // Between ends that coincide nothing bends.
  const length = Math.hypot(dx, dy) || 1
  const [alongX, alongY] = [dx / length, dy / length]
  const bends = Array.from({ length: segmentCount - 1 }, (_, index) => {
    const share = (index + 1) / segmentCount
    const aside = draw(-jitterAmount, jitterAmount)
    const ahead = draw(-0.3 * jitterAmount, 0.3 * jitterAmount)
    return {
      x: from.x + dx * share - alongY * aside + alongX * ahead,
      y: from.y + dy * share + alongX * aside + alongY * ahead,
    }
  })
  return [from, ...bends, to]
}
