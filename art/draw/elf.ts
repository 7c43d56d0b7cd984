/*
 * Draws the elf by giving person one fixed look, so that only the pose varies. Ears and cap
 * together form the hat, which person paints over the face and scales and tilts with the head.
 */
import { palette } from './colour.ts'
import { type PersonLook, type PersonPose, person, skin } from './person.ts'
import { circle, down, path, stroke } from './svg.ts'

/**
 * Side is -1 or 1 and mirrors the ear about 16, the middle of the head.
 */
const ear = (side: number): string =>
  path(
    `M${16 + side * 11.2} 15Q${16 + side * 17} 11.6 ${16 + side * 17.4} 9.8Q${16 + side * 17} 18.6 ${16 + side * 11.4} 20Z`,
    skin,
    {
      stroke: '#e5af93',
      'stroke-width': 0.5,
    },
  )

const cap = [
  path(
    'M4 11.8Q5 -1 16 -4Q25 -6 31 1.8Q28.8 1.4 27.6 2.4Q30 7 28.2 11.8Q16 6.6 4 11.8Z',
    down('#6fd07d', '#2f9a4c'),
  ),
  circle(31, 2.8, 2.3, palette.gold),
  stroke('M4 11.8Q16 6.8 28 11.8', palette.cream, 2.4),
].join('')

/** The small elf that keeps children company, on the start screen and in the games. */
const look: PersonLook = {
  head: 'boy-light',
  recolour: { '#212121': '#8a4f24' },
  clothes: palette.leaf,
  trousers: '#2a6f8f',
  shoes: '#8a5a2b',
  belt: palette.gold,
  hat: ear(-1) + ear(1) + cap,
}

export const elf = (pose: PersonPose = {}): string => person(look, pose)
