/*
 * Builds SVG strings for a set of game pictures and gives each a file name and a size.
 * racePictures gathers them and packs the splashes and the relay pictures into atlases.
 * raceAnimations then refers to those pictures by prefix, count and atlas name, so a change to the
 * number of splashes or runners has to be made there too. Scattered things take their places from
 * dice with a fixed number, so the order of the rolls matters.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { person } from '../draw/person.ts'
import { bush, tree } from '../draw/scenery.ts'
import { starPath } from '../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../picture.ts'

const { gold, orange, berry, wood, darkWood, paper, sky } = palette

/** Two crossed wooden swords with a spark, on the split of the two-team bar. */
function swords(): string {
  const sword = [
    path('M-7 22V-58L0 -72L7 -58V22Z', down('#ffe9bd', '#e2ab63'), {
      stroke: darkWood,
      'stroke-width': 3,
      'stroke-linejoin': 'round',
    }),
    stroke('M0 -56V18', clear(darkWood, 0.35), 2.5),
    rect(-21, 20, 42, 9, 4, '#b5512a', { stroke: '#6e2d14', 'stroke-width': 2 }),
    rect(-5, 29, 10, 20, 4, darkWood),
    circle(0, 51, 7, gold, { stroke: '#b76a12', 'stroke-width': 2 }),
  ].join('')
  return [
    circle(62, 43, 42, round(clear('#fff3c0', 0.85), clear('#ffd25e', 0))),
    at(62, 47, sword, { turn: 47, scale: 0.74 }),
    at(62, 47, sword, { turn: -47, scale: 0.74 }),
    at(62, 31, path(starPath(17, 0.3, 4), paper)),
  ].join('')
}

function lighthouse(): string {
  // Each stripe is 14 high at a step of 13, so neighbours overlap by 1 and no gap shows. The tower
  // widens by 1.5 a side: stripe 0 ends from 24.5 to 55.5, just where stripe 1 begins.
  const stripe = (y: number, i: number): string =>
    path(
      `M${26 - i * 1.5} ${y}H${54 + i * 1.5}L${55.5 + i * 1.5} ${y + 14}H${24.5 - i * 1.5}Z`,
      i % 2 ? paper : berry,
    )
  return [
    path('M6 118Q2 100 18 98Q28 88 44 94Q68 90 74 104Q80 112 74 118Z', down('#8c97a5', '#5f6b7a')),
    ...range(5).map(i => stripe(34 + i * 13, i)),
    path('M26 34L20 100H60L54 34Z', 'none', { stroke: '#8d2420', 'stroke-width': 2.5 }),
    rect(22, 29, 36, 6, 3, '#3a4a60'),
    rect(29, 13, 22, 17, 3, '#ffe680'),
    path('M24 14L40 1L56 14Z', berry),
    circle(40, 21, 18, round(clear('#fff3a8', 0.9), clear('#fff3a8', 0))),
  ].join('')
}

/** The sail stays plain: a flag with the team's name lies on it. */
const boat = (): string =>
  [
    stroke('M32 6V74', darkWood, 5),
    path('M35 8Q104 14 106 64Q70 70 35 66Z', down(paper, '#e6eef7'), {
      stroke: '#9fb3c8',
      'stroke-width': 2,
    }),
    path('M29 16Q10 40 8 64Q18 66 29 64Z', down('#ffdf8f', gold), { stroke: '#d98b23', 'stroke-width': 2 }),
    path('M2 70H120Q114 96 94 96H26Q8 96 2 70Z', down(lighter(wood, 0.2), darkWood), {
      stroke: '#5f3a18',
      'stroke-width': 2.5,
    }),
    stroke('M8 78H114', '#ffe0a8', 4),
  ].join('')

const palm = (): string => {
  // Of the turns below only -40 divides by 40 without a remainder, so that one leaf gets the
  // lighter green.
  const leaf = (turn: number): string =>
    at(46, 30, path('M0 0Q22 -20 46 -2Q26 -6 0 6Z', turn % 40 ? '#3f9f4f' : '#58bb5f'), { turn })
  return [
    path('M40 120Q52 74 43 32L50 31Q62 76 56 120Z', down('#c98b4a', darkWood)),
    ...[-170, -130, -88, -40, -6, 26, 150].map(leaf),
    circle(42, 36, 6, '#7a4a20'),
    circle(51, 38, 6, '#8a5a2b'),
  ].join('')
}

/** A strip of waves whose ends join. */
function waves(colour: string, crests: number, height: number): string {
  // 850 is the width of both wave pictures; another width would break the join. Ten crests are 85
  // wide each, eight are 106.25.
  const width = 850 / crests
  // Each crest ends at 0.36 of the height, where the outline also starts at x 0, so the last crest
  // meets the first when the strip repeats.
  const tops = range(crests).map(
    i =>
      `Q${(i + 0.25) * width} ${height * 0.52} ${(i + 0.55) * width} 6Q${(i + 0.7) * width} ${height * 0.34} ${(i + 1) * width} ${height * 0.36}`,
  )
  const crest = range(crests).map(i =>
    stroke(
      `M${(i + 0.5) * width} 12Q${(i + 0.66) * width} ${height * 0.42} ${(i + 0.9) * width} ${height * 0.42}`,
      clear('#ffffff', 0.75),
      3,
    ),
  )
  return (
    path(`M0 ${height * 0.36}${tops.join('')}V${height}H0Z`, down(lighter(colour, 0.3), colour)) +
    crest.join('')
  )
}

/** Water that rises at a boat's stern, breaks and falls; `t` runs from 0 to 1. */
function splash(t: number): string {
  // The sine gives the rise and fall. Math.min stops it at half a turn, since past t 0.926 it
  // would go negative and push the crown downwards.
  const height = Math.sin(Math.PI * Math.min(1, t * 1.08)) * 120
  // Started afresh in each call, so a drop keeps its direction, reach and size from one picture to
  // the next.
  const roll = dice(11)
  const drops = range(16).map(() => {
    const [across, up, size] = [(roll() - 0.5) * 260, 50 + roll() * 100, 7 + roll() * 10]
    // A parabola that is 0 at both ends and greatest at t 0.5: a drop with up 100 is then at 180 -
    // 110 = 70.
    const y = 180 - up * 4 * t * (1 - t) * 1.1
    return circle(150 + across * (0.25 + t * 0.75), y, size * (1 - t * 0.5), clear('#e9fbff', 0.95))
  })
  const crown = `M60 190Q${96 - t * 20} ${190 - height * 0.7} ${84 - t * 34} ${186 - height}Q130 ${178 - height * 0.5} 150 ${186 - height * 1.25}Q170 ${178 - height * 0.5} ${216 + t * 34} ${186 - height}Q${204 + t * 20} ${190 - height * 0.7} 240 190Z`
  return [
    ellipse(150, 188, 60 + t * 80, 11, clear('#bfeeff', 0.9 - t * 0.6)),
    path(crown, down(clear('#ffffff', 0.95), clear('#8fdcf5', 0.9))),
    ...drops,
  ].join('')
}

/**
 * t runs from 0.0625 to about 0.896, so neither the first nor the last picture is flat.
 */
const splashes = range(9).map(i => splash((i + 0.6) / 9.6))

/** The running track from the side; its left and right edges join. */
function track(): string {
  // One roll serves the crowd and then the scuffs: a change to the number of fans moves the scuffs
  // as well.
  const roll = dice(5)
  const crowd = range(160).map(i => {
    const row = Math.floor(i / 80)
    // 80 fans at 24 apart fill 1920 exactly, and the second row is shifted by half a step. Fan 83
    // is in row 1 at x 84, y 72.
    const [x, y] = [(i % 80) * 24 + row * 12, 44 + row * 28]
    const shirt = ['#f5822a', '#4cb4e7', '#ffcf4a', '#e2504d', '#3fae5a', '#c38bea'][Math.floor(roll() * 6)]
    const fan = circle(0, 16, 10, shirt) + circle(0, 0, 8, ['#ffd7c2', '#f1c09a', '#ffe0cc'][i % 3])
    // The fan at x 0 is cut by the left edge, so it is drawn again at 1920 to supply its other
    // half at the join.
    return at(x, y, fan) + (x === 0 ? at(1920, y, fan) : '')
  })
  // Painted from back to front. A scuff starts below 1800 and is under 120 long, so none crosses
  // the right edge and spoils the join.
  return [
    rect(0, 0, 1920, 30, 0, down('#8fd6f5', '#cdeefb')),
    rect(0, 26, 1920, 76, 0, down('#7d8fb0', '#5d6e90')),
    ...crowd,
    // Haze: the question is read in front of the stands.
    rect(0, 26, 1920, 76, 0, clear('#a9c4e4', 0.4)),
    rect(0, 94, 1920, 26, 0, down('#3b78c2', '#2b5c9c')),
    ...range(10).map(i => at(i * 192 + 48, 107, path(starPath(9), '#ffe08a'))),
    rect(0, 120, 1920, 34, 0, down('#6cc07a', '#4aa45c')),
    ...range(10).map(i =>
      at(i * 192 + 134, 146, i % 2 ? bush('#3f9650') : tree('#57b368'), { scale: i % 2 ? 0.7 : 0.5 }),
    ),
    // The ground is as high as the finish line, so that the top runner is on it from head to foot.
    rect(0, 152, 1920, 10, 0, '#f4ead2'),
    rect(0, 162, 1920, 838, 0, down('#d8694a', '#c9583c')),
    // Scuffs in the cinders, by which the eye sees the ground pass.
    ...range(90).map(i =>
      rect(
        roll() * 1800,
        176 + roll() * 810,
        30 + roll() * 90,
        5,
        2.5,
        clear(i % 2 ? '#f2a184' : '#9c3c26', 0.35),
      ),
    ),
    rect(0, 1000, 1920, 80, 0, down('#57b368', '#3f9650')),
    rect(0, 1000, 1920, 10, 0, '#f4ead2'),
  ].join('')
}

/**
 * Draws only the dark squares, where column plus row is even; the ground below gives the light
 * ones.
 */
const chequers = (columns: number, rows: number, size: number): string =>
  range(columns * rows)
    .filter(i => ((i % columns) + Math.floor(i / columns)) % 2 === 0)
    .map(i => rect((i % columns) * size, Math.floor(i / columns) * size, size, size, 0, '#23232b'))
    .join('')

/**
 * Five squares of 23 make the width of 115. The 36 rows make 828, so the last one is cut at 821.
 */
const finishLine = (): string =>
  rect(0, 0, 115, 821, 0, '#f7f7f2') + chequers(5, 36, 23) + rect(0, 0, 4, 821, 0, '#ffffff')

const pin = (colour: string): string =>
  path('M25 59Q2 38 2 24A23 23 0 0 1 48 24Q48 38 25 59Z', down(lighter(colour, 0.25), colour), {
    stroke: darker(colour, 0.3),
    'stroke-width': 2,
  }) + circle(25, 24, 21, '#fff8ea')

const finishFlag = (): string =>
  `${stroke('M6 4V48', '#fff3d0', 4)}<g transform="translate(8 4)">${rect(0, 0, 30, 24, 2, paper)}${chequers(5, 4, 6)}</g>`

/** A child with a baton; the first picture is the crouch before the start. */
function runners(): string[] {
  const look = { head: 'boy-light', clothes: sky, trousers: '#1d3f73', shoes: paper }
  const baton = stroke('M0 26V-46', gold, 20)
  const crouch = at(
    36,
    82,
    person(look, { lean: 12, legs: [-34, 26], arms: [50, 40], holds: baton, holdTurn: 50, stretch: 0.86 }),
    { scale: 0.2 },
  )
  // Seven steps of one full cycle: an eighth would equal the first. The cosine swings the legs
  // against each other, and the absolute value of the sine lifts the body twice a cycle, with no
  // lift at the widest stride. At i 2 swing is about -0.22 and lift about 17.5.
  const steps = range(7).map(i => {
    const swing = Math.cos((i / 7) * 2 * Math.PI)
    const lift = Math.abs(Math.sin((i / 7) * 2 * Math.PI)) * 18
    return at(
      38,
      82,
      person(look, {
        lean: 10,
        lift,
        legs: [swing * 46, -swing * 46],
        arms: [swing * 58, swing * 58 + 10],
        holds: baton,
        holdTurn: 60,
      }),
      { scale: 0.2 },
    )
  })
  return [crouch, ...steps]
}

/**
 * Both the folder of these pictures and the name of their atlas; the running flip-book needs the
 * same value.
 */
const relay = 'img/game/relay'

/** Boats, tug of war and the relay race. */
export const racePictures = [
  picture('img/battle-icon.png', 124, 86, swords()),
  picture('img/lighthouse.png', 80, 118, lighthouse()),
  picture('img/seawave/boat.png', 122, 98, boat()),
  // Low enough to keep its crown on the screen when it is enlarged by half.
  picture('img/seawave/coconut_tree.png', 96, 120, at(16, 40, palm(), { scale: 2 / 3 })),
  picture(
    'img/seawave/row.png',
    20,
    16,
    path('M3 3H17L10 13Z', gold, { stroke: '#d98b23', 'stroke-width': 2.5, 'stroke-linejoin': 'round' }),
  ),
  picture('img/seawave/wave06.png', 850, 41, waves(lighter(sky, 0.25), 10, 41)),
  picture('img/seawave/wave07.png', 850, 40, waves('#2f83bd', 8, 40)),
  ...packed('anis/wave', ...frames('anis/wave/', 300, 200, splashes)),
  picture('img/bg-3.jpg', 1920, 1080, track()),
  picture('img/finishing-line.jpg', 115, 821, finishLine()),
  ...packed(
    relay,
    picture(`${relay}/user_target.png`, 50, 60, pin(orange)),
    picture(`${relay}/user_target2.png`, 50, 60, pin('#e5302c')),
    picture(
      `${relay}/dark_progress.png`,
      976,
      30,
      rect(0, 0, 976, 30, 15, clear('#0d2038', 0.75)) + rect(4, 4, 968, 8, 4, clear('#000000', 0.3)),
    ),
    picture(`${relay}/finish_flag.png`, 40, 50, finishFlag()),
    ...frames(`${relay}/run_`, 85, 85, runners()),
  ),
]

/**
 * The counts 9 and 8 must equal the lengths of splashes and runners(), where the crouch counts as
 * one. Nine pictures at 2.8 come to 25.2, which the 26 frames cover.
 */
export const raceAnimations: Animation[] = [
  // Placed by its corner: it breaks at the stern, on the water line.
  flipbook('anis/wave.ani', skins('anis/wave/', 9), {
    frames: 26,
    every: 2.8,
    atlas: 'anis/wave',
    anchor: [0, 0],
  }),
  flipbook('pkgames/relay/running.ani', skins(`${relay}/run_`, 8), { frames: 8, fps: 30, atlas: relay }),
]
