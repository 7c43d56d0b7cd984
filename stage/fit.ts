import type { Rect } from './node/geometry.ts'

export const stageHeight = 1080
/** Of a 4:3 screen; nothing is laid out for a narrower one. */
const leastWidth = 1440

/** The width of the stage that fills a window. Whoever holds a phone upright is about to turn it. */
export function widthFor(wide: number, high: number): number {
  return Math.max(leastWidth, Math.round((stageHeight * Math.max(wide, high)) / Math.min(wide, high)))
}

/** Where a stage of this width lies in a window, as large as it goes and in the middle; all in screen pixels. */
export function placeIn(window: { width: number; height: number }, stageWidth: number): Rect {
  const scale = Math.min(window.width / stageWidth, window.height / stageHeight)
  // A hairline beside the stage is only what rounding its width has left.
  const fill = (room: number, units: number) => {
    const length = Math.round(units * scale)
    return room - length > 2 ? length : room
  }
  const width = fill(window.width, stageWidth)
  const height = fill(window.height, stageHeight)
  return {
    x: Math.floor((window.width - width) / 2),
    y: Math.floor((window.height - height) / 2),
    width,
    height,
  }
}
