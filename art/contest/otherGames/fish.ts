/*
 * Draws an underwater reef, ten kinds of fish, two bubbles and a speaker button as pictures. A
 * fish's movement lies in the three states of its picture, which fish builds from a row of kinds
 * and a swing of -1, 0 or 1. Only the reef uses roll, and its look depends on the order of those
 * calls.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { emoji } from '../../draw/emoji.ts'
import { at, circle, clipped, dice, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { picture, states } from '../../picture.ts'
import { speaker } from '../panels.ts'

const folder = 'ui/find-friend'
const roll = dice(31337)

/**
 * The roots are at 0 and the stalks grow upwards, the middle one 230 and the outer two 170, so
 * scaling keeps the foot in place.
 */
const weed = (colour: string): string =>
  [-26, 0, 26]
    .map((x, i) =>
      stroke(`M${x} 0q-34 -50 0 -100t0 ${-70 - (i % 2) * 60}`, i % 2 ? colour : darker(colour, 0.15), 20),
    )
    .join('')

/**
 * The sand is painted after the weed, so it hides the roots at 1030 wherever its edge lies higher.
 */
const reef = [
  rect(0, 0, 1920, 1080, 0, down('#1f8fd0', '#39bfe0 35', '#157bb8')),
  ...range(6).map(i =>
    path(
      `M${260 + i * 280} 0h${70 + roll() * 70}l-120 900h-260Z`,
      down(clear('#ffffff', 0.2), clear('#ffffff', 0)),
    ),
  ),
  path('M0 860Q200 720 420 880T900 900T1400 860T1920 800V1080H0Z', clear('#0e5f9e', 0.55)),
  ...[70, 250, 1180, 1640, 1850].map(x => at(x, 1030, weed('#35b585'), { scale: 0.8 + roll() * 0.7 })),
  path('M0 990Q400 950 860 1010T1920 980V1080H0Z', down('#f5e0a6', '#dcbc78')),
  emoji('coral', 90, 840, 220) +
    emoji('coral', 1660, 850, 200) +
    emoji('spiral-shell', 620, 980, 80) +
    emoji('crab', 1330, 970, 96),
  ...range(30).map(() =>
    circle(roll() * 1920, 120 + roll() * 780, 4 + roll() * 12, clear('#ffffff', 0.12), {
      stroke: clear('#ffffff', 0.35),
      'stroke-width': 2,
    }),
  ),
].join('')

type Pattern = 'stripes' | 'spots' | 'belly'
/**
 * The place in the list becomes the number in clip_fish_1 to clip_fish_10. plump is the body's
 * half height: at 70 it spans 38 to 178 of a 202 high picture.
 */
const kinds: [body: string, fins: string, pattern: Pattern, plump: number][] = [
  ['#ff8a2a', '#ffffff', 'stripes', 58],
  ['#ffd23e', '#2f5fc0', 'stripes', 70],
  ['#f0607a', '#ffd9e0', 'spots', 62],
  ['#8d5bd0', '#ffd23e', 'belly', 52],
  ['#4cc465', '#e8ffb0', 'spots', 68],
  ['#e2403d', '#ffc46b', 'belly', 60],
  ['#2a55c8', '#ffe14a', 'belly', 66],
  ['#fff1d8', '#f0563a', 'spots', 50],
  ['#ff9ed0', '#8d3bb0', 'stripes', 64],
  ['#b8e04a', '#1f8a6a', 'stripes', 48],
]

function fish([colour, fins, pattern, plump]: (typeof kinds)[number], swing: number): string {
  const body = ellipse(120, 108, 104, plump, down(lighter(colour, 0.25), colour, darker(colour, 0.12)))
  const edge = { stroke: darker(colour, 0.4), 'stroke-width': 3, 'stroke-linejoin': 'round' }
  // Marks may run past the body because they are clipped to it: the stripes go from 30 to 186.
  // With plump 60 the belly patch starts at 168 - 42 = 126.
  const marks = {
    stripes: [104, 148, 190].map(x => stroke(`M${x} 30q18 78 0 156`, fins, 17)).join(''),
    spots: range(7)
      .map(i => circle(106 + i * 16, 84 + ((i * 23) % 56), 8, fins))
      .join(''),
    belly: ellipse(120, 108 + plump, 110, plump * 0.7, fins),
  }
  // The tail goes first, so that the body, which ends at 224, covers its root at 212. The clip's
  // name carries the swing, since three fish share one picture and equal names would clash. The
  // outline is drawn again over the marks, which would otherwise cover it.
  return [
    at(212, 108, path('M0 0Q34 -52 68 -52Q50 0 68 52Q34 52 0 0Z', fins, edge), { turn: swing * 13 }),
    at(128, 114 - plump, path('M-44 4Q-10 -48 52 -24L44 16Z', fins, edge)),
    body + clipped(`body${swing + 1}`, body, marks[pattern]) + ellipse(120, 108, 104, plump, 'none', edge),
    at(112, 122, path('M0 0Q34 -8 46 14Q24 34 0 0Z', lighter(colour, 0.4), edge), { turn: swing * -14 }),
    circle(60, 94, 18, '#ffffff', edge) + circle(56, 95, 10, palette.ink) + circle(53, 91, 3.5, '#ffffff'),
    stroke('M28 122q14 12 28 4', darker(colour, 0.55), 4),
  ].join('')
}

/**
 * The radius of 55 is half the height, which makes the ends full half circles; starting at 3
 * leaves room for half the stroke.
 */
const bubble = (colour: string, rim: string): string =>
  rect(3, 8, 374, 110, 55, down(lighter(colour, 0.2), colour), { stroke: rim, 'stroke-width': 6 }) +
  stroke('M26 52Q32 26 62 23', clear('#ffffff', 0.8), 6)

export const fishPictures = [
  picture(`${folder}/bg_2.jpg`, 1920, 1080, reef),
  picture(`${folder}/btn_lata.png`, ...states(150, 150, speaker(true), speaker(false))),
  picture(`${folder}/bubble_0.png`, 380, 125, bubble('#f0faff', '#a8e0f7')),
  picture(`${folder}/bubble_1.png`, 380, 125, bubble('#2747b8', palette.gold)),
  ...kinds.map((kind, i) =>
    picture(
      `${folder}/clip_fish_${i + 1}.png`,
      ...states(293, 202, ...[-1, 0, 1].map(swing => fish(kind, swing))),
    ),
  ),
]
