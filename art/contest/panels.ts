/*
 * Draws panels and buttons as SVG text and lists them as pictures for four folders. Small
 * functions return markup, and one shared record keeps the results as width, height and body,
 * worked out once while the module loads. A record of such triples is then turned into pictures,
 * so one drawing can go out under several folders and names. The sudoku pictures borrow the text,
 * button and paper helpers from here.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji, figure } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { plate, trough } from '../draw/plate.ts'
import { cross, heart, star } from '../draw/signs.ts'
import { at, circle, down, path, range, rect, stroke } from '../draw/svg.ts'
import { type Picture, packed, picture, states } from '../picture.ts'

const { leaf, wood, darkWood, paper, sky, orange } = palette

/**
 * The point is the middle of the drawn outlines, not a baseline, because letters centres their
 * bounding box on it.
 */
export const painted = (text: string, x: number, y: number, size: number, colour: string): string =>
  letters(text, x, y, size, colour, { lettering: 'chinese' })

/**
 * The resting state comes first, the pressed one second. At height 90 the lower edge is 5.4 deep
 * and a pressed face sinks by 0.7 of that, about 3.8, so the text moves from 42 to 46 to stay in
 * place on the face. Four characters, as in 再来一次, get size 44 instead of 56.
 */
export const paintedButton = (text: string, colour: string): [number, number, string] =>
  states(
    ...([230, 90] as const),
    ...[false, true].map(
      pressed =>
        plate(230, 90, pressed ? darker(colour, 0.14) : colour, { r: 32, pressed }) +
        painted(text, 115, pressed ? 46 : 42, text.length > 3 ? 44 : 56, paper),
    ),
  )

/**
 * The rim is 8 wide and centred on an edge 4 from the border, so it just reaches the left, right
 * and top sides without being cut. The darker rectangle shows below the sheet as its thickness.
 */
export const paperPanel = (width: number, height: number): string =>
  rect(4, 12, width - 8, height - 14, 48, darker(wood, 0.2)) +
  rect(4, 4, width - 8, height - 20, 48, down('#fffdf6', '#fbe9c2'), { stroke: wood, 'stroke-width': 8 })

/** Two lines for the time of this game and the best one. */
const timeLines = (x: number, y: number): string =>
  [0, 1]
    .map(
      i =>
        rect(x, y + i * 104, 460, 84, 42, i ? '#f3dcae' : '#ffe9b5') +
        at(x + 50, y + 42 + i * 104, at(-27, -27, figure(i ? 'trophy' : 'stopwatch'), { scale: 1.7 })),
    )
    .join('')

/**
 * Sixteen wedges, 22.5 degrees apart, close the full circle. Each has its tip in the centre and
 * fades to nothing at the outer end, so the rays show no hard edge there.
 */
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
  emoji('puzzle-piece', 190, 90, 300) +
  emoji('sweat-droplets', 500, 60, 90) +
  timeLines(110, 470)

const closeButton = (): string =>
  circle(60, 64, 54, darkWood) +
  circle(60, 58, 54, down(lighter(wood, 0.3), wood)) +
  at(60, 58, cross(70, paper))
/**
 * The icon is centred across, (150 - 84) / 2 = 33, but sits at 28 in height because the plate's
 * lower edge takes 9 and the face has its middle near 70.
 */
export const speaker = (on: boolean): string =>
  plate(150, 150, on ? leaf : '#9aa3ad', { r: 75 }) +
  emoji(on ? 'speaker-high-volume' : 'muted-speaker', 33, 28, 84)

const playButton = (): string =>
  circle(160, 160, 150, clear(paper, 0.25)) +
  path('M120 85L245 160L120 235Z', paper, { stroke: paper, 'stroke-width': 24, 'stroke-linejoin': 'round' })

/**
 * The order matters: folder spreads the triple into picture right after the path.
 */
type Drawn = [width: number, height: number, body: string]

/** Panels and buttons that several games have, each under the same name in its own folder. */
const common = {
  win: [900, 900, victory()],
  win_1: [1060, 1060, rays(1060, '#ffd25e')],
  lose: [680, 900, comfort()],
  lose_1: [680, 1000, at(0, 160, rays(680, '#1c1020'))],
  btn_replay: paintedButton('再来一次', orange),
  btn_next: paintedButton('下一关', leaf),
  btn_back: paintedButton('返回', sky),
  btn_laba: states(150, 150, speaker(true), speaker(false)),
  btn_close: [120, 120, closeButton()],
  bg_shade: [16, 16, rect(0, 0, 16, 16, 0, clear('#000000', 0.6))],
} satisfies Record<string, Drawn>

/**
 * Folders that take only some pictures pick them from here, and the key they use becomes the file
 * name: btn_close goes out as btn_abacus_close.png in shuduUI.
 */
const { win, win_1, lose, lose_1, btn_replay, btn_next, btn_back, btn_laba, btn_close, bg_shade } = common

const folder = (name: string, pictures: Record<string, Drawn>): Picture[] =>
  packed(name, ...Object.entries(pictures).map(([file, one]) => picture(`${name}/${file}.png`, ...one)))

/** Panels that a contest never opens are kept small, and their layouts stretch them. */
const small = ([width, height, body]: Drawn): Drawn => [
  width / 4,
  height / 4,
  at(0, 0, body, { scale: 0.25 }),
]
/**
 * BBTui spreads these after common, so they replace the large panels under the same keys; the
 * other order would bring the large ones back. All sizes stay whole when quartered: 900 gives 225,
 * 1060 gives 265.
 */
const smallPanels = { win: small(win), win_1: small(win_1), lose: small(lose), lose_1: small(lose_1) }

export const panelPictures = [
  ...folder('shuduUI', {
    bg_shade,
    win,
    win_1,
    lose,
    lose_1,
    btn_replay,
    btn_next,
    btn_back,
    btn_laba,
    btn_abacus_close: btn_close,
  }),
  ...folder('BBTui', {
    ...common,
    ...smallPanels,
    star: [100, 100, at(50, 52, star(44))],
    progress: states(200, 30, trough(200, 30, darkWood, wood), rect(4, 4, 192, 22, 11, leaf)),
  }),
  ...folder('gameui', {
    ...smallPanels,
    btn_replay,
    btn_next,
    btn_back,
    btn_close,
    bg_shade,
    love_1: [61, 61, at(30, 30, heart(56, '#f0453f'))],
    qlabel: [360, 120, plate(360, 120, '#fff3d6', { rim: wood })],
    ans: [300, 110, plate(300, 110, '#ffd98a')],
    vertical: [120, 120, rect(0, 0, 120, 120, 0, clear(paper, 0.8))],
    again: [150, 150, speaker(true)],
  }),
  ...folder('game24ui', {
    btn_replay,
    bg_shade,
    btn_abacus_close: btn_close,
    win: smallPanels.win,
    end_1: smallPanels.win_1,
    btn_ranking2: paintedButton('排行榜', sky),
    btn_play: [320, 320, playButton()],
    btn_pause: [115, 115, plate(115, 115, sky, { r: 57 }) + stroke('M45 36V72M70 36V72', paper, 13)],
    button: [230, 90, plate(230, 90, sky, { r: 32 })],
  }),
]
