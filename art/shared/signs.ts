import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji } from '../draw/emoji.ts'
import { plate } from '../draw/plate.ts'
import { robot, running } from '../draw/robot.ts'
import { cross, plainCross, plainTick, tick } from '../draw/signs.ts'
import { at, disc, down, path, range, rect } from '../draw/svg.ts'
import { packed, picture, states } from '../picture.ts'

const { leaf, berry, sun, sky } = palette

/** A child without a picture of its own, always shown as a disc. */
export const child = (): string =>
  [
    rect(0, 0, 100, 100, 0, down('#bfe6f7', '#8fd0ee')),
    rect(22, 82, 56, 40, 18, down(sun, '#f08a24')),
    emoji('child-light', 10, 8, 80, { '#321b41': '#5a3a28', '#212121': '#5a3a28' }),
  ].join('')

/** Six steps of the robot running to the right; its feet touch 60 px above the frame's lower edge. */
function runner(): [number, number, string] {
  const steps = range(6).map(i => at(96, 140, robot(running(i / 6)), { scale: 0.315 }))
  return states(200, 200, ...steps)
}

/** Frame and cell of the tables with questions. */
export const tableFrame = (): string =>
  rect(4, 4, 1059, 622, 0, 'none', { stroke: '#a8733f', 'stroke-width': 8 })
export const tableCell = (): string => rect(0, 0, 214, 90, 0, '#fffdf7') + rect(0, 86, 214, 4, 0, '#b98a5a')

/** Outline of a row of the live ranking. */
export const rankingRow = (height: number): string =>
  path(`M0 0H574Q590 0 588 8L574 ${height - 8}Q571 ${height} 560 ${height}H0Z`, '#ffffff')

/** Marks before the counts of right and wrong answers. */
export const smallTick = (): string => at(11.5, 10, plainTick(23, '#39c65a', 0.22))
export const smallCross = (): string => at(9, 8.5, plainCross(20, '#ff5a52', 0.22))

const generalButton = (pressed: boolean): string =>
  pressed
    ? plate(242, 73, '#c98a2b', { rim: '#a96a1a', r: 24, pressed: true })
    : plate(242, 73, '#fff1cf', { rim: '#eaa93a', r: 24 })

const gear = (chosen: boolean): string =>
  chosen
    ? plate(95, 95, '#ffe27a', { rim: sky, r: 24, rimWidth: 6 })
    : plate(95, 95, '#f6e7bb', { rim: '#d3b372', r: 24, rimWidth: 3 })

export const sharedPictures = [
  picture('img/bar_sprite.png', ...runner()),
  picture('img/right.png', 306, 250, at(153, 122, tick(290, leaf, { edge: 13 }))),
  picture('img/wrong.png', 250, 250, at(125, 121, cross(280, berry, { edge: 13 }))),
  ...packed(
    'img',
    picture('img/btn-primary.png', ...states(242, 73, generalButton(false), generalButton(true))),
    picture('img/btn-speed-bg.png', ...states(95, 95, gear(false), gear(true))),
    picture('img/defult-avator.png', 100, 100, disc(100, child())),
    picture('img/btn_check.png', 300, 90, plate(300, 90, leaf, { r: 32 })),
  ),
  ...packed(
    'comp',
    picture(
      'comp/vscroll.png',
      17,
      60,
      rect(0, 0, 17, 60, 8, clear('#808a98', 0.4)) + rect(3, 18, 11, 24, 5, lighter(darker(sky, 0.4), 0.3)),
    ),
  ),
]
