/*
 * Builds parts of a landscape as SVG text, joining simple shapes from back to front, since later
 * ones cover earlier ones. The plants grow from about 0, 0 into negative y, so a caller moves
 * their foot to the ground; the hill takes the picture's own measures.
 */
import { clear, darker, lighter } from './colour.ts'
import { at, circle, down, ellipse, path, rect, stroke } from './svg.ts'

/** A soft round cloud, 200 wide round its middle. */
export const cloud = (colour = '#ffffff'): string =>
  [
    path('M-96 34Q-112 0 -72 -8Q-64 -48 -24 -42Q6 -74 40 -42Q84 -46 84 -8Q110 2 94 34Z', colour),
    path('M-96 34Q-104 18 -92 8Q-40 26 94 34Z', clear('#b9dcf2', 0.55)),
  ].join('')

/** A round tree, its foot on 0, 0, 200 high. */
export const tree = (leaves = '#57b368'): string =>
  [
    rect(-10, -80, 20, 80, 6, '#8a5a2b'),
    circle(-34, -104, 44, darker(leaves, 0.14)),
    circle(36, -100, 42, darker(leaves, 0.14)),
    circle(0, -138, 56, down(lighter(leaves, 0.25), leaves)),
  ].join('')

/** A hill across the whole width, its top near `y`. */
export function hill(width: number, y: number, height: number, colour: string, shift = 0): string {
  // S mirrors the control point before the middle, so both halves join without a kink; a positive
  // `shift` lowers the left crest and raises the right.
  const d = `M0 ${y + 60}C${width * 0.2} ${y - 50 + shift} ${width * 0.34} ${y - 20} ${width * 0.5} ${y + 20}S${width * 0.84} ${y - 60 - shift} ${width} ${y + 30}V${height}H0Z`
  return path(d, down(lighter(colour, 0.2), colour))
}

export const flower = (colour: string): string =>
  [
    stroke('M0 0V-18', '#3d9650', 4),
    ...[0, 72, 144, 216, 288].map(turn => at(0, -26, ellipse(0, -7, 5, 7, colour), { turn })),
    circle(0, -26, 4.5, '#ffdf6b'),
  ].join('')

export const bush = (colour = '#4aa45c'): string =>
  circle(-26, -16, 24, darker(colour, 0.1)) +
  circle(26, -14, 22, darker(colour, 0.1)) +
  circle(0, -24, 30, colour)
