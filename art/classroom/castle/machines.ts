/*
 * Draws the catapult, the cannon, their missiles and the small elf, mostly with functions from
 * pose numbers to SVG text. Calling such a function over a row of numbers gives the frames of one
 * movement, which machinePictures packs under one folder. The animations then name those frames by
 * prefix and number, so the order and the length of each row must agree with the numbers listed at
 * the end.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { elf } from '../../draw/elf.ts'
import { figure } from '../../draw/emoji.ts'
import { type PersonPose, person, skin } from '../../draw/person.ts'
import { at, ball, circle, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../../picture.ts'
import { shadow } from './role.ts'

const { gold, wood, darkWood } = palette

/** The upper half of the arm, with the cup. */
const cup =
  stroke('M0 0V-30', darkWood, 11) +
  ellipse(0, -33, 15, 10, darker(wood, 0.1), { stroke: darkWood, 'stroke-width': 4 })

/** `snap`: by how many degrees the arm is broken in its middle. */
const catapult = (angle: number, snap = 0): string =>
  [
    at(58, 78, stroke('M0 0V-30', darkWood, 11) + at(0, -30, cup, { turn: snap }), { turn: angle }),
    path('M14 92L50 46H68L110 92Z', 'none', {
      stroke: wood,
      'stroke-width': 10,
      'stroke-linejoin': 'round',
    }),
    rect(8, 82, 112, 13, 6, down(lighter(wood, 0.2), darker(wood, 0.15)), {
      stroke: darkWood,
      'stroke-width': 3,
    }),
    circle(58, 74, 8, gold, { stroke: darkWood, 'stroke-width': 3 }),
    ...[28, 100].map(
      x =>
        circle(x, 95, 14, wood, { stroke: darkWood, 'stroke-width': 5 }) +
        stroke(`M${x - 9} 95H${x + 9}M${x} 86V104`, darkWood, 3),
    ),
  ].join('')

/**
 * Recoil moves the barrel alone to the left, while carriage, wheels and fire keep their place. A
 * flash of 0 draws no fire at all.
 */
function cannon(recoil: number, flash: number): string {
  const barrel = [
    path('M20 42Q14 58 22 74L92 70V48Z', down('#77859b', '#3d4860'), {
      stroke: '#252c3c',
      'stroke-width': 3,
      'stroke-linejoin': 'round',
    }),
    rect(88, 44, 14, 31, 5, '#5b6880', { stroke: '#252c3c', 'stroke-width': 3 }),
    circle(17, 58, 7, '#3d4860', { stroke: '#252c3c', 'stroke-width': 3 }),
    rect(40, 43, 9, 31, 3, gold),
  ].join('')
  // The tongue of fire grows little with the flash: 0.6 gives a scale of 0.32 and 0.9 gives 0.35,
  // as the inner sum is capped at 1.
  const fire = flash
    ? at(106, 60, path('M-4 -8L22 -20L12 -5L30 0L12 6L22 20L-4 9Z', '#ffb52e') + circle(2, 0, 9, '#fff3c0'), {
        scale: Math.min(0.3 + flash, 1) * 0.3 + 0.05,
      })
    : ''
  return [
    at(-recoil, 0, barrel),
    path('M22 72H74L84 84H14Z', down(lighter(wood, 0.2), darker(wood, 0.2)), {
      stroke: darkWood,
      'stroke-width': 3,
    }),
    ...[30, 66].map(x => circle(x, 78, 11, wood, { stroke: darkWood, 'stroke-width': 4 })),
    flash ? circle(106, 60, 8 * flash, '#fff3c0') : '',
    fire,
  ].join('')
}

/**
 * What more holds is scaled along with the elf, so eyelids and tears are given in the elf's own
 * large units.
 */
const companion = (pose: PersonPose, more = ''): string =>
  at(30, 67.5, shadow + elf(pose) + more, { scale: 0.152 })
/**
 * One curve is mirrored by side; a larger reach carries its end outwards and down, from 108, -214
 * at 0.4 to 157, -151 at 1.1.
 */
const tears = (reach: number): string =>
  [-1, 1]
    .map(side =>
      stroke(
        `M${side * 34} -290Q${side * (60 + reach * 50)} ${-360 - reach * 10} ${side * (80 + reach * 70)} ${-250 + reach * 90}`,
        '#7fd0ff',
        17,
      ),
    )
    .join('')
/** Closed eyes over the open ones. */
const shut =
  ellipse(-27, -283, 22, 20, skin) +
  ellipse(27, -283, 22, 20, skin) +
  stroke('M-42 -280Q-27 -270 -12 -280M12 -280Q27 -270 42 -280', '#5a3420', 7)

/**
 * Arms and height alternate between two poses, and the third picture shuts the eyes, which makes
 * one blink in a round of four.
 */
const standing = [0, 1, 2, 3].map(i => {
  const arm = 18 + (i % 2) * 6
  return companion({ arms: [arm, arm], stretch: 1 - (i % 2) * 0.02 }, i === 2 ? shut : '')
})
const laughing = [0, 1].map(i => {
  // The cast keeps arms a pair; TypeScript would otherwise infer number[] here.
  const pose = { arms: [118 + i * 14, 118 + i * 14] as [number, number], lift: i * 22, stretch: i ? 1 : 0.95 }
  // The lids are a separate drawing, so they must rise by the same i * 22 as the lifted elf or
  // they would miss the eyes.
  return at(31, 71.5, shadow + elf(pose) + at(0, -i * 22, shut), { scale: 0.155 })
})
const crying = [0.4, 0.8, 1.1].map(reach => companion({ arms: [8, 8], mood: 'shout' }, shut + tears(reach)))

/** How far the barrel has rolled back, and how bright its fire is. */
const shot = [
  [0, 0],
  [2, 0.9],
  [9, 0.6],
  [6, 0],
  [2, 0],
]

/** The cannon brings out nothing but black smoke. */
function cough(step: number): string {
  // Puff i appears at step i + 1, so its age is at least 1. At age 4 the first puff has drifted to
  // 91, 34 with radius 10 and an opacity of 0.43.
  const puffs = range(Math.min(step, 3)).map(i => {
    const age = step - i
    return circle(103 - age * 3 - (i % 2) * 5, 62 - age * 7, 6 + age, clear('#3f3a42', 0.95 - age * 0.13))
  })
  // The table holds one recoil for each step from 0 to 6; a longer cough needs more entries.
  return cannon([0, 4, 1, 4, 1, 0, 0][step], 0) + puffs.join('')
}

/**
 * The fuse is painted before the ball, which hides its lower end.
 */
const bomb = [
  stroke('M27 11L33 6', '#c9a36a', 3),
  circle(19, 22, 16.5, ball('#8b96ad', '#2c3344 55', '#12151e')),
  ellipse(13, 15, 3.5, 2.5, clear('#ffffff', 0.8)),
  circle(34, 5.5, 5, '#ff9d1f') + circle(34, 5.5, 2.5, '#fff3c0'),
].join('')

const folder = 'img/game/castle'

/** Someone who serves a machine, beside it. */
const crew = (head: string, clothes: string): string => at(34, 128, person({ head, clothes }), { scale: 0.3 })

/** Catapult and cannon with what they throw, and the elf who keeps every defender company. */
export const machinePictures = packed(
  folder,
  ...frames(`${folder}/normal`, 60, 70, standing),
  ...frames(`${folder}/laugh`, 63, 74, laughing),
  ...frames(`${folder}/cry`, 60, 70, crying),
  ...frames(
    `${folder}/put`,
    130,
    110,
    [-47, -16, 28, 48].map(angle => catapult(angle)),
  ),
  ...frames(`${folder}/error`, 130, 110, [catapult(-20, -15), catapult(-8, -70), catapult(-14, -125)]),
  ...frames(`${folder}/wrong`, 115, 90, range(7).map(cough)),
  ...frames(
    `${folder}/cannon`,
    115,
    90,
    shot.map(([recoil, flash]) => cannon(recoil, flash)),
  ),
  picture(`${folder}/stone.png`, 40, 40, at(0, 0, figure('rock'), { scale: 1.25 })),
  picture(`${folder}/bomb.png`, 40, 40, bomb),
  picture(
    `${folder}/avatar-user-put.png`,
    110,
    100,
    at(40, 0, catapult(-40), { scale: 0.62 }) + crew('man-light', '#4f86c6'),
  ),
  picture(
    `${folder}/avatar-user-cannon.png`,
    110,
    100,
    at(36, 34, cannon(0, 0), { scale: 0.66 }) + crew('woman-blonde-hair-light', '#c2483f'),
  ),
)

const elves = (name: string, numbers: number[], frames: number, every: number, scale = 1.5): Animation =>
  flipbook(`pkgames/elf/${name}.ani`, skins(`${folder}/${name}`, numbers), {
    frames,
    every,
    atlas: folder,
    scale,
  })

/**
 * The length is fixed at five frames, so callers give five picture numbers; the anchor is the
 * lower left corner.
 */
const machine = (path: string, name: string, ...numbers: number[]): Animation =>
  flipbook(`pkgames/role/${path}.ani`, skins(`${folder}/${name}`, numbers), {
    frames: 5,
    atlas: folder,
    anchor: [0, 1],
  })

/**
 * Where every is given, the frame count lets the last picture start and adds one frame: seven
 * pictures every 3 give 6 * 3 + 1 = 19.
 */
export const machineAnimations = [
  elves('normal', [1, 2, 3, 4], 10, 3),
  elves('laugh', [1, 2, 1, 2], 10, 3, 1),
  elves('cry', [1, 2, 3], 11, 5),
  machine('cannon/shoot', 'cannon', 1, 2, 3, 4, 5),
  machine('storeCar/put', 'put', 1, 2, 3, 4, 1),
  flipbook('pkgames/role/storeCar/error.ani', skins(`${folder}/error`, 3), {
    frames: 7,
    every: 3,
    atlas: folder,
  }),
  flipbook('pkgames/role/cannon/wrong.ani', skins(`${folder}/wrong`, 7), {
    frames: 19,
    every: 3,
    atlas: folder,
    anchor: [0, 1],
  }),
]
