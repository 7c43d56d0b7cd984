/*
 * Draws the pictures for the honeycomb game's windows and gathers them with lists of blanks into
 * one export. Drawn ones go through `parts`, which turns a table of names and sizes into picture
 * paths and packs them by folder. For blanks just the path is given; some are packed under their
 * folder's name and others stay loose. The table keys become file names, so renaming one changes
 * the path by which the picture is found.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { plate } from '../draw/plate.ts'
import { bush, cloud, flower, hill } from '../draw/scenery.ts'
import { cross, heart, star, tick } from '../draw/signs.ts'
import { at, circle, down, ellipse, range, rect, round } from '../draw/svg.ts'
import { type Picture, packed, picture } from '../picture.ts'
import { blanks } from '../shared/blank.ts'
import { comb } from './exam.ts'

const { leaf, berry, gold, paper, wood, darkWood, orange, sky } = palette

/** A summer meadow with beehives at its edges; the middle stays calm for the honeycomb. */
function meadow(): string {
  // The hive stands on its y, with five rings going up by 34 each. Their half widths are about 58,
  // 72, 70, 56 and 42: the 1.4 puts the widest point between the second and third ring, which
  // gives the hive its belly.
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
  // Painted from the sky forward. Flowers are scattered by remainders and not by chance, so the
  // picture comes out the same each time: i = 5 gives x = 40 + 1985 % 1840 = 185 and y = 980 + 155
  // % 80 = 1055. The pale glow comes last, because it has to soften everything behind the middle.
  return [
    rect(0, 0, 1920, 1080, 0, down('#a5def5', '#e6f7ee')),
    ...[
      [260, 150, 1.2],
      [1640, 130, 1],
      [980, 90, 0.8],
    ].map(([x, y, scale]) => at(x, y, cloud(), { scale })),
    hill(1920, 560, 1080, '#a9dc9a', 20),
    hill(1920, 700, 1080, '#86cf8b', -30),
    ...[
      [120, 800, 1.1],
      [250, 880, 0.9],
      [1800, 810, 1.1],
      [1690, 900, 0.85],
    ].map(([x, y, scale]) => hive(x, y, scale)),
    ...range(22).map(i =>
      at(40 + ((i * 397) % 1840), 980 + ((i * 31) % 80), flower(['#ffffff', '#ffd25e', '#ff9fc4'][i % 3]), {
        scale: 1.3,
      }),
    ),
    ...[60, 400, 1540, 1870].map(x => at(x, 1060, bush(), { scale: 1.7 })),
    ellipse(960, 540, 760, 470, round(clear('#ffffff', 0.5), clear('#ffffff', 0))),
  ].join('')
}

const panel = (width: number, height: number): string =>
  plate(width, height, '#fff3d6', { r: 44, depth: 14, rim: wood, rimWidth: 9 })
/**
 * The darker circle sits 5 lower and shows as the button's edge, ending at 99 of the 100 pixels.
 * The cross is centred on the upper circle, not on the picture.
 */
const closeButton = (): string =>
  circle(50, 54, 45, darker(orange, 0.4)) +
  circle(50, 49, 45, down(lighter(orange, 0.3), orange)) +
  at(50, 49, cross(58, paper))
const keypadKey = (colour: string): string => plate(160, 160, colour, { r: 30, depth: 10 })

/** Parts of the honeycomb game's windows; its code lays them out. */
const parts = (folder: string, list: Record<string, [number, number, string]>): Picture[] =>
  packed(folder, ...Object.entries(list).map(([name, one]) => picture(`${folder}/${name}.png`, ...one)))

/**
 * The three cells have the same size and offset and differ in colour alone, so exchanging one for
 * another doesn't make the cell jump. In the packed blanks the folder before each name repeats the
 * name of the pack; keep the two equal.
 */
export const packagePictures: Picture[] = [
  ...parts('fui/common', {
    right: [300, 300, at(150, 150, tick(290, leaf, { edge: 13 }))],
    wrong: [300, 300, at(150, 150, cross(290, berry, { edge: 13 }))],
  }),
  ...parts('fui/schulteGame', {
    ground: [1920, 1080, meadow()],
    'cell-0': [346, 300, at(23, 15, comb('#ffc648'))],
    'cell-1': [346, 300, at(23, 15, comb('#f1e4c4'))],
    'cell-2': [346, 300, at(23, 15, comb('#ef6a5f'))],
    tip: [1200, 100, rect(0, 0, 1200, 100, 50, clear('#1c1020', 0.6))],
    close: [100, 100, closeButton()],
    keypad: [750, 900, panel(750, 900)],
    key: [160, 160, keypadKey('#ffd98a')],
    'key-ok': [160, 160, keypadKey(leaf)],
    'key-del': [160, 160, keypadKey(berry)],
    result: [900, 700, panel(900, 700)],
    star: [100, 100, at(50, 52, star(44, gold))],
    'heart-1': [61, 61, at(30, 30, heart(56, '#f0453f'))],
  }),
  ...parts('fui/schulteWelcome', {
    ground: [1920, 1080, rect(0, 0, 1920, 1080, 0, '#a9dc9a')],
    button: [300, 110, plate(300, 110, sky, { r: 40 })],
    'button-chosen': [300, 110, plate(300, 110, orange, { r: 40 })],
  }),
  ...blanks(
    'fui/schulteGame_atlas0_1.png',
    'fui/schulteGame_atlas0_2.png',
    'fui/schulteGame_atlas0_3.png',
    'res/atlas/gameui1.png',
  ),
  ...packed(
    'gameui',
    ...blanks(
      ...[
        'love_1',
        'qlabel',
        'ans',
        'vertical',
        'again',
        'win_1',
        'win',
        'lose_1',
        'lose',
        'btn_close',
        'bg_shade',
      ].map(name => `gameui/${name}.png`),
    ),
  ),
  ...packed(
    'game24ui',
    ...blanks(
      ...[
        'btn_pause',
        'btn_play',
        'button',
        'btn_abacus_close',
        'end_1',
        'win',
        'btn_replay',
        'btn_ranking2',
        'bg_shade',
      ].map(name => `game24ui/${name}.png`),
    ),
  ),
  ...packed('BBTui', ...blanks('BBTui/bg_shade.png')),
  ...packed(
    'img',
    ...blanks(...['img_mm_2', 'roll_1', 'progress', 'num_btn', 'num_btn_2'].map(name => `img/${name}.png`)),
  ),
  ...blanks(
    'game24ui/bg_1.jpg',
    'game24ui/bg_2.jpg',
    'game24ui/bg_1.3x4.jpg',
    'BBTui/bg_0.jpg',
    'shuduUI/bg_2.jpg',
  ),
]
