/*
 * Draws the castle game's scenery, from field, road, cave and wall to the frames and bars laid
 * over them. Later parts of a drawing cover earlier ones, so the order within each list is what
 * puts things in front. The two fields share `meadow`, which scatters plants by rolled numbers and
 * leaves out the places its caller refuses. Many coordinates belong to the scene, such as the
 * road's line and the defenders' places, and a change to one usually touches several shapes.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { plate, trough } from '../../draw/plate.ts'
import { bush, flower, tree } from '../../draw/scenery.ts'
import { heart } from '../../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { type Picture, packed, picture } from '../../picture.ts'

const { gold, leaf, sun } = palette
const grass = '#6ac37a'
const sand = '#ecd29a'

/** Tufts, stones and flowers on plain grass, kept off the places that `free` excludes. */
function meadow(
  width: number,
  height: number,
  count: number,
  free: (x: number, y: number) => boolean,
  /** Where the scene's upper edge lies in the picture. */
  top = 0,
): string {
  const roll = dice(21)
  const spots = range(count).map(i => {
    // Both numbers are rolled before a spot can be turned down, so a different `free` doesn't
    // shift the rolls of the other spots. A different `count` does shift those of the patches,
    // which are rolled afterwards.
    const [x, y] = [60 + roll() * (width - 120), 60 + roll() * (height - 120)]
    if (y < 160 || !free(x, y)) return ''
    // Nothing tall grows where roads and defenders may be.
    const isOpen = x < 1950 && y - top > 220 && y - top < 1000
    // The first rule that fits decides, so 63 is a bush and not a tree. On open ground bushes and
    // trees are passed over and the later rules apply: 36 becomes a flower there and 9 a tuft.
    if (i % 9 === 0 && !isOpen) return at(x, y, bush(i % 2 ? '#57b368' : '#4fae63'), { scale: 0.8 })
    if (i % 7 === 0 && !isOpen) return at(x, y, tree('#4fae63'), { scale: 0.62 })
    if (i % 4 === 0) return at(x, y, flower(['#ffffff', '#ffe08a', '#ffb0cb'][i % 3]), { scale: 0.9 })
    return at(x, y, stroke('M-12 0L-7 -12M0 0V-16M12 0L7 -12', '#55ae66', 4))
  })
  const patches = range(Math.round(count / 8)).map(() =>
    ellipse(
      200 + roll() * (width - 400),
      80 + roll() * (height - 160),
      90 + roll() * 90,
      30 + roll() * 24,
      clear('#7fd08b', 0.55),
    ),
  )
  // The patches are rolled last but drawn first, so they lie under the plants.
  return patches.join('') + spots.join('')
}

/** Middle line of the road, as the monsters walk it. */
const road = 'M1930 597H1122V465H631V597H150'

function field(): string {
  // The road's middle lines are at 465 and 597 and its widest stroke reaches 61 to either side, so
  // it covers 404 to 658. This band leaves some room beyond that.
  const nearRoad = (_x: number, y: number): boolean => y > 380 && y < 700
  // One line stroked at 122, 114 and 102 leaves a dark rim of 4 and a lighter one of 6 on each
  // side of the sand. The line begins at 1930, beyond the picture's 1909, so its end is not seen.
  return [
    rect(0, 0, 1909, 1080, 0, grass),
    meadow(1909, 1080, 130, (x, y) => !nearRoad(x, y) && x > 330),
    stroke(road, darker('#c9a765', 0.1), 122),
    stroke(road, '#d9ba7c', 114),
    stroke(road, sand, 102),
    ...range(44).map(i => {
      const x = 170 + i * 40
      // Between the two bends the road runs higher. The pebbles stray from -30 to 29 about its
      // middle, well inside the sand's half width of 51.
      const middle = x > 631 && x < 1122 ? 465 : 597
      return ellipse(
        x,
        middle + ((i * 37) % 60) - 30,
        7 + (i % 3) * 3,
        4 + (i % 2) * 2,
        clear('#c9a765', 0.7),
      )
    }),
  ].join('')
}

/**
 * With the scene's edge at 926, the ground without bushes and trees lies between 1146 and 1926,
 * left of 1950.
 */
const largeField = (): string => rect(0, 0, 3013, 2031, 0, grass) + meadow(3013, 2031, 360, x => x > 330, 926)

/**
 * The pebbles keep clear of the tile's border, so tiles laid side by side show plain sand at their
 * seams.
 */
const roadTile = (): string =>
  rect(0, 0, 106, 106, 0, sand) +
  [
    [24, 30, 8],
    [70, 22, 6],
    [50, 62, 9],
    [82, 80, 6],
    [18, 84, 5],
  ]
    .map(([x, y, r]) => ellipse(x, y, r, r * 0.6, clear('#c9a765', 0.7)))
    .join('')

const stone = '#9aa4b4'

function rocks(points: string, colour: string): string {
  return path(points, down(lighter(colour, 0.25), colour, darker(colour, 0.25)), {
    stroke: darker(colour, 0.4),
    'stroke-width': 8,
    'stroke-linejoin': 'round',
  })
}

/** The cave's front hides the monsters until they step out at 391, 1096. */
function caveFront(): string {
  const crack = (d: string): string => stroke(d, clear('#3a3f4e', 0.4), 8)
  // The two lower boulders come after the main rock and stand before it; cracks and bushes go on
  // top.
  return [
    rocks(
      'M392 1190L376 1060L384 900L440 770L420 640L520 520L600 380L730 300L840 400L900 600L960 760L950 900L992 1080L960 1210L720 1236L470 1226Z',
      '#7f8796',
    ),
    rocks('M480 1236L450 1130L500 1000L640 960L760 1040L790 1230L630 1244Z', '#929bab'),
    rocks('M710 1240L740 1080L860 1010L950 1060L992 1170L950 1236Z', '#868fa0'),
    crack('M520 620L580 740L560 840M760 420L800 560L900 620M650 780L720 860'),
    ...[
      [430, 760],
      [560, 440],
      [770, 350],
    ].map(([x, y]) => at(x, y, bush('#57b368'), { scale: 1.6 })),
  ].join('')
}

/**
 * The dark opening is painted over the rock, and the floor over both.
 */
const caveBack = (): string =>
  [
    rocks('M196 1010L160 900L170 740L230 610L330 520L480 480L700 470L790 700V1040H250Z', '#6a7180'),
    path('M226 992Q186 720 330 632Q470 560 720 560L780 720V1010Z', down('#262b3a', '#11141f')),
    ellipse(480, 980, 300, 46, '#3a3f4e'),
  ].join('')

/** Four flat places for defenders on a walkway behind the battlements. */
function cityWall(): string {
  // Odd rows are shifted by 17, half a stone's step of 34, so the joints don't line up. One stone
  // in four is lighter.
  const courses = range(37).flatMap(row =>
    range(3).map(i =>
      rect(
        206 + i * 34 + (row % 2) * 17 - 17,
        row * 40 - 12,
        31,
        37,
        5,
        (row + i) % 4 ? '#8d97a8' : '#99a3b3',
      ),
    ),
  )
  // Merlons and the walkway's joints share the step of 82. Eighteen of them run past the height of
  // 1436, where the picture cuts the last one.
  const merlons = range(18).map(i =>
    rect(172, i * 82, 52, 54, 9, down('#c3cbd8', '#9aa4b4'), { stroke: '#6d7788', 'stroke-width': 5 }),
  )
  const places = [
    [106, 539],
    [106, 743],
    [106, 948],
    [107, 1152],
  ]
  return [
    rect(0, 0, 292, 1436, 0, '#7d8798'),
    `<svg width="286" height="1436">${courses.join('')}</svg>`,
    rect(0, 0, 200, 1436, 0, down('#cfd6e1', '#c0c8d5')),
    ...range(18).map(i => stroke(`M0 ${i * 82}H176`, clear('#8d97a8', 0.5), 4)),
    ...merlons,
    ...places.map(
      ([x, y]) =>
        ellipse(x, y - 16, 94, 58, '#8d97a8') + ellipse(x, y - 24, 94, 58, down('#eef1f6', '#d7dde7')),
    ),
  ].join('')
}

/** A ring of signs on the ground round a free place. */
function ring(size: number, colour: string): string {
  // Measures are shares of r, so the ring fits any size. The outer band lies at 0.94 r and is 0.12
  // r wide, so it ends exactly at the picture's edge: 65.8 + 4.2 = 70 for a size of 140.
  const [middle, r] = [size / 2, size / 2]
  // The shift is put on the path itself, inside the turned group, so each sign moves outwards in
  // its own direction. 0.76 r is midway between the circles at 0.62 r and 0.9 r.
  const signs = range(10).map(i =>
    at(middle, middle, path('M-5 0L0 -7L5 0L0 7Z', lighter(colour, 0.6)), { turn: i * 36 }).replace(
      '<path',
      `<path transform="translate(0 ${-r * 0.76})"`,
    ),
  )
  return [
    circle(middle, middle, r * 0.94, 'none', { stroke: clear(colour, 0.35), 'stroke-width': r * 0.12 }),
    circle(middle, middle, r * 0.9, 'none', { stroke: colour, 'stroke-width': 4 }),
    circle(middle, middle, r * 0.62, 'none', { stroke: colour, 'stroke-width': 4 }),
    ...signs,
  ].join('')
}

const roleCard = (chosen: boolean): string =>
  [
    rect(2, 2, 247, 142, 24, chosen ? down('#fff3b8', gold, sun) : down('#b7733a', '#7a4a20')),
    rect(10, 10, 231, 126, 18, chosen ? down('#fff8dc', '#ffe19a') : down('#f7dcae', '#e4b878')),
    path('M10 102H241V118Q241 136 223 136H28Q10 136 10 118Z', chosen ? '#d9801d' : '#8a5a2b'),
  ].join('')

/**
 * At 350 by 42 it leaves 3.5 at the sides and 4.5 above and below when centred in the trough of
 * 357 by 51.
 */
const lifeFilling = (): string =>
  rect(0, 0, 350, 42, 16, down('#ff8d80', '#ee3f38 50', '#b8211f')) +
  rect(8, 5, 334, 10, 5, clear('#ffffff', 0.45))

const shield = (): string =>
  path('M36 3L66 12V36Q64 58 36 70Q8 58 6 36V12Z', down('#d5dce6', stone), {
    stroke: '#5d6778',
    'stroke-width': 4,
    'stroke-linejoin': 'round',
  }) + at(36, 37, heart(40, '#ee3f38'))

const metalFrame = (size: number, rim: string, ground: string): string =>
  rect(0, 0, size, size, 16, down(lighter(rim, 0.5), darker(rim, 0.2))) +
  rect(6, 6, size - 12, size - 12, 11, ground)

/**
 * The even-odd rule makes the inner outline a hole, 6 to 94, which is 88 wide like the skill
 * icons. The flame is drawn first, so the rim covers its foot.
 */
const skillFrame = (rim: string, flame: boolean): string =>
  [
    flame
      ? path(
          'M50 -2Q62 6 58 14Q70 8 68 0Q84 10 80 22H20Q16 10 32 0Q30 8 42 14Q38 6 50 -2Z',
          down('#ffd25e', '#f5572a'),
        )
      : '',
    path(
      'M16 0H84Q100 0 100 16V84Q100 100 84 100H16Q0 100 0 84V16Q0 0 16 0ZM18 6Q6 6 6 18V82Q6 94 18 94H82Q94 94 94 82V18Q94 6 82 6Z',
      down(lighter(rim, 0.45), rim, darker(rim, 0.3)),
      { 'fill-rule': 'evenodd' },
    ),
  ].join('')

const folder = 'img/game/castle'

/**
 * The backgrounds, cave, wall and life bar stand outside `packed`; the large field, 3013 wide,
 * would exceed the 2048 that a sheet is given. In choose.png the plain card fills the upper 146
 * and the chosen one the lower, so its height of 292 is twice a card's.
 */
export const groundPictures: Picture[] = [
  picture(`${folder}/bg.jpg`, 1909, 1080, field()),
  picture(`${folder}/bg-2.jpg`, 3013, 2031, largeField()),
  picture(`${folder}/cave-01.png`, 1000, 1250, caveFront()),
  picture(`${folder}/cave-02.png`, 800, 1050, caveBack()),
  picture(`${folder}/cityWall.png`, 299, 1436, cityWall()),
  picture(`${folder}/wall-blood.png`, 350, 42, lifeFilling()),
  picture(`${folder}/wall-blood_bar.png`, 357, 51, trough(357, 51, '#2a1f2c', '#a8b2c2', 20)),
  ...packed(
    folder,
    picture(`${folder}/grid.png`, 106, 106, roadTile()),
    picture(`${folder}/light_circle.png`, 140, 140, ring(140, gold)),
    picture(`${folder}/light_circle2.png`, 190, 190, ring(190, '#4cc8ff')),
    picture(
      `${folder}/row3.png`,
      76,
      92,
      at(
        38,
        46,
        path('M-14 -42H14V-2H34L0 42L-34 -2H-14Z', down('#fff0a8', gold, sun), {
          stroke: '#b76a12',
          'stroke-width': 5,
          'stroke-linejoin': 'round',
        }),
      ),
    ),
    picture(
      `${folder}/choose.png`,
      251,
      292,
      `<svg width="251" height="146">${roleCard(false)}</svg><svg y="146" width="251" height="146">${roleCard(true)}</svg>`,
    ),
    picture(`${folder}/avatar-user-heart.png`, 72, 72, shield()),
    picture(`${folder}/blood_avatar.png`, 88, 88, metalFrame(88, '#8f9bb0', '#1d2433')),
  ),
  ...packed(
    'img/game/common',
    picture('img/game/common/bg_skill_normal.png', 100, 100, skillFrame('#8f9bb0', false)),
    picture('img/game/common/bg_skill_ex.png', 100, 100, skillFrame('#eaa12c', true)),
    picture('img/game/common/btn_check.png', 350, 100, plate(350, 100, leaf, { r: 34 })),
    picture('img/game/common/vertical.png', 420, 1080, rect(14, 0, 392, 1080, 40, clear('#101a2b', 0.6))),
  ),
]
