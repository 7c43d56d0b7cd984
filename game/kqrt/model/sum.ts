/** A sum that is read at sight: its text, and where and how fast it moves. */

import { thousandBitSeparator } from '#common/numbers'
import { expressionOf, isRunningSum } from '#shared/operands'
import type { ContestQuestion } from './records.ts'

export interface SumText {
  text: string
  /** One item under the other, with a line under the last. */
  isColumn: boolean
  /** Neither an addition nor a subtraction: it is written larger. */
  isExpression: boolean
}

export function sumText({ t, qa }: Pick<ContestQuestion, 't' | 'qa'>, isHorizontal: boolean): SumText {
  const items = qa.map(item => thousandBitSeparator(item))
  const isExpression = !isRunningSum({ t })
  const isColumn = !isExpression && !isHorizontal
  if (isColumn) return { text: items.join('\n'), isColumn, isExpression }
  const text =
    isExpression && !t.includes('compare')
      ? `${expressionOf({ qa })} =`
      : items.map((item, k) => (k && !item.includes('-') ? `+${item}` : item)).join('')
  return { text, isColumn, isExpression }
}

export const spaced = (text: string): string => text.replace(/[+\-×÷]/g, '\u00a0$&\u00a0')

/** The lines of a spaced row. Each but the first begins with an operator, so no number is ever cut. */
export function breakRow(row: string, fits: (line: string) => boolean): string[] {
  const lines: string[] = []
  for (const piece of row.split(/(?=\u00a0[+\-×÷])/)) {
    const longer = lines.at(-1) + piece
    if (lines.length && fits(longer)) lines[lines.length - 1] = longer
    else lines.push(piece.trimStart())
  }
  return lines
}

interface Size {
  width: number
  height: number
}

/** Where a view shows its sum. */
export interface SumArea extends Size {
  /** Kept free at the right, for the keypad. */
  paddingRight: number
  /** Where a moving row sets off, and the width of which its speed is a share. */
  row: { x: number; middle: number; band: number }
  /** The middle of a rising column. */
  columnMiddle: number
  /**
   * What stands still has its middle here, is shrunk when it needs more than the width with `beside`, and is never
   * wider than `most`.
   */
  still: { middle: number; width: number; beside: number; most: number }
  /**
   * The box in which a row that stands still is broken into lines, when it is wider than the box or than `from`. It
   * begins under the title unless it has a `top` of its own.
   */
  lines: { x: number; width: number; from?: number; top?: number }
}

/** All that the keypad leaves of a view. */
export function bandArea(width: number, height: number, paddingRight: number): SumArea {
  const band = width - paddingRight
  return {
    width,
    height,
    paddingRight,
    row: { x: band, middle: height / 2, band },
    columnMiddle: band / 2,
    // The keypad stands off the screen's edge.
    still: { middle: band / 2, width, beside: paddingRight, most: band - 2 * margin.width },
    lines: { x: 40, width: band - 80 },
  }
}

/** Kept free beside a sum, and above and below it. */
const margin = { width: 50, height: 560 }

const scaleToFit = (area: SumArea, sum: Size, scale: number): number =>
  Math.min(1, scale, area.height / (sum.height + margin.height))

export function stillScale(area: SumArea, sum: Size): number {
  const { width, beside, most } = area.still
  // The first alone would leave the ends of a very long expression off the screen and under the keys.
  return scaleToFit(area, sum, Math.min(width / (beside + sum.width + margin.width), most / sum.width))
}

/** The exam's title and clock stand above it. */
const headerHeight = 142

/** A sum for the abacus is as large as the keypad and the header allow, up to half as large again. */
export const largeScale = ({ width, height, paddingRight }: SumArea, sum: Size): number =>
  Math.min(1.5, (height - headerHeight - 50) / sum.height, (width - paddingRight - 100) / sum.width)

/** The top of such a sum: in the middle, or right under the header. */
export const largeTop = ({ height }: SumArea, sumHeight: number): number =>
  Math.max((height - sumHeight) / 2, headerHeight)

/** A product that moves is to be seen whole. */
export function productScale(area: SumArea, sum: Size): number {
  const share = area.width / (area.paddingRight + sum.width + margin.width)
  return scaleToFit(area, sum, share < 1 ? share / 1.2 : 1)
}

export const isProduct = ({ t, qa }: Pick<ContestQuestion, 't' | 'qa'>): boolean =>
  (t === 'multiply' || t === 'decimal_multiply') && qa.length > 1

export interface SumPace {
  /** Percent of the way across that is gone in a second; where it is no number, `time` holds. -1 stands still. */
  speed: number | string | undefined
  time: number
  isHorizontal: boolean
}

/** Milliseconds of the whole move, or -1. A view that `slowsColumns` gives a tall one more time at any speed. */
export function moveTime(pace: SumPace, area: SumArea, sum: Size, slowsColumns: boolean): number {
  const { speed, time, isHorizontal } = pace
  const isBySpeed = typeof speed === 'number'
  // Without any speed it would never come into sight.
  if (isBySpeed ? speed <= 0 : time === -1) return -1
  const ways = isHorizontal ? 1 + sum.width / area.row.band : 1 + sum.height / area.height
  const ms = isBySpeed ? (ways * 100_000) / speed : time
  return !isHorizontal && (slowsColumns || !isBySpeed) ? ms * ways : ms
}
