import type { Point } from '#stage'

export interface Level {
  /** Places down each column. */
  numHexagonsX: number
  /** Columns. */
  numHexagonsY: number
  /** Places that stay empty, counted from 1 down the columns. */
  delArr: readonly number[]
  /** Cells. */
  max: number
}

const level = (numHexagonsX: number, numHexagonsY: number, ...delArr: number[]): Level => ({
  numHexagonsX,
  numHexagonsY,
  delArr,
  max: numHexagonsX * numHexagonsY - delArr.length,
})

export const lvlConfig: readonly (Level | undefined)[] = [
  level(1, 4),
  level(3, 4, 3, 9, 11),
  level(3, 6, 3, 16),
  level(5, 9, 1, 2, 4, 5, 6, 7, 10, 11, 15, 16, 26, 31, 35, 36, 37, 40, 41, 42, 44, 45),
  level(4, 9),
  level(1, 4),
  level(3, 4, 3, 9, 10),
  level(3, 6, 9, 15),
  level(3, 6),
]

export interface Place extends Point {
  column: number
  slot: number
}

interface Size {
  width: number
  height: number
}

/** Where the cells stand, column by column; even columns lie half a cell lower. */
export function placesOf(
  { numHexagonsX: slots, numHexagonsY: columns, delArr }: Level,
  side: number,
): Place[] {
  return Array.from({ length: slots * columns }, (_, i) => {
    const [column, slot] = [Math.floor(i / slots), i % slots]
    const y = side * (1.5 * slot + (column % 2 === 0 ? 0.75 : 0))
    return { column, slot, x: (column * side * 3 * Math.sqrt(3)) / 4, y }
  }).filter((_, i) => !delArr.includes(i + 1))
}

const highest = 864

/** Scale and place that show a lattice of this size in the middle of the stage. */
export function fitted({ width, height }: Size, stage: Size): Point & { scaleX: number; scaleY: number } {
  let scale = Math.min(1, highest / height)
  while (width * scale > 0.9 * stage.width) scale *= 0.95
  return {
    scaleX: scale,
    scaleY: scale,
    x: (stage.width - width * scale) / 2,
    y: (stage.height - height * scale) / 2,
  }
}

/** Each number's place in the order of taps. By rank, so that numbers with gaps between them can be played too. */
export function orderNumbers(numbers: readonly number[], descending: boolean): number[] {
  const tapped = [...numbers.keys()].sort((a, b) => (numbers[a] - numbers[b]) * (descending ? -1 : 1))
  return numbers.map((_, i) => tapped.indexOf(i) + 1)
}

/** Whether a point lies in the flat-topped hexagon that fills a cell. */
export function isInHexagon({ x, y }: Point, { width, height }: Size): boolean {
  return Math.abs(x / width - 0.5) * 2 + Math.abs(y / height - 0.5) <= 1
}
