/*
 * Draws a gift box that opens to show a lollipop or a puff of dust, and the party room around it.
 * A few key moments per scene are spread by through into even steps, giftFrame turns each step
 * into one picture, and giftPictures packs them into one atlas. giftAnimations reaches those
 * pictures by name alone, so the keys of moments tie the two together.
 */
import { clear, lighter, palette } from '../draw/colour.ts'
import { figure } from '../draw/emoji.ts'
import { star } from '../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../picture.ts'

const { leaf, berry, gold, sun, sky, orange } = palette

/** The gift box without its lid, 250 wide round its middle. */
const boxBody = (): string =>
  rect(-112, -34, 224, 156, 12, down('#ffb3c8', '#e8608f'), { stroke: '#a8325e', 'stroke-width': 5 }) +
  rect(-22, -34, 44, 156, 0, down('#ffe08a', sun))
const inside = (): string => ellipse(0, -34, 106, 14, '#7d2447')
const lid = (): string =>
  [
    path('M-6 -70C-60 -132 -96 -88 -66 -70ZM6 -70C60 -132 96 -88 66 -70Z', down('#ffe08a', sun), {
      stroke: '#b76a12',
      'stroke-width': 5,
      'stroke-linejoin': 'round',
    }),
    rect(-122, -74, 244, 46, 12, down('#ffc4d5', '#ee6f9b'), { stroke: '#a8325e', 'stroke-width': 5 }),
    rect(-24, -74, 48, 46, 0, '#ffcf4a'),
    circle(0, -76, 17, sun, { stroke: '#b76a12', 'stroke-width': 5 }),
  ].join('')
const gift = (): string => boxBody() + lid()
const sweet = (): string => at(-74, -140, figure('lollipop'), { scale: 4.6 })

/** A moment with the gift box: where lid and lollipop are, above the box, and how the lid is tilted. */
interface GiftMoment {
  lid: [x: number, y: number, turn: number]
  /**
   * Left out, no lollipop is drawn at all; 0 still draws one, at its base height.
   */
  sweet?: number
  stars?: number
  dust?: number
}

function giftFrame({ lid: [x, y, turn], sweet: height, stars = 0, dust = 0 }: GiftMoment): string {
  // Only the shift counts, not the turn: a lid tilted in place would show no dark inside.
  const open = Math.abs(x) + Math.abs(y) > 3
  const flying = range(8).map(i =>
    at(
      Math.cos(i * 0.785) * (60 + stars * 70),
      -110 + Math.sin(i * 0.785) * (40 + stars * 60),
      star(i % 2 ? 12 : 18),
      { turn: i * 30 + stars * 60 },
    ),
  )
  // The remainder scatters the heights without dice: 0, 13, 26, 9, 22, 5, 18. By dust 1.2 the
  // puffs have risen 72, shrunk to radius 13 and faded to 0.18.
  const puff = range(7).map(i =>
    circle(
      (i - 3) * 26,
      -50 - dust * 60 - ((i * 13) % 30),
      26 * (1.1 - dust * 0.5),
      clear('#cfc6d8', 0.9 - dust * 0.6),
    ),
  )
  // Painted back to front: the lollipop comes before the box, so the front wall hides whatever
  // part of it is still below the rim.
  const whole = [
    open ? inside() : '',
    height === undefined ? '' : at(0, -height, sweet()),
    dust ? puff.join('') : '',
    boxBody(),
    at(x, y, lid(), { turn }),
    stars ? flying.join('') : '',
  ]
  // The box's middle lands at (180, 290) of a 360 by 420 picture. The anchor in play repeats that
  // point as 0.5 and 290 / 420, so both must change together.
  return at(180, 290, whole.join(''), { scale: 0.7 })
}

/** So many pictures on the way through the given moments. */
function through(count: number, keys: GiftMoment[]): GiftMoment[] {
  return range(count).map(i => {
    // The whole part names a key, the fraction the way to the next. With 19 pictures and 10 keys,
    // i = 3 gives 1.5: the lid is halfway from [30, -70, 16] to [104, -50, 44], at [67, -60, 30].
    // The count must be at least 2, as 1 would divide by zero.
    const way = (i / (count - 1)) * (keys.length - 1)
    const [from, to] = [keys[Math.floor(way)], keys[Math.ceil(way)]]
    const between = (a = 0, b = 0): number => a + (b - a) * (way % 1)
    const [x, y, turn] = range(3).map(k => between(from.lid[k], to.lid[k]))
    // The lollipop appears only once the earlier key has a height, and keeps that height when the
    // later key has none.
    return {
      lid: [x, y, turn],
      sweet: from.sweet === undefined ? undefined : between(from.sweet, to.sweet ?? from.sweet),
      stars: between(from.stars, to.stars),
      dust: between(from.dust, to.dust),
    }
  })
}

const shut: GiftMoment = { lid: [0, 0, 0] }
const aside: GiftMoment['lid'] = [104, -50, 44]
/** The lollipop lies out of sight. */
const hidden = -110

const moments: Record<string, GiftMoment[]> = {
  lollipop: through(19, [
    shut,
    { lid: [30, -70, 16] },
    { lid: aside, sweet: 95 },
    { lid: aside, sweet: 112 },
    { lid: aside, sweet: 105 },
    { lid: aside, sweet: 70 },
    { lid: aside, sweet: -5 },
    { lid: aside, sweet: hidden },
    { lid: [30, -70, 16] },
    shut,
  ]),
  win: through(10, [
    { ...shut, sweet: hidden },
    { lid: [50, -80, 22], sweet: -30 },
    { lid: aside, sweet: 60, stars: 0.3 },
    { lid: aside, sweet: 115, stars: 0.7 },
    { lid: aside, sweet: 100, stars: 1.1 },
  ]),
  lost: through(10, [
    shut,
    { lid: [50, -80, 22], dust: 0.1 },
    { lid: aside, dust: 0.4 },
    { lid: aside, dust: 0.8 },
    { lid: aside, dust: 1.2 },
  ]),
}

/** A party room whose middle stays calm for the boxes. */
function partyRoom(): string {
  const roll = dice(9)
  const colours = [berry, gold, sky, leaf, '#ff9fc4', orange]
  const flags = range(24).map(i => {
    // The rope adds 45 where the flags add 16, which is the middle of a 58 wide flag, and follows
    // the same wave; alter both together.
    const x = i * 82 + 16
    return path(`M${x} ${10 + Math.sin((i / 23) * Math.PI * 4) * 6}h58l-29 36z`, colours[i % 6], {
      'stroke-linejoin': 'round',
      stroke: colours[i % 6],
      'stroke-width': 6,
    })
  })
  const balloons = [
    [90, 330, 0],
    [200, 420, 1],
    [1760, 320, 2],
    [1850, 440, 3],
    [110, 620, 4],
    [1830, 660, 5],
  ].map(
    ([x, y, i]) =>
      stroke(`M${x} ${y + 60}Q${x + 20} ${y + 140} ${x - 6} ${y + 220}`, clear('#ffffff', 0.5), 3) +
      ellipse(x, y, 48, 60, down(lighter(colours[i], 0.4), colours[i])) +
      ellipse(x - 16, y - 24, 10, 15, clear('#ffffff', 0.55)),
  )
  const confetti = range(60).map(i => {
    const x = roll() * 1920
    // Between 300 and 1620 the confetti stays at 960 or lower down; at the sides it may begin at
    // 700. Both branches take one roll.
    const y = x > 300 && x < 1620 ? 960 + roll() * 110 : 700 + roll() * 370
    return at(x, y, rect(-8, -4, 16, 8, 3, colours[i % 6]), { turn: roll() * 180 })
  })
  return [
    rect(0, 0, 1920, 1080, 0, down('#7a55b8', '#5b3c96')),
    ellipse(960, 540, 820, 420, round(clear('#9c78d8', 0.7), clear('#9c78d8', 0))),
    rect(0, 900, 1920, 180, 0, down('#4a2f7d', '#3a2466')),
    ...flags,
    stroke(
      `M0 12${range(24)
        .map(i => `L${i * 82 + 45} ${12 + Math.sin((i / 23) * Math.PI * 4) * 6}`)
        .join('')}`,
      '#fff3d0',
      6,
    ),
    ...balloons,
    ...confetti,
  ].join('')
}

/** The game in which a lollipop hides in one of many boxes. */
export const giftPictures = [
  ...packed(
    'anis/gift',
    ...Object.entries(moments).flatMap(([name, list]) =>
      frames(`anis/gift/${name}_`, 360, 420, list.map(giftFrame)),
    ),
  ),
  picture('BBTui/bg_1.jpg', 1920, 1080, partyRoom()),
  ...packed('BBTui', picture('BBTui/liwu.png', 250, 250, at(125, 125, gift()))),
]

/** The origin is the box's middle. */
const play = (path: string, name: string, frames: number, every: number): Animation =>
  flipbook(`anis/${path}.ani`, skins(`anis/gift/${name}_`, moments[name].length), {
    frames,
    every,
    atlas: 'anis/gift',
    anchor: [0.5, 290 / 420],
  })

/**
 * Frame counts follow the pictures: 18 steps of 2 and one more make 37 for 19 pictures, and 9
 * steps make 19 for 10.
 */
export const giftAnimations = [
  play('lollipop0', 'lollipop', 37, 2),
  play('gameWin', 'win', 19, 2),
  play('gameLost', 'lost', 19, 2),
]
