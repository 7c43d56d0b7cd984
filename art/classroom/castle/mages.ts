/*
 * Draws two busts for the role cards, each from a look and a staff handed to portrait, and packs
 * each picture in an atlas of its own. It also exports the crystal that tips the ice staff.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { figure } from '../../draw/emoji.ts'
import type { PersonLook } from '../../draw/person.ts'
import { at, down, path, stroke } from '../../draw/svg.ts'
import { packed, picture } from '../../picture.ts'
import { portrait } from './role.ts'

const { gold, darkWood } = palette

/** A pointed crystal, 80 high round its middle. */
export function crystal(colour: string): string {
  // The second path lays translucent white over the left part, which gives the crystal a lit side.
  return [
    path('M0 -42L18 -14L13 24L0 42L-13 24L-18 -14Z', down(lighter(colour, 0.6), colour), {
      stroke: darker(colour, 0.3),
      'stroke-width': 3.5,
      'stroke-linejoin': 'round',
    }),
    path('M0 -42L4 -10L0 42L-13 24L-18 -14Z', clear('#ffffff', 0.4)),
  ].join('')
}

const fireMage: PersonLook = { head: 'woman-red-hair-light', clothes: '#b8322a', robe: true, belt: gold }
/**
 * At scale 2.9 a figure of 32 is about 93 wide, so -46 centres the flame on the staff.
 */
const fireStaff = stroke('M0 70V-70', darkWood, 13) + at(-46, -156, figure('fire'), { scale: 2.9 })
const iceMage: PersonLook = {
  head: 'person-white-hair-light',
  clothes: '#3f7fc9',
  robe: true,
  belt: '#dff4ff',
  hat: path('M2.4 24Q-0.4 1.4 16 0.4T29.6 24L26.6 16Q26 6.4 16 6.4T5.4 16Z', down('#6fb0ee', '#2c63a8')),
}
/**
 * The crystal is drawn round its middle, so it needs no shift sideways; its lower tip at -62
 * overlaps the staff's end at -70.
 */
const iceStaff = stroke('M0 70V-70', '#5f7fa5', 13) + at(0, -104, crystal('#9fe4ff'), { scale: 1 })

const fire = 'img/game/role/fireMage'
const ice = 'img/game/role/IceMage'

/** On the board the mages are their magic circles; only the cards show them. */
export const magePictures = [
  ...packed(fire, picture(`${fire}/avatar.png`, 110, 100, portrait(fireMage, fireStaff))),
  ...packed(ice, picture(`${ice}/avatar.png`, 110, 100, portrait(iceMage, iceStaff))),
]
