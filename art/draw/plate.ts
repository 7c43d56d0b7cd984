import { clear, darker, lighter } from './colour.ts'
import { down, path, rect } from './svg.ts'

interface Look {
  /** Radius of the corners. */
  r?: number
  /** Height of the darker lower edge on which it stands. */
  depth?: number
  /** Colour of a rim round the face. */
  rim?: string
  rimWidth?: number
  pressed?: boolean
}

/** A thing to press: a rounded face on a darker lower edge, lit from above. */
export function plate(width: number, height: number, colour: string, look: Look = {}): string {
  const {
    r = Math.min(width, height) * 0.22,
    depth = Math.max(3, height * 0.06),
    rim,
    rimWidth = 5,
    pressed,
  } = look
  const sunk = pressed ? depth * 0.7 : 0
  const face = { x: 1, y: 1 + sunk, w: width - 2, h: height - 2 - depth }
  const inner = rim ? rimWidth : 0
  return [
    rect(1, 1 + sunk, width - 2, height - 2 - sunk, r, darker(rim ?? colour, 0.34)),
    rim && rect(face.x, face.y, face.w, face.h, r, down(lighter(rim, 0.35), rim)),
    rect(
      face.x + inner,
      face.y + inner,
      face.w - 2 * inner,
      face.h - 2 * inner,
      r - inner * 0.8,
      faceOf(colour, pressed),
    ),
    gloss(face.x + inner, face.y + inner, face.w - 2 * inner, face.h - 2 * inner, r - inner * 0.8, pressed),
  ].join('')
}

const faceOf = (colour: string, pressed = false): string =>
  pressed ? down(darker(colour, 0.14), colour) : down(lighter(colour, 0.2), colour)

/** A soft band of light along the upper edge, between corners as round as the face's own. */
function gloss(x: number, y: number, w: number, h: number, r: number, pressed = false): string {
  const inset = Math.max(2, Math.min(w, h) * 0.035)
  const [left, right, top] = [x + inset, x + w - inset, y + inset]
  const bottom = top + Math.min(h * 0.46, 60)
  const corner = Math.max(0, Math.min(r, w / 2, h / 2) - inset)
  // A corner that reaches below the band is cut off there.
  const end = Math.min(top + corner, bottom)
  const side = corner - Math.sqrt(corner ** 2 - (top + corner - end) ** 2)
  const arc = `A${corner} ${corner} 0 0 1`
  return path(
    `M${left + side} ${bottom}V${end}${arc} ${left + corner} ${top}H${right - corner}${arc} ${right - side} ${end}V${bottom}Z`,
    down(clear('#ffffff', pressed ? 0.12 : 0.34), clear('#ffffff', 0)),
  )
}

/** A dark groove: ground of bars and counters. */
export function trough(width: number, height: number, colour: string, rim: string, r = height / 2): string {
  return [
    rect(0, 0, width, height, r, down(darker(rim, 0.15), lighter(rim, 0.3))),
    rect(4, 4, width - 8, height - 8, r - 4, down(darker(colour, 0.4), colour)),
  ].join('')
}
