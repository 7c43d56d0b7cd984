/*
 * Draws marks, arrows, stars, hearts and discs as SVG text, stacking darker, plain and lighter
 * shapes so that they look raised. The ticks and crosses turn fractions of their size into a line,
 * which is then drawn once for the flat forms or in several layers for the fat ones. Colours go
 * into gradient names through `down`, so they have to be written with a leading #.
 */
import { darker, lighter, palette } from './colour.ts'
import { at, circle, down, path, range, stroke, tag } from './svg.ts'

/** Signs are centred on 0, 0 and as large as the number given; `at` puts them in their place. */

/** A fat line with a darker shade below and a white edge round it. */
function fat(d: string, colour: string, width: number, edge: number, edgeColour: string): string {
  // The edge is drawn at both heights so that it also surrounds the shade: a width of 20 drops it
  // by 2.4. An `edge` of 0 yields the number 0, which the filter takes out before it could end up
  // in the text.
  const drop = width * 0.12
  return [
    edge && stroke(d, edgeColour, width + 2 * edge),
    edge && at(0, drop, stroke(d, edgeColour, width + 2 * edge)),
    at(0, drop, stroke(d, darker(colour, 0.28), width)),
    stroke(d, colour, width),
    at(0, -width * 0.17, stroke(d, lighter(colour, 0.3), width * 0.28)),
  ]
    .filter(Boolean)
    .join('')
}

/**
 * Points are fractions of the size: with 100, [-0.34, 0.04] becomes "-34.00 4.00". Each result
 * starts with its own M, so several can be joined into one path.
 */
const line = (size: number, ...points: [number, number][]): string =>
  `M${points.map(([x, y]) => `${(x * size).toFixed(2)} ${(y * size).toFixed(2)}`).join('L')}`

interface Edge {
  edge?: number
  edgeColour?: string
}

export function tick(
  size: number,
  colour: string = palette.leaf,
  { edge = 0, edgeColour = '#ffffff' }: Edge = {},
): string {
  return fat(line(size, [-0.34, 0.04], [-0.1, 0.27], [0.35, -0.26]), colour, size * 0.21, edge, edgeColour)
}

export function cross(
  size: number,
  colour: string = palette.berry,
  { edge = 0, edgeColour = '#ffffff' }: Edge = {},
): string {
  // Both bars share one path, so each layer is finished for the whole cross before the next; drawn
  // apart, the second bar's shade would lie over the first bar.
  const d = line(size, [-0.27, -0.27], [0.27, 0.27]) + line(size, [0.27, -0.27], [-0.27, 0.27])
  return fat(d, colour, size * 0.21, edge, edgeColour)
}

/** The flat forms, for small sizes. */
export const plainTick = (size: number, colour: string, width = 0.2): string =>
  stroke(line(size, [-0.36, 0.02], [-0.1, 0.28], [0.36, -0.26]), colour, size * width)

export const plainCross = (size: number, colour: string, width = 0.2): string =>
  stroke(line(size, [-0.3, -0.3], [0.3, 0.3]) + line(size, [0.3, -0.3], [-0.3, 0.3]), colour, size * width)

/** A fat arrow pointing up, `height` high; turn it for the other ways. */
export function arrow(width: number, height: number, colour: string, edgeColour = '', edge = 0): string {
  const [w, h, stem] = [width / 2, height / 2, width * 0.2]
  // The head takes 62 % of the width, but at most 55 % of the height, so that a low arrow keeps a
  // stem: 100 by 200 puts the neck at -100 + 62 = -38, 100 by 60 at -30 + 33 = 3.
  const neck = -h + Math.min(height * 0.55, width * 0.62)
  const d = `M0 ${-h}L${w} ${neck}H${stem}V${h}H${-stem}V${neck}H${-w}Z`
  const join = { 'stroke-linejoin': 'round', 'stroke-width': width * 0.1 }
  return [
    edge ? path(d, edgeColour, { ...join, stroke: edgeColour, 'stroke-width': width * 0.1 + 2 * edge }) : '',
    path(d, down(lighter(colour, 0.3), colour, darker(colour, 0.12)), {
      ...join,
      stroke: darker(colour, 0.12),
    }),
  ].join('')
}

/** Corners of a star with `points` rays, outer radius 1 and the given inner radius. */
export function starPath(size: number, inner = 0.5, points = 5): string {
  // Even corners are outer, odd ones inner, and the quarter turn back makes the first point up:
  // size 10 with the defaults starts "0.00 -10.00", then "2.94 -4.05".
  const corners = range(points * 2).map(i => {
    const [angle, reach] = [(i * Math.PI) / points - Math.PI / 2, (i % 2 ? inner : 1) * size]
    return `${(Math.cos(angle) * reach).toFixed(2)} ${(Math.sin(angle) * reach).toFixed(2)}`
  })
  return `M${corners.join('L')}Z`
}

export function star(radius: number, colour: string = palette.gold, rim = darker(colour, 0.2)): string {
  // Round joins blunt the tips and add half the line's width to their reach: at radius 50 the rim
  // ends at 44 + 10 = 54 and the coloured star at 41 + 5.5 = 46.5.
  const soft = { 'stroke-linejoin': 'round', 'stroke-width': radius * 0.22 }
  return [
    path(starPath(radius * 0.88), rim, { ...soft, stroke: rim, 'stroke-width': radius * 0.4 }),
    path(starPath(radius * 0.82), down(lighter(colour, 0.4), colour), { ...soft, stroke: colour }),
  ].join('')
}

/** A small four-pointed glint. */
export const glint = (size: number, colour = '#ffffff'): string => path(starPath(size, 0.26, 4), colour)

/** A heart as wide as `size`. */
export function heart(size: number, colour: string, crack = ''): string {
  // Everything here is in units of about one heart, and the scale at the end enlarges lines and
  // offsets too: at size 100 the crack is 0.06 * 112 = 6.72 wide.
  const d = 'M0 .42C-.5 .08-.5-.4-.24-.42-.1-.43-.02-.34 0-.26 .02-.34 .1-.43 .24-.42 .5-.4 .5 .08 0 .42Z'
  const body = [
    tag('path', { d, fill: darker(colour, 0.3), transform: 'translate(0 .04)' }),
    tag('path', { d, fill: down(lighter(colour, 0.25), colour) }),
    tag('ellipse', {
      cx: -0.22,
      cy: -0.24,
      rx: 0.1,
      ry: 0.06,
      fill: '#ffffff',
      opacity: 0.65,
      transform: 'rotate(-35 -0.22 -0.24)',
    }),
    crack &&
      tag('path', {
        d: 'M.02-.3L-.07-.08 .07 .06-.02 .36',
        fill: 'none',
        stroke: crack,
        'stroke-width': 0.06,
        'stroke-linejoin': 'round',
      }),
  ]
  return at(0, 0, body.join(''), { scale: size * 1.12 })
}

/** A coin or a medal's disc. */
export function disc(radius: number, colour: string): string {
  // At radius 100 the shade reaches down to 100 and the face only to 91, which leaves a thick
  // lower rim. The inner face sits 4 lower than its dark ring, so the ring shows mostly at the top
  // and the middle looks sunk.
  return [
    circle(0, radius * 0.06, radius * 0.94, darker(colour, 0.4)),
    circle(0, -radius * 0.03, radius * 0.94, down(lighter(colour, 0.5), darker(colour, 0.1))),
    circle(0, -radius * 0.03, radius * 0.74, darker(colour, 0.18)),
    circle(0, radius * 0.01, radius * 0.72, down(colour, lighter(colour, 0.3))),
  ].join('')
}
