import type { PlacedLine } from './block.ts'
import { baselineShare, type TextStyle } from './style.ts'

export type Pen = CanvasRenderingContext2D

export function newPen(width = 1, height = 1): Pen {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const pen = canvas.getContext('2d', { willReadFrequently: true })
  if (!pen) throw new Error('The browser gives no canvas to write on')
  return pen
}

/** Gives letters the same widths at every size and in every company, so that widths add up. */
export function holdPen(pen: Pen, font: string): void {
  pen.font = font
  pen.fontKerning = 'none'
  pen.textRendering = 'geometricPrecision'
}

export function write(pen: Pen, { text, x, y, width }: PlacedLine, style: TextStyle): void {
  const { fontSize, stroke } = style
  const baseline = y + fontSize * baselineShare
  if (stroke > 0) {
    pen.lineJoin = 'round'
    // Half of the line lies under the letter.
    pen.lineWidth = stroke * 2
    pen.strokeStyle = style.strokeColor
    pen.strokeText(text, x, baseline)
  }
  pen.fillStyle = style.color
  pen.fillText(text, x, baseline)
  if (style.underline) pen.fillRect(x, baseline + fontSize * 0.1, width, Math.max(1, fontSize / 16))
}
