import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji, figure } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { plate } from '../draw/plate.ts'
import { cross, star } from '../draw/signs.ts'
import { at, circle, down, path, range, rect, stroke } from '../draw/svg.ts'
import { packed, picture, states } from '../picture.ts'

const { leaf, wood, darkWood, paper, sky, orange } = palette

const painted = (text: string, x: number, y: number, size: number, colour: string): string =>
  letters(text, x, y, size, colour, { lettering: 'chinese', stroke: colour, 'stroke-width': size * 0.03 })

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

const folder = 'shuduUI'

export const sudokuPictures = [
  picture(`${folder}/bg_1.jpg`, 1920, 1080, desk()),
  ...packed(
    folder,
    picture(`${folder}/bg_4x4.jpg`, 1040, 1040, board()),
    picture(`${folder}/btn_abacus_close.png`, 120, 120, closeButton()),
    picture(`${folder}/btn_clear_sure.png`, ...paintedButton('确定', leaf)),
    picture(`${folder}/btn_clear_cancel.png`, ...paintedButton('取消', '#8d97a5')),
    picture(`${folder}/btn_replay.png`, ...paintedButton('再来一次', orange)),
    picture(`${folder}/btn_next.png`, ...paintedButton('下一关', leaf)),
    picture(`${folder}/btn_back.png`, ...paintedButton('返回', sky)),
    picture(`${folder}/btn_laba.png`, ...states(150, 150, speaker(true), speaker(false))),
    picture(`${folder}/prompt_1.png`, 960, 700, question('要清空重填吗？')),
    picture(`${folder}/prompt_2.png`, 960, 700, question('要离开游戏吗？')),
    picture(`${folder}/stars_1.png`, 80, 80, clockStar()),
    picture(`${folder}/lose_1.png`, 680, 1000, at(0, 160, rays(680, '#1c1020'))),
    picture(`${folder}/lose.png`, 680, 900, comfort()),
    picture(`${folder}/win_1.png`, 1060, 1060, rays(1060, '#ffd25e')),
    picture(`${folder}/win.png`, 900, 900, victory()),
  ),
]
