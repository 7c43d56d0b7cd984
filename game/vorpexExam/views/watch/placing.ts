import type { Rect } from '#stage'

/** The room for a question, from the ranking to the keypad; places count from its left edge. */
export interface Room {
  width: number
  height: number
  /** What titles take up at the upper edge. */
  top: number
  /** What stays free below a sum that stands still. */
  bottom: number
}

export interface Place {
  x: number
  y: number
  scale: number
}

/** Where a drawing stands still in the middle of the room, made smaller if need be; `ink` is what it covers. */
export function placeStill(ink: Rect, { width, height, top, bottom }: Room): Place {
  const scale = Math.min(1, width / ink.width, (height - top - bottom) / ink.height)
  const free = height - ink.height * scale
  return {
    scale,
    x: (width - ink.width * scale) / 2 - ink.x * scale,
    y: Math.max(top, Math.min(free / 2, free - bottom)) - ink.y * scale,
  }
}

/** A long row is broken into lines as wide as this box, which begins at `y`. */
export function rowBox({ width, height, top, bottom }: Room) {
  const y = Math.max(120, top)
  return { y, width: width - 30, height: height - y - bottom - 10 }
}

/** Where a row of several lines stands in its box. */
export function placeLines(textWidth: number, textHeight: number, room: Room): Place {
  const { y, width, height } = rowBox(room)
  const scale = textHeight > height ? (height - 50) / textHeight : 1
  return { scale, x: (width - textWidth * scale) / 2, y: y + (height - textHeight * scale) / 2 }
}

/** Where it begins to scroll, and where it ends: out of sight. */
export function placeScroll(ink: Rect, room: Room, isHorizontal: boolean): { from: Place; to: number } {
  const scale = Math.min(1, room.width / ink.width)
  const x = (room.width - ink.width * scale) / 2 - ink.x * scale
  return isHorizontal
    ? {
        from: { scale, x, y: (room.height - ink.height * scale) / 2 - ink.y * scale },
        to: -ink.x - ink.width,
      }
    : { from: { scale, x, y: room.height }, to: -ink.y - ink.height }
}

/** Size and place of a scrolling multiplication, which gets more air; it never reaches under the keys. */
export function fitProduct(
  ink: Rect,
  room: Room,
  viewWidth: number,
  left: number,
): Pick<Place, 'x' | 'scale'> {
  const needed = { width: viewWidth - room.width + ink.width, height: ink.height + 560 }
  const across = needed.width > viewWidth ? viewWidth / needed.width / 1.2 : 1
  const scale = Math.min(across, room.height / needed.height, room.width / ink.width)
  const width = ink.width * scale
  return { scale, x: Math.min((room.width + 50 + left - width) / 2, room.width - width) - ink.x * scale }
}

/**
 * How long a drawing scrolls in all: `time` is what it needs for the way across the room, and at that pace its own
 * length comes on top.
 */
export const getScrollTotalTime = (time: number, way: number, length: number): number =>
  time + (time / way) * length

/** A row may be broken at its signs, which stand apart then; never behind a bracket. */
export const addSpace = (row: string): string =>
  row.replace(/\u00a0?([+\-×÷])\u00a0?/g, (found, sign: string, at: number) =>
    at === 0 || row[at - 1] === '(' ? found : `\u00a0${sign}\u00a0`,
  )
