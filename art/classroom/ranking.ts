/*
 * Draws the pictures of a ranking view and small signs such as ticks, hearts and clocks. The
 * helpers return SVG strings in the coordinates of the picture that rankingPictures gives them, so
 * their numbers and that width and height must change together. Raised forms are made by laying a
 * lighter shape slightly above a darker one. The small signs and medals go into atlases, while the
 * board, the rows and the level bar stay outside them.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { letters } from '../draw/letters.ts'
import { trough } from '../draw/plate.ts'
import { arrow, disc, glint, heart, plainCross, plainTick, star } from '../draw/signs.ts'
import { at, circle, down, ellipse, path, range, rect, stroke } from '../draw/svg.ts'
import { packed, picture } from '../picture.ts'
import { rankingRow, smallCross, smallTick } from '../shared/signs.ts'

const { gold, sun, berry } = palette

/** The ranking board: only its corners and the ribbon above keep their form when it is stretched. */
function board(): string {
  // The same size as the picture's. The plates and stars are measured from w and h, but the ribbon
  // and its tails are fixed numbers, centred for 1092.
  const [w, h] = [1092, 1150]
  // Later shapes cover earlier ones. The dark plate ends at y 1144 and the gold one at 1136, which
  // leaves an edge of 8. The tails come before the ribbon so that it hides their inner ends.
  return [
    rect(4, 62, w - 8, h - 68, 52, darker(sun, 0.5)),
    rect(4, 52, w - 8, h - 66, 52, down('#ffe9a8', gold, '#dd8f24')),
    rect(22, 70, w - 44, h - 102, 38, darker(sun, 0.55)),
    rect(27, 75, w - 54, h - 112, 34, down('#17406f', '#0f2c52 30', '#0c2342')),
    ...[56, w - 56].map(x => at(x, 104, star(13))),
    path('M196 46L150 34L176 84L150 132L250 122V46Z', darker(berry, 0.4)),
    path('M896 46L942 34L916 84L942 132L842 122V46Z', darker(berry, 0.4)),
    path(
      'M214 14H878Q890 14 886 26V106Q886 118 874 118H218Q206 118 206 106V26Q202 14 214 14Z',
      down(lighter(berry, 0.22), berry, darker(berry, 0.15)),
      { stroke: '#ffe3a1', 'stroke-width': 5 },
    ),
    rect(222, 24, 648, 22, 10, clear('#ffffff', 0.18)),
  ].join('')
}

/** A row of the end screens; its outline also cuts the level tags. */
const strip = (): string =>
  [
    path('M26 0H1190Q1200 0 1196 8L1176 70Q1174 77 1166 77H10Q0 77 4 69L18 7Q20 0 26 0Z', '#1c4c86'),
    path('M27 3H1189Q1196 3 1193 10L1184 38H11L21 8Q22 3 27 3Z', '#235a9c'),
  ].join('')

/**
 * place runs from 1 to 3; the table of colours has no entry for other values. The disc is drawn
 * after the two bands and hides their lower ends.
 */
function medal(place: number): string {
  const colour = ['#ffc93c', '#c3cfdd', '#dd9152'][place - 1]
  return [
    path('M14 0H30L44 34H28Z', '#2f86d8'),
    path('M56 0H40L26 34H42Z', '#4cb4e7'),
    at(35, 44, disc(25, colour)),
    letters(String(place), 35, 44, 34, darker(colour, 0.62)),
  ].join('')
}

function stopwatch(): string {
  return [
    rect(14, 1, 8, 6, 2, '#ffffff'),
    stroke('M29 9L31 7', '#ffffff', 4),
    circle(18, 21, 12.5, 'none', { stroke: '#ffffff', 'stroke-width': 4 }),
    stroke('M18 21L22.5 15.5', '#ffffff', 3.4),
  ].join('')
}

/**
 * The bells are drawn first: the case, from y 9, hides their lower halves. The face stays empty.
 */
function clock(): string {
  const bell = (x: number): string => ellipse(x, 9, 13, 9, down(lighter(sun, 0.3), darker(sun, 0.1)))
  return [
    bell(26),
    bell(74),
    rect(46, 1, 8, 10, 3, '#d9801d'),
    rect(0, 11, 100, 47, 15, '#c98b4a'),
    rect(0, 9, 100, 46, 15, down('#f0bd74', '#d79a4e')),
    rect(4, 13, 92, 38, 11, down('#fffdf6', '#fbeed2')),
  ].join('')
}

function secondsBadge(): string {
  return [
    path('M0 14H30V76H0L14 45Z', '#6e1414'),
    path('M200 14H170V76H200L186 45Z', '#6e1414'),
    rect(18, 2, 164, 78, 16, darker(gold, 0.4)),
    rect(18, 1, 164, 76, 16, down('#ffe9a8', gold, '#d98b23')),
    rect(24, 7, 152, 64, 11, down('#8f1f22', '#5d0f14')),
  ].join('')
}

function starMedal(): string {
  return [at(40.5, 40.5, disc(39, '#f3a52b')), at(40.5, 41.5, star(20, '#fff0b8', '#c9731a'))].join('')
}

/**
 * The second piece squares off the left end, while the right end keeps its radius of 21. It
 * repeats the same gradient so that no seam shows.
 */
const levelFill = (): string =>
  [
    rect(0, 0, 650, 42, 21, down('#ffe68a', '#ffc22e 55', '#f08f1d')),
    rect(0, 0, 30, 42, 0, down('#ffe68a', '#ffc22e 55', '#f08f1d')),
    rect(0, 5, 632, 11, 5, clear('#ffffff', 0.45)),
  ].join('')

/**
 * The disc, from x 1 to 81, covers the bar's round left end at 30 and stands out above and below
 * it.
 */
function pointsCounter(): string {
  return [
    rect(30, 12, 228, 66, 33, darker(gold, 0.45)),
    rect(30, 10, 228, 64, 33, down('#ffe9a8', '#e09a2c')),
    rect(34, 14, 220, 56, 28, down('#0d2746', '#163a66')),
    at(41, 43, disc(40, gold)),
    at(41, 43, star(20, '#fff3c4', '#d98b23')),
    at(24, 22, glint(10)),
  ].join('')
}

/**
 * sign is drawn round its own origin and moved to the middle of the 29 by 28 picture.
 */
const toast = (colour: string, sign: string): string => circle(14.5, 14, 13.5, colour) + at(14.5, 14, sign)
const dot = (y: number): string => circle(0, y, 2, '#ffffff')
/**
 * from and to count from the toast's middle, negative upwards: the info sign has its dot at -6
 * over a bar from -1 to 6.5, the warning sign a bar over a dot.
 */
const bar = (from: number, to: number): string => stroke(`M0 ${from}V${to}`, '#ffffff', 3.6)

/** Rounded dark plate under questions and tips. */
const questionPlate = (): string => rect(0, 0, 240, 120, 24, '#272626')

export const rankingPictures = [
  picture('img/pk/bg-rank.png', 1092, 1150, board()),
  picture('img/pk/bg-line.png', 1200, 77, strip()),

  picture('img/rank-bg.png', 594, 52, rankingRow(52)),
  picture('img/room-bg.png', 200, 82, secondsBadge()),
  picture('img/bar/level.png', 650, 42, levelFill()),
  picture('img/bar/level_bar.png', 657, 51, trough(657, 51, '#1a2f4d', '#5c80ad')),
  ...packed(
    'img/classpk',
    ...range(3).map(i => picture(`img/classpk/rank-${i + 1}.png`, 70, 70, medal(i + 1))),
    picture('img/classpk/score-lv-0.png', 260, 88, pointsCounter()),
  ),
  ...packed(
    'img',
    picture('img/clock-icon.png', 36, 36, stopwatch()),
    picture('img/clock.png', 100, 58, clock()),
    picture('img/img_dd_2.png', 81, 81, starMedal()),
    picture('img/up.png', 35, 49, at(17.5, 24.5, arrow(29, 43, '#35c04f'))),
    picture('img/true.png', 23, 20, smallTick()),
    picture('img/false.png', 18, 17, smallCross()),
    picture('img/icon_success.png', 29, 28, toast('#67c23a', plainTick(18, '#ffffff', 0.19))),
    picture('img/icon_error.png', 29, 28, toast('#f56c6c', plainCross(17, '#ffffff', 0.2))),
    picture('img/icon_info.png', 29, 28, toast('#909399', dot(-6) + bar(-1, 6.5))),
    picture('img/icon_warning.png', 29, 28, toast('#e6a23c', dot(6.5) + bar(-6.5, 1))),
    picture('img/bg-qlabel.png', 240, 120, questionPlate()),
    picture('img/heart/red_heart.png', 39, 35, at(19.5, 17.5, heart(35, '#f0453f'))),
    picture('img/heart/grey_heart.png', 39, 35, at(19.5, 17.5, heart(35, '#9aa3ad', '#5c6570'))),
  ),
]
