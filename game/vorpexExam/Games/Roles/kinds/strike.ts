import type { Point } from '#stage'
import { groundDistance } from '../../flight.ts'

/** Where a striker shows up, and whether it faces left there. */
export interface TeleportTarget extends Point {
  needFlip: boolean
}

export interface StrikeProgress {
  hasFadedOut: boolean
  hasFadedIn: boolean
  hasDealtDamage: boolean
  /** Checks that found the figure on the frame of the check before. */
  errCount: number
}

export type StrikeSteps = Record<'fadeOut' | 'fadeIn' | 'blow', () => void>

/** The frames of the strike figure at which the steps are due. */
export const strikeFrames = { fadeOut: 3, fadeIn: 7, blow: 11 }

/** So many checks without a new frame end a strike. */
export const stallLimit = 100

/** Milliseconds of the way home. */
export const returnTime = 200

export const newProgress = (): StrikeProgress => ({
  hasFadedOut: false,
  hasFadedIn: false,
  hasDealtDamage: false,
  errCount: 0,
})

const order = [
  ['fadeOut', 'hasFadedOut'],
  ['fadeIn', 'hasFadedIn'],
  ['blow', 'hasDealtDamage'],
] as const

/** Runs the steps that are due at a frame and haven't run yet; without a frame, all that are left. */
export function advance(
  progress: StrikeProgress,
  steps: StrikeSteps,
  frame = Number.POSITIVE_INFINITY,
): void {
  for (const [step, done] of order) {
    if (progress[done] || frame < strikeFrames[step]) continue
    progress[done] = true
    steps[step]()
  }
}

/** Beside the monster on the striker's side, and a pixel lower, to draw in front of it. */
export function beside(monster: Point, fromX: number, gap: number): TeleportTarget {
  const needFlip = fromX > monster.x
  return { x: monster.x + (needFlip ? gap : -gap), y: monster.y + 1, needFlip }
}

export const onto = ({ x, y }: Point): TeleportTarget => ({ x, y, needFlip: false })

/** 30 pixels short of the monster, also if that means a step back. */
export function dashEnd(from: Point, monster: Point): Point {
  const way = groundDistance(from, monster)
  const share = way > 0 ? (way - 30) / way : 1
  return { x: from.x + (monster.x - from.x) * share, y: from.y + (monster.y - from.y) * share }
}

interface Paced {
  interval: number
  count: number
}

export const framesTime = (figure: Paced, frames: number): number => frames * (figure.interval || 50)

/** From the teleport to the figure's last frame but one. */
export const dashTime = (figure: Paced): number => framesTime(figure, Math.max(1, (figure.count || 20) - 8))
