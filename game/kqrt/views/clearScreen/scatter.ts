import type { Point, Rect } from '#stage'

type Size = Pick<Rect, 'width' | 'height'>

/** Edges that touch count. */
export const isCollision = (
  ...[x1, y1, w1, h1, x2, y2, w2, h2]: [number, number, number, number, number, number, number, number]
): boolean => !(x1 + w1 < x2 || x2 + w2 < x1 || y1 + h1 < y2 || y2 + h2 < y1)

export const countScale = (width: number, height: number, maxWidth: number, maxHeight: number): number =>
  Math.min(1, maxWidth / width, maxHeight / height)

export const anySpot = (item: Size, area: Size): Point => ({
  x: Math.floor(Math.random() * (area.width - item.width)),
  y: Math.floor(Math.random() * (area.height - item.height)),
})

const passes = 20

/** In each pass every item tries another spot, and takes it if nothing lies there; so none ever overlap. */
export function scatter(items: readonly Rect[], area: Size, firstPass = 0): void {
  for (let pass = firstPass; pass < passes; pass++) {
    for (const item of items) {
      const { x, y } = anySpot(item, area)
      const hits = (other: Rect) =>
        isCollision(x, y, item.width, item.height, other.x, other.y, other.width, other.height)
      if (!items.some(hits)) Object.assign(item, { x, y })
    }
  }
}

/** Sends every item elsewhere in which a corner of another lies. Tells whether there was one. */
export function pushApart(items: readonly Rect[], area: Size): boolean {
  const isBetween = (start: number, length: number, otherStart: number, otherLength: number) =>
    [start, start + length].some(edge => edge > otherStart && edge < otherStart + otherLength)
  let hasMoved = false
  for (const { x, y, width, height } of items) {
    for (const other of items) {
      if (!isBetween(x, width, other.x, other.width) || !isBetween(y, height, other.y, other.height)) continue
      Object.assign(other, anySpot(other, area))
      hasMoved = true
    }
  }
  return hasMoved
}
