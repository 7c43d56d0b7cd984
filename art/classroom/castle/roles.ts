/*
 * Draws the defenders, their machines, the elf and the missiles, and turns them into two exported
 * lists. Pose numbers go into drawing functions that give SVG text; frames numbers a row of such
 * bodies from 1 and names them, and rolePictures packs them by folder. roleAnimations then builds
 * the same names with skins, so prefix, order and length of each row must match the numbers asked
 * for there. The anchors depend on where stand and small place the feet.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { elf } from '../../draw/elf.ts'
import { figure } from '../../draw/emoji.ts'
import { type PersonLook, type PersonPose, person, skin } from '../../draw/person.ts'
import { at, circle, down, ellipse, path, range, rect, round, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, type Picture, packed, picture } from '../../picture.ts'

const { gold, wood, darkWood, berry } = palette

/**
 * Without a type annotation hat stays a plain string. As a PersonLook, where hat may be left out,
 * it could be undefined when sootyPriest adds to it.
 */
const priest = {
  ...{ head: 'man-beard-light', clothes: '#f2b92f', robe: true, belt: '#8a3b1e', shoes: '#4a2a17' },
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
 * The glow of radius 62 comes first, so the paper and its signs lie over it; unlit, an empty
 * string takes its place.
 */
const charm = (lit = false): string =>
  (lit ? circle(0, -44, 62, round(clear('#fff3a8', 0.9), clear('#ffb52e', 0))) : '') +
  rect(-19, -80, 38, 84, 4, '#ffe98a', { stroke: '#c98a1c', 'stroke-width': 4 }) +
  stroke('M-8 -64H8M0 -64V-16M-10 -46H10M-9 -28Q0 -20 9 -28', '#d0312b', 5)

/**
 * The hat is drawn in the small grid of the head, with 16 as its middle, while the cloak in back
 * uses the body's units with 0 in the middle.
 */
const wanderer: PersonLook = {
  ...{
    head: 'boy-light',
    recolour: { '#212121': '#5a3420' },
    clothes: '#d8552f',
    trousers: '#3a5f86',
    shoes: '#4a2a17',
    belt: gold,
  },
  hat: stroke('M4.4 11.4Q16 7 27.6 11.4', gold, 2.2) + circle(16, 9.4, 1.9, berry),
  back: path('M-40 -26Q0 -38 40 -26L66 70Q10 96 -66 74Z', '#8f2f1c'),
}
/**
 * Three strokes lie on one line: the 9 wide one leaves a rim of 3 on each side of the first, and
 * the two end caps are 17 wide to cover both. The origin is the point that is held.
 */
const staff =
  stroke('M0 96V-150', '#b76a12', 15) +
  stroke('M0 96V-150', '#ffd25e', 9) +
  stroke('M0 96V72M0 -126V-150', berry, 17)

/**
 * butterfly is a function declaration further down, which is hoisted; as a const arrow function it
 * would not exist yet when this line runs.
 */
const fluteGirl: PersonLook = {
  ...{
    head: 'woman-light',
    recolour: { '#212121': '#4f7a4a' },
    clothes: '#6fc7a4',
    robe: true,
    belt: '#fff3d0',
    shoes: '#3a7a60',
  },
  hat: butterfly(25, 5, 0.1, '#ff9fce') + butterfly(7, 6, 0.075, '#7fc8ff'),
}
/**
 * The narrower stroke leaves a dark rim of 3 on each side. The four holes sit 18 apart, at 10, -8,
 * -26 and -44.
 */
const flute =
  stroke('M0 34V-74', darker(wood, 0.2), 17) +
  stroke('M0 34V-74', lighter(wood, 0.25), 11) +
  range(4)
    .map(i => circle(0, 10 - i * 18, 3.4, darkWood))
    .join('')

/** A butterfly from above, its head up, 200 wide at full size. */
export function butterfly(x: number, y: number, scale: number, colour: string): string {
  // One wing pair is drawn for the right; a side of -1 mirrors it through scaleX, so both halves
  // stay alike.
  const wings = (side: number): string =>
    at(
      0,
      0,
      [
        path('M4 -8Q30 -66 78 -60Q108 -52 92 -14Q74 14 6 8Z', down(lighter(colour, 0.45), colour)),
        path('M5 4Q66 8 76 34Q74 66 42 60Q14 50 4 14Z', darker(colour, 0.16)),
        circle(68, -34, 11, clear('#ffffff', 0.7)) + circle(48, 36, 8, clear('#ffffff', 0.55)),
      ].join(''),
      { scaleX: side },
    )
  // Body and feelers are painted after the wings to cover the seam where the two halves meet.
  return at(
    x,
    y,
    wings(1) +
      wings(-1) +
      ellipse(0, 2, 7, 32, '#4a3350') +
      stroke('M-2 -26Q-8 -46 -20 -54M2 -26Q8 -46 20 -54', '#4a3350', 4),
    { scale },
  )
}

const fireMage: PersonLook = { head: 'woman-red-hair-light', clothes: '#b8322a', robe: true, belt: gold }
/**
 * A figure is drawn from its upper left corner on a grid of 32, so at 2.9 it is about 93 wide and
 * -46 puts its middle on the staff.
 */
const fireStaff = stroke('M0 70V-70', darkWood, 13) + at(-46, -156, figure('fire'), { scale: 2.9 })
const iceMage: PersonLook = {
  ...{ head: 'person-white-hair-light', clothes: '#3f7fc9', robe: true, belt: '#dff4ff' },
  hat: path('M2.4 24Q-0.4 1.4 16 0.4T29.6 24L26.6 16Q26 6.4 16 6.4T5.4 16Z', down('#6fb0ee', '#2c63a8')),
}
/**
 * The lower tip of the crystal reaches -104 + 42 = -62 and so overlaps the staff, which ends at
 * -70. This call too relies on hoisting.
 */
const iceStaff = stroke('M0 70V-70', '#5f7fa5', 13) + at(0, -104, crystal('#9fe4ff'), { scale: 1 })

/** A pointed crystal, 80 high round its middle. */
export function crystal(colour: string): string {
  // The translucent second shape covers the part left of a ridge from top to bottom, so one flat
  // colour reads as two faces.
  return [
    path('M0 -42L18 -14L13 24L0 42L-13 24L-18 -14Z', down(lighter(colour, 0.6), colour), {
      stroke: darker(colour, 0.3),
      'stroke-width': 3.5,
      'stroke-linejoin': 'round',
    }),
    path('M0 -42L4 -10L0 42L-13 24L-18 -14Z', clear('#ffffff', 0.4)),
  ].join('')
}

/**
 * The arm turns round the axle at 58, 78, a negative angle leaning it to the left. It is painted
 * first, so that frame, beam and hub cover its lower end. A bend shifts the top of the frame
 * sideways while its feet stay.
 */
const catapult = (angle: number, bend = 0): string =>
  [
    at(
      58,
      78,
      stroke('M0 0L0 -66', darkWood, 11) +
        ellipse(0, -72, 17, 11, darker(wood, 0.1), { stroke: darkWood, 'stroke-width': 4 }),
      { turn: angle },
    ),
    path(`M14 92L${50 + bend} 46H${68 + bend}L110 92Z`, 'none', {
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
 * Both numbers may be 0: the barrel then rests in its place and no fire is drawn. The result fits
 * a picture of 115 by 90.
 */
function cannon(recoil: number, flash: number): string {
  // Kept as one group so that the recoil can move tube, muzzle ring, knob and band together.
  const barrel = [
    path('M8 42Q2 58 10 74L92 70V48Z', down('#77859b', '#3d4860'), {
      stroke: '#252c3c',
      'stroke-width': 3,
      'stroke-linejoin': 'round',
    }),
    rect(88, 44, 14, 31, 5, '#5b6880', { stroke: '#252c3c', 'stroke-width': 3 }),
    circle(6, 58, 7, '#3d4860', { stroke: '#252c3c', 'stroke-width': 3 }),
    rect(34, 42, 9, 32, 3, gold),
  ].join('')
  // A flash of 0.9 is capped and gives 1 * 0.3 + 0.05 = 0.35; 0.6 gives 0.9 * 0.3 + 0.05 = 0.32.
  // So the tongue hardly shrinks, while the glow behind it falls from radius 7.2 to 4.8.
  const fire = flash
    ? at(106, 60, path('M-4 -8L22 -20L12 -5L30 0L12 6L22 20L-4 9Z', '#ffb52e') + circle(2, 0, 9, '#fff3c0'), {
        scale: Math.min(0.3 + flash, 1) * 0.3 + 0.05,
      })
    : ''
  // The order is the depth: the carriage hides the barrel's underside, the wheels hide the
  // carriage, and glow and fire lie on top. The fire does not follow the recoil.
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
 * Sets the figure's origin at 180, 388 of a 400 by 400 frame, left of the middle, which leaves
 * room for what is held at the right. foot must change with these numbers.
 */
const stand = (look: PersonLook, pose: PersonPose): string =>
  at(180, 388, person(look, pose), { scale: 0.82 })

/**
 * One numbered row of pictures of equal size. The name is the prefix before the number and
 * includes the underscore where there is one.
 */
interface Series {
  name: string
  folder: string
  width: number
  height: number
  bodies: string[]
}

/**
 * The first body gets number 1, not 0, so inserting a body shifts the numbers of those after it.
 * The trim mark is added to each picture here.
 */
const frames = ({ name, folder, width, height, bodies }: Series): Picture[] =>
  bodies.map((body, i) => ({ ...picture(`${folder}/${name}${i + 1}.png`, width, height, body), trim: true }))

const traveler = 'img/game/role/traveler'
/**
 * The pose is spread after holds, so a pose that brings its own holds would replace the staff.
 */
const staffPose = (pose: PersonPose): string => stand(wanderer, { holds: staff, ...pose })

/** He leaps and brings the staff down to the right. */
const strike: PersonPose[] = [
  { arms: [20, 90], holdTurn: -20 },
  { arms: [40, 130], holdTurn: -50, stretch: 0.92 },
  { arms: [90, 146], holdTurn: -70, lift: 26, legs: [-20, 24], lean: -8 },
  { arms: [110, 150], holdTurn: -50, lift: 52, legs: [-30, 30], lean: -4 },
  { arms: [100, 130], holdTurn: 0, lift: 50, legs: [-34, 20], lean: 8 },
  { arms: [70, 104], holdTurn: 50, lift: 24, legs: [-30, 14], lean: 16 },
  { arms: [50, 78], holdTurn: 96, lean: 20, stretch: 0.94 },
  { arms: [40, 70], holdTurn: 90, lean: 10 },
]

/**
 * Waiting shrinks him slightly, by stretch 1, 0.982 and 0.964, like a breath. In the last two
 * pictures of the failure he has let go of the staff, so it is drawn by itself, turned by 88
 * degrees to lie nearly flat, and both are scaled to 0.72 alike.
 */
const travelerFrames = [
  ...frames({
    name: 'normal_',
    folder: traveler,
    width: 400,
    height: 400,
    bodies: [0, 1, 2].map(i => staffPose({ arms: [20, 52], holdTurn: 34, stretch: 1 - i * 0.018 })),
  }),
  ...frames({
    ...{ name: 'right_', folder: traveler, width: 400, height: 400 },
    bodies: strike.map(staffPose),
  }),
  ...frames({
    ...{ name: 'wrong_', folder: traveler, width: 400, height: 400 },
    bodies: [
      staffPose({ arms: [40, 60], holdTurn: 70, lean: 10 }),
      staffPose({ arms: [90, 100], holdTurn: 110, lean: 32, legs: [-30, 20], mood: 'shout' }),
      at(110, 340, person(wanderer, { arms: [120, 140], lean: 62, legs: [-50, -20], mood: 'shout' }), {
        scale: 0.72,
      }) + at(250, 372, staff, { turn: 88, scale: 0.72 }),
      at(70, 372, person(wanderer, { arms: [60, 150], mood: 'sad' }), { scale: 0.72, turn: 84 }) +
        at(210, 384, staff, { turn: 88, scale: 0.72 }),
    ],
  }),
]

const taoist = 'img/game/role/taoist'
interface CharmPose extends PersonPose {
  /** The charm glows. */
  lit?: boolean
}

/**
 * lit is no part of PersonPose, so it is taken out here and goes to the charm alone; the rest goes
 * on to stand.
 */
const charmPose = ({ lit, ...pose }: CharmPose): string => stand(priest, { holds: charm(lit), ...pose })

/**
 * The soot rides on the hat string and thus needs no field of its own; priest keeps his clean hat
 * for the other pictures.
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
 * The failure starts with the lit charm in his hand; from the second picture on it is no longer
 * held. The smoke rises in puffs that shrink by 3: the four over his hand have radii 26, 23, 20
 * and 17, and three fainter ones follow in the last picture.
 */
const taoistFrames = [
  ...frames({
    name: 'normal_',
    folder: taoist,
    width: 400,
    height: 400,
    bodies: [-7, 0, 8].map(sway => charmPose({ arms: [16, 72], sway })),
  }),
  ...frames({
    ...{ name: 'right_', folder: taoist, width: 400, height: 400 },
    bodies: rush.map(charmPose),
  }),
  ...frames({
    ...{ name: 'wrong_', folder: taoist, width: 400, height: 400 },
    bodies: [
      charmPose({ arms: [16, 96], lit: true }),
      stand(priest, { arms: [60, 100], mood: 'shout', lean: -6 }) +
        at(282, 196, figure('collision'), { scale: 3.4 }),
      stand(sootyPriest, { arms: [40, 70], mood: 'shout', lean: -4 }) +
        range(4)
          .map(i => circle(268 + (i % 2) * 34, 190 - i * 26, 26 - i * 3, clear('#6a6470', 0.7)))
          .join(''),
      stand(sootyPriest, { arms: [14, 20], mood: 'sad', nod: 6 }) +
        range(3)
          .map(i => circle(206 + (i % 2) * 22, 40 - i * 12, 15 - i * 3, clear('#6a6470', 0.5)))
          .join(''),
    ],
  }),
]

const windElf = 'img/game/role/windElf'
/**
 * Her frame is 100 by 120 with the origin at 44, 117, which is where the anchor 0.44, 0.975 of her
 * animations comes from.
 */
const small = (pose: PersonPose): string =>
  at(44, 117, person(fluteGirl, { holds: flute, ...pose }), { scale: 0.265 })
/** Both hands hold the flute at her mouth. */
const playing = (i: number): string => {
  // The pose does not hold the flute here, so the hands are drawn apart and after it, to lie over
  // the wood.
  const hands = circle(38, -204, 17, skin) + circle(74, -194, 17, skin)
  // Flute and hands turn as one group, with the same sign as the sway and nod below, so they
  // follow her head. The table has entries for 0 to 3.
  const tune = at(0, 0, at(46, -206, flute, { turn: 102 }) + hands, { turn: [-2, 0, 2, 0][i] })
  return at(
    44,
    117,
    person(fluteGirl, { arms: [-44, 100], sway: [-5, 0, 5, 0][i], nod: [-3, 0, 3, 0][i] }) + tune,
    { scale: 0.265 },
  )
}
/**
 * In the right_ row the lean follows from the arm: 60 gives 0, 84 gives 4.8 and 88 gives 5.6. In
 * the wrong_ row the lift also picks the mood, so she shouts in the air and is sad on the ground.
 */
const fluteFrames = [
  ...frames({ name: 'normal_', folder: windElf, width: 100, height: 120, bodies: range(4).map(playing) }),
  ...frames({
    name: 'right_',
    folder: windElf,
    width: 100,
    height: 120,
    bodies: [
      [60, -40],
      [84, 40],
      [88, 80],
      [84, 70],
    ].map(([arm, turn]) => small({ arms: [16, arm], holdTurn: turn, lean: (arm - 60) / 5, sway: -8 })),
  }),
  ...frames({
    name: 'wrong_',
    folder: windElf,
    width: 100,
    height: 120,
    bodies: [
      [62, -58, 0],
      [90, -20, 7],
      [110, 10, 5],
      [70, 30, 0],
    ].map(([arm, turn, lift]) =>
      small({ arms: [arm, arm], holdTurn: turn, lift, mood: lift ? 'shout' : 'sad' }),
    ),
  }),
]

const castle = 'img/game/castle'
/**
 * Extra drawing is added before scaling, so it must be given in the elf's units, where the eyes
 * lie near y -283.
 */
const companion = (pose: PersonPose, more = ''): string => at(30, 69, elf(pose) + more, { scale: 0.163 })
/**
 * The factor side mirrors the curve to both eyes, while reach moves the bend and the end outwards;
 * the start beside the eye at 34, -290 stays.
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
/**
 * With 0 the elf's own eyes stay visible. Otherwise skin-coloured lids cover them first and the
 * lash lines are painted over the lids.
 */
const shut = (look: number): string =>
  look
    ? ellipse(-27, -283, 22, 20, skin) +
      ellipse(27, -283, 22, 20, skin) +
      stroke('M-42 -280Q-27 -270 -12 -280M12 -280Q27 -270 42 -280', '#5a3420', 7)
    : ''

/**
 * In the laugh the lids get the same rise of i * 22 as the elf's lift; without it they would stay
 * behind when she leaps. In the cry the tears come after the lids, so they run over them.
 */
const elfFrames = [
  ...frames({
    name: 'normal',
    folder: castle,
    width: 60,
    height: 70,
    bodies: [0, 1, 2, 3].map(i =>
      companion(
        { arms: [18 + (i % 2) * 6, 18 + (i % 2) * 6], stretch: 1 - (i % 2) * 0.02 },
        shut(i === 2 ? 1 : 0),
      ),
    ),
  }),
  ...frames({
    name: 'laugh',
    folder: castle,
    width: 63,
    height: 74,
    bodies: [0, 1].map(i =>
      at(
        31,
        72,
        elf({ arms: [118 + i * 14, 118 + i * 14], lift: i * 22, stretch: i ? 1 : 0.95 }) +
          at(0, -i * 22, shut(1)),
        { scale: 0.163 },
      ),
    ),
  }),
  ...frames({
    name: 'cry',
    folder: castle,
    width: 60,
    height: 70,
    bodies: [0.4, 0.8, 1.1].map(reach => companion({ arms: [8, 8], mood: 'shout' }, shut(1) + tears(reach))),
  }),
]

/**
 * The figure's grid of 32 times 1.25 fills the picture of 40 exactly, so no shift is needed.
 */
const stone = (): string => at(0, 0, figure('rock'), { scale: 1.25 })
const bomb = (): string => at(0, 0, figure('bomb'), { scale: 1.25 })

/** A bust for the role cards and the rows. */
const portrait = (look: PersonLook, held: string, holdTurn = 0): string =>
  at(46, 139, person(look, { arms: [16, 96], holds: held, holdTurn }), { scale: 0.34 })

/**
 * The arrow function round catapult matters: passed to map directly, it would receive the index as
 * bend and skew the frame.
 */
const machineFrames = [
  ...frames({
    name: 'put',
    folder: castle,
    width: 130,
    height: 110,
    bodies: [-62, -20, 30, 52].map(angle => catapult(angle)),
  }),
  ...frames({
    name: 'cannon',
    folder: castle,
    width: 115,
    height: 90,
    bodies: [
      [0, 0],
      [2, 0.9],
      [9, 0.6],
      [6, 0],
      [2, 0],
    ].map(([recoil, flash]) => cannon(recoil, flash)),
  }),
]

/**
 * The first argument of each packed call is the folder with which its picture names begin, and the
 * animations give the same folder as atlas. Sizes and scales belong together: a butterfly 200 wide
 * at 0.25 fills 50, and the crystal, 84 high, takes about 55 of the 60 at 0.66.
 */
export const rolePictures: Picture[] = [
  ...packed(
    castle,
    ...elfFrames,
    ...machineFrames,
    picture(`${castle}/stone.png`, 40, 40, stone()),
    picture(`${castle}/bomb.png`, 40, 40, bomb()),
    picture(`${castle}/ice_ball.png`, 60, 60, at(30, 30, crystal('#8fdcff'), { scale: 0.66 })),
    picture(
      `${castle}/avatar-user-put.png`,
      110,
      100,
      at(40, 0, catapult(-40), { scale: 0.62 }) +
        at(34, 128, person({ head: 'man-light', clothes: '#4f86c6' }, {}), { scale: 0.3 }),
    ),
    picture(
      `${castle}/avatar-user-cannon.png`,
      110,
      100,
      at(36, 34, cannon(0, 0), { scale: 0.66 }) +
        at(34, 128, person({ head: 'woman-blonde-hair-light', clothes: '#c2483f' }, {}), { scale: 0.3 }),
    ),
  ),
  ...packed(
    traveler,
    ...travelerFrames,
    picture(`${traveler}/avatar-user-traveler.png`, 110, 100, portrait(wanderer, staff, 14)),
  ),
  ...packed(
    taoist,
    ...taoistFrames,
    picture(`${taoist}/avatar-user-taoist.png`, 110, 100, portrait(priest, charm())),
  ),
  ...packed(
    windElf,
    ...fluteFrames,
    picture(`${windElf}/avatar.png`, 110, 100, portrait(fluteGirl, flute, 12)),
    picture(`${windElf}/butterfly1.png`, 50, 34, butterfly(25, 19, 0.25, '#3f9be0')),
    picture(`${windElf}/butterfly2.png`, 50, 34, butterfly(25, 19, 0.25, '#a565d6')),
    picture(`${windElf}/butterfly3.png`, 200, 134, butterfly(100, 72, 1, '#ff7fb8')),
  ),
  ...packed(
    'img/game/role/fireMage',
    picture('img/game/role/fireMage/avatar.png', 110, 100, portrait(fireMage, fireStaff)),
  ),
  ...packed(
    'img/game/role/IceMage',
    picture('img/game/role/IceMage/avatar.png', 110, 100, portrait(iceMage, iceStaff)),
  ),
]

/**
 * Numbers may repeat or run backwards, which is how one picture is shown twice: 1, 2, 1 after
 * a/right_ gives a/right_1.png, a/right_2.png and a/right_1.png.
 */
const skins = (start: string, ...numbers: number[]): string[] => numbers.map(n => `${start}${n}.png`)
/**
 * The point where stand puts the feet, as shares of the frame: 180 / 400 = 0.45 and 388 / 400 =
 * 0.97, counted from the upper left.
 */
const foot: [number, number] = [0.45, 0.97]
/** Flaps by narrowing its one picture. */
const flapping = (n: number): Animation => {
  // The same picture is listed four times to get four keys, one for each width set below.
  const flat = flipbook(`pkgames/role/windElf/fly${n}.ani`, skins(`${windElf}/butterfly`, n, n, n, n), {
    frames: 4,
    atlas: windElf,
    anchor: [0.5, 0.5],
  })
  // The width goes 1, 0.7, 0.4, 0.7, so the wings close and open again and the loop joins up. The
  // table covers four keys; a fifth would get undefined as its scaleX.
  return { ...flat, keys: flat.keys.map((key, i) => ({ ...key, scaleX: [1, 0.7, 0.4, 0.7][i] })) }
}

/**
 * Several waits end on a picture that leads back to the first, so they can repeat without a jump.
 * The summoning reuses the first two pictures of the strike and lowers the staff again. In the
 * strike, eight pictures every 2 need 7 * 2 + 1 = 15 frames, so adding a picture means raising
 * frames too.
 */
export const roleAnimations: Animation[] = [
  flipbook('pkgames/elf/normal.ani', skins(`${castle}/normal`, 1, 2, 3, 4), {
    frames: 10,
    every: 3,
    atlas: castle,
  }),
  flipbook('pkgames/elf/laugh.ani', skins(`${castle}/laugh`, 1, 2, 1, 2), {
    frames: 10,
    every: 3,
    atlas: castle,
  }),
  flipbook('pkgames/elf/cry.ani', skins(`${castle}/cry`, 1, 2, 3), { frames: 11, every: 5, atlas: castle }),
  flipbook('pkgames/role/cannon/shoot.ani', skins(`${castle}/cannon`, 1, 2, 3, 4, 5), {
    frames: 5,
    atlas: castle,
    anchor: [0, 1],
  }),
  flipbook('pkgames/role/storeCar/put.ani', skins(`${castle}/put`, 1, 2, 3, 4, 1), {
    frames: 5,
    atlas: castle,
    anchor: [0, 1],
  }),
  flipbook('pkgames/role/taoist/normal.ani', skins(`${taoist}/normal_`, 1, 2, 3, 2), {
    frames: 13,
    every: 3,
    atlas: taoist,
    anchor: foot,
  }),
  flipbook('pkgames/role/taoist/right.ani', skins(`${taoist}/right_`, 1, 2, 3, 4, 5, 6, 7, 8, 9), {
    frames: 19,
    every: 2,
    atlas: taoist,
    anchor: foot,
  }),
  flipbook('pkgames/role/taoist/wrong.ani', skins(`${taoist}/wrong_`, 1, 2, 3, 4), {
    frames: 16,
    every: 4,
    atlas: taoist,
    anchor: foot,
  }),
  flipbook('pkgames/role/traveler/normal.ani', skins(`${traveler}/normal_`, 1, 2, 3, 1), {
    frames: 13,
    every: 4,
    atlas: traveler,
    anchor: foot,
  }),
  flipbook('pkgames/role/traveler/right.ani', skins(`${traveler}/right_`, 1, 2, 3, 4, 5, 6, 7, 8), {
    frames: 15,
    every: 2,
    atlas: traveler,
    anchor: foot,
  }),
  flipbook('pkgames/role/traveler/summon.ani', skins(`${traveler}/right_`, 1, 2, 1), {
    frames: 5,
    every: 2,
    atlas: traveler,
    anchor: foot,
  }),
  flipbook('pkgames/role/traveler/wrong.ani', skins(`${traveler}/wrong_`, 1, 2, 3, 4), {
    frames: 16,
    every: 3,
    atlas: traveler,
    anchor: foot,
  }),
  ...[1, 2, 3].map(n => flapping(n)),
  ...['normal', 'right', 'wrong'].map(name =>
    flipbook(`pkgames/role/windElf/${name}.ani`, skins(`${windElf}/${name}_`, 1, 2, 3, 4), {
      frames: 13,
      every: 3,
      atlas: windElf,
      anchor: [0.44, 0.975],
    }),
  ),
]
