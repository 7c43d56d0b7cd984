import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji, figure } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { plate } from '../draw/plate.ts'
import { cross, star, starPath } from '../draw/signs.ts'
import {
  at,
  circle,
  clipped,
  dice,
  down,
  ellipse,
  faded,
  path,
  range,
  rect,
  round,
  stroke,
} from '../draw/svg.ts'
import { type Animation, flipbook, type Picture, packed, picture, states } from '../picture.ts'

const { leaf, berry, gold, sun, wood, darkWood, paper, sky, orange } = palette

const painted = (text: string, x: number, y: number, size: number, colour: string): string =>
  letters(text, x, y, size, colour, { lettering: 'chinese', stroke: colour, 'stroke-width': size * 0.03 })

/** Square wooden tile of the link game. */
const woodTile = (chosen: boolean): string =>
  plate(236, 236, chosen ? '#ffdf9a' : '#f2d6a2', {
    r: 34,
    depth: 15,
    rim: chosen ? sun : wood,
    rimWidth: chosen ? 15 : 9,
  })

/** A tile that breaks: `t` runs from 0 (whole) to 1 (gone). */
function breaking(t: number): string {
  const shards = [
    'M0 0H96L70 74L0 96Z',
    'M96 0H200V70L128 92L70 74Z',
    'M0 96L70 74L92 128L56 200H0Z',
    'M70 74L128 92L200 70V126L92 128Z',
    'M92 128L200 126V200H56Z',
  ]
  const ways = [
    [-60, -30, -40],
    [50, -44, 34],
    [-50, 30, -28],
    [64, -4, 42],
    [20, 44, 20],
  ]
  const pieces = shards.map((shard, i) => {
    const [across, up, turn] = ways[i]
    const move = `translate(${across * t} ${up * t + t * t * 74}) rotate(${turn * t} 100 100)`
    return `<g transform="${move}">${clipped(`shard${i}`, path(shard, '#000'), at(0, 0, woodTile(true), { scale: 200 / 236 }))}</g>`
  })
  const dust = range(7).map(i =>
    circle(
      100 + Math.cos(i * 0.9) * 90 * t,
      110 + Math.sin(i * 0.9) * 70 * t,
      13 * (1 - t),
      clear('#f7e2b8', 0.8),
    ),
  )
  return (
    faded(
      Number(Math.min(1, 1.7 - 1.6 * t).toFixed(2)),
      at(100, 100, at(-100, -100, pieces.join('')), { scale: 1 - t * 0.3 }),
    ) + dust.join('')
  )
}

/** A tile that bursts into golden stars. */
function starBurst(t: number): string {
  const tile = t < 0.25 ? at(100, 100, rect(-80, -80, 160, 160, 34, '#fff3b8'), { scale: 1 + t }) : ''
  const stars = range(10).map(i => {
    const [angle, reach] = [i * 0.628 + 0.2, 20 + 78 * Math.sqrt(t)]
    return at(
      100 + Math.cos(angle) * reach,
      100 + Math.sin(angle) * reach,
      star((i % 2 ? 12 : 19) * (1.15 - t)),
      { turn: t * 120 + i * 20 },
    )
  })
  return [
    circle(100, 100, 96, round(clear('#fff3b8', 0.8 * (1 - t)), clear('#fff3b8', 0))),
    tile,
    ...stars,
  ].join('')
}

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
const sweet = (): string => at(-60, -120, figure('lollipop'), { scale: 3.75 })

/** A moment with the gift box: where lid and lollipop are, above the box, and how the lid is tilted. */
interface GiftMoment {
  lid: [x: number, y: number, turn: number]
  sweet?: number
  stars?: number
  dust?: number
}

function giftFrame({ lid: [x, y, turn], sweet: height, stars = 0, dust = 0 }: GiftMoment): string {
  const open = Math.abs(x) + Math.abs(y) > 3
  const flying = range(8).map(i =>
    at(
      Math.cos(i * 0.785) * (60 + stars * 70),
      -110 + Math.sin(i * 0.785) * (40 + stars * 60),
      star(i % 2 ? 12 : 18),
      { turn: i * 30 + stars * 60 },
    ),
  )
  const puff = range(7).map(i =>
    circle(
      (i - 3) * 26,
      -50 - dust * 60 - ((i * 13) % 30),
      26 * (1.1 - dust * 0.5),
      clear('#cfc6d8', 0.9 - dust * 0.6),
    ),
  )
  const whole = [
    open ? inside() : '',
    height === undefined ? '' : at(0, -height, sweet()),
    dust ? puff.join('') : '',
    boxBody(),
    at(x, y, lid(), { turn }),
    stars ? flying.join('') : '',
  ]
  return at(150, 290, whole.join(''), { scale: 0.7 })
}

const moments: Record<string, GiftMoment[]> = {
  lollipop: [
    { lid: [0, 0, 0] },
    { lid: [20, -70, 14] },
    { lid: [74, -120, 32], sweet: 250 },
    { lid: [74, -120, 32], sweet: 170 },
    { lid: [74, -120, 32], sweet: 70 },
    { lid: [74, -120, 32], sweet: -20 },
    { lid: [60, -110, 24] },
    { lid: [14, -50, 8] },
    { lid: [0, 0, 0] },
  ],
  win: [
    { lid: [0, 0, 0] },
    { lid: [40, -80, 20], sweet: -10 },
    { lid: [74, -110, 32], sweet: 60, stars: 0.2 },
    { lid: [74, -100, 32], sweet: 130, stars: 0.6 },
    { lid: [74, -96, 32], sweet: 150, stars: 0.9 },
    { lid: [74, -96, 32], sweet: 140, stars: 1.1 },
  ],
  lost: [
    { lid: [0, 0, 0] },
    { lid: [40, -80, 20], dust: 0.1 },
    { lid: [74, -110, 32], dust: 0.35 },
    { lid: [74, -100, 32], dust: 0.6 },
    { lid: [74, -96, 32], dust: 0.9 },
    { lid: [74, -96, 32] },
  ],
}

/** A party room whose middle stays calm for the boxes. */
function partyRoom(): string {
  const roll = dice(9)
  const colours = [berry, gold, sky, leaf, '#ff9fc4', orange]
  const flags = range(24).map(i => {
    const x = i * 82 + 16
    return path(`M${x} ${60 + Math.sin((i / 23) * Math.PI * 4) * 26}h58l-29 62z`, colours[i % 6], {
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
    const y = x > 300 && x < 1620 ? 960 + roll() * 110 : 700 + roll() * 370
    return at(x, y, rect(-8, -4, 16, 8, 3, colours[i % 6]), { turn: roll() * 180 })
  })
  return [
    rect(0, 0, 1920, 1080, 0, down('#7a55b8', '#5b3c96')),
    ellipse(960, 540, 820, 420, round(clear('#9c78d8', 0.7), clear('#9c78d8', 0))),
    rect(0, 900, 1920, 180, 0, down('#4a2f7d', '#3a2466')),
    ...flags,
    stroke(
      `M0 62${range(24)
        .map(i => `L${i * 82 + 45} ${62 + Math.sin((i / 23) * Math.PI * 4) * 26}`)
        .join('')}`,
      '#fff3d0',
      6,
    ),
    ...balloons,
    ...confetti,
  ].join('')
}

const tileColours = ['#e2504d', '#ee7a22', '#2fa04c', '#1f9a9a', '#2f7fd0', '#8d5bd0']
const numberTile = (colour: string, chosen: boolean): string =>
  plate(173, 173, colour, { r: 36, depth: 12, ...(chosen && { rim: '#ffffff', rimWidth: 12 }) })

function desk(): string {
  const pencil = (x: number, y: number, turn: number, name: string): string =>
    at(x, y, at(-90, -90, figure(name), { scale: 5.6 }), { turn })
  return [
    rect(0, 0, 1920, 1080, 0, down('#fbf3df', '#f1e3c4')),
    ...range(26).map(i => stroke(`M0 ${i * 43 + 20}H1920`, clear('#d8c39a', 0.22), 2)),
    pencil(120, 420, 8, 'pencil'),
    pencil(190, 830, -30, 'crayon'),
    pencil(100, 980, 20, 'triangular-ruler'),
    pencil(1830, 1000, 70, 'paintbrush'),
  ].join('')
}

function board(): string {
  const lines = [1, 3].flatMap(i => [
    stroke(`M${i * 260} 6V1034`, '#b9b4a8', 4),
    stroke(`M6 ${i * 260}H1034`, '#b9b4a8', 4),
  ])
  return [
    rect(0, 0, 1040, 1040, 0, '#fffdf7'),
    ...lines,
    ...[0, 520].flatMap(x =>
      [0, 520].map(y => rect(x + 5, y + 5, 510, 510, 10, 'none', { stroke: '#d9423d', 'stroke-width': 10 })),
    ),
  ].join('')
}

const paintedButton = (text: string, colour: string): [number, number, string] =>
  states(
    ...([230, 90] as const),
    ...[false, true].map(
      pressed =>
        plate(230, 90, pressed ? darker(colour, 0.14) : colour, { r: 32, pressed }) +
        painted(text, 115, pressed ? 46 : 42, text.length > 3 ? 42 : 48, paper),
    ),
  )

const paperPanel = (width: number, height: number): string =>
  rect(4, 12, width - 8, height - 14, 48, darker(wood, 0.2)) +
  rect(4, 4, width - 8, height - 20, 48, down('#fffdf6', '#fbe9c2'), { stroke: wood, 'stroke-width': 8 })

const question = (text: string): string =>
  paperPanel(960, 700) +
  at(480, 150, at(-70, -70, figure('thinking-face'), { scale: 4.4 })) +
  painted(text, 480, 340, 84, '#6b3f25')

/** Two lines for the time of this game and the best one. */
const timeLines = (x: number, y: number): string =>
  [0, 1]
    .map(
      i =>
        rect(x, y + i * 104, 460, 84, 42, i ? '#f3dcae' : '#ffe9b5') +
        at(x + 50, y + 42 + i * 104, at(-27, -27, figure(i ? 'trophy' : 'stopwatch'), { scale: 1.7 })),
    )
    .join('')

const rays = (size: number, colour: string): string =>
  range(16)
    .map(i =>
      at(
        size / 2,
        size / 2,
        path(
          `M0 0L${-size * 0.045} ${-size / 2}H${size * 0.045}Z`,
          down(clear(colour, 0), clear(colour, i % 2 ? 0.75 : 0.45)),
        ),
        { turn: i * 22.5 },
      ),
    )
    .join('')

const victory = (): string =>
  paperPanel(900, 900) +
  emoji('trophy', 310, 60, 280) +
  [-1, 0, 1].map(i => at(450 + i * 230, i ? 170 : 40, star(i ? 44 : 0))).join('') +
  timeLines(220, 440)
const comfort = (): string =>
  paperPanel(680, 900) +
  at(170, 70, at(0, 0, board(), { scale: 0.33 })) +
  emoji('sweat-droplets', 500, 60, 90) +
  timeLines(110, 470)

const clockStar = (): string =>
  at(40, 42, star(36)) +
  circle(40, 44, 15, paper, { stroke: '#b76a12', 'stroke-width': 3 }) +
  stroke('M40 44V36M40 44L46 47', '#b76a12', 3.5)
const closeButton = (): string =>
  circle(60, 64, 54, darkWood) +
  circle(60, 58, 54, down(lighter(wood, 0.3), wood)) +
  at(60, 58, cross(70, paper))
const speaker = (on: boolean): string =>
  plate(150, 150, on ? leaf : '#9aa3ad', { r: 75 }) +
  emoji(on ? 'speaker-high-volume' : 'muted-speaker', 33, 28, 84)

/** Green cloth in a wooden frame, for the game that joins beads and digits. */
const cloth = (): string =>
  rect(0, 0, 1920, 1080, 0, down(lighter(wood, 0.1), darkWood)) +
  rect(34, 34, 1852, 1012, 30, darker('#2f6f52', 0.4)) +
  rect(42, 42, 1836, 996, 26, down('#3a8262', '#2a6149')) +
  range(9)
    .map(i => at(120 + i * 210, 70, path(starPath(9, 0.3, 4), clear('#ffffff', 0.1))))
    .join('')

const frames = (
  atlas: string,
  names: (i: number) => string,
  size: [number, number],
  bodies: string[],
): Picture[] =>
  packed(atlas, ...bodies.map((body, i) => ({ ...picture(names(i), ...size, body), trim: true })))

const pieces = range(12).map(i => breaking(i / 11.5))
const stars = range(12).map(i => starBurst(i / 11.5))
const pieceName = (i: number): string => `anis/btn_explode/bzxg${String(i + 1).padStart(4, '0')}.png`
const starName = (i: number): string => `anis/sum24_right/${i + 1}.png`
const giftName = (name: string) => (i: number) => `anis/gift/${name}_${i + 1}.png`

const sudoku = 'shuduUI'

export const gamePictures: Picture[] = [
  ...frames('anis/btn_explode', pieceName, [200, 200], pieces),
  ...frames('anis/sum24_right', starName, [200, 200], stars),
  ...Object.entries(moments).flatMap(([name, list]) =>
    frames('anis/gift', giftName(name), [300, 420], list.map(giftFrame)),
  ),
  picture('BBTui/bg_1.jpg', 1920, 1080, partyRoom()),
  ...packed('BBTui', picture('BBTui/liwu.png', 250, 250, at(125, 125, gift()))),
  ...packed(
    'game24ui',
    ...tileColours.map((colour, i) =>
      picture(
        `game24ui/btn_${i + 1}.png`,
        ...states(173, 173, numberTile(colour, false), numberTile(colour, true)),
      ),
    ),
  ),
  picture(`${sudoku}/bg_1.jpg`, 1920, 1080, desk()),
  ...packed(
    sudoku,
    picture(`${sudoku}/bg_4x4.jpg`, 1040, 1040, board()),
    picture(`${sudoku}/btn_abacus_close.png`, 120, 120, closeButton()),
    picture(`${sudoku}/btn_clear_sure.png`, ...paintedButton('确定', leaf)),
    picture(`${sudoku}/btn_clear_cancel.png`, ...paintedButton('取消', '#8d97a5')),
    picture(`${sudoku}/btn_replay.png`, ...paintedButton('再来一次', orange)),
    picture(`${sudoku}/btn_next.png`, ...paintedButton('下一关', leaf)),
    picture(`${sudoku}/btn_back.png`, ...paintedButton('返回', sky)),
    picture(`${sudoku}/btn_laba.png`, ...states(150, 150, speaker(true), speaker(false))),
    picture(`${sudoku}/prompt_1.png`, 960, 700, question('要清空重填吗？')),
    picture(`${sudoku}/prompt_2.png`, 960, 700, question('要离开游戏吗？')),
    picture(`${sudoku}/stars_1.png`, 80, 80, clockStar()),
    picture(`${sudoku}/lose_1.png`, 680, 1000, at(0, 160, rays(680, '#1c1020'))),
    picture(`${sudoku}/lose.png`, 680, 900, comfort()),
    picture(`${sudoku}/win_1.png`, 1060, 1060, rays(1060, '#ffd25e')),
    picture(`${sudoku}/win.png`, 900, 900, victory()),
  ),
  picture('ui/bg_1920x1080.jpg', 1920, 1080, cloth()),
  picture('ui/btn_bead.png', ...states(236, 236, woodTile(false), woodTile(true))),
]

const middle: [number, number] = [0.5, 0.5]
/** The box's middle in its frames. */
const inBox: [number, number] = [0.5, 290 / 420]
const names = (count: number, name: (i: number) => string): string[] => range(count).map(name)

export const gameAnimations: Animation[] = [
  flipbook('anis/btn_explode.ani', names(12, pieceName), {
    frames: 12,
    atlas: 'anis/btn_explode',
    anchor: middle,
  }),
  flipbook('anis/sum24_right.ani', names(12, starName), {
    frames: 12,
    atlas: 'anis/sum24_right',
    anchor: middle,
  }),
  flipbook('anis/lollipop0.ani', names(9, giftName('lollipop')), {
    frames: 37,
    every: 4,
    atlas: 'anis/gift',
    anchor: inBox,
  }),
  flipbook('anis/gameWin.ani', names(6, giftName('win')), {
    frames: 19,
    every: 2.6,
    atlas: 'anis/gift',
    anchor: inBox,
  }),
  flipbook('anis/gameLost.ani', names(6, giftName('lost')), {
    frames: 19,
    every: 2.6,
    atlas: 'anis/gift',
    anchor: inBox,
  }),
]
