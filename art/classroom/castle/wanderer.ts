/*
 * Draws one figure with a staff as three runs of 400 by 400 pictures and a small portrait, then
 * sets up four animations that play them. Poses are mostly plain data which staffPose turns into
 * markup; the last two stumbles call person directly and lay the staff down as a drawing of its
 * own. The pictures are saved by folder prefix, and the animations find them by the same prefix
 * and a number, so a pose added to a run must be listed in both places.
 */
import { clear, palette } from '../../draw/colour.ts'
import { type PersonLook, type PersonPose, person } from '../../draw/person.ts'
import { at, circle, path, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../../picture.ts'
import { foot, portrait, stand } from './role.ts'

const { gold, berry } = palette

const wanderer: PersonLook = {
  head: 'boy-light',
  recolour: { '#212121': '#5a3420' },
  clothes: '#d8552f',
  trousers: '#3a5f86',
  shoes: '#4a2a17',
  belt: gold,
  hat: stroke('M4.4 11.4Q16 7 27.6 11.4', gold, 2.2) + circle(16, 9.4, 1.9, berry),
  back: path('M-40 -26Q0 -38 40 -26L66 70Q10 96 -66 74Z', '#8f2f1c'),
}
/**
 * The 9 wide core leaves 3 units of the darker stroke on either side, and the 17 wide ends hide
 * both. It is held at the origin, with 150 units above and 96 below.
 */
const staff =
  stroke('M0 96V-150', '#b76a12', 15) +
  stroke('M0 96V-150', '#ffd25e', 9) +
  stroke('M0 96V72M0 -126V-150', berry, 17)

/** Held nearer to its tip, so that a blow to the right stays within the picture. */
const shortened = at(0, 64, staff)

/**
 * The pose is spread last, so its own holds, such as the shortened staff, replaces the full one.
 */
const staffPose = (pose: PersonPose): string => stand(wanderer, { holds: staff, ...pose })

/** He leaps and brings the staff down to the right. */
const strike: PersonPose[] = [
  { arms: [20, 90], holdTurn: -20 },
  { arms: [40, 130], holdTurn: -50, stretch: 0.92 },
  { arms: [90, 146], holdTurn: -70, lift: 26, legs: [-20, 24], lean: -8 },
  { arms: [110, 150], holdTurn: -50, lift: 44, legs: [-30, 30], lean: -4 },
  { arms: [100, 130], holdTurn: 0, lift: 42, legs: [-34, 20], lean: 8 },
  { holds: shortened, arms: [70, 104], holdTurn: 50, lift: 24, legs: [-30, 14], lean: 16 },
  { holds: shortened, arms: [50, 78], holdTurn: 96, lean: 20, stretch: 0.94 },
  { holds: shortened, arms: [40, 70], holdTurn: 90, lean: 10 },
]

/** The staff's trail through the air, in the pictures in which it comes down. */
const trails: Record<number, string | undefined> = {
  5: path('M270 14Q392 50 396 170Q366 84 270 14Z', clear('#fff3a8', 0.85)),
  6: path('M300 50Q420 150 386 316Q372 160 300 50Z', clear('#fff3a8', 0.85)),
}

/** He trips over his staff. */
const stumble = [
  staffPose({ holds: shortened, arms: [40, 60], holdTurn: 70, lean: 10 }),
  staffPose({ holds: shortened, arms: [90, 100], holdTurn: 110, lean: 32, legs: [-30, 20], mood: 'shout' }),
  at(110, 340, person(wanderer, { arms: [120, 140], lean: 62, legs: [-50, -20], mood: 'shout' }), {
    scale: 0.72,
  }) + at(250, 372, staff, { turn: 88, scale: 0.72 }),
  at(70, 372, person(wanderer, { arms: [60, 150], mood: 'sad' }), { scale: 0.72, turn: 84 }) +
    at(210, 384, staff, { turn: 88, scale: 0.72 }),
]

const folder = 'img/game/role/traveler'
const waiting = [0, 1, 2].map(i => staffPose({ arms: [20, 52], holdTurn: 34, stretch: 1 - i * 0.018 }))

/**
 * Like strike, trails counts from 0, so its keys 5 and 6 mean the sixth and seventh poses. The
 * trail comes first in the string and so lies behind him.
 */
export const wandererPictures = packed(
  folder,
  ...frames(`${folder}/normal_`, 400, 400, waiting),
  ...frames(
    `${folder}/right_`,
    400,
    400,
    strike.map((pose, i) => (trails[i] ?? '') + staffPose(pose)),
  ),
  ...frames(`${folder}/wrong_`, 400, 400, stumble),
  picture(`${folder}/avatar-user-traveler.png`, 110, 100, portrait(wanderer, staff, 14)),
)

const play = (name: string, shown: string[], frames: number, every: number): Animation =>
  flipbook(`pkgames/role/traveler/${name}.ani`, shown, { frames, every, atlas: folder, anchor: foot })

/**
 * Three lengths are (pictures - 1) * every + 1: 13 for four pictures at 4, 15 for eight at 2, 5
 * for three at 2. The stumble's 16 is longer than the 10 that this sum gives.
 */
export const wandererAnimations = [
  play('normal', skins(`${folder}/normal_`, [1, 2, 3, 1]), 13, 4),
  play('right', skins(`${folder}/right_`, [1, 2, 3, 4, 5, 6, 7, 8]), 15, 2),
  play('summon', skins(`${folder}/right_`, [1, 2, 1]), 5, 2),
  play('wrong', skins(`${folder}/wrong_`, [1, 2, 3, 4]), 16, 3),
]
