import { randomInt } from '#common/numbers'
import { pick } from '#common/random'
import type { Label } from '#stage'

export interface FlickerLook {
  colors: readonly string[]
  /** A digit that changes its size takes one from this to 50 above it. */
  smallest: number
}

export const anyDigit = (): string => String(randomInt(9))
export const anyColor = ({ colors }: FlickerLook): string => pick(colors)

/** Gives a cell another digit or colour for good, or for a moment another size, a paler look or none. */
export function flicker(cell: Label, look: FlickerLook): void {
  const draw = Math.random()
  // Another size by scale, so that no digit has to be written anew.
  const scale = draw > 0.75 && draw <= 0.85 ? (look.smallest + 50 * Math.random()) / cell.fontSize : 1
  const alpha = draw > 0.85 ? 0.5 + 0.3 * Math.random() : 1
  if (scale !== cell.scaleX) cell.scaleX = cell.scaleY = scale
  // Hidden by its opacity, which costs the renderer nothing.
  cell.alpha = draw > 0.95 ? 0 : alpha
  if (draw <= 0.6) cell.text = anyDigit()
  else if (draw <= 0.75) cell.color = anyColor(look)
}
