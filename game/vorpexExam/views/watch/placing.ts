import type { Rect } from '#stage'

/** The room for a question, from the ranking to the keypad and below the title; places count from its left edge. */
export interface Room {
  width: number
  top: number
  height: number
}

export interface Place {
  x: number
  y: number
  scale: number
}

/** Where a drawing stands still in the middle of the room, made smaller if need be; `ink` is what it covers. */
export function placeStill(ink: Rect, room: Room): Place {
  const scale = Math.min(1, room.width / ink.width, room.height / ink.height)
  return {
    scale,
    x: room.width / 2 - (ink.x + ink.width / 2) * scale,
    y: room.top + room.height / 2 - (ink.y + ink.height / 2) * scale,
  }
}

/** Where it begins to scroll, and where it ends: out of sight. */
export function placeScroll(
  ink: Rect,
  room: Room,
  stageHeight: number,
  isHorizontal: boolean,
): { from: Place; to: number } {
  const scale = Math.min(1, room.width / ink.width)
  const { x } = placeStill({ ...ink, height: 1 }, room)
  return isHorizontal
    ? { from: { scale, x, y: stageHeight / 2 - (ink.y + ink.height / 2) * scale }, to: -ink.x - ink.width }
    : { from: { scale, x, y: stageHeight }, to: -ink.y - ink.height }
}

/**
 * How long a drawing scrolls in all: `time` is what it needs for the way across the room, and at that pace its own
 * length comes on top.
 */
export const scrollTime = (time: number, way: number, length: number): number => time + (time / way) * length

/** A row may be broken at its signs, which stand apart then; never behind a bracket. */
export const spaced = (row: string): string =>
  row.replace(/(?<=[^(])\u00a0?([+\-×÷])\u00a0?/g, '\u00a0$1\u00a0')
