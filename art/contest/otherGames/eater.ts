/*
 * Draws a big eater, his table, his dishes and the hall, and animates him waiting, enjoying a bite
 * and suffering from one. Each Mien describes one moment; eater turns it into a picture, taking
 * ready parts from mouths and eyeShapes. The place of an entry in miens becomes its picture
 * number, and eaterAnimations lists those numbers in playing order.
 */
import { clear, darker, lighter, mix, palette } from '../../draw/colour.ts'
import { emoji } from '../../draw/emoji.ts'
import { skin } from '../../draw/person.ts'
import { at, ball, circle, down, ellipse, path, range, rect, round, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../../picture.ts'
import { strip } from './strip.ts'

const { wood, darkWood, berry, gold, ink, cream } = palette
const folder = 'ui/big-stomach-king'

/**
 * The bars stop at the inner ring: 50 away from its middle, a circle of radius 154 reaches 146 to
 * each side, hence x - 146 and a length of 292.
 */
const lattice = (x: number): string =>
  circle(x, 520, 170, darkWood) +
  circle(x, 520, 154, down('#9fdcf5', '#e6f7e0')) +
  stroke(`M${x - 146} 470h292M${x - 146} 570h292M${x - 50} 374v292M${x + 50} 374v292`, darkWood, 10)

const hall = [
  rect(0, 0, 1920, 1080, 0, down('#f3c98b', '#fbe7bd')),
  rect(0, 760, 1920, 320, 0, down(wood, darkWood)),
  ...range(12).map(i => rect(i * 160 + 16, 790, 128, 260, 10, clear(ink, 0.12))),
  lattice(250),
  circle(710, 560, 420, round(clear('#ffffff', 0.6), clear('#ffffff', 0))),
  rect(1100, 0, 56, 1080, 0, darker(berry, 0.18)),
  rect(0, 0, 1920, 126, 0, down('#6e1f1c', '#99302a')),
  rect(0, 122, 1920, 12, 0, gold),
  emoji('red-paper-lantern', 940, 330, 170),
  stroke('M1025 134V340', darkWood, 5),
].join('')

/**
 * Thirteen scallops of 92 lead back over exactly the 1196 of the front edge, so width and count
 * must change together.
 */
const table = [
  rect(90, 330, 60, 120, 0, darkWood) + rect(1020, 330, 60, 120, 0, darkWood),
  path('M0 140H1130L1196 320H0Z', down('#fff3da', cream)),
  path(
    `M0 320H1196V390${range(13)
      .map(() => 'q-46 44 -92 0')
      .join('')}Z`,
    down(berry, darker(berry, 0.2)),
  ),
  rect(0, 314, 1198, 12, 6, gold),
  emoji('teacup-without-handle', 980, 150, 120),
].join('')

/**
 * The list is split at single spaces, and a name's place gives its file number, food_right_1 to
 * food_right_11: reordering changes which dish a number shows.
 */
const menu =
  'steaming-bowl dumpling cooked-rice fish poultry-leg pot-of-food pizza hamburger pancakes watermelon birthday-cake'
const dish = (name: string): string =>
  [
    ellipse(240, 384, 222, 30, clear(ink, 0.16)),
    ellipse(240, 358, 220, 50, '#d8e4ee') + ellipse(240, 350, 220, 48, '#ffffff'),
    ellipse(240, 350, 186, 36, 'none', { stroke: '#5b9bd8', 'stroke-width': 5 }),
    emoji(name, 100, 104, 280),
    ...[170, 240, 310].map(x => stroke(`M${x} 104q-20 -24 0 -46t0 -46`, clear('#ffffff', 0.8), 11)),
  ].join('')

interface Mien {
  mouth: 'smile' | 'open' | 'full' | 'gasp'
  eyes?: 'open' | 'glad' | 'shut'
  /** How far his chopsticks are on the way from the dish to the mouth. */
  reach?: number
  red?: number
  /**
   * Positive values lower the head; the sign also sets which way a reddened head tilts.
   */
  bob?: number
}

const mouths = {
  smile: path('M-46 52Q0 112 46 52Q0 66 -46 52Z', '#8c1c34'),
  open: ellipse(0, 72, 64, 52, '#7a1030') + ellipse(0, 100, 38, 20, '#f0788a'),
  full: stroke('M-26 74q13 12 26 0q13 12 26 0', '#8c1c34', 8),
  gasp: ellipse(0, 78, 32, 26, '#7a1030') + rect(-17, 80, 34, 46, 17, '#f0788a'),
}
/**
 * The shut eye is drawn for the right side, its point towards the nose, and eater mirrors it for
 * the left. The open eye is not mirrored, so that both pupils look the same way.
 */
const eyeShapes = {
  open: ellipse(0, 0, 20, 24, '#ffffff') + circle(-5, 5, 13, ink) + circle(-9, 0, 4, '#ffffff'),
  glad: stroke('M-20 8Q0 -18 20 8', ink, 8),
  shut: stroke('M18 -14L-16 2L18 14', ink, 8),
}

/** In a picture of 700 by 600; the table hides his lower edge. */
function eater({ mouth, eyes = 'open', reach, red = 0, bob = 0 }: Mien): string {
  const face = mix(skin, '#f0503c', red)
  // At 74 the cheeks reach 84 + 74 = 158 from the middle, 20 past the head's half width of 138; at
  // 56 they reach 140.
  const cheek = mouth === 'full' ? 74 : 56
  const both = (body: (side: number) => string) => [-1, 1].map(body).join('')
  const head = [
    both(side => circle(side * 138, 0, 26, darker(face, 0.08))),
    ellipse(0, 0, 138, 128, ball(lighter(face, 0.25), face)),
    both(side => circle(side * 84, 58, cheek, face) + ellipse(side * 96, 44, 28, 17, clear('#ff7d7d', 0.55))),
    path('M-126 -52Q-100 -138 0 -134Q100 -138 126 -52Q60 -104 0 -76Q-60 -104 -126 -52Z', ink),
    path('M-44 -122L-56 -174L-24 -152L0 -184L24 -152L56 -174L44 -122Z', down('#ffe58a', gold)),
    both(side => at(side * 52, -18, eyeShapes[eyes], { scaleX: eyes === 'shut' ? side : 1 })),
    ellipse(0, 20, 17, 12, darker(face, 0.14)),
    mouths[mouth],
    red
      ? both(side => at(side * 176, -70 - red * 40, emoji('droplet', -24, -24, 48), { turn: side * -130 }))
      : '',
  ].join('')
  // A reach left out is not a reach of 0: the hand then rests without food, while 0 holds a
  // dumpling at the dish, with the hand at (130, 420). At reach 1 the hand is at (200, 310) and
  // the dumpling's middle at (322, 264), inside the open mouth.
  const [x, y] = reach === undefined ? [150, 390 + bob * 2] : [130 + reach * 70, 420 - reach * 110]
  const bite = reach === undefined ? '' : emoji('dumpling', 76, -92, 92)
  // The eating arm comes after the head, so the bite passes in front of the face. The tilt is 4.8
  // at red 0.6 and bob 6, then -6 at red 0.75 and bob -6, which shakes the head.
  return [
    ellipse(370, 500, 250, 210, down('#5aa9e6', '#2f6fb8')),
    path('M260 310H480L370 470Z', cream),
    at(370, 200 + bob, head, { turn: red * 8 * Math.sign(bob) }),
    stroke('M560 400L610 450', '#3f86cc', 84) + circle(600, 420 - bob * 2, 42, skin),
    stroke(`M190 420L${x} ${y}`, '#3f86cc', 80),
    at(x, y, stroke('M-30 14L118 -56M-26 30L124 -32', darkWood, 8) + bite + circle(0, 0, 42, skin)),
  ].join('')
}

/**
 * New entries belong at the end, as inserting one shifts the numbers that eaterAnimations uses.
 */
const miens: Mien[] = [
  { mouth: 'smile' },
  { mouth: 'smile', bob: 4 },
  { mouth: 'smile', bob: 7, eyes: 'glad' },
  { mouth: 'open', reach: 0 },
  { mouth: 'open', reach: 0.6, bob: -6 },
  { mouth: 'open', reach: 1, eyes: 'glad' },
  { mouth: 'full', eyes: 'glad', bob: 8 },
  { mouth: 'full', eyes: 'glad', bob: -2 },
  { mouth: 'full', red: 0.25 },
  { mouth: 'gasp', eyes: 'shut', red: 0.6, bob: 6 },
  { mouth: 'gasp', eyes: 'shut', red: 0.75, bob: -6 },
]

export const eaterPictures = [
  picture(`${folder}/bg.jpg`, 1920, 1080, hall),
  picture(`${folder}/table.png`, 1200, 450, table),
  picture(`${folder}/qlabel.png`, 1080, 150, strip(1080, 150, '#7c2a22', gold)),
  ...menu.split(' ').map((name, i) => picture(`${folder}/food_right_${i + 1}.png`, 763, 415, dish(name))),
  ...packed('anis/fat', ...frames('anis/fat/', 700, 600, miens.map(eater))),
]

/** The game places the reactions 550 to the left of the waiting eater, and 600 above him. */
const acted = (name: string, order: number[], interval: number, [x, y]: number[]): Animation =>
  flipbook(`anis/${name}.ani`, skins('anis/fat/', order), {
    frames: order.length,
    fps: 1000 / interval,
    atlas: 'anis/fat',
    anchor: [(440 - x) / 700, (600 - y) / 600],
  })

/**
 * Lengths follow from the lists: 8 × 110 = 880 ms, 12 × 120 = 1440 ms and 10 × 150 = 1500 ms. The
 * waiting anchor is 440 / 700 across and 1 down; the reactions get -110 / 700 and 0, left of the
 * picture itself.
 */
export const eaterAnimations = [
  acted('fat', [1, 1, 2, 2, 3, 2, 2, 1], 110, [0, 0]),
  acted('fat_right', [4, 4, 5, 6, 7, 8, 7, 8, 7, 8, 3, 3], 120, [550, 600]),
  acted('fat_wrong', [5, 6, 9, 9, 10, 11, 10, 11, 10, 9], 150, [550, 600]),
]
