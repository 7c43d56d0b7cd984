/*
 * Builds the markup for beads, buttons, panels and creatures of the question views and for two
 * closing scenes, and lists them as named pictures of fixed size. Small helpers draw in the
 * coordinates of their own picture, so a changed size in the list needs changed numbers in the
 * helper. Most of the small pictures go through one packed call, while the start digits, the
 * creature, the table parts and the large scenes are listed outside it.
 */
import { bead, emptyBead } from '../draw/bead.ts'
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { plate } from '../draw/plate.ts'
import { robot } from '../draw/robot.ts'
import { arrow, plainTick, starPath } from '../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../draw/svg.ts'
import { type Picture, packed, picture, states } from '../picture.ts'
import { tableCell, tableFrame } from '../shared/signs.ts'

const { leaf, orange, sky, sun, gold, berry, paper } = palette

/**
 * Each key becomes part of a file name, from bead_white to bead_brown, so renaming a key renames
 * its picture.
 */
const beadColours = {
  white: '#f3efe4',
  red: '#e2504d',
  blue: '#3f9be0',
  green: '#41b061',
  yellow: '#f7c437',
  orange: '#f5822a',
  purple: '#9a6bd6',
  black: '#565b66',
  brown: '#a76a38',
}

/** Start digits of the relay race. */
const startDigit = (digit: number): string =>
  [
    letters(String(digit), 200, 214, 400, '#7d1512', { stroke: '#7d1512', 'stroke-width': 56 }),
    letters(String(digit), 200, 200, 400, down('#fff09a', gold, '#ff9d1f'), {
      stroke: berry,
      'stroke-width': 44,
    }),
  ].join('')

/** The greedy creature that eats a number from its left: mouth shut, then wide open. */
function eater(open: boolean): string {
  const skin = down('#a9e779', '#55b84a')
  const feet = ellipse(200, 478, 62, 24, '#d9702a') + ellipse(318, 478, 62, 24, '#d9702a')
  // The open body is an arc that takes the long way round from the upper lip to the lower one,
  // then runs in to the hinge at 262, 268. With the large-arc flag at 0, only a shallow curve
  // between the lips would be left.
  const body = open
    ? path('M450 120A215 215 0 1 0 450 404L262 268Z', skin, {
        'stroke-linejoin': 'round',
        stroke: '#3d9339',
        'stroke-width': 10,
      })
    : circle(256, 262, 212, skin, { stroke: '#3d9339', 'stroke-width': 10 })
  // The teeth step 37 to the right and 28 up, from 298, 236 to 409, 152, which keeps them along
  // the slanting edge of the upper jaw.
  const mouth = open
    ? path('M446 128L262 268L446 396Q330 392 262 268Q330 140 446 128Z', '#7a1030') +
      range(4)
        .map(i => at(298 + i * 37, 236 - i * 28, path('M-15 -8L15 -32L12 8Z', paper)))
        .join('')
    : stroke('M270 300Q360 350 452 288', '#2c6b2b', 13) +
      path('M330 322L346 348L362 327ZM392 318L410 338L424 308Z', paper)
  const eye = [circle(286, 148, 50, paper), circle(302, 152, 24, '#2a2233'), circle(310, 143, 8, paper)].join(
    '',
  )
  // The feet come first so that the body covers their upper edges.
  return [
    feet,
    body,
    mouth,
    eye,
    stroke('M180 74Q196 20 230 26M236 66Q254 8 292 22', '#3d9339', 12),
    ellipse(150, 330, 40, 60, clear('#ffffff', 0.22)),
    open ? '' : circle(232, 290, 22, clear('#ff8f6b', 0.6)),
  ].join('')
}

const speech = (): string => {
  const shape =
    'M34 4H326Q352 4 352 30V118Q352 144 326 144H318L338 176Q300 168 284 144H34Q8 144 8 118V30Q8 4 34 4Z'
  // The tail ends at 176 and the shadow lies 3 lower, so it reaches 179 and just fits the
  // picture's height of 180.
  return at(0, 3, path(shape, clear('#1c1020', 0.25))) + path(shape, paper)
}

/** Tall tab at the edge of the screen; the arrow points outwards. */
export const pageTab = (side: number): string =>
  [
    at(
      53,
      0,
      path('M53 4Q-44 30 -46 90V191Q-44 251 53 277Z', clear('#123158', 0.55), {
        stroke: clear('#ffffff', 0.35),
        'stroke-width': 4,
      }),
      { scaleX: side },
    ),
    at(53 - side * -8, 140, stroke(`M${12 * -side} -34L${18 * side} 0L${12 * -side} 34`, paper, 15)),
  ].join('')

/** Its dark ground keeps the white tick in sight on anything bright. */
const checkbox = (ticked: boolean): string =>
  rect(5, 5, 36, 36, 9, clear('#14304f', 0.6), { stroke: paper, 'stroke-width': 4 }) +
  (ticked ? at(24, 22, plainTick(36, paper, 0.2)) : '')

/** Root sign; a line drawn by the page goes on from its upper right end. */
const root = (): string => path('M4 168L46 146L92 254L172 0H200V24H190L108 296H78L36 180L14 192Z', paper)

/**
 * The darker sheet reaches 580, the picture's full height, and the paler one ends at 568, which
 * leaves a 12 high edge showing below. The heading's upper corners repeat the sheet's 44, so they
 * must change with it.
 */
const parchment = (): string =>
  [
    rect(6, 14, 888, 566, 44, '#8a5a2b'),
    rect(6, 6, 888, 562, 44, down('#fbe9bd', '#f3d595')),
    path('M6 116V50Q6 6 50 6H850Q894 6 894 50V116Z', down('#b7733a', '#94582a')),
    rect(24, 16, 852, 26, 13, clear('#ffffff', 0.16)),
    ...[
      [40, 540],
      [860, 540],
    ].map(([x, y]) => at(x, y, path(starPath(15, 0.45, 4), '#d9a95c'))),
  ].join('')

/** Two halves for two totals; shown mirrored for the second team. */
const totals = (): string =>
  [
    rect(0, 6, 700, 114, 54, clear('#000000', 0.35)),
    path('M54 0H362L338 112H54Q0 106 0 56T54 0Z', down(lighter('#2196F3', 0.25), darker('#2196F3', 0.12))),
    path(
      'M646 0H362L338 112H646Q700 106 700 56T646 0Z',
      down(lighter('#F44336', 0.2), darker('#F44336', 0.12)),
    ),
    stroke('M362 0L338 112', '#fff3d0', 8),
    rect(34, 9, 632, 22, 11, clear('#ffffff', 0.2)),
  ].join('')

/** Golden laurels, a cup and confetti. */
function victory(): string {
  const leaves = range(11).flatMap(i => {
    // From 100 to 245 degrees: up from the foot along the left side, with the top left open. For i
    // = 0, x is about -34 and y about 169.4.
    const angle = ((100 + i * 14.5) * Math.PI) / 180
    const [x, y] = [Math.cos(angle) * 196, Math.sin(angle) * 172]
    // As x is negative throughout, side 1 gives the left leaf and -1 its mirror image: 503 and 571
    // for i = 0. The turn changes sign too, -42 against 42, or the two branches would not match.
    return [-1, 1].map(side =>
      at(537 - side * -x, 212 + y, ellipse(0, 0, 17, 38, i % 2 ? gold : '#f0ab2a'), {
        turn: side * (i * 14.5 - 42),
      }),
    )
  })
  const paint = [berry, sky, gold, leaf, '#c38bea']
  const roll = dice(7)
  // Each scrap takes three rolls, for x, y and turn, in that order because arguments are evaluated
  // from left to right. Adding or swapping a roll can therefore move the scraps that follow. The 5
  // must match the number of colours in paint; the 60 scraps use each of them 12 times.
  const confetti = range(60).map(i =>
    at(20 + roll() * 1034, 14 + roll() * 380, rect(-8, -4, 16, 8, 3, paint[i % 5]), { turn: roll() * 180 }),
  )
  // The cup comes last, in front of leaves and confetti. Its 407 is the middle, 537, less half of
  // its size of 260.
  return [
    ellipse(537, 214, 420, 200, round(clear(sun, 0.5), clear(sun, 0))),
    ...confetti,
    ...leaves,
    emoji('trophy', 407, 72, 260),
  ].join('')
}

function applause(): string {
  // Drawn to the right of 0 and then moved to the middle, so that a side of -1 flips it over to
  // the left.
  const ribbon = (side: number): string =>
    at(537, 0, path('M150 250L470 214L420 282L480 346L150 350Z', '#6f8fb8'), { scaleX: side })
  // The ribbons come first because the banner has to hide their inner ends at 387 and 687. The
  // last five stars form an arch: the square makes their heights 144, 60, 32, 60 and 144.
  return [
    ellipse(537, 210, 400, 190, round(clear('#a8d4f5', 0.45), clear('#a8d4f5', 0))),
    ribbon(-1) + ribbon(1),
    path('M252 232Q537 190 822 232V372Q537 330 252 372Z', down('#e3edf8', '#9fb8d6'), {
      stroke: paper,
      'stroke-width': 6,
    }),
    ...[300, 365, 709, 774].map(x => at(x, 280, path(starPath(26, 0.5), '#6f8fb8'))),
    circle(537, 196, 128, down('#f4f9ff', '#b9cfe8'), { stroke: '#6f8fb8', 'stroke-width': 10 }),
    emoji('clapping-hands', 442, 98, 190),
    ...range(5).map(i =>
      at(237 + i * 150, 32 + (i - 2) ** 2 * 28, path(starPath(19, 0.5), '#dce9f7'), { turn: i * 11 }),
    ),
  ].join('')
}

/**
 * Adds folder and ending, so pk/victory becomes img/pk/victory.png. For btn-type, the spread
 * result of states fills width, height and body, so it has to hold these three in this order.
 */
const signPicture = (name: string, width: number, height: number, body: string): Picture =>
  picture(`img/${name}.png`, width, height, body)

/** Pictures of the question views and of the rounds' end. */
export const lessonPictures = [
  ...packed(
    'img',
    ...Object.entries(beadColours).map(([name, colour]) =>
      signPicture(`bead_${name}`, 196, 105, bead(196, 105, colour)),
    ),
    signPicture('bead-empty2', 193, 103, emptyBead(193, 103, '#7d9cc0')),
    signPicture('btn-answer', 242, 73, plate(242, 73, '#bfe3f7', { r: 24 })),
    signPicture(
      'btn-type',
      ...states(
        111,
        50,
        plate(111, 50, orange, { r: 24 }),
        plate(111, 50, darker(orange, 0.15), { r: 24, pressed: true }),
      ),
    ),
    signPicture('btn_orange', 260, 90, plate(260, 90, orange, { r: 32 })),
    signPicture(
      'close-icon2',
      70,
      70,
      circle(35, 35, 33, paper) + stroke('M23 23L47 47M47 23L23 47', '#94582a', 8),
    ),
    signPicture(
      'bg_btn_param',
      600,
      80,
      rect(2, 2, 596, 76, 24, '#fffaf0', { stroke: '#d9a95c', 'stroke-width': 4 }),
    ),
    signPicture('btn_sure', 228, 90, plate(228, 90, leaf, { r: 32 })),
    signPicture('btn_left', 106, 281, pageTab(-1)),
    signPicture('btn_right', 106, 281, pageTab(1)),
    signPicture('bg_dialog', 360, 180, speech()),
    signPicture(
      'defult-avator2',
      220,
      280,
      at(92, 272, robot({ arms: [24, 96], turn: 0.7, eyes: 'happy' }), { scale: 0.61 }),
    ),
    signPicture('img_check_0', 46, 46, checkbox(false)),
    signPicture('img_check_1', 46, 46, checkbox(true)),
    signPicture('prompt_2', 900, 580, parchment()),
    signPicture('radical2', 200, 300, root()),
    signPicture('row', 160, 200, at(80, 100, arrow(128, 168, '#ef3b35', paper, 11), { turn: 180 })),
  ),
  ...range(3).map(i => signPicture(`backwards_${i + 1}`, 400, 400, startDigit(i + 1))),
  signPicture('elf_1', 512, 512, eater(false)),
  signPicture('elf_2', 512, 512, eater(true)),
  signPicture('cell_bottom_border', 214, 90, tableCell()),
  signPicture('table_top_border', 1067, 630, tableFrame()),
  signPicture('scorePanel', 700, 120, totals()),
  signPicture('pk/victory', 1074, 420, victory()),
  signPicture('pk/defeated', 1074, 420, applause()),
]
