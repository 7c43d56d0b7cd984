/*
 * Checks the description of packed pictures and cuts single ones out of a loaded sheet texture.
 */
import { Rectangle, Texture } from 'pixi.js'
import { isRecord } from '#common/read'

type Frame = [
  sheet: number,
  x: number,
  y: number,
  width: number,
  height: number,
  offsetX: number,
  offsetY: number,
  sourceWidth: number,
  sourceHeight: number,
]

/** Several pictures packed on common sheets, named by their plain paths. */
export interface Atlas {
  sheets: string[]
  frames: Record<string, Frame>
}

export function isAtlas(value: unknown): value is Atlas {
  return (
    isRecord(value) &&
    Array.isArray(value.sheets) &&
    value.sheets.every(sheet => typeof sheet === 'string') &&
    isRecord(value.frames) &&
    Object.values(value.frames).every(isFrame)
  )
}

/**
 * Checks the count and type of the nine parts, not their ranges.
 */
function isFrame(value: unknown): value is Frame {
  return Array.isArray(value) && value.length === 9 && value.every(part => typeof part === 'number')
}

/** The frame's picture, its transparent border included that the sheet leaves out. */
export function cutFrame(sheet: Texture, frame: Frame): Texture {
  // The sheet's index is skipped because the caller has already picked the sheet.
  const [, x, y, width, height, offsetX, offsetY, sourceWidth, sourceHeight] = frame
  // Shares the sheet's source instead of copying pixels. A 10 by 10 cut with offset 5, 8 and
  // source size 20 by 30 measures 20 by 30 and draws from 5, 8.
  return new Texture({
    source: sheet.source,
    frame: new Rectangle(x, y, width, height),
    orig: new Rectangle(0, 0, sourceWidth, sourceHeight),
    trim: new Rectangle(offsetX, offsetY, width, height),
  })
}
