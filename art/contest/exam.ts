/*
 * Draws the backgrounds, counters, keys and marks of the exam pages, with helpers that return SVG
 * strings. Groups that share a folder under component are first packed into constants, and
 * examPictures spreads them among the single pictures. Scattered things take their places either
 * from dice with a fixed number or from remainders such as (i * 7) % 5, so a new build gives the
 * same picture. Where dice are used, the order and number of the rolls decide what follows.
 */
import { bead, emptyBead } from '../draw/bead.ts'
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { letters } from '../draw/letters.ts'
import { trough } from '../draw/plate.ts'
import { flower } from '../draw/scenery.ts'
import { glint, heart } from '../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../draw/svg.ts'
import { packed, picture, states } from '../picture.ts'
import { blanks } from '../shared/blank.ts'
import { answerField, key, keypad } from '../shared/keypad.ts'
import { child, rankingRow, smallCross, smallTick, tableCell, tableFrame } from '../shared/signs.ts'

const { leaf, berry, paper } = palette

/** The strip of earth on which the robot runs in the rest between two parts. */
function land(): string {
  const roll = dice(3)
  // Four rolls to a stone, in the order x, y, width, height. Stones stay within x 8 to 1442 of the
  // 1450 wide strip.
  const stones = range(34).map(() =>
    ellipse(30 + roll() * 1390, 26 + roll() * 72, 9 + roll() * 13, 6 + roll() * 7, clear('#d9a873', 0.6)),
  )
  return [
    path('M0 0H1450L1424 78Q1412 120 1370 120H80Q38 120 26 78Z', down('#a8703c', '#6e4521')),
    rect(0, 0, 1450, 16, 0, '#8a5a2b'),
    ...stones,
  ].join('')
}

/** It lies 32 further left than the land, and overhangs it a little at both ends. */
function grass(): string {
  const blades = range(122).map(i => {
    // The blades are part of the turf's outline, which comes back along the lower edge, so they
    // run from right to left. 122 blades of 12 cover 1464, from 1489 down to 25, where Z closes
    // the outline.
    const x = 1489 - i * 12
    // The remainders vary the lengths without dice. Blade 1 has x 1477 and goes to 1471, 77 and
    // then to 1465, 92.
    return `L${x - 6} ${62 + ((i * 7) % 4) * 5}L${x - 12} ${82 + ((i * 5) % 3) * 5}`
  })
  // The flowers come before the turf, which starts at y 34 and covers what lies below; the tufts
  // are drawn over its upper edge.
  return [
    ...range(29).map(i =>
      at(56 + i * 50, 52, flower(['#ffffff', '#ffd25e', '#ff9fc4'][i % 3]), { scale: 0.95 }),
    ),
    path(`M25 44Q25 34 35 34H1479Q1489 34 1489 44V82${blades.join('')}Z`, down('#8fdc7a', '#4aa45c')),
    ...range(90).map(i =>
      stroke(`M${i * 16 + 38} 42L${i * 16 + 42} ${26 + (i % 3) * 4}L${i * 16 + 46} 42`, '#6cc562', 5),
    ),
  ].join('')
}

/** Over the rest's robot: a moon, and stars that grow fainter towards the ground. */
function nightSky(): string {
  const roll = dice(11)
  const stars = range(60).map(i => {
    // Each star has its own slot of 39.3, which spreads them evenly while the roll moves them
    // within it.
    const [x, y] = [20 + ((i + roll()) * 2360) / 60, 30 + roll() * 270]
    // At y 30 a star is 0.93 opaque, at y 300 only 0.29.
    const colour = clear(i % 3 ? '#ffffff' : '#ffe08a', 1 - y / 420)
    // Keeps a circle of 110 round the moon's centre free. A dropped star has used two rolls, not
    // three, so moving the moon also changes the stars that follow.
    if (Math.hypot(x - 1660, y - 150) < 110) return ''
    return i % 4 ? circle(x, y, 2 + roll() * 3, colour) : at(x, y, glint(14 + roll() * 12, colour))
  })
  // The moon's centre at 1660, 150 must agree with the test in the star loop.
  return [
    ...stars,
    circle(1660, 150, 145, round(clear('#ffe9a8', 0.22), clear('#ffe9a8', 0))),
    at(1660, 150, path('M14 -68A70 70 0 1 0 66 24A56 56 0 0 1 14 -68Z', down('#fff4c9', '#ffd25e'))),
  ].join('')
}

const timer = (): string =>
  [
    rect(2, 6, 287, 114, 56, clear('#1c1020', 0.3)),
    rect(2, 2, 287, 112, 56, down('#ffffff', '#dff2ea')),
    rect(41, 12, 12, 12, 3, '#466b65'),
    circle(47, 62, 32, '#ffffff', { stroke: '#466b65', 'stroke-width': 8 }),
    stroke('M47 62L60 47', berry, 7),
  ].join('')

/** A honeycomb cell with a flat top. */
export const comb = (colour: string, opacity = 1): string => {
  // The stroke of 18 adds 9 all round, so the cell fills 1 to 299 by 1 to 269 of the 300 by 270
  // picture.
  const hexagon = 'M82 10H218L290 135L218 260H82L10 135Z'
  // Round joins keep the corners within that size; pointed ones would stick out past the left and
  // right edges.
  const join = { 'stroke-linejoin': 'round', 'stroke-width': 18 }
  // At 0.88 the upper cell's box is 264 wide, so 18 centres it. In height 16.2 would do so; 14
  // sets it higher and makes the lower rim thicker. Only the dark cell takes the opacity.
  return at(
    0,
    0,
    path(hexagon, clear(darker(colour, 0.3), opacity), {
      ...join,
      stroke: clear(darker(colour, 0.3), opacity),
    }) +
      at(
        18,
        14,
        path(hexagon, down(lighter(colour, 0.4), colour), { ...join, stroke: lighter(colour, 0.2) }),
        { scale: 0.88 },
      ),
  )
}

function combGround(): string {
  const cells = range(96).map(i => {
    const [column, row] = [i % 12, Math.floor(i / 12)]
    // Odd columns sit half a row lower, so the cells interlock. Cell 17 is column 5, row 1: x 800,
    // y 180 + 90 - 40 = 230, with opacity 4 * 0.012 = 0.048.
    return path('M-50 -87H50L100 0L50 87H-50L-100 0Z', clear('#ffffff', ((i * 7) % 5) * 0.012), {
      transform: `translate(${column * 160} ${row * 180 + (column % 2) * 90 - 40})`,
      stroke: clear('#ffffff', 0.06),
      'stroke-width': 5,
    })
  })
  return [
    rect(0, 0, 1920, 1080, 0, down('#2f7d7a', '#1f5860')),
    ...cells,
    ellipse(960, 540, 900, 500, round(clear('#4fa59d', 0.35), clear('#4fa59d', 0))),
  ].join('')
}

/** The hall of the team competition. */
function arena(): string {
  // Colour and x depend on i alone, so a lamp at the top has its twin straight below.
  const lamp = (i: number, y: number): string => {
    const x = 60 + i * 138
    const colour = ['#4cb4e7', '#ffcf4a', '#e2504d', '#3fae5a'][i % 4]
    return (
      circle(x, y, 54, round(clear(colour, 0.45), clear(colour, 0))) + circle(x, y, 9, lighter(colour, 0.4))
    )
  }
  return [
    rect(0, 0, 1920, 1080, 0, down('#121c36', '#1b2c52 50', '#0f172c')),
    ellipse(960, 560, 980, 380, round(clear('#2d4a86', 0.7), clear('#2d4a86', 0))),
    // At the very edges, clear of the counter and the keys.
    ...range(14).map(i => lamp(i, 12) + lamp(i, 1070)),
  ].join('')
}

/**
 * The stroke reaches 4 beyond the rect, to x 2 and 1128, so the 1130 by 1030 picture doesn't cut
 * it.
 */
const field = (): string =>
  rect(6, 6, 1118, 1018, 40, clear('#0a1224', 0.6), { stroke: '#8fb4dd', 'stroke-width': 8 })

const lilac = '#c9a5e0'
/**
 * The light plate is 16 shorter than the dark one, which shows as a lip below.
 */
const slab = (): string =>
  rect(0, 0, 795, 972, 54, darker(lilac, 0.3)) + rect(0, 0, 795, 956, 54, down(lighter(lilac, 0.35), lilac))

const steel = '#4f7196'
/**
 * Tuples in the order of picture's arguments, so that they can be spread into it. name changes the
 * file names only: both sets look alike.
 */
const teamKeys = (name: string): [string, number, number, string][] => [
  [`ui/keyboard-key-bg${name}.png`, 170, 170, key(170, 170, steel)],
  [`ui/keyboard-key-bg-del${name}.png`, 170, 350, key(170, 350, berry)],
  [`ui/keyboard-key-bg-ok${name}.png`, 350, 170, key(350, 170, leaf)],
]

const keyboardSign = (): string =>
  [
    rect(4, 14, 112, 64, 14, 'none', { stroke: paper, 'stroke-width': 7 }),
    ...range(10).map(i => rect(17 + (i % 5) * 18, 28 + Math.floor(i / 5) * 16, 11, 10, 3, paper)),
    rect(34, 60, 52, 8, 4, paper),
  ].join('')

const hint = (): string =>
  letters('请按从小到大的顺序依次点击数字', 411, 22, 42, paper, { lettering: 'chinese' })

/**
 * Inset by 4 on each side of the 1650 by 30 trough that states joins it with.
 */
const fullBar = (): string => rect(4, 4, 1642, 22, 11, down(lighter(leaf, 0.35), leaf))

/**
 * Goes into the file paths only; the atlas names below write the word out, so both must change
 * together.
 */
const parts = 'component'
const plain = (width: number, height: number, colour: string): string => rect(0, 0, width, height, 8, colour)

const countDown = packed(
  'component/count-down',
  picture(`${parts}/count-down/round-bg.png`, 300, 300, circle(150, 150, 150, '#1d3a66')),
  picture(`${parts}/count-down/color-panpel-1.png`, 440, 145, plain(440, 145, berry)),
  picture(`${parts}/count-down/color-panpel-2.png`, 440, 145, plain(440, 145, palette.sky)),
)

/**
 * The 350 high key takes the room of two keys of 170 and a gap of 10.
 */
const syncKeypad = packed(
  'component/keyboard',
  picture(`${parts}/keyboard/keyboard-input.png`, 710, 145, answerField(710, 145, lilac)),
  picture(`${parts}/keyboard/keyboard2-bg.png`, 795, 972, slab()),
  picture(`${parts}/keyboard/keyboard2-btn-0.png`, 170, 170, key(170, 170, '#f7eefc')),
  picture(`${parts}/keyboard/keyboard2-btn-1.png`, 170, 350, key(170, 350, '#ea5f93')),
  picture(`${parts}/keyboard/keyboard2-btn-2.png`, 170, 170, key(170, 170, leaf)),
)

/**
 * The head is scaled by 0.5 for 50 here and by 0.4 for 40 in the team list: both reckon with a
 * drawing of 100 by 100.
 */
const liveRanking = packed(
  'component/rank-panel',
  picture(`${parts}/rank-panel/defult-avator.png`, 50, 50, at(0, 0, child(), { scale: 0.5 })),
  // The grey darkens the row's colour under the red and green marks.
  picture(`${parts}/rank-panel/rank-bg.png`, 594, 50, rankingRow(50) + rect(509, 3, 60, 45, 10, '#666666')),
  picture(`${parts}/rank-panel/true.png`, 23, 20, smallTick()),
  picture(`${parts}/rank-panel/false.png`, 18, 17, smallCross()),
)

/**
 * more is laid over the plain plate and is empty unless given, as for the arrow on rp1-btn.
 */
const teamPart = (name: string, width: number, height: number, corner: number, colour: string, more = '') =>
  picture(
    `${parts}/rank-panel-1/${name}.png`,
    width,
    height,
    rect(0, 0, width, height, corner, colour) + more,
  )

/** A medal between two ribbons; its dots tell the place. */
const medal = (colour: string, k: number) =>
  picture(
    `${parts}/rank-panel-1/tag-${k + 1}.png`,
    35,
    25,
    [
      path('M0 6H35L31 12.5L35 19H0L4 12.5Z', berry),
      circle(17.5, 12.5, 12.5, darker(colour, 0.2)),
      circle(17.5, 12.5, 10.5, down(lighter(colour, 0.3), colour)),
      ...range(k + 1).map(dot => circle(17.5 + 6 * dot - 3 * k, 12.5, 2.2, darker(colour, 0.5))),
    ].join(''),
  )

/** Built with every exam; no contest opens it. */
const teamRanking = packed(
  'component/rank-panel-1',
  teamPart('rp1-btn', 50, 50, 12, '#3f6cb0', stroke('M20 13L32 25L20 37', '#ffffff', 5)),
  teamPart('rp1-bg', 235, 600, 10, '#22375c'),
  teamPart('rp1-item-tag-1', 50, 50, 8, '#3f6cb0'),
  teamPart('rp1-info-bg-1', 50, 16, 4, '#101b30'),
  teamPart('rp1-info-bg-4', 155, 15, 7, '#101b30'),
  teamPart('rp1-list-bg', 220, 500, 8, '#172743'),
  teamPart('rp1-item-bg-2', 215, 75, 8, '#2c4877'),
  ...['#f5c542', '#c9d2de', '#d9904f'].map(medal),
  picture(`${parts}/rank-panel-1/defult-avator.png`, 40, 40, at(0, 0, child(), { scale: 0.4 })),
)

/** What every exam of the contest page shows round its questions. */
export const examPictures = [
  ...keypad({ erase: [170, 350], confirm: [350, 170] }),
  ...packed(
    'img',
    picture('img/bar_grass.png', 1489, 106, grass()),
    picture('img/bar_land.png', 1450, 120, land()),
    picture('img/timer-bg.png', 291, 122, timer()),
    picture('img/bead.png', 196, 105, bead(196, 105, '#e8a94e')),
    picture('img/bead-red.png', 196, 105, bead(196, 105, berry)),
    picture('img/bead-empty.png', 193, 103, emptyBead(193, 103, '#d9c19a')),
    picture('img/love_1.png', 82, 77, at(41, 38, heart(74, '#f0453f'))),
    picture('img/love_2.png', 82, 77, at(41, 38, heart(74, '#9aa3ad', '#5c6570'))),
  ),
  ...countDown,
  ...syncKeypad,
  ...liveRanking,
  ...teamRanking,
  picture('ui/rest-sky.png', 2400, 330, nightSky()),
  picture('ui/love_1.png', 61, 61, at(30, 30, heart(56, '#f0453f'))),
  picture('ui/love_2.png', 61, 61, at(30, 30, heart(56, '#9aa3ad'))),
  picture('ui/bg-1.png', 1920, 1080, combGround()),
  picture('ui/honeycomb-icon.png', 300, 270, comb('#f3dfae')),
  picture('ui/honeycomb-yello.png', 300, 270, comb('#ffc935')),
  picture('ui/honeycomb-green.png', 300, 270, comb('#67c971')),
  picture('ui/honeycomb-red.png', 300, 270, comb('#ef6a5f')),
  picture('ui/schulte-tips.png', 823, 45, hint()),
  picture('ui/pk-match-bg-1.png', 1920, 1080, arena()),
  picture('ui/pk-match-bg-2.png', 1130, 1030, field()),
  picture('ui/keyboard-icon.png', 120, 90, keyboardSign()),
  ...[...teamKeys(''), ...teamKeys('-1')].map(one => picture(...one)),
  picture('ui/input-txet.png', 710, 145, answerField(710, 145, '#8fb4dd')),
  picture(
    'ui/input-txet-1.jpg',
    710,
    145,
    // A JPEG's corners are never clear: they have the arena's colour.
    rect(0, 0, 710, 145, 0, '#162341') + answerField(710, 145, '#8fb4dd'),
  ),
  picture('ui/table_top_border.png', 1067, 630, tableFrame()),
  picture('ui/cell_bottom_border.png', 214, 90, tableCell()),
  picture('ui/progress.png', ...states(1650, 30, trough(1650, 30, '#22334d', '#5c80ad'), fullBar())),
  picture(
    'ui/btn_pause.png',
    90,
    90,
    circle(45, 45, 42, paper) + rect(29, 26, 11, 38, 4, '#466b65') + rect(50, 26, 11, 38, 4, '#466b65'),
  ),
  picture(
    'ui/btn_play.png',
    90,
    90,
    circle(45, 45, 42, paper) +
      path('M36 26L66 45L36 64Z', '#466b65', {
        stroke: '#466b65',
        'stroke-width': 5,
        'stroke-linejoin': 'round',
      }),
  ),
  ...blanks(
    ...['btn-rank', 'tag-1', 'tag-2', 'tag-3', 'rank-list-bg', 'score-bg', 'score-bg-1', 'score-bg-2'].map(
      name => `ui/${name}.png`,
    ),
  ),
]
