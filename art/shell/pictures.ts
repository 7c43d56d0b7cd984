/*
 * Draws scenes with an elf and an abacus, and small signs, strips and robot portraits. The drawing
 * functions return markup as strings, and the list at the end gives each drawing a path and a
 * size. Later parts of a drawing cover earlier ones, so the order in the arrays is the order of
 * depth. Coordinates are chosen for the size in that list, so the two change together.
 */
import { abacus } from '../draw/bead.ts'
import { clear, lighter, mix, palette } from '../draw/colour.ts'
import { elf } from '../draw/elf.ts'
import { emoji } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { head, type RobotColours, type RobotPose } from '../draw/robot.ts'
import { bush, cloud, flower, hill, tree } from '../draw/scenery.ts'
import { at, circle, down, ellipse, path, range, rect, round, stroke, tag } from '../draw/svg.ts'
import { picture } from '../picture.ts'

/** A bright morning with `things` on the grass; screens of any shape show at least its middle 1440 px. */
function meadow(...things: string[]): string {
  // Twelve rays 30 degrees apart go all the way round the sun at 1170, 330. Their length of 1300
  // reaches past the picture's upper corners, which are some 1216 away.
  const rays = range(12).map(i =>
    at(1170, 330, path('M0 0L-70 -1300H70Z', clear('#fff6cf', 0.28)), { turn: i * 30 + 8 }),
  )
  // The trees come between the two hills, so that the nearer hill is painted over them, and the
  // things come last, in front of everything. The flowers are scattered by remainders instead of
  // chance, so the meadow is the same each time: flower 3 stands at 1083, 1001.
  return [
    rect(0, 0, 2340, 1080, 0, down('#8fd6f5', '#cdeefb 55', '#fff3cf')),
    ...rays,
    circle(1170, 330, 420, round(clear('#fff8dc', 0.9), clear('#fff8dc', 0))),
    ...[
      [250, 210, 1.3],
      [620, 130, 0.9],
      [1800, 170, 1.2],
      [2130, 300, 1],
      [1480, 90, 0.7],
    ].map(([x, y, scale]) => at(x, y, cloud(), { scale })),
    hill(2340, 700, 1080, '#a9dc9a', 30),
    ...[
      [160, 760, 0.9],
      [330, 745, 1.1],
      [2010, 735, 1.15],
      [2190, 760, 0.9],
    ].map(([x, y, scale]) => at(x, y, tree('#6cc07a'), { scale })),
    hill(2340, 830, 1080, '#74c47c', -40),
    ...range(16).map(i =>
      at((i * 331 + 90) % 2340, 960 + ((i * 47) % 100), flower(['#ffffff', '#ff9fc4', '#ffd25e'][i % 3]), {
        scale: 1.2,
      }),
    ),
    ...[90, 2240, 2020].map(x => at(x, 1000, bush(), { scale: 1.4 })),
    ...things,
  ].join('')
}

/** The splash at the start: an abacus, and the elf beside it. */
const start = (): string =>
  meadow(
    ellipse(1100, 960, 560, 40, clear('#2c7a45', 0.3)),
    at(
      650,
      380,
      abacus({
        width: 900,
        height: 560,
        digits: [1, 2, 3, 4, 5, 6, 7, 8, 9],
        wood: palette.wood,
        bead: palette.berry,
      }),
    ),
    ellipse(1700, 992, 130, 20, clear('#2c7a45', 0.35)),
    at(1700, 990, elf({ arms: [24, 122], lean: -3 }), { scale: 1.12 }),
  )

/** The elf has lain down on an abacus, under the moon. */
const rest = (): string =>
  [
    emoji('crescent-moon', 690, 20, 150),
    ...[
      [90, 90, 44],
      [250, 30, 30],
      [400, 60, 34],
      [840, 230, 28],
    ].map(([x, y, size]) => emoji('star', x, y, size)),
    ellipse(450, 580, 420, 18, clear('#0a1f34', 0.35)),
    at(
      90,
      370,
      abacus({ width: 720, height: 210, digits: Array(15).fill(0), wood: palette.wood, bead: palette.berry }),
    ),
    at(215, 352, cloud(), { scale: 0.8 }),
    at(690, 318, elf({ arms: [6, 6], legs: [0, 10], nod: 14, mood: 'asleep' }), { turn: -88, scale: 1.15 }),
    // Its blanket.
    path('M478 250Q600 226 720 268Q752 310 740 376H470Q456 310 478 250Z', down('#7cc4f0', '#4a9bd6')),
    stroke('M482 254Q462 312 476 372', palette.cream, 18),
    ...[
      [470, 175, 46],
      [525, 125, 62],
      [595, 65, 80],
    ].map(([x, y, size]) => letters('Z', x, y, size, palette.cream)),
  ].join('')

/**
 * 180, 45 is the middle of the 360 by 90 picture.
 */
const rankTitle = (): string =>
  letters('积分排行榜', 180, 45, 66, palette.sun, {
    lettering: 'chinese',
    stroke: palette.darkWood,
    'stroke-width': 10,
  })

/** Ten beads in a ring that light up one after the other, a turn a second. */
function spinner(): string {
  const beads = range(10).map(i => {
    // The opacity falls from 1 to 0.2 in the first half second and stays there for the other half.
    // A negative begin means that the animation is already under way at the start: bead 0 begins
    // at -1s and bead 9 at -0.1s, so the whole ring is in step at once, and bead 1 lights up 0.1 s
    // after bead 0.
    const pulse = tag('animate', {
      attributeName: 'opacity',
      values: '1;.2;.2',
      dur: '1s',
      begin: `${i / 10 - 1}s`,
      repeatCount: 'indefinite',
    })
    const bead = path('M-13 0L-5 -8H5L13 0L5 8H-5Z', i % 2 ? palette.sun : palette.orange, { opacity: 0.2 })
    // An animate element acts on its parent, so it goes inside the path; this relies on path
    // writing a separate closing tag. The group first lifts the bead 44 px from the middle, then
    // the turn carries it round: ten times 36 degrees close the ring.
    return at(60, 60, `<g transform="translate(0 -44)">${bead.replace('</path>', `${pulse}</path>`)}</g>`, {
      turn: i * 36,
    })
  })
  return beads.join('')
}

/**
 * The light ring reaches 40 + 1.5 = 41.5 from the middle and so stays within the dark disc of 42.
 */
const back = (): string =>
  circle(44, 44, 42, clear('#13213a', 0.5)) +
  circle(44, 44, 40, 'none', { stroke: clear('#ffffff', 0.35), 'stroke-width': 3 }) +
  stroke('M52 25L33 44L52 63', '#ffffff', 9)

function bubble(): string {
  // The body goes from x = 28 to 296; the tip of the tail at 4, 84 points to the left.
  const shape = 'M54 4H270Q296 4 296 30V88Q296 114 270 114H54Q28 114 28 88V74L4 84Q20 66 28 50V30Q28 4 54 4Z'
  // The same outline 3 px lower is the shadow; its lowest point, 117, still fits the height of
  // 120.
  return at(0, 3, path(shape, clear('#8a5a2b', 0.25))) + path(shape, '#ffffff')
}

/**
 * The position counts: entry 0 becomes avatar_1.png, and entries 1 to 4 are also the classmates. A
 * new robot belongs at the end if the others are to keep their files.
 */
const avatars: [RobotColours, RobotPose['eyes'], string][] = [
  [{ shell: '#eef3fb', ears: palette.orange }, 'open', palette.sky],
  [{ shell: '#ffd66b', ears: palette.berry }, 'happy', '#7cc98b'],
  [{ shell: '#8fd0f0', ears: '#2f6fb5' }, 'open', '#ffd9a0'],
  [{ shell: '#ffb3c4', ears: '#c9427a' }, 'happy', '#b9a5ea'],
  [{ shell: '#a6dfae', ears: '#2f8a4a' }, 'shut', '#ffe39a'],
  [{ shell: '#c9b4f2', ears: '#7248b5' }, 'open', '#ffc2b0'],
  [{ shell: '#ffb27a', ears: '#b5512a' }, 'happy', '#a5dcf0'],
]

/** Signs on the home screen's buttons and rooms. */
const signs = ['abacus', 'trophy', 'stopwatch', 'gear', 'star']

/** Who waits behind the hill on a room's sign. */
const mascots = [
  ...['panda', 'fox', 'rabbit-face', 'frog', 'tiger-face', 'koala'],
  ...['cat-face', 'lion', 'dog-face', 'monkey-face', 'bear', 'cow-face'],
]

/** Pictures of 96 by 96 side by side, for a page that shows one of them. */
const strip = (path: string, bodies: string[]) =>
  picture(path, 96 * bodies.length, 96, bodies.map((body, i) => at(96 * i, 0, body)).join(''))

/** A robot's portrait that may be cut to a disc. */
const avatar = ([colours, eyes, ground]: (typeof avatars)[number]): string =>
  [
    rect(0, 0, 250, 250, 0, down(lighter(ground, 0.25), ground)),
    rect(75, 206, 100, 60, 30, mix(colours.shell, '#1c1020', 0.12)),
    at(125, 375, head(0, eyes, 0, colours), { scale: 0.78 }),
  ].join('')

/**
 * In the two strips a picture is found by its position, 96 px apart: the twelve mascots make 1152
 * px and the four classmates 384, so their order matters.
 */
export const shellPictures = [
  picture('img/lunch.jpg', 2340, 1080, start()),
  picture('img/meadow.svg', 2340, 1080, meadow()),
  picture('img/elf.svg', 330, 490, at(174, 488, elf({ arms: [24, 122], lean: -3 }), { scale: 1.12 })),
  picture('img/rest.svg', 900, 600, rest()),
  picture('img/rank-title.svg', 360, 90, rankTitle()),
  picture('img/back.svg', 88, 88, back()),
  picture(
    'img/caret.svg',
    24,
    16,
    path('M4 3H20L12 13Z', palette.darkWood, {
      stroke: palette.darkWood,
      'stroke-width': 3,
      'stroke-linejoin': 'round',
    }),
  ),
  picture('img/close.svg', 48, 48, stroke('M14 14L34 34M34 14L14 34', '#909399', 5)),
  picture('img/loading.svg', 120, 120, spinner()),
  picture('img/bubble.png', 300, 120, bubble()),
  ...signs.map(name => picture(`img/${name}.svg`, 96, 96, emoji(name, 0, 0, 96))),
  strip(
    'img/mascots.svg',
    mascots.map(name => emoji(name, 3, 3, 90)),
  ),
  strip(
    'img/classmates.svg',
    avatars.slice(1, 5).map(([colours]) => at(48, 150, head(0, 'happy', 0, colours), { scale: 0.34 })),
  ),
  ...avatars.map((one, i) => picture(`avatar/robot/avatar_${i + 1}.png`, 250, 250, avatar(one))),
]
