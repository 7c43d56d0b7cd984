/*
 * Draws the pictures that the window components name as skins, and packs them by folder. Buttons
 * and bars are made with `states`, which puts several looks of one size into a single picture,
 * while cells, signs and grounds have one look. Panels and bars are drawn small, to be stretched
 * by the components with fixed borders. Sizes here and the borders and state counts in the layouts
 * therefore depend on each other.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { emoji } from '../../draw/emoji.ts'
import { plate, trough } from '../../draw/plate.ts'
import { bush, cloud, flower, hill } from '../../draw/scenery.ts'
import { cross, star, tick } from '../../draw/signs.ts'
import { at, circle, down, ellipse, range, rect, round, stroke } from '../../draw/svg.ts'
import { type Picture, packed, picture, states } from '../../picture.ts'
import { blanks } from '../../shared/blank.ts'
import { comb } from '../exam.ts'

const { leaf, berry, gold, paper, wood, darkWood, orange, sky } = palette

/** A summer meadow with beehives at its edges; the middle stays calm for the honeycomb. */
function meadow(): string {
  // Drawn upwards from its foot, so the y in the table below is the ground it stands on and
  // `scale` doesn't lift it off.
  const hive = (x: number, y: number, scale: number): string =>
    at(
      x,
      y,
      [
        ...range(5).map(i =>
          ellipse(0, -30 - i * 34, 78 - Math.abs(i - 1.4) * 14, 25, down('#ffdf8f', '#e0a23a')),
        ),
        circle(0, -48, 17, darkWood),
      ].join(''),
      { scale },
    )
  // The bees keep to the sides, clear of the honeycomb, and the second is drawn at 0, 0 inside
  // `at` so that its turn can be applied. Stepping by 397 within 1840 spreads the flowers without
  // chance: the first five are at 40, 437, 834, 1231 and 1628, and the sixth wraps round to 185.
  return [
    rect(0, 0, 1920, 1080, 0, down('#2f8fd6', '#8fd3f4 32', '#e6f7ee 70')),
    ...[
      [170, 330, 1.1],
      [1760, 290, 1],
      [1240, 80, 0.6],
    ].map(([x, y, scale]) => at(x, y, cloud(), { scale })),
    hill(1920, 560, 1080, '#a9dc9a', 20),
    hill(1920, 700, 1080, '#86cf8b', -30),
    ...[
      [120, 800, 1.1],
      [250, 880, 0.9],
      [1800, 810, 1.1],
      [1690, 900, 0.85],
    ].map(([x, y, scale]) => hive(x, y, scale)),
    emoji('honeybee', 130, 500, 96),
    at(1830, 480, emoji('honeybee', 0, 0, 76), { turn: 20 }),
    ...range(22).map(i =>
      at(40 + ((i * 397) % 1840), 980 + ((i * 31) % 80), flower(['#ffffff', '#ffd25e', '#ff9fc4'][i % 3]), {
        scale: 1.3,
      }),
    ),
    ...[60, 400, 1540, 1870].map(x => at(x, 1060, bush(), { scale: 1.7 })),
    ellipse(960, 540, 760, 470, round(clear('#ffffff', 0.5), clear('#ffffff', 0))),
  ].join('')
}

/**
 * Used at 200 by 200 and stretched from there. The borders of 60, and 70 at the bottom, hold the
 * corners of 44 and the depth of 14; a larger radius or depth would need wider borders too.
 */
const panel = (width: number, height: number): string =>
  plate(width, height, '#fff3d6', { r: 44, depth: 14, rim: wood, rimWidth: 9 })
/**
 * `sign` comes already placed; the middle of the face is at 50, 49.
 */
const roundButton = (sign: string): string =>
  circle(50, 54, 45, darker(orange, 0.4)) + circle(50, 49, 45, down(lighter(orange, 0.3), orange)) + sign
/**
 * The raised look comes first and the pressed one second, in the order of the button's states.
 */
const key = (colour: string) =>
  states(160, 160, ...[false, true].map(pressed => plate(160, 160, colour, { r: 30, depth: 10, pressed })))
/**
 * The empty trough, then the filling, which is inset by 4 on all sides. Its round ends lie within
 * the 12 pixels that the layouts keep unstretched.
 */
const bar = () => states(200, 24, trough(200, 24, darkWood, wood), rect(4, 4, 192, 16, 8, leaf))
const cell = (colour: string): [number, number, string] => [
  346,
  300,
  at(11, 4, comb(colour), { scale: 1.08 }),
]

/** Pictures of one package's components. */
const parts = (folder: string, list: Record<string, [number, number, string]>): Picture[] =>
  packed(folder, ...Object.entries(list).map(([name, one]) => picture(`${folder}/${name}.png`, ...one)))

/**
 * The welcome button's second state is another colour, not a pressed shape, so a chosen button
 * stands out. Its ground is one flat colour, and 16 pixels are enough to stretch.
 */
export const packagePictures: Picture[] = [
  ...parts('fui/common', {
    right: [300, 300, at(150, 150, tick(290, leaf, { edge: 13 }))],
    wrong: [300, 300, at(150, 150, cross(290, berry, { edge: 13 }))],
    step: key(sky),
    laba: [120, 120, emoji('speaker-high-volume', 0, 0, 120)],
  }),
  ...parts('fui/schulteGame', {
    ground: [1920, 1080, meadow()],
    'cell-0': cell('#ffc648'),
    'cell-1': cell('#f1e4c4'),
    'cell-2': cell('#ef6a5f'),
    tip: [1200, 100, rect(0, 0, 1200, 100, 50, clear('#1c1020', 0.72))],
    close: [100, 100, roundButton(at(50, 49, cross(58, paper)))],
    again: [100, 100, roundButton(stroke('M71 56A22 22 0 1 1 67 35M69 22V37H54', paper, 9))],
    bar: bar(),
    key: key('#ffd98a'),
    'key-ok': key(leaf),
    'key-del': key(berry),
    panel: [200, 200, panel(200, 200)],
    star: [100, 100, at(50, 52, star(44, gold))],
  }),
  ...parts('fui/schulteWelcome', {
    ground: [16, 16, rect(0, 0, 16, 16, 0, '#a9dc9a')],
    button: states(300, 110, ...[sky, orange].map(colour => plate(300, 110, colour, { r: 40 }))),
  }),
  ...parts('fui/Loading', { bar: bar(), bee: [160, 160, emoji('honeybee', 0, 0, 160)] }),
  ...blanks(
    'fui/Loading_atlas10.png',
    'fui/schulteGame_atlas0_1.png',
    'fui/schulteGame_atlas0_2.png',
    'fui/schulteGame_atlas0_3.png',
    'res/atlas/gameui1.png',
  ),
  ...blanks(
    'game24ui/bg_1.jpg',
    'game24ui/bg_2.jpg',
    'game24ui/bg_1.3x4.jpg',
    'BBTui/bg_0.jpg',
    'shuduUI/bg_2.jpg',
  ),
]
