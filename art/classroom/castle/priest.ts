/*
 * Draws the priest waiting, rushing ahead with his charm and having it blow up, then plays these
 * rows of frames as three animations. charmPose puts the charm in his hand; the later pictures of
 * bang call stand directly, so there the charm is gone. The card portrait uses the same look.
 */
import { clear } from '../../draw/colour.ts'
import { figure } from '../../draw/emoji.ts'
import type { PersonPose } from '../../draw/person.ts'
import { at, circle, path, range, rect, round, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../../picture.ts'
import { foot, portrait, stand } from './role.ts'

const priest = {
  head: 'man-beard-light',
  clothes: '#f2b92f',
  robe: true,
  belt: '#8a3b1e',
  shoes: '#4a2a17',
  hat:
    path('M5 9Q7 -5 16 -5T27 9Q16 5 5 9Z', '#e0a21e') +
    stroke('M5 9Q16 5 27 9', '#8a3b1e', 1.8) +
    path('M16 -3.4L18 0L16 3.4L14 0Z', '#8a3b1e'),
}
/** What an exploding charm leaves on hat and cheeks. */
const soot = [
  [9, 17, 2.6],
  [22.6, 19.4, 2.9],
  [11.6, 21.6, 1.6],
  [20, 3, 2.6],
  [11, 1, 2.2],
  [24, 14.6, 1.5],
]
  .map(([x, y, r]) => circle(x, y, r, clear('#3f3a42', 0.75)))
  .join('')
/**
 * The glow is painted first, so it lies behind the paper.
 */
const charm = (lit = false): string =>
  (lit ? circle(0, -44, 62, round(clear('#fff3a8', 0.9), clear('#ffb52e', 0))) : '') +
  rect(-19, -80, 38, 84, 4, '#ffe98a', { stroke: '#c98a1c', 'stroke-width': 4 }) +
  stroke('M-8 -64H8M0 -64V-16M-10 -46H10M-9 -28Q0 -20 9 -28', '#d0312b', 5)

interface CharmPose extends PersonPose {
  /** The charm glows. */
  lit?: boolean
}

/**
 * Takes lit out, so that stand gets plain pose values. The pose is spread last and could replace
 * what he holds.
 */
const charmPose = ({ lit, ...pose }: CharmPose): string => stand(priest, { holds: charm(lit), ...pose })

/**
 * The soot is appended to the hat, so it shares the hat's grid and goes where the hat goes. The
 * spread makes a copy and leaves priest as it is.
 */
const sootyPriest = { ...priest, hat: priest.hat + soot }

/** He rushes to the right with the glowing charm. */
const rush: CharmPose[] = [
  { arms: [16, 80], sway: 0 },
  { arms: [10, 110], sway: -10, lean: -6, lit: true },
  { arms: [10, 130], sway: -16, lean: -10, lit: true },
  { arms: [-20, 100], sway: -26, lean: 12, lit: true },
  { arms: [-30, 92], sway: -32, lean: 18, lit: true },
  { arms: [-30, 86], sway: -34, lean: 22, lit: true },
  { arms: [-20, 84], sway: -28, lean: 22, lit: true, mood: 'shout' },
  { arms: [0, 80], sway: -14, lean: 12 },
  { arms: [14, 74], sway: -4, lean: 4 },
]

/**
 * Puffs climb by size and alternate sideways, each 3 smaller than the one below: four from 26 give
 * 26, 23, 20 and 17. Too many puffs for a small size would bring the radius to 0 or below.
 */
const smoke = (x: number, y: number, puffs: number, size: number): string =>
  range(puffs)
    .map(i => circle(x + (i % 2) * size * 1.3, y - i * size, size - i * 3, clear('#6a6470', 0.6)))
    .join('')

/** The charm goes off in his hand. */
const bang = [
  charmPose({ arms: [16, 96], lit: true }),
  stand(priest, { arms: [60, 100], mood: 'shout', lean: -6 }) +
    at(282, 196, figure('collision'), { scale: 3.4 }),
  stand(sootyPriest, { arms: [40, 70], mood: 'shout', lean: -4 }) + smoke(268, 190, 4, 26),
  stand(sootyPriest, { arms: [14, 20], mood: 'sad', nod: 6 }) + smoke(206, 40, 3, 15),
]

const folder = 'img/game/role/taoist'
/**
 * The sway goes from one side to the other; playing 1, 2, 3, 2 brings it back without a jump.
 */
const waiting = [-7, 0, 8].map(sway => charmPose({ arms: [16, 72], sway }))

export const priestPictures = packed(
  folder,
  ...frames(`${folder}/normal_`, 400, 400, waiting),
  ...frames(`${folder}/right_`, 400, 400, rush.map(charmPose)),
  ...frames(`${folder}/wrong_`, 400, 400, bang),
  picture(`${folder}/avatar-user-taoist.png`, 110, 100, portrait(priest, charm())),
)

/**
 * The shared anchor fits all three movements because stand sets the figure at the same point of
 * each frame.
 */
const play = (name: string, shown: string[], frames: number, every: number): Animation =>
  flipbook(`pkgames/role/taoist/${name}.ani`, shown, { frames, every, atlas: folder, anchor: foot })

export const priestAnimations = [
  play('normal', skins(`${folder}/normal_`, [1, 2, 3, 2]), 13, 3),
  play('right', skins(`${folder}/right_`, [1, 2, 3, 4, 5, 6, 7, 8, 9]), 19, 2),
  play('wrong', skins(`${folder}/wrong_`, [1, 2, 3, 4]), 16, 4),
]
