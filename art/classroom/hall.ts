/*
 * Composes SVG markup for a 1920 by 1080 backdrop and for the smaller plates, bands and badges,
 * and lists each under a fixed name and size. The drawing functions return strings, and
 * hallPictures calls them while the module loads. SVG paints later elements over earlier ones, so
 * the order in each joined list is the layering. Coordinates are those of the finished picture, so
 * a size in hallPictures and the numbers in its drawing must change together.
 */
import { clear, darker, lighter, mix, palette } from '../draw/colour.ts'
import { emoji } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { starPath } from '../draw/signs.ts'
import {
  across,
  at,
  blur,
  circle,
  disc,
  down,
  ellipse,
  faded,
  path,
  range,
  rect,
  round,
  stroke,
} from '../draw/svg.ts'
import { packed, picture } from '../picture.ts'

const { night, cyan, gold, sun, wood } = palette

/** A great abacus of light, drawn with lines only so that cards and names stay readable before it. */
function lightAbacus(width: number, height: number): string {
  const rods = 11
  const gap = width / rods
  const bar = height * 0.3
  // One digit for each rod, so the length must match rods. Beyond its end a digit would be
  // undefined, which fails both comparisons, and the rod would stand at 0.
  const shown = [1, 2, 7, 4, 5, 6, 5, 4, 8, 2, 1]
  const bead = (x: number, y: number): string =>
    path(
      `M${x - 58} ${y}L${x - 26} ${y - 27}H${x + 26}L${x + 58} ${y}L${x + 26} ${y + 27}H${x - 26}Z`,
      down('#3aa0e8', '#1f62b8'),
      { 'stroke-linejoin': 'round', stroke: '#7fd4ff', 'stroke-width': 4 },
    )
  const beads = range(rods).flatMap(rod => {
    const x = gap * (rod + 0.5)
    const [upper, lower] = [shown[rod] >= 5, shown[rod] % 5]
    // Counted beads lie against the bar, 58 apart; the rest sit 1.3 places lower, and that gap
    // makes the digit readable. At height 560 the bar is at 168, so a 7 has its upper bead at 124,
    // two lower ones at 212 and 270, and the idle two at 403.4 and 461.4.
    const lowerBeads = range(4).map(n => bar + 44 + (n + (n < lower ? 0 : 1.3)) * 58)
    return [upper ? bar - 44 : 42, ...lowerBeads].map(y => bead(x, y))
  })
  return [
    ...range(rods).map(rod => stroke(`M${gap * (rod + 0.5)} 0V${height}`, '#4f9fe0', 5)),
    ...beads,
    stroke(`M0 ${bar}H${width}`, '#9fe2ff', 12),
    stroke(`M0 0H${width}V${height}H0Z`, '#6cc4ff', 20),
  ].join('')
}

function lantern(x: number, y: number, size: number): string {
  // The cord starts 400 above the centre so that it runs out of the picture: in hall, y 280 and
  // scale 0.9 put its upper end at -80. The glow fades to nothing at its rim, so it shows no edge.
  return at(
    x,
    y,
    [
      circle(0, 0, 210, round(clear(sun, 0.42), clear(sun, 0.1), clear(sun, 0))),
      stroke('M0 -400V-66', '#1d3d63', 7),
      ellipse(0, 0, 58, 54, round('#ffe9b0', sun, '#e07a22')),
      ...[-30, 0, 30].map(bend => stroke(`M0 -54Q${bend * 1.8} 0 0 54`, clear('#b4541a', 0.45), 3)),
      rect(-26, -64, 52, 14, 6, '#8a4a1c'),
      rect(-26, 50, 52, 14, 6, '#8a4a1c'),
      stroke('M0 66V104', '#e07a22', 7),
    ].join(''),
    { scale: size },
  )
}

function pillar(x: number, side: number): string {
  // A side of -1 mirrors the pillar about x, so that it extends to the left. The shafts placed at
  // 60 and 1860 therefore cover 60 to 210 and 1710 to 1860, and their middles, 135 and 1785, are
  // where hall hangs the lanterns.
  return at(
    x,
    0,
    [
      rect(0, 0, 150, 900, 0, across('#14345c', '#1c4473', '#0d2646')),
      rect(-16, 860, 182, 44, 8, down('#245387', '#12305a')),
      rect(-16, 0, 182, 60, 8, down('#1a416f', '#12305a')),
      ...range(4).map(i => at(75, 160 + i * 190, path(starPath(20, 0.5, 4), clear('#6cc4ff', 0.35)))),
    ].join(''),
    { scaleX: side, scaleY: 1 },
  )
}

function hall(): string {
  // The line with i = 6 stands upright at 960. The others fan out from it, 130 apart at the
  // horizon and 430 apart at 1090, just below the picture, so the floor seems to recede.
  const floor = range(13).map(i =>
    stroke(`M${960 + (i - 6) * 130} 800L${960 + (i - 6) * 430} 1090`, clear('#5aa9e6', 0.16), 3),
  )
  // A blurred copy of the abacus lies exactly over the sharp one and makes its lines glow. The
  // dots at the end take their places from remainders, not from chance, so they never move between
  // runs: for i = 5, x is 1985 % 1920 = 65 and y is 120 + 415 = 535.
  return [
    rect(0, 0, 1920, 1080, 0, down('#0b2140', '#14396a 55', '#0e2b52')),
    ellipse(960, 450, 900, 470, round(clear('#3b93dd', 0.55), clear('#2a6fb5', 0.25), clear('#2a6fb5', 0))),
    faded(0.16, at(380, 190, lightAbacus(1160, 560), { scale: 1 })),
    faded(0.2, `<g filter="${blur(16)}">${at(380, 190, lightAbacus(1160, 560))}</g>`),
    rect(0, 800, 1920, 280, 0, down('#123866', '#081b35')),
    ...floor,
    stroke('M0 800H1920', clear('#7fd4ff', 0.35), 4),
    pillar(60, 1),
    pillar(1860, -1),
    // Before the pillars, where no player's card half covers them.
    lantern(135, 280, 0.9),
    lantern(1785, 280, 0.9),
    ellipse(960, 0, 640, 190, round(clear(night, 0.92), clear(night, 0.6), clear(night, 0))),
    ellipse(1800, 970, 420, 330, round(clear(night, 0.85), clear(night, 0.5), clear(night, 0))),
    ...range(26).map(i =>
      circle((i * 397) % 1920, 120 + ((i * 211) % 640), 2 + (i % 3), clear('#bfe8ff', 0.35)),
    ),
  ].join('')
}

/** The plate under the room's name; only its ends bear ornaments, since the middle is stretched. */
function titlePlate(): string {
  const edge = 'M2 -20H784L742 74Q730 100 700 100H86Q56 100 44 74Z'
  const end = (side: number): string =>
    at(
      393 + side * 330,
      44,
      [
        path('M-34 0L-14 -18H14L34 0L14 18H-14Z', down(lighter(gold, 0.5), sun), {
          stroke: darker(sun, 0.4),
          'stroke-width': 3,
        }),
        stroke('M-22 -2H22', clear('#ffffff', 0.8), 3),
        ...[-1, 1].map(way => circle(way * side * -side * 48, 0, 5, cyan)),
      ].join(''),
      { scale: 0.85 },
    )
  return [
    at(0, 8, path(edge, clear('#000000', 0.35))),
    path(edge, down('#17457f', '#0c2a55'), { stroke: cyan, 'stroke-width': 4 }),
    end(-1),
    end(1),
  ].join('')
}

function readyButton(): string {
  // The studs sit at 99.5, halfway between the radii 107 and 92, and so in the middle of the
  // bright rim. The extra 15 degrees keeps them off its topmost point.
  return [
    circle(111, 115, 106, clear('#000000', 0.3)),
    circle(111, 112, 107, darker(sun, 0.45)),
    circle(111, 107, 107, down('#fff0b8', sun, '#d9801d')),
    circle(111, 107, 92, down('#c96f16', '#f0a02c')),
    circle(111, 109, 88, down('#ffdf7e', '#ffc043')),
    ellipse(111, 62, 62, 26, down(clear('#ffffff', 0.55), clear('#ffffff', 0))),
    ...range(12).map(i => at(111, 107, circle(0, -99.5, 3, '#fff6d5'), { turn: i * 30 + 15 })),
  ].join('')
}

function card(): string {
  // The last path hides the header's round lower corners and lets it sag to 91 in the middle. It
  // must keep the end colour of the header's gradient, or a seam would show.
  return [
    rect(2, 6, 202, 199, 26, darker(wood, 0.25)),
    rect(2, 2, 202, 196, 26, down('#ffe2a6', '#e9b35c')),
    rect(8, 8, 190, 184, 21, down('#fffdf6', '#fdf0d4')),
    rect(8, 8, 190, 74, 21, down('#ffe8b5', '#ffeec9')),
    path('M8 66H198V78Q103 104 8 78Z', '#ffeec9'),
  ].join('')
}

function feather(): string {
  return at(
    21,
    80,
    [
      path('M-3 0C-27 -30 -17 -66 13 -80C23 -54 17 -22 -3 0Z', down('#fff0b5', gold, '#e08f1e'), {
        stroke: '#b76a12',
        'stroke-width': 2.5,
        'stroke-linejoin': 'round',
      }),
      stroke('M-5 2C-2 -26 1 -48 10 -70', '#fff8dc', 3),
      ...[-18, -32, -46].flatMap(y => [
        stroke(`M${-2 - y / 9} ${y}L${-12 - y / 9} ${y - 8}`, clear('#b76a12', 0.55), 2),
        stroke(`M${-1 - y / 9} ${y}L${9 - y / 9} ${y - 12}`, clear('#b76a12', 0.55), 2),
      ]),
    ].join(''),
  )
}

/** The ten teams' colours in the order of their numbers. */
const teamColours = [
  '#2196F3',
  '#F44336',
  '#29a618',
  '#FF9800',
  '#9C27B0',
  '#E91E63',
  '#3F51B5',
  '#795548',
  '#607D8B',
  '#1d00ff',
]

/**
 * A team's band: plain where it is stretched, opaque since it also cuts the level tags. Its point is as short as the
 * narrowest right margin with which it is stretched, that of the castle's role cards.
 */
function band(colour: string): string {
  const shape = 'M0 6Q0 0 6 0H128L160 40L128 80H6Q0 80 0 74Z'
  // The dark full shape stays visible mainly below 63, where the flat colour ends. The last two
  // pieces overlap between 120 and 122, so no hairline opens where the point begins.
  return [
    path(shape, darker(colour, 0.2)),
    path('M0 6Q0 0 6 0H128L158 38H0Z', colour),
    path('M0 10Q0 0 10 0H128L137 11H0Z', mix(colour, '#ffffff', 0.35)),
    rect(0, 11, 122, 52, 0, colour),
    path('M120 11H137L160 40L142 63H120Z', colour),
  ].join('')
}

function versus(): string {
  const bolt = 'M168 6L96 150H140L112 282L206 118H158L196 6Z'
  const text = { stroke: '#ffffff', 'stroke-width': 16 }
  // Both halves join the same two points, about 266 apart and so a full diameter for their radius
  // of 133. The sweep flag alone picks the side: 0 for blue on the left, 1 for red on the right.
  return [
    circle(144, 148, 134, clear('#000000', 0.3)),
    path('M166 13A133 133 0 0 0 110 273Z', down(lighter('#2196F3', 0.25), darker('#2196F3', 0.2))),
    path('M166 13A133 133 0 0 1 110 273Z', down(lighter('#F44336', 0.2), darker('#F44336', 0.2))),
    circle(144, 144, 130, 'none', { stroke: '#fff3d0', 'stroke-width': 10 }),
    path(bolt, down('#fff4c2', gold, sun), {
      stroke: '#ffffff',
      'stroke-width': 8,
      'stroke-linejoin': 'round',
    }),
    letters('V', 84, 146, 150, '#1769b8', text),
    letters('S', 206, 146, 150, '#c92a20', text),
  ].join('')
}

const emptySeat = (): string =>
  [
    rect(0, 0, 100, 100, 0, down('#eef1f5', '#d9dfe7')),
    circle(50, 42, 19, '#b7c1ce'),
    path('M14 100C14 74 30 66 50 66S86 74 86 100Z', '#b7c1ce'),
    stroke('M50 33V51M41 42H59', '#ffffff', 6),
  ].join('')

/**
 * The first band goes without a number: team 1 has bg-btn, team 2 bg2-btn, and so on to bg10-btn.
 * Reordering teamColours would hand teams each other's colours.
 */
export const hallPictures = [
  picture('img/bg_aitest2.jpg', 1920, 1080, hall()),
  picture('img/img-title.png', 786, 114, titlePlate()),
  picture('img/btnStart.png', 222, 222, readyButton()),
  ...packed(
    'img',
    picture('img/bg_card.png', 206, 207, card()),
    picture('img/decorate_feather.png', 52, 82, feather()),
    picture('img/empty-avator.png', 100, 100, disc(100, emptySeat())),
    ...teamColours.map((colour, i) => picture(`img/bg${i ? i + 1 : ''}-btn.png`, 160, 80, band(colour))),
  ),
  ...packed('img/classpk', picture('img/classpk/classpk-icon.png', 288, 288, versus())),
  ...packed('img/classpk', picture('img/classpk/trophy.png', 40, 40, emoji('trophy', 0, 0, 40))),
]
