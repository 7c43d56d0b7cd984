import type { Texture } from 'pixi.js'
import type { Rect } from '../node/geometry.ts'
import { CanvasPicture } from './canvasPicture.ts'
import { type FigureWidths, figureWidths } from './measure.ts'
import { write } from './pen.ts'
import { baselineShare, fontOf, lineShare, type TextStyle } from './style.ts'

/** Every figure of one style, written once side by side; a changed number then only picks others. */
export interface FigureSheet {
  /** Below the top of a line. */
  readonly baseline: number
  texture: Texture
  /** Where each figure stands, in pixels. */
  cells: ReadonlyMap<string, Rect>
  widths: FigureWidths
  /** From a figure's place to the corner of its cell, in units. */
  margin: number
  /** Pixels a unit. */
  sharpness: number
}

/** A font that arrives late brings new widths, and so new sheets. */
const sheets = new WeakMap<FigureWidths, Map<string, FigureSheet>>()
/** Larger figures change rarely, and their sheets would be large. */
const largestSize = 132
/** In pixels; all figures of that size fill a sheet as wide as any device can draw. */
const sharpestSize = 200

export function hasFigures({ fontSize, underline }: TextStyle): boolean {
  return fontSize <= largestSize && !underline
}

export function figureSheet(style: TextStyle, wanted: number): FigureSheet {
  const sharpness = Math.min(wanted, sharpestSize / style.fontSize)
  const font = fontOf(style)
  const widths = figureWidths(font)
  const known = sheets.get(widths) ?? new Map<string, FigureSheet>()
  sheets.set(widths, known)
  const key = [style.stroke && style.color, style.stroke, style.strokeColor, sharpness].join()
  const sheet = known.get(key) ?? writeSheet(style, font, widths, sharpness)
  known.set(key, sheet)
  return sheet
}

/** Figures without an outline are white in the sheet and coloured when drawn. */
export function figureTint({ stroke, color }: TextStyle): string {
  return stroke > 0 ? '#ffffff' : color
}

function writeSheet(style: TextStyle, font: string, widths: FigureWidths, sharpness: number): FigureSheet {
  const look = style.stroke > 0 ? style : { ...style, color: '#ffffff' }
  const margin = Math.ceil(style.stroke + style.fontSize / 8)
  const height = Math.ceil((style.fontSize * lineShare + margin * 2) * sharpness)
  const cells = new Map<string, Rect>()
  let x = 0
  for (const [figure, width] of widths) {
    const wide = Math.ceil((width + margin * 2) * sharpness)
    cells.set(figure, { x, y: 0, width: wide, height })
    x += wide
  }
  const picture = new CanvasPicture()
  picture.paint(font, x, height, pen => {
    for (const [figure, cell] of cells) {
      pen.setTransform(sharpness, 0, 0, sharpness, cell.x, 0)
      write(pen, { text: figure, x: margin, y: margin, width: 0 }, look)
    }
  })
  return {
    texture: picture.texture,
    cells,
    widths,
    margin,
    baseline: style.fontSize * baselineShare,
    sharpness,
  }
}
