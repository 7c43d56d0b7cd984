/*
 * Draws abacus beads and a whole abacus that shows a number. One outline serves the solid bead,
 * where it both clips the shading and carries the rim, and the dashed empty place. The abacus
 * draws a single bead, scales it to fit, and repeats it on each rod at heights that follow from
 * the digit.
 */
import { clear, darker, lighter } from './colour.ts'
import { at, circle, clipped, down, path, range, rect, stroke } from './svg.ts'

/** Outline of an abacus bead seen from the side: two cones joined at a ridge. */
function outline(w: number, h: number, inset = 0): string {
  const [l, r, t, b, m] = [inset, w - inset, inset, h - inset, h / 2]
  // The top and bottom are flat from 0.31 to 0.69 of the width, and soft sets how far the corners
  // are rounded off.
  const [flat, soft] = [w * 0.31, h * 0.04]
  return [
    `M${l + 1} ${m - soft * 0.5}Q${l} ${m} ${l + 1} ${m + soft * 0.5}`,
    `L${flat - soft} ${b - soft * 0.6}Q${flat} ${b} ${flat + soft * 1.6} ${b}`,
    `H${w - flat - soft * 1.6}Q${w - flat} ${b} ${w - flat + soft} ${b - soft * 0.6}`,
    `L${r - 1} ${m + soft * 0.5}Q${r} ${m} ${r - 1} ${m - soft * 0.5}`,
    `L${w - flat + soft} ${t + soft * 0.6}Q${w - flat} ${t} ${w - flat - soft * 1.6} ${t}`,
    `H${flat + soft * 1.6}Q${flat} ${t} ${flat - soft} ${t + soft * 0.6}Z`,
  ].join('')
}

export function bead(w: number, h: number, colour: string, rim = darker(colour, 0.45)): string {
  // Light and shade run along the cones, from the hole to the ridge.
  const facet = (from: number, to: number, fill: string): string => {
    // A share of the width is mapped twice, onto the narrow flat end and onto the full ridge, so a
    // band spreads towards the middle. For width 196, share 0.16 lies at about 73 on the flat end
    // and at 31 on the ridge.
    const [hole, ridge] = [(part: number) => w * (0.31 + 0.38 * part), (part: number) => w * part]
    return path(
      `M${hole(from)} 0H${hole(to)}L${ridge(to)} ${h / 2}L${hole(to)} ${h}H${hole(from)}L${ridge(from)} ${h / 2}Z`,
      fill,
    )
  }
  const inside = [
    rect(0, 0, w, h / 2, 0, down(lighter(colour, 0.12), lighter(colour, 0.22))),
    rect(0, h / 2, w, h / 2, 0, down(darker(colour, 0.06), darker(colour, 0.2))),
    facet(0.16, 0.42, clear('#ffffff', 0.14)),
    facet(0.23, 0.33, clear('#ffffff', 0.2)),
    facet(0.72, 1.1, clear(rim, 0.14)),
    rect(0, h * 0.49, w, h * 0.02, 0, lighter(colour, 0.4)),
  ]
  // The facets run past the bead and need the clip. The rim is drawn after it, or half its width
  // would be cut away; the inset of 2 keeps that line of 4 within the given size.
  return clipped('bead', path(outline(w, h, 2), '#000'), inside.join('')) + stroke(outline(w, h, 2), rim, 4)
}

/** The place of a bead that is not set. */
export const emptyBead = (w: number, h: number, colour: string): string =>
  path(outline(w, h, 4), clear(colour, 0.12)) +
  stroke(outline(w, h, 4), clear(colour, 0.75), 4, { 'stroke-dasharray': '13 10' })

interface Frame {
  width: number
  height: number
  /** The number that the beads show, one rod a digit. */
  digits: number[]
  wood: string
  bead: string
  rod?: string
}

/** A whole abacus with one bead above and four below the bar. */
export function abacus({
  width,
  height,
  digits,
  wood,
  bead: colour,
  rod = lighter(wood, 0.45),
}: Frame): string {
  const border = height * 0.07
  const bar = height * 0.325
  const gap = (width - 2 * border) / digits.length
  // Below the bar, four beads and a gap of 1.1 take 5.1 bead heights. Dividing the room by 5.2
  // leaves a tenth of a bead free above the lower frame.
  const [beadWidth, beadHeight] = [gap * 0.86, (height - bar - border * 1.8) / 5.2]
  const small = at(0, 0, bead(196, 105, colour), { scaleX: beadWidth / 196, scaleY: beadHeight / 105 })
  const rods = digits.map((digit, i) => {
    const x = border + gap * (i + 0.5)
    // Digits are expected from 0 to 9: 7 sets the upper bead, which counts five, and two lower
    // ones.
    const [upper, lower] = [digit >= 5, digit % 5]
    const top = upper ? bar - beadHeight : border * 1.2
    // Set beads are pushed up to the bar and the others stay 1.1 bead heights further down. For 7
    // the four offsets are 0, 1, 3.1 and 4.1.
    const below = range(4).map(n => bar + border * 0.8 + (n + (n < lower ? 0 : 1.1)) * beadHeight)
    return [
      rect(x - gap * 0.05, border, gap * 0.1, height - 2 * border, 0, rod),
      ...[top, ...below].map(y => at(x - beadWidth / 2, y, small)),
    ].join('')
  })
  // The inner rectangle is a hole under the even-odd rule. The frame is painted after the rods and
  // the bar, so it covers their ends.
  const frame = `M0 0H${width}V${height}H0ZM${border} ${border}V${height - border}H${width - border}V${border}Z`
  return [
    ...rods,
    rect(border * 0.5, bar, width - border, border * 0.8, 2, down(lighter(wood, 0.3), wood)),
    ...digits.map((_, i) =>
      i % 3 === 0 ? circle(border + gap * (i + 0.5), bar + border * 0.4, border * 0.16, '#ffffff') : '',
    ),
    path(frame, down(lighter(wood, 0.25), wood, darker(wood, 0.15)), {
      'fill-rule': 'evenodd',
      stroke: wood,
      'stroke-width': border * 0.4,
      'stroke-linejoin': 'round',
    }),
  ].join('')
}
