import { bead } from '../draw/bead.ts'
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { plate } from '../draw/plate.ts'
import { star } from '../draw/signs.ts'
import { at, circle, clipped, down, faded, path, range, rect, round } from '../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins, states } from '../picture.ts'

const { sun, wood, darkWood } = palette

/** Square wooden tile of the link game. */
const woodTile = (chosen: boolean): string =>
  plate(236, 236, chosen ? '#fff0b8' : '#f8e6c0', {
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
  /** The middle of each, how far it flies across and up, and its turn. */
  const ways = [
    [42, 43, -18, -16, -24],
    [139, 47, 20, -18, 22],
    [44, 140, -18, 12, -18],
    [138, 98, 22, 0, 26],
    [137, 164, 14, 6, 14],
  ]
  // They shrink as they fly, and so never reach the picture's edge, which would cut them.
  const pieces = shards.map((shard, i) => {
    const [x, y, across, up, turn] = ways[i]
    const whole = at(0, 0, woodTile(true), { scale: 200 / 236 })
    const piece = at(-x, -y, clipped(`shard${i}`, path(shard, '#000'), whole))
    return at(x + across * t, y + up * t + t * t * 16, piece, { turn: turn * t, scale: 1 - 0.7 * t })
  })
  const dust = range(7).map(i =>
    circle(
      100 + Math.cos(i * 0.9) * 90 * t,
      110 + Math.sin(i * 0.9) * 70 * t,
      13 * (1 - t),
      clear('#f7e2b8', 0.8),
    ),
  )
  return faded(Number(Math.min(1, 1.7 - 1.6 * t).toFixed(2)), pieces.join('')) + dust.join('')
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

/** Its sister tile, on which a number stands in digits. */
const digitTile = (chosen: boolean): string =>
  plate(236, 236, '#2f7fd0', { r: 34, depth: 15, rim: chosen ? sun : '#2468b0', rimWidth: chosen ? 15 : 9 })

const tileColours = ['#e2504d', '#ee7a22', '#2fa04c', '#1f9a9a', '#2f7fd0', '#8d5bd0']
const numberTile = (colour: string, chosen: boolean): string =>
  plate(173, 173, colour, { r: 36, depth: 12, ...(chosen && { rim: '#ffffff', rimWidth: 12 }) })

/** Green cloth in a wooden frame, for the game that joins beads and digits. */
const cloth = (): string =>
  rect(0, 0, 1920, 1080, 0, down(lighter(wood, 0.1), darkWood)) +
  rect(34, 34, 1852, 1012, 30, darker('#2f6f52', 0.4)) +
  rect(42, 42, 1836, 996, 26, down('#3a8262', '#2a6149'))

const bursts = range(12).map(i => starBurst(i / 11.5))
const pieces = range(12).map(i => breaking(i / 11.5))
const pieceNames = range(12).map(i => `anis/btn_explode/bzxg${String(i + 1).padStart(4, '0')}.png`)

/** The link game, its sister with beads and digits, and 24 points. */
export const gamePictures = [
  ...packed(
    'anis/btn_explode',
    ...pieces.map((body, i) => ({ ...picture(pieceNames[i], 200, 200, body), trim: true })),
  ),
  ...packed('anis/sum24_right', ...frames('anis/sum24_right/', 200, 200, bursts)),
  ...packed(
    'game24ui',
    ...tileColours.map((colour, i) =>
      picture(
        `game24ui/btn_${i + 1}.png`,
        ...states(173, 173, numberTile(colour, false), numberTile(colour, true)),
      ),
    ),
  ),
  picture('ui/bg_1920x1080.jpg', 1920, 1080, cloth()),
  picture('ui/btn_bead.png', ...states(236, 236, woodTile(false), woodTile(true))),
  picture('ui/btn_digit.png', ...states(236, 236, digitTile(false), digitTile(true))),
  picture('ui/tile-bead.png', 100, 58, bead(100, 58, '#d8402f')),
]

const burst = (name: string, shown: string[]): Animation =>
  flipbook(`anis/${name}.ani`, shown, { frames: 12, atlas: `anis/${name}`, anchor: [0.5, 0.5] })

export const gameAnimations = [
  burst('btn_explode', pieceNames),
  burst('sum24_right', skins('anis/sum24_right/', 12)),
]
