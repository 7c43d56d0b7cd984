import type { Label } from '#stage'
import { textWidth } from '#stage/text/measure'
import { fontOf, plainStyle } from '#stage/text/style'

/** How wide a text would be in the font of a node. */
export function widthIn(
  { font, fontSize, bold }: Pick<Label, 'font' | 'fontSize' | 'bold'>,
  text: string,
): number {
  return textWidth(text, fontOf({ ...plainStyle, font, fontSize, bold }))
}

/** The first size from `largest` down that fits; nothing when none does. */
export function firstFitting(largest: number, fits: (size: number) => boolean): number | undefined {
  for (let size = largest; size > 0; size--) if (fits(size)) return size
  return undefined
}

/** `largest` for a text that fits a cell; else a size that leaves it a little room. */
export function cellFontSize(
  like: Pick<Label, 'font' | 'bold'>,
  text: string,
  largest: number,
  width: number,
): number {
  const { font, bold } = like
  const size = firstFitting(largest, fontSize => widthIn({ font, bold, fontSize }, text) <= width) ?? largest
  return size === largest ? size : Math.max(1, size - 2)
}
