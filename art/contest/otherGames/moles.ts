/*
 * Draws the mole game's pictures as SVG strings: garden, score boards, hammer, soil and two states
 * of the mole. Shapes are joined back to front, so a later string covers an earlier one, and the
 * finished bodies go through `drawn`, which puts them in the game's folder. The garden and the
 * boards are functions because they are needed in more than one size; the other shapes are built
 * once.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { emoji } from '../../draw/emoji.ts'
import { letters } from '../../draw/letters.ts'
import { bush, flower } from '../../draw/scenery.ts'
import { star } from '../../draw/signs.ts'
import { at, ball, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../../draw/svg.ts'
import { picture } from '../../picture.ts'

const { wood, darkWood, ink, gold, berry } = palette
const soil = '#96623a'
const crops = ['carrot', 'leafy-green', 'tomato', 'eggplant', 'ear-of-corn']

/**
 * Tufts and flowers take their rolls before the bushes do, and their x is a share of the width.
 * Both widths therefore scatter them alike, though the wider garden has 19 bushes and the other
 * 15. An added or moved call of `roll` shifts everything drawn after it.
 */
function garden(width: number): string {
  const roll = dice(90210)
  // The extra item closes the row at the right edge: 1920 at a pitch of 110 gives 18 + 1 bushes,
  // from 0 to 1980.
  const across = (pitch: number, thing: (x: number, i: number) => string) =>
    range(Math.ceil(width / pitch) + 1)
      .map(i => thing(i * pitch, i))
      .join('')
  return [
    rect(0, 0, width, 1080, 0, down('#6dbb55', '#8fd162')),
    ellipse(width / 2, 560, width * 0.55, 460, round(clear('#c3e878', 0.7), clear('#c3e878', 0))),
    ...range(70).map(() =>
      at(roll() * width, 150 + roll() * 800, stroke('M-10 0l-5 -14M0 0v-20M10 0l5 -14', '#5aa846', 4)),
    ),
    ...range(16).map(i => at(roll() * width, 180 + roll() * 760, flower(i % 2 ? '#ffffff' : '#ffd0dc'))),
    rect(0, 0, width, 90, 0, '#2f7a45'),
    across(110, x => at(x, 120, bush('#37884c'), { scale: 1.5 + roll() * 0.4 })),
    rect(-20, 985, width + 40, 120, 30, down(soil, darker(soil, 0.25))),
    across(128, (x, i) => emoji(crops[i % crops.length], x, 955 + (i % 2) * 14, 104)),
  ].join('')
}

/**
 * The front plate ends 5 above the bottom of the dark one, which shows there as the board's
 * thickness. A board of 612 by 262 with a frame of 16 keeps 580 by 225 for writing.
 */
const board = (x: number, y: number, width: number, height: number, frame: number): string =>
  rect(x, y + 4, width, height - 4, frame * 1.4, darker(darkWood, 0.2)) +
  rect(x, y, width, height - 5, frame * 1.4, down(lighter(wood, 0.2), wood)) +
  rect(
    x + frame,
    y + frame,
    width - 2 * frame,
    height - 5 - 2 * frame,
    frame * 0.6,
    down('#1f4a3a', '#2c624c'),
  )

const fur = '#a9744a'
const mole = (eyes: string, mouth: string): string =>
  [
    ...[-1, 1].map(side => circle(side * 44, 26, 15, fur) + circle(side * 44, 26, 8, '#f2a9a0')),
    path('M-60 170V74Q-60 8 0 8Q60 8 60 74V170Z', ball(lighter(fur, 0.2), darker(fur, 0.12))),
    ellipse(0, 150, 38, 44, '#f3d9b1') + ellipse(0, 76, 30, 22, '#f3d9b1'),
    eyes + mouth,
    ellipse(0, 64, 12, 9, '#e8606e') + ellipse(-3, 61, 4, 2.5, '#ffffff'),
    stroke('M-34 72l-22 -4M-34 80l-21 5M34 72l22 -4M34 80l21 5', darker(fur, 0.5), 2),
    ...[-1, 1].map(side => ellipse(side * 42, 122, 16, 12, '#f2b9a6')),
  ].join('')
const awake = mole(
  [-22, 22].map(x => ellipse(x, 46, 8, 10, ink) + circle(x - 2, 42, 3, '#ffffff')).join(''),
  rect(-8, 82, 16, 13, 3, '#ffffff') + stroke('M-16 78Q0 88 16 78', ink, 3),
)
/**
 * Squashing to 0.87 would lift the lower edge from 170 to 148, so the body is moved down by 22 and
 * still ends at the picture's edge. The stars are added outside the squashed part and keep their
 * shape.
 */
const dazed =
  at(
    0,
    22,
    mole(
      stroke('M-30 38l16 16m0 -16l-16 16M14 38l16 16m0 -16l-16 16', ink, 4),
      ellipse(0, 86, 9, 8, '#7a1030'),
    ),
    { scaleY: 0.87 },
  ) + [-1, 0, 1].map(i => at(i * 54, 14 + Math.abs(i) * 10, star(14))).join('')

const frontRim =
  path(
    'M6 76Q20 26 52 2Q135 52 218 2Q250 26 264 76Q135 104 6 76Z',
    down(lighter(soil, 0.15), darker(soil, 0.15)),
  ) + [40, 82, 128, 176, 222].map((x, i) => ellipse(x, 54 + (i % 2) * 16, 13, 8, darker(soil, 0.26))).join('')
/**
 * The dark opening reaches down to 76 and the soil to 74, so the rim shows above the hole but not
 * below it.
 */
const backRim = ellipse(80, 38, 80, 36, soil) + ellipse(80, 46, 70, 30, '#33200f')

/**
 * The handle falls 52 over 142, about 20 degrees, which is the turn given to the head; change both
 * together.
 */
const hammer =
  stroke('M70 72L212 124', darkWood, 22) +
  stroke('M70 70L212 122', lighter(wood, 0.15), 12) +
  at(
    62,
    68,
    rect(-38, -56, 76, 112, 18, ball(lighter(wood, 0.4), wood), { stroke: darkWood, 'stroke-width': 4 }) +
      rect(-40, -40, 80, 13, 5, berry) +
      rect(-40, 27, 80, 13, 5, berry),
    { turn: 20 },
  )

const drawn = (file: string, width: number, height: number, body: string) =>
  picture(`ui/hitmole/${file}`, width, height, body)

export const molePictures = [
  drawn('bg_2.jpg', 1920, 1080, garden(1920)),
  drawn('bg_3.jpg', 1441, 1080, garden(1441)),
  drawn('black-board-0.png', 612, 262, board(0, 0, 612, 262, 16)),
  drawn('black-board-1.png', 180, 145, rect(82, 100, 16, 45, 6, darkWood) + board(4, 27, 172, 95, 8)),
  drawn('hammer_1.png', 230, 140, hammer),
  drawn('soil_1.png', 270, 92, frontRim),
  drawn('soil_2.png', 160, 76, backRim),
  drawn('mouse_normal_2.png', 130, 170, at(65, 0, awake)),
  drawn('mouse_hit_2.png', 160, 170, at(84, 0, dazed)),
  drawn('score_2.png', 90, 60, letters('+10', 45, 30, 50, gold, { stroke: '#8a3d10', 'stroke-width': 8 })),
]
