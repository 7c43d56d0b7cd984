/** Where a flashed number appears when it is meant to be hard to read. */

import type { Random } from '#common/random'
import type { Point, Rect } from '#stage'

export type Size = Pick<Rect, 'width' | 'height'>

export interface Flight {
  from: Point
  to: Point
}

/** The room that so many characters get. */
export const boxOf = (length: number, fontSize: number): Size => ({
  width: Math.ceil(0.6 * fontSize * length),
  height: fontSize,
})

const signed = (value: number, random: Random): number => (random() < 0.5 ? value : -value)
const raisedOrLowered = (value: number, least: number, most: number): number =>
  value < least ? least : Math.min(value, most)
const middleOf = (box: Size, view: Size): Point => ({
  x: (view.width - box.width) / 2,
  y: (view.height - box.height) / 2,
})

export function randomSpot(box: Size, view: Size, random: Random = Math.random): Point {
  const [freeX, freeY] = [view.width - box.width, view.height - box.height]
  const within = (value: number, free: number) => Math.min(Math.max(value, 250), free - 250)
  return {
    x: within(Math.ceil(freeX * random()), freeX),
    y: within(100 + Math.ceil((freeY - 100) * random()), freeY),
  }
}

/** From near the middle outwards. */
export function innerFlight(box: Size, view: Size, random: Random = Math.random): Flight {
  const middle = middleOf(box, view)
  const from = { x: middle.x + signed(300 * random(), random), y: middle.y + signed(200 * random(), random) }
  const x = from.x + signed(200 + 350 * random(), random)
  const y = from.y + signed(200 + 300 * random(), random)
  return {
    from,
    to: {
      x: raisedOrLowered(x, 50, view.width - box.width - 50),
      y: raisedOrLowered(y, 75, view.height - box.height - 90),
    },
  }
}

/** From outside a corner to near the middle. */
export function outerFlight(box: Size, view: Size, random: Random = Math.random): Flight {
  const middle = middleOf(box, view)
  const band = random() < 0.5 ? 0 : view.height - 300
  return {
    from: { y: band + 300 * random(), x: random() < 0.5 ? view.width : -box.width },
    to: {
      x: Math.min(Math.max(middle.x + signed(300 * random(), random), 10), view.width - box.width),
      y: middle.y + (random() < 0.7 ? -300 : 150) * random(),
    },
  }
}

/** The columns and rows that spell a number in a grid; none for a number that the grid can't hold. */
export function cellsFor(
  digits: string,
  columns: number,
  rows: number,
  random: Random = Math.random,
): Point[] {
  const { length } = digits
  if (digits.includes('.') || length > Math.min(12, columns)) return []
  const isRow = digits.startsWith('-') || length > 4 || random() < 0.5
  const x = Math.floor(random() * (isRow ? columns - length : columns))
  const y = Math.floor(random() * (isRow ? rows : rows - length))
  return Array.from({ length }, (_, k) => (isRow ? { x: x + k, y } : { x, y: y + k }))
}
