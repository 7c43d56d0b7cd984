/** Where the runners start, and how far a right answer takes them. */
export const startPoint = { x: 218, y: 640 }
export const playerStep = 200
/** The lanes reach so far above and below the start point. */
export const floatY = 340
/** Whoever has answered everything runs on so far behind the line. */
const runOut = 500
const longestMove = 10_000

/** Few runners keep to the middle of the track; five and more spread over all of it. */
export function laneY(lane: number, count: number): number {
  const top = startPoint.y - floatY
  if (count >= 5) return top + (lane * 2 * floatY) / (count - 1)
  const slots = count === 1 ? [2] : count === 2 ? [1, 3] : [1, 2, 3, 4]
  return top + (slots[lane] * floatY) / 2
}

export const xAfter = (right: number, total: number): number =>
  startPoint.x + playerStep * right + (right >= total ? runOut : 0)

/** Milliseconds of a move: the nearer the finish, the more of a sprint. */
export const moveTime = (right: number, total: number): number =>
  total <= 0 || total - right > 5 ? longestMove : 1000 * Math.max(1, total - right)

/** A runner's way to its target: it speeds up for half of the time, and slows down for the other. */
export class RunnerMotion {
  x: number
  targetX: number
  /** Pixels a second: now, at the start of the move, and at half time. */
  vx = 0
  v0 = 0
  v2 = 0
  /** How the speed changes in either half. */
  a1 = 0
  a2 = 0
  /** Milliseconds; a duration of 0: it stands. */
  duration = 0
  elapsed = 0
  globalDuration = longestMove

  constructor(public startX: number) {
    this.x = this.targetX = startX
  }

  /** Sets off from where it is, and as fast as it is. */
  plan(targetX: number, duration: number): void {
    const half = duration / 2000
    this.startX = this.x
    this.targetX = targetX
    this.v0 = this.vx
    this.v2 = (targetX - this.x) / half - this.v0 / 2
    this.a1 = (this.v2 - this.v0) / half
    this.a2 = -this.v2 / half
    this.duration = this.globalDuration = duration
    this.elapsed = 0
  }

  advance(ms: number): void {
    this.elapsed += ms
    if (this.elapsed >= this.duration) {
      this.x = this.targetX
      this.vx = this.duration = this.elapsed = 0
      return
    }
    const { v0, v2, a1, a2 } = this
    const first = Math.min(this.elapsed, this.duration / 2) / 1000
    const second = this.elapsed / 1000 - first
    this.x = this.startX + v0 * first + (a1 * first ** 2) / 2 + v2 * second + (a2 * second ** 2) / 2
    this.vx = v0 + a1 * first + a2 * second
  }
}
