/*
 * Draws the castle game's spells and skill icons as SVG text and lists the animations that play
 * them. Small shapes such as a flame or a lightning bolt are functions that place themselves, so
 * the same drawing serves as a spell at full size and as a detail in an icon. Pictures are handed
 * to `packed` under their role's folder, and the animations name that folder as their atlas. The
 * path prefixes given to `skins` have to match those of the pictures, and so do the counts.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { figure } from '../../draw/emoji.ts'
import { at, blur, circle, down, ellipse, path, range, rect, round, stroke, tag } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, type Picture, packed, picture, skins } from '../../picture.ts'
import { butterfly } from './fluteGirl.ts'
import { crystal } from './mages.ts'

const { gold, sun } = palette
const flameColours = down('#fff3a8', '#ffb52e 45', '#f5572a')

/** A flame's outline, 100 high, its foot on 0, 0. */
const flame =
  'M0 0C-34 -2 -38 -34 -22 -56C-20 -44 -12 -42 -10 -48C-14 -70 0 -88 12 -100C10 -78 34 -62 32 -32C31 -12 18 0 0 0Z'
/**
 * The outline's foot is its origin, so a flame grows and leans from x, y. The pale core is the
 * same outline at half size, set 4 higher.
 */
const tongue = (x: number, y: number, size: number, turn = 0): string =>
  at(x, y, path(flame, flameColours) + at(0, -4, path(flame, clear('#fff6c9', 0.75)), { scale: 0.5 }), {
    turn,
    scale: size,
  })

/** A fireball, its head up. */
const risingFireball = (i: number): string =>
  [
    circle(80, 58, 56, round(clear('#ffd25e', 0.6), clear('#f5572a', 0))),
    ...[-26, 0, 26].map((x, n) =>
      at(80 + x, 74, path(flame, down('#f5572a', '#ffb52e')), {
        turn: 180 - x * 0.5,
        scaleX: 0.62,
        scaleY: 0.72 + ((i + n) % 3) * 0.1,
      }),
    ),
    circle(80, 56, 41, down('#ffd25e', '#f5572a')),
    circle(80, 50, 26, '#fff3a8'),
    circle(68, 42, 8, '#ffffff'),
  ].join('')

/** The picture falls; its animation turns it over, since a shot's top is turned to its target. */
const fireball = (i: number): string => at(0, 160, risingFireball(i), { scaleY: -1 })

/**
 * Eighteen flames, 20 degrees apart, close the circle, and their lean goes through -8, 0 and 8.
 * Their feet stand 96 from the middle, where the wide ring, drawn after them and reaching from 90
 * to 106, covers them.
 */
const fireRing = (): string =>
  [
    ...range(18).map(i => at(150, 150, tongue(0, -96, 0.52, (i % 3) * 8 - 8), { turn: i * 20 })),
    circle(150, 150, 98, 'none', { stroke: '#ff9d1f', 'stroke-width': 16 }),
    circle(150, 150, 94, 'none', { stroke: '#fff3a8', 'stroke-width': 6 }),
  ].join('')

/** A burst of fire that rises from the ground and ends as smoke; `t` runs from 0 to 1. */
function burst(t: number): string {
  // The six pictures have t at 0, 0.2, 0.4, 0.6, 0.8 and 1, so the first four burn and the last
  // two are smoke alone.
  const fire = t < 0.75 ? 1 : 0
  // Grows from 0.5 to about 1.24 at t = 0.4 and shrinks again. The cap at 1 keeps the sine from
  // turning negative near the end.
  const size = 0.5 + Math.sin(Math.PI * Math.min(1, t * 1.1)) * 0.75
  // The puffs are scattered by arithmetic on their index, so each keeps its place from picture to
  // picture while it rises by 56 in all. They are invisible up to t = 0.3, have an opacity of 0.65
  // at 0.4 and fade to 0.2 at 1.
  const smoke = range(6).map(i =>
    circle(
      30 + i * 12 + ((i * 7) % 9),
      112 - t * 56 - (i % 3) * 14,
      (14 + (i % 2) * 7) * (0.5 + t * 0.7),
      clear('#8d8792', t > 0.3 ? 0.95 - t * 0.75 : 0),
    ),
  )
  // The outer flames come first and the tall middle one last, so that it stands in front. Each
  // leans away from the middle: the one at -24 turns by -9.6 degrees.
  const flames = fire
    ? [-24, 22, -12, 12, 0].map((x, i) =>
        tongue(65 + x, 146, size * [0.62, 0.62, 0.85, 0.85, 1.1][i], x * 0.4),
      )
    : []
  return [...smoke, fire ? ellipse(65, 143, 52, 7, clear('#ffb52e', 0.7)) : '', ...flames].join('')
}

/** A round magic sign, clear between its lines; the inner ones are faint, since a name lies behind them. */
function magicCircle(colour: string, ornament: string): string {
  const square = (turn: number): string =>
    at(100, 100, rect(-44, -44, 88, 88, 4, 'none', { stroke: clear(colour, 0.6), 'stroke-width': 4 }), {
      turn,
    })
  // Three strokes of 11, 7 and 3 on one radius make a dark rim, a coloured band and a bright core,
  // so their order matters. The six ornaments sit 80 from the middle, between the circles of 66
  // and 94.
  return [
    circle(100, 100, 94, 'none', { stroke: darker(colour, 0.35), 'stroke-width': 11 }),
    circle(100, 100, 94, 'none', { stroke: colour, 'stroke-width': 7 }),
    circle(100, 100, 94, 'none', { stroke: lighter(colour, 0.7), 'stroke-width': 3 }),
    circle(100, 100, 66, 'none', { stroke: clear(lighter(colour, 0.3), 0.6), 'stroke-width': 3 }),
    square(0),
    square(45),
    ...range(6).map(i => at(100, 100, at(0, -80, ornament), { turn: i * 60 + 30 })),
  ].join('')
}

function iceBall(): string {
  // The inner `at` moves a crystal 34 outwards and the outer one turns it about the ball's middle;
  // nine turns of 40 degrees make a full round. The ball is drawn later and hides whatever reaches
  // within 30 of the middle.
  const spikes = range(9).map(i =>
    at(55, 55, at(0, -34, crystal('#8fdcff'), { scale: 0.46 }), { turn: i * 40 }),
  )
  return [
    ...spikes,
    circle(55, 55, 30, down('#effbff', '#6fc4f2'), { stroke: '#3f8fc4', 'stroke-width': 3 }),
    circle(45, 45, 8, '#ffffff'),
  ].join('')
}

/** A wave of frost: clear enough in its middle to see who freezes, with a broad snowflake in it. */
function frost(): string {
  const arm = stroke('M0 0V-112M0 -52L-22 -74M0 -52L22 -74M0 -84L-13 -98M0 -84L13 -98', '#ffffff', 9)
  const haze = round(
    clear('#dff6ff', 0.35),
    clear('#bdeeff', 0.45),
    `${clear('#7fd3ff', 0.75)} 82`,
    clear('#ffffff', 0),
  )
  // 143.5 is half of the picture's 287, and six arms 60 degrees apart make the flake.
  const flake = range(6).map(i => at(143.5, 143.5, arm, { turn: i * 60 }))
  // The opacity belongs to the group and not to the arms, so the place where they cross is no
  // denser than the rest.
  return circle(143.5, 143.5, 143, haze) + tag('g', { opacity: 0.75, filter: blur(2) }, flake.join(''))
}

/** A jagged bolt from the sky to the ground, then only its trace. */
function lightning(step: number): string {
  // It comes out of nothing at its top.
  const paint = (colour: string, opacity = 1): string =>
    down(clear(colour, 0), `${clear(colour, opacity)} 24`)
  const full = 'M58 0L38 74L56 80L34 146L54 152L50 234L66 143L47 138L69 72L52 67L72 0Z'
  // The first step is a shorter bolt that ends at 120 and has not reached the ground, so it
  // returns before the glow is made.
  if (step === 0) return path('M58 0L38 74L56 80L44 120L69 72L52 67L72 0Z', paint('#9ff3ff'))
  // The glow widens as it fades: from 18 and 0.69 at step 1 to 30 and 0.21 at step 4. Its height
  // of 232 is also the animation's anchor, 232 / 240, so move both together.
  const ground = ellipse(50, 232, 14 + step * 4, 6, clear('#9ff3ff', 0.85 - step * 0.16))
  if (step === 4) return ground + stroke('M70 30L60 60M48 110L40 140M54 180L51 216', clear('#9ff3ff', 0.6), 4)
  // Width of the halo for steps 1 to 3; the 0 merely fills the place of step 0, which has returned
  // already.
  const width = [0, 6, 9, 4][step]
  // The halo has to come before the bolt, or it would tint the bright body.
  return (
    ground +
    path(full, 'none', {
      stroke: paint('#5fe6ff', 0.5),
      'stroke-width': width,
      'stroke-linejoin': 'round',
    }) +
    path(full, paint(step === 3 ? '#9ff3ff' : '#ffffff'), {
      stroke: paint('#5fe6ff'),
      'stroke-width': 2.5,
      'stroke-linejoin': 'round',
    })
  )
}

/** A skill's icon: something on a coloured ground that fills its frame. */
const icon = (colour: string, ...parts: string[]): string =>
  [
    rect(0, 0, 88, 88, 0, down(lighter(colour, 0.25), darker(colour, 0.25))),
    circle(44, 44, 40, round(clear('#ffffff', 0.35), clear('#ffffff', 0))),
    ...parts,
  ].join('')

/** A figure of the Fluent set round its middle. */
const thing = (name: string, x: number, y: number, size: number, turn = 0): string =>
  at(x, y, at(-size / 2, -size / 2, figure(name), { scale: size / 32 }), { turn })

const shell = (x: number, y: number, size: number): string => thing('bomb', x, y, size)
/**
 * At size 1 the 240 high drawing shrinks to about 82, which fits an icon of 88 from 4 below its
 * top.
 */
const bolt = (x: number, size: number): string => at(x - 25 * size, 4, lightning(2), { scale: 0.34 * size })
const ice = (x: number, y: number, size: number): string => at(x, y, crystal('#8fdcff'), { scale: size })
const [stoneGround, fireGround, iceGround, boltGround, windGround] = [
  '#f0a830',
  '#5a2a4a',
  '#2c63a8',
  '#3a3f7d',
  '#bdeedd',
]
/**
 * Moving the 160 wide fireball by -80 puts its middle on the origin, so that turning and scaling
 * leave it at x, y. A size of 46 gives a scale of about 0.35.
 */
const meteor = (x: number, y: number, size: number): string =>
  at(x, y, at(-80, -80, fireball(1)), { scale: size / 130, turn: 25 })

/**
 * A key is the role's folder name, and a drawing's place in the list gives its number: the first
 * becomes skill_1. Putting one in between renames those after it.
 */
const skills: Record<string, string[]> = {
  thrower: [
    icon(stoneGround, thing('rock', 44, 46, 52)),
    icon(stoneGround, thing('rock', 28, 34, 42), thing('rock', 58, 56, 42)),
    icon(stoneGround, thing('rock', 44, 26, 44), thing('rock', 24, 60, 44), thing('rock', 64, 60, 44)),
    icon(
      '#a8503a',
      thing('rock', 26, 26, 50),
      thing('rock', 64, 30, 50),
      thing('rock', 24, 64, 50),
      thing('rock', 62, 66, 50),
    ),
  ],
  cannon: [
    icon('#5fb4ea', thing('collision', 44, 44, 84), shell(44, 46, 42)),
    icon('#5fb4ea', shell(30, 34, 46), shell(58, 58, 46)),
    icon('#e8643a', stroke('M18 4L30 26M44 0L46 18M72 2L62 22', sun, 6), shell(46, 52, 68)),
  ],
  IceMage: [
    icon(iceGround, ...[16, 35, 54, 73].map((x, i) => ice(x, 50 - (i % 2) * 10, 0.62))),
    icon(iceGround, thing('snowflake', 44, 44, 82), at(13, 13, iceBall(), { scale: 0.56 })),
    icon(
      '#3f8fd0',
      path('M0 58Q22 46 44 56T88 52V88H0Z', '#dff6ff'),
      ...[14, 34, 56, 76].map((x, i) => ice(x, 52 - (i % 2) * 6, 0.5 + (i % 3) * 0.14)),
    ),
  ],
  windElf: [
    icon(windGround, butterfly(44, 46, 0.36, '#3f9be0')),
    icon(
      windGround,
      butterfly(44, 24, 0.22, '#a565d6'),
      butterfly(22, 60, 0.22, '#a565d6'),
      butterfly(66, 60, 0.22, '#a565d6'),
    ),
    icon(
      windGround,
      ...[
        [20, 22],
        [68, 22],
        [44, 45],
        [20, 68],
        [68, 68],
      ].map(([x, y]) => butterfly(x, y, 0.2, '#ff7fb8')),
    ),
  ],
}

const role = (name: string): string => `img/game/role/${name}`
const fire = role('fireMage')
const taoist = role('taoist')
const traveler = role('traveler')

/**
 * Only the thrower's fourth icon ends in jpg. Frames are looked up by their whole path, so the
 * ending is part of the name, though the sheets themselves are PNG.
 */
const skillPictures = Object.entries(skills).flatMap(([name, bodies]) =>
  packed(
    role(name),
    ...bodies.map((body, i) =>
      picture(`${role(name)}/skill_${i + 1}.${name === 'thrower' && i === 3 ? 'jpg' : 'png'}`, 88, 88, body),
    ),
  ),
)

/** The wanderer's staff, once for each copy of him. */
const staffs = (count: number, size: number): string => {
  const one = (x: number): string =>
    at(
      x,
      46,
      stroke('M0 34V-34', '#b76a12', 9) +
        stroke('M0 34V-34', gold, 5) +
        stroke('M0 34V26M0 -26V-34', '#e2504d', 10),
      { turn: 24, scale: size },
    )
  // The staffs stand 24 apart round 44, the icon's middle: three at 20, 44 and 68, a single one at
  // 44.
  return range(count)
    .map(i => one(44 + (i - (count - 1) / 2) * 24))
    .join('')
}

/**
 * Dividing by 5 and not by 6 lets the last picture reach t = 1.
 */
const bursts = range(6).map(i => burst(i / 5))

/**
 * Some atlas names, such as the IceMage's, are also used for the skill icons above. `buildPage`
 * gathers a page's pictures by atlas name, so separate calls can add to one atlas.
 */
export const effectPictures: Picture[] = [
  ...skillPictures,
  ...packed(
    fire,
    ...range(3).map(i => picture(`${fire}/ball_1_${i + 1}.png`, 160, 160, fireball(i))),
    picture(`${fire}/ball_2.png`, 300, 300, fireRing()),
    picture(
      `${fire}/magic-circle-fire.png`,
      200,
      200,
      magicCircle('#ff8a2a', at(0, 14, path(flame, '#ffb52e'), { scale: 0.26 })),
    ),
    picture(
      `${fire}/skill_3.png`,
      88,
      88,
      icon(fireGround, meteor(28, 30, 46), meteor(64, 38, 40), meteor(38, 64, 46)),
    ),
    ...frames(`${fire}/boom_`, 130, 150, bursts),
  ),
  ...packed(
    role('IceMage'),
    picture(`${role('IceMage')}/ball_2.png`, 110, 110, iceBall()),
    picture(`${role('IceMage')}/ball_3.png`, 287, 287, frost()),
  ),
  ...packed(
    'img/game/castle',
    picture(
      'img/game/castle/ice_ball.png',
      60,
      60,
      circle(30, 30, 30, round(clear('#ffffff', 0.8), clear('#7fd3ff', 0))) + ice(30, 30, 0.66),
    ),
    picture(
      'img/game/castle/magic-circle-ice.png',
      200,
      200,
      magicCircle('#6fc9f7', at(0, 0, crystal('#bfeeff'), { scale: 0.28 })),
    ),
  ),
  ...packed(
    taoist,
    ...frames(`${taoist}/lightning_`, 100, 240, range(5).map(lightning)),
    picture(`${taoist}/skill_2.png`, 88, 88, icon(boltGround, bolt(44, 1))),
    picture(`${taoist}/skill_3.png`, 88, 88, icon(boltGround, ...[18, 44, 70].map(x => bolt(x, 0.8)))),
  ),
  ...packed(
    traveler,
    picture(`${traveler}/skill_2.png`, 88, 88, icon('#7d5a2a', staffs(3, 0.9))),
    picture(`${traveler}/skill_3.png`, 88, 88, icon('#a8503a', staffs(1, 1.25))),
  ),
]

/**
 * Six frames are three pictures times 2, just as the burst's 18 are six pictures times 3.
 */
const falling = flipbook('pkgames/role/fireMage/fireball.ani', skins(`${fire}/ball_1_`, 3), {
  frames: 6,
  every: 2,
  atlas: fire,
  anchor: [0.5, 0.5],
})
/**
 * Turns the upside down pictures back in each key, so the flame's head points up. It keeps the
 * path of `falling`, so just one of the two can be listed: files are stored by path and a second
 * would replace the first.
 */
const rising = { ...falling, keys: falling.keys.map(key => ({ ...key, scaleY: -1 })) }

export const effectAnimations: Animation[] = [
  flipbook('pkgames/role/fireMage/boom.ani', skins(`${fire}/boom_`, 6), {
    frames: 18,
    every: 3,
    atlas: fire,
  }),
  rising,
  flipbook('pkgames/role/taoist/lightning.ani', skins(`${taoist}/lightning_`, 5), {
    frames: 5,
    atlas: taoist,
    anchor: [0.5, 232 / 240],
    scale: 3,
  }),
]
