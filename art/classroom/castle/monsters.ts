/*
 * Draws the enemies as SVG frames and defines their walks. Slimes and the scarecrow have their own
 * step functions, while the foods share waddle, which puts a given body on two legs. The foods
 * record feeds both sides: its sizes and bodies make the pictures, and its step counts tell walks
 * how many picture names to ask for. Each monster gets two animations from the same pictures, a
 * usual and a larger one.
 */
import { darker, lighter, palette } from '../../draw/colour.ts'
import { figure } from '../../draw/emoji.ts'
import { at, circle, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, type Picture, packed, picture, skins } from '../../picture.ts'

const castle = 'img/game/castle'

/**
 * The pupils sit a quarter of size to the left, so the face looks the way it walks. Without a brow
 * colour no brows are drawn.
 */
const eyes = (x: number, y: number, size: number, brow = ''): string =>
  [-1, 1]
    .map(
      side =>
        circle(x + side * size * 1.05, y, size, '#ffffff') +
        circle(x + side * size * 1.05 - size * 0.25, y + size * 0.1, size * 0.52, '#2a2233'),
    )
    .join('') +
  (brow
    ? stroke(
        `M${x - size * 2} ${y - size * 1.5}L${x - size * 0.3} ${y - size * 0.9}M${x + size * 2} ${y - size * 1.5}L${x + size * 0.3} ${y - size * 0.9}`,
        brow,
        size * 0.45,
      )
    : '')

/** A slime in one moment of its hop to the left. */
function slime(colour: string, squash: number, lift: number): string {
  // A flatter slime becomes wider: squash 0.8 gives a half width of about 33.5 and a height of
  // 41.6, 1.14 about 28.1 and 59.3. Squash must stay above 0.
  const [w, h] = [30 * Math.sqrt(1 / squash), 52 * squash]
  // The outline stands on y 0 and rises into negative y, so the shift below sets its base at 70,
  // less the lift.
  const body = `M${-w} 0Q${-w - 3} ${-h * 0.55} ${-w * 0.55} ${-h * 0.88}Q0 ${-h * 1.12} ${w * 0.55} ${-h * 0.88}Q${w + 3} ${-h * 0.55} ${w} 0Q0 6 ${-w} 0Z`
  return at(
    35,
    70 - lift,
    [
      path(body, down(lighter(colour, 0.4), colour, darker(colour, 0.15)), {
        stroke: darker(colour, 0.4),
        'stroke-width': 2.5,
      }),
      ellipse(-w * 0.4, -h * 0.8, w * 0.22, h * 0.08, '#ffffff', { opacity: 0.8 }),
      eyes(-4, -h * 0.52, 7),
      stroke(`M-11 ${-h * 0.24}Q-5 ${-h * 0.14} 2 ${-h * 0.24}`, '#2a2233', 2.5),
    ].join(''),
  )
}

const slimes = (name: string, colour: string): Picture[] =>
  frames(`${castle}/${name}_move`, 70, 74, [
    slime(colour, 0.8, 0),
    slime(colour, 1.14, 9),
    slime(colour, 0.94, 3),
  ])

/**
 * Input for waddle, and through steps also for the animation, so pictures and names keep the same
 * count.
 */
interface Walker {
  width: number
  height: number
  steps: number
  /** Draws the body above legs of the given height, for a step from 0 to 1. */
  body: (step: number) => string
  /**
   * Height of the strip under the hip, measured up from the bottom of the picture.
   */
  legs: number
  colour: string
}

/** A body that waddles to the left on two short legs. */
function waddle({ width, height, steps, body, legs, colour }: Walker): string[] {
  return range(steps).map(i => {
    // Dividing by steps leaves out the full turn, which would repeat the first picture: five steps
    // give 0, 72, 144, 216 and 288 degrees.
    const phase = (i / steps) * 2 * Math.PI
    const swing = Math.sin(phase) * 9
    const hip = height - legs
    const leg = (side: number): string => {
      // The feet swing against each other, as side flips the sign of both the offset and the
      // reach.
      const [x, reach] = [width / 2 + side * width * 0.13, side * swing]
      // The cut at 0 keeps one foot on the ground while the other rises by up to 5.
      const raised = Math.max(0, side * Math.cos(phase)) * 5
      return (
        stroke(`M${x} ${hip - 3}L${x + reach} ${height - 5 - raised}`, colour, 5) +
        ellipse(x + reach - 4, height - 4 - raised, 8, 4, darker(colour, 0.25))
      )
    }
    // One leg is painted behind the body and one in front. The body moves to the hip, turns and
    // moves back, so it rocks round the hip and not round its corner.
    return (
      leg(-1) +
      at(width / 2, hip, at(-width / 2, -hip, body(i / steps)), { turn: Math.sin(phase) * 5 }) +
      leg(1)
    )
  })
}

/** Fries that sway out of their packet, small enough to lean over within the picture. */
const fries = (step: number): string => at(37, 87, at(-37, -87, packet(step)), { scale: 0.86 })

/**
 * Neighbouring fries sway a sixth of a wave apart and fan out from -5 to 5 degrees; the packet is
 * painted later and hides their lower ends.
 */
const packet = (step: number): string =>
  [
    ...range(6).map(i =>
      at(
        16 + i * 8.5,
        50,
        rect(-4, -42 - ((i * 13) % 14), 8, 50, 2, i % 2 ? '#ffd24d' : '#f7b733', {
          stroke: '#c98a1c',
          'stroke-width': 1,
        }),
        { turn: Math.sin((step + i / 6) * 2 * Math.PI) * 5 + (i - 2.5) * 2 },
      ),
    ),
    path('M7 40Q37 56 67 40L60 88H14Z', down('#ff6257', '#cf2f2b'), {
      stroke: '#8d1d1a',
      'stroke-width': 2,
      'stroke-linejoin': 'round',
    }),
    eyes(34, 60, 7.5, '#6e1512'),
    stroke('M26 76Q34 82 42 76', '#ffffff', 3),
  ].join('')

/**
 * Takes no step, so its movement comes from waddle alone.
 */
const bar = (): string =>
  [
    rect(8, 4, 47, 46, 5, down('#8d5a3a', '#6b3f25'), { stroke: '#4a2a17', 'stroke-width': 2 }),
    ...range(4).map(i => rect(12 + (i % 2) * 21, 8 + Math.floor(i / 2) * 14, 18, 11, 2, '#a06a46')),
    path('M7 40L15 34L23 41L31 34L39 41L47 34L56 40V74H7Z', down('#ff5d7f', '#c9294f'), {
      stroke: '#8d1838',
      'stroke-width': 2,
      'stroke-linejoin': 'round',
    }),
    eyes(29, 24, 7, '#3a1f10'),
    stroke('M20 56Q30 66 40 54', '#ffffff', 3),
  ].join('')

/** Fluent food with a face on it. */
const food = (
  name: string,
  x: number,
  y: number,
  size: number,
  turn: number,
  face: [number, number, number],
): string =>
  at(x, y, at(-size / 2, -size / 2, figure(name), { scale: size / 32 }), { turn }) + eyes(...face, '#4a2a17')

/**
 * Moving to 126, 424 and back shrinks the figure round the foot of its post, which thus stays in
 * place.
 */
const scarecrow = (step: number): string => at(126, 424, at(-126, -424, hobbling(step)), { scale: 0.86 })

/**
 * Steps 0, 1 and 2 tilt the upper part by -7, 0 and 7 degrees round a point on the post, while the
 * post itself stands still.
 */
function hobbling(step: number): string {
  const { wood, darkWood } = palette
  const straw = (x: number, y: number, turn: number): string =>
    at(x, y, stroke('M0 0L-16 34M0 0L0 40M0 0L16 34', '#f0c75e', 9), { turn })
  return [
    rect(116, 300, 20, 124, 8, down(wood, darkWood)),
    at(
      126,
      320,
      [
        rect(-104, -150, 208, 18, 8, wood),
        straw(-100, -142, 60),
        straw(100, -142, -60),
        path(
          'M-72 -166Q0 -190 72 -166L92 -96L64 -92L70 20Q0 40 -70 20L-64 -92L-92 -96Z',
          down('#5d8fd0', '#36619c'),
          { stroke: '#24426e', 'stroke-width': 5, 'stroke-linejoin': 'round' },
        ),
        rect(-46, -60, 44, 40, 5, '#e8874a', {
          stroke: '#8a4a1c',
          'stroke-width': 4,
          'stroke-dasharray': '8 6',
        }),
        straw(0, 10, 0),
        circle(0, -222, 62, down('#f8dfa8', '#e4b868'), { stroke: '#a5752c', 'stroke-width': 5 }),
        eyes(-8, -228, 15, '#5a3a18'),
        stroke('M-40 -190L20 -186M-26 -198V-180M-8 -196V-178M8 -195V-178', '#5a3a18', 5),
        path(
          'M-98 -250Q0 -284 98 -250L62 -262Q44 -318 10 -314Q-44 -320 -60 -262Z',
          down('#a9713a', '#7a4a20'),
          { stroke: '#55300f', 'stroke-width': 5, 'stroke-linejoin': 'round' },
        ),
        rect(-4, -300, 34, 26, 4, '#e2504d', { stroke: '#8d2420', 'stroke-width': 3 }),
      ].join(''),
      { turn: (step - 1) * 7 },
    ),
  ].join('')
}

/**
 * The keys become folder and animation names, so renaming one renames its pictures and its walks.
 */
const foods: Record<string, Walker> = {
  food1: { width: 63, height: 89, steps: 5, legs: 15, colour: '#6b3f25', body: bar },
  food2: {
    width: 71,
    height: 89,
    steps: 5,
    legs: 16,
    colour: '#b5702a',
    body: () => food('poultry-leg', 36, 41, 72, 45, [33, 48, 6.5]),
  },
  food3: {
    width: 82,
    height: 84,
    steps: 5,
    legs: 14,
    colour: '#a8702c',
    body: () => food('hamburger', 41, 36, 82, 0, [36, 19, 8]),
  },
  food4: { width: 74, height: 102, steps: 8, legs: 15, colour: '#b02a26', body: fries },
  food5: {
    width: 63,
    height: 119,
    steps: 5,
    legs: 15,
    colour: '#a8702c',
    body: () => food('baguette-bread', 32, 52, 112, -45, [29, 38, 7]),
  },
}

const folder = (name: string): string => `img/game/enemy/${name}`
const foodPictures = Object.entries(foods).flatMap(([name, walker]) =>
  packed(folder(name), ...frames(`${folder(name)}/move_`, walker.width, walker.height, waddle(walker))),
)

/**
 * Step 1 is the upright pose; at half size the head's middle at 126, 98 lands on 36, 53 of the
 * picture of 72.
 */
const scarecrowFace = (): string => at(-27, 4, hobbling(1), { scale: 0.5 })

export const monsterPictures: Picture[] = [
  ...packed(
    castle,
    ...slimes('green', '#6cc943'),
    ...slimes('purple', '#a565d6'),
    picture(`${castle}/avatar-enemy-green.png`, 72, 72, at(1, 2, slime('#6cc943', 1, 4))),
    picture(`${castle}/avatar-enemy-purple.png`, 72, 72, at(1, 2, slime('#a565d6', 1, 4))),
  ),
  ...foodPictures,
  ...packed(
    folder('dcr'),
    ...frames(`${folder('dcr')}/move_`, 253, 427, [0, 1, 2].map(scarecrow)),
    picture(`${folder('dcr')}/avatar.png`, 72, 72, scarecrowFace()),
  ),
]

interface Walk {
  /**
   * The picture names in playing order, not a count as in Walker.
   */
  steps: string[]
  atlas: string
  /** Frames that each step stays, in the usual and in the larger form. */
  every: [number, number]
  scales?: [number, number]
}

/** A monster's walk in its usual and in its larger form. */
const walks = (name: string, { steps, atlas, every, scales = [1, 1.4] }: Walk): Animation[] =>
  every.map((stay, i) => {
    // The last picture starts after the others have stayed and gets one frame: three pictures at 4
    // give 4 * 2 + 1 = 9.
    const timing = { frames: stay * (steps.length - 1) + 1, every: stay, atlas, scale: scales[i] }
    return flipbook(`pkgames/enemy/${name}Move${i ? '2' : ''}.ani`, steps, timing)
  })

/**
 * The scarecrow's pictures are 427 high, so its small scales bring it near the others: 0.3 gives
 * about 128.
 */
export const monsterAnimations: Animation[] = [
  ...walks('green', { steps: skins(`${castle}/green_move`, 3), atlas: castle, every: [4, 4] }),
  ...walks('purple', { steps: skins(`${castle}/purple_move`, 3), atlas: castle, every: [4, 4] }),
  ...walks('dcr', {
    steps: skins(`${folder('dcr')}/move_`, 3),
    atlas: folder('dcr'),
    every: [4, 4],
    scales: [0.3, 0.4],
  }),
  ...Object.entries(foods).flatMap(([name, { steps }]) =>
    walks(name, {
      steps: skins(`${folder(name)}/move_`, steps),
      atlas: folder(name),
      every: [3, name === 'food2' ? 4 : 3],
    }),
  ),
]
