/*
 * Builds the scenery, figures and animations of a castle defence game. The scenery is drawn once
 * as the module loads; the figures come from the classroom's lists, and the animated ones keep
 * their own paths in one atlas, where acted finds them again by path and number. land, road and
 * wall share a single roll and draw from it in that order, so an extra call in one changes the
 * random look of what follows.
 */
import { impactPictures } from '../../classroom/castle/impacts.ts'
import { machinePictures } from '../../classroom/castle/machines.ts'
import { monsterPictures } from '../../classroom/castle/monsters.ts'
import { clear, darker, palette } from '../../draw/colour.ts'
import { bush, cloud, flower, hill, tree } from '../../draw/scenery.ts'
import { at, dice, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, packed, picture, skins } from '../../picture.ts'
import { strip } from './strip.ts'

const folder = 'ui/defend-castle'
const atlas = 'anis/defendCastle'
const source = 'img/game/castle/'
const roll = dice(4711)

const land = [
  rect(0, 0, 2000, 700, 0, down('#3f9fe0', '#cdeeff')),
  ...[620, 1150, 1750].map((x, i) => at(x, 390 - (i % 2) * 30, cloud(), { scale: 0.9 + i * 0.2 })),
  hill(2000, 450, 1400, '#8fcf9a', 40),
  hill(2000, 520, 1400, '#6fbf62', -30),
  ...[560, 700, 1080, 1420, 1540, 1880].map(x => at(x, 600, tree(), { scale: 0.6 + roll() * 0.3 })),
  ...range(7).map(i => at(480 + i * 240, 1000 + roll() * 380, bush())),
  ...range(30).map(i => at(440 + i * 52, 950 + roll() * 440, flower(i % 2 ? '#ffffff' : '#ffb3c7'))),
].join('')

const road = [
  path('M0 50Q380 26 760 48T1500 40V238Q1120 262 740 240T0 248Z', down('#e9cd92', '#d9b573')),
  ...range(36).map(i =>
    ellipse(i * 42, 76 + roll() * 146, 6 + roll() * 12, 3 + roll() * 4, clear('#a9823f', 0.35)),
  ),
].join('')

const stone = '#aeb4c2'
/**
 * Rows are rounded up, so the last may run past the bottom: from 372 to 1400 there are 21, and the
 * last ends at 1419, beyond the picture's edge.
 */
const bricks = (width: number, top: number, bottom: number): string =>
  range(Math.ceil((bottom - top) / 50))
    .flatMap(row =>
      range(6).map(i => {
        // Odd rows begin half a brick further left, at -45, so that the joints are staggered.
        const x = i * 90 - (row % 2) * 45
        // A brick near the right edge is cut: in an even row, the one at x = 360 gets 412 - 360 -
        // 6 = 46 instead of 84.
        return rect(
          x + 3,
          top + row * 50 + 3,
          Math.min(84, width - x - 6),
          44,
          7,
          darker(stone, roll() * 0.16),
        )
      }),
    )
    .join('')
/** A floor of planks for a defender, on its bracket. */
const ledge = (width: number, y: number): string =>
  stroke(`M${width - 30} ${y + 16}L${width - 90} ${y + 64}`, palette.darkWood, 14) +
  rect(-10, y - 4, width + 10, 24, 8, down('#dba565', palette.darkWood))

/**
 * The dark slab goes first and shows between the bricks as mortar. Each opening ends at the height
 * of a ledge, 404 + 116 = 520 and 552 + 173 = 725, so the two must move together.
 */
const wall = [
  rect(0, 372, 412, 1028, 0, darker(stone, 0.35)),
  bricks(412, 372, 1400),
  ...[
    [90, 404, 160, 116],
    [16, 552, 300, 173],
  ].map(([x, y, w, h]) =>
    path(`M${x} ${y + h}V${y + 50}q0 -50 50 -50h${w - 100}q50 0 50 50V${y + h}Z`, down('#565d78', '#8189a3')),
  ),
  ledge(420, 372) + ledge(290, 520) + ledge(420, 725),
  path('M90 1400V930a105 105 0 0 1 210 0V1400Z', down(palette.wood, palette.darkWood), {
    stroke: '#4d5268',
    'stroke-width': 14,
  }),
  stroke('M195 830V1400M96 960H294', '#4d3018', 7),
  stroke('M366 366V200', '#55627a', 7) + path('M369 200L418 226L369 254Z', palette.berry),
].join('')

/** The classroom's figures play here too. */
const borrowed = [...machinePictures, ...monsterPictures, ...impactPictures]
/**
 * It takes a single digit before the ending, so a tenth frame would stay out of the atlas.
 */
const isFrame = /castle\/(normal|laugh|cry|put|error|wrong|cannon|boom|green_move|purple_move)\d\.png$/

/**
 * Stone and bomb become single pictures under the game's folder. The frames go into the atlas with
 * their paths unchanged, since acted asks for them under source.
 */
export const defendPictures = [
  picture(`${folder}/bg.jpg`, 2000, 1400, land),
  picture(`${folder}/wall.png`, 420, 1400, wall),
  picture(`${folder}/road.png`, 1500, 260, road),
  picture(`${folder}/qlabel.png`, 1300, 130, strip(1300, 130, '#4a3322', palette.wood)),
  picture(
    `${folder}/vertical.png`,
    300,
    1080,
    rect(0, 0, 300, 1080, 0, clear('#33241a', 0.92)) + rect(290, 0, 10, 1080, 0, palette.wood),
  ),
  ...borrowed
    .filter(({ path }) => /castle\/(stone|bomb)\.png$/.test(path))
    .map(({ path, width, height, body }) => picture(path.replace(source, `${folder}/`), width, height, body)),
  ...packed(atlas, ...borrowed.filter(({ path }) => isFrame.test(path))),
]

type Key = Animation['keys'][number]

/**
 * The order lists picture numbers and may repeat them. look receives the place of a key, not its
 * picture number, and its fields win over those of the flipbook.
 */
function acted(
  name: string,
  pictures: string,
  order: number[],
  frames: number,
  look: (i: number) => Partial<Key> = () => ({}),
): Animation {
  const book = flipbook(`${atlas}/${name}.ani`, skins(source + pictures, order), { frames, atlas })
  return { ...book, keys: book.keys.map((key, i) => ({ ...key, ...look(i) })) }
}

const machine = () => ({ anchorX: 0, scaleX: 2, scaleY: 2 })
/** On the road, clear of the keypad. */
const lifted = { y: -20 }

/**
 * A dead monster shows picture 1 throughout and changes through look alone: at i = 8 it is 1.64
 * times as wide, 0.2 times as high and 0.52 opaque.
 */
export const defendAnimations = [
  acted('normal', 'normal', [1, 2, 3, 4], 10),
  acted('laugh', 'laugh', [1, 2, 1, 2], 10),
  acted('cry', 'cry', [1, 2, 3], 10),
  acted('shoot', 'cannon', [1, 2, 3, 4, 5, 1], 7, machine),
  acted('wrong', 'wrong', [1, 2, 3, 4, 5, 6, 7], 14, machine),
  acted('put', 'put', [1, 2, 3, 4, 1], 7, machine),
  acted('error', 'error', [1, 2, 3], 7, () => ({ ...machine(), x: -297, y: -2 })),
  acted('boom', 'boom', [1, 2, 3, 4, 5], 16, () => ({ anchorY: 0.5, y: -60 })),
  ...['green', 'purple'].flatMap(colour => [
    acted(`${colour}Move`, `${colour}_move`, [1, 2, 3], 9, () => lifted),
    acted(`${colour}Dead`, `${colour}_move`, Array(9).fill(1), 9, i => ({
      ...lifted,
      scaleX: 1 + i * 0.08,
      scaleY: 1 - i * 0.1,
      alpha: 1 - i * 0.06,
    })),
  ]),
]
