/*
 * Draws what the sudoku game needs besides the shared panels: the desk, two boards, questions,
 * keys and marks for cells. Each function returns SVG text in the size that the list at the end
 * states again, so a change of measure has to be made in both places. Two large backgrounds enter
 * that list directly, and the rest pass through packed.
 */
import { clear, palette } from '../draw/colour.ts'
import { figure } from '../draw/emoji.ts'
import { plate } from '../draw/plate.ts'
import { star } from '../draw/signs.ts'
import { at, circle, down, range, rect, stroke } from '../draw/svg.ts'
import { packed, picture, states } from '../picture.ts'
import { painted, paintedButton, paperPanel } from './panels.ts'

const { leaf, paper, sky, sun, berry } = palette

/** Squared paper, with drawing tools where no cell or text lies. */
function desk(): string {
  // A figure measures 32, so scaled by 5.6 it is about 180 wide; the shift by -90 puts its middle
  // on the point, and the turn goes round that middle.
  const tool = (x: number, y: number, turn: number, name: string): string =>
    at(x, y, at(-90, -90, figure(name), { scale: 5.6 }), { turn })
  // The opacity is appended as two hex digits, so the colour has to be written with six.
  const ruling = clear('#b08f58', 0.22)
  return [
    rect(0, 0, 1920, 1080, 0, down('#f3e6c8', '#e8d3a6')),
    ...range(32).map(i => stroke(`M${i * 60 + 30} 0V1080`, ruling, 2)),
    ...range(18).map(i => stroke(`M0 ${i * 60 + 30}H1920`, ruling, 2)),
    tool(110, 420, 8, 'pencil'),
    tool(130, 740, -30, 'crayon'),
    tool(100, 980, 20, 'triangular-ruler'),
    tool(1850, 1000, 70, 'paintbrush'),
  ].join('')
}

/** So many cells across, in red boxes that are two cells high. */
function board(cells: number): string {
  // Eight cells give a side of 130, four give 260. The count must be even, since the boxes are
  // laid out in cells / 2 rows.
  const side = 1040 / cells
  // Each box is inset by 5, half of this line width, so its frame stays inside its own area and
  // two neighbours make a line of 20 together.
  const frame = { stroke: '#d9423d', 'stroke-width': 10 }
  return [
    rect(0, 0, 1040, 1040, 0, '#fffdf7'),
    ...range(cells - 1).map(i => stroke(`M${(i + 1) * side} 6V1034M6 ${(i + 1) * side}H1034`, '#b9b4a8', 4)),
    ...[0, 520].flatMap(x =>
      range(cells / 2).map(row => rect(x + 5, 2 * row * side + 5, 510, 2 * side - 10, 0, 'none', frame)),
    ),
  ].join('')
}

const question = (text: string): string =>
  paperPanel(960, 700) +
  at(480, 150, at(-70, -70, figure('thinking-face'), { scale: 4.4 })) +
  painted(text, 480, 340, 84, '#6b3f25')

const clockStar = (): string =>
  at(40, 42, star(36)) +
  circle(40, 44, 15, paper, { stroke: '#b76a12', 'stroke-width': 3 }) +
  stroke('M40 44V36M40 44L46 47', '#b76a12', 3.5)

/**
 * A key is blank. Only the face moves when it is pressed, by 0.7 of the depth of 14.
 */
const key = (colour: string) =>
  states(200, 200, ...[false, true].map(pressed => plate(200, 200, colour, { r: 44, depth: 14, pressed })))
/**
 * With its line the mark covers 10 to 250 of the 260 square, which leaves the grid lines round the
 * cell visible.
 */
const cellMark = (fill: string, line: string): string =>
  rect(16, 16, 228, 228, 26, fill, { stroke: line, 'stroke-width': 12 })

/**
 * The shared panels go to the same folder, so a file name used there must not be used again here.
 */
const folder = 'shuduUI'

export const sudokuPictures = [
  picture(`${folder}/bg_1.jpg`, 1920, 1080, desk()),
  picture(`${folder}/bg_8x8.jpg`, 1040, 1040, board(8)),
  ...packed(
    folder,
    picture(`${folder}/bg_4x4.jpg`, 1040, 1040, board(4)),
    picture(`${folder}/btn_clear_sure.png`, ...paintedButton('确定', leaf)),
    picture(`${folder}/btn_clear_cancel.png`, ...paintedButton('取消', '#8d97a5')),
    picture(`${folder}/btn_erase.png`, ...paintedButton('擦掉', berry)),
    picture(`${folder}/btn_clear.png`, ...paintedButton('清空', '#8d97a5')),
    picture(`${folder}/prompt_1.png`, 960, 700, question('要清空重填吗？')),
    picture(`${folder}/prompt_2.png`, 960, 700, question('要离开游戏吗？')),
    picture(`${folder}/stars_1.png`, 80, 80, clockStar()),
    picture(`${folder}/card.png`, 200, 200, paperPanel(200, 200)),
    picture(`${folder}/key.png`, ...key(sky)),
    picture(`${folder}/cell_given.png`, 260, 260, cellMark('#efe7d2', '#efe7d2')),
    picture(`${folder}/cell_clash.png`, 260, 260, cellMark(clear(berry, 0.22), 'none')),
    picture(`${folder}/cell_chosen.png`, 260, 260, cellMark(clear(sun, 0.16), sun)),
  ),
]
