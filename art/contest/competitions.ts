/*
 * Draws the pictures of the competition views and one flip-book. The helpers return SVG strings;
 * competitionPictures gives them names and sizes, takes the page tabs and the keypad from other
 * modules, and packs the small parts under 'img'. The names in juggling serve twice: each is
 * paired with a juggler step for its picture, and the same list feeds the flip-book, so the two
 * keep the same names.
 */
import { pageTab } from '../classroom/lessons.ts'
import { bead } from '../draw/bead.ts'
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji } from '../draw/emoji.ts'
import { letters } from '../draw/letters.ts'
import { plate, trough } from '../draw/plate.ts'
import { robot } from '../draw/robot.ts'
import { at, circle, dice, down, ellipse, path, range, rect, round, stroke } from '../draw/svg.ts'
import { flipbook, packed, picture, skins, states } from '../picture.ts'
import { keypad } from '../shared/keypad.ts'

const { berry, gold, leaf, paper, sky, sun, wood } = palette

/** A stadium at night; its middle is quiet, since the numbers pass there. */
function stadium(): string {
  // One roll for stars and crowd, in that order: another number of stars also moves and recolours
  // the crowd.
  const roll = dice(11)
  const stars = range(70).map(() => circle(roll() * 1920, roll() * 520, 1 + roll() * 2, clear(paper, 0.4)))
  const crowd = range(420).map(i => {
    const x = (i % 84) * 23 + roll() * 10
    // 84 fans to a row, rows 26 apart; the square lifts the ends by about 110, to follow the
    // stand's curve. A fan of row 1 at x 368 is at 796 - 41.8, about y 754.
    const y = 770 + Math.floor(i / 84) * 26 - ((x - 960) / 960) ** 2 * 110
    return circle(x, y, 7, clear([sky, gold, berry, paper][Math.floor(roll() * 4)], 0.2))
  })
  const light = (x: number) => ellipse(x, 40, 520, 420, round(clear('#8fc6ff', 0.3), clear('#8fc6ff', 0)))
  // From back to front. At the middle the stand begins at y 745, the crowd fills 770 to 874 and
  // the pitch starts at 910, so the crowd stays between them.
  return [
    rect(0, 0, 1920, 1080, 0, down('#0b1738', '#17356e 70', '#122a58')),
    ...stars,
    light(240) + light(1680),
    path('M0 630Q960 860 1920 630V1080H0Z', '#0f2149'),
    ...crowd,
    path('M0 800Q960 1020 1920 800V1080H0Z', down('#1c4f8f', '#163e75')),
    stroke('M0 850Q960 1070 1920 850M0 910Q960 1130 1920 910', clear(paper, 0.16), 5),
  ].join('')
}

/** The place at the left, the name beside it, three portraits, and the score below them. */
const teamCard = (): string =>
  [
    plate(360, 210, '#2f62b5', { r: 22, rim: '#8fb4dd', rimWidth: 3, depth: 6 }),
    circle(57, 59, 26, down(sun, '#e07f16')),
    rect(109, 24, 222, 34, 17, clear('#0a1224', 0.5)),
    ...[67, 159, 249].map(x => rect(x - 2, 75, 79, 79, 6, clear('#0a1224', 0.4))),
    rect(70, 166, 255, 32, 16, clear('#0a1224', 0.5)),
  ].join('')

const ribbon = (): string =>
  path('M0 0H120L110 17L120 34H0L10 17Z', down(lighter(berry, 0.2), darker(berry, 0.1))) +
  letters('我的团队', 60, 17, 22, paper, { lettering: 'chinese' })

/**
 * The shoulders run to y 88 and are cut by the 75 high picture, which hides their lower corners.
 */
const knight = (): string =>
  [
    rect(0, 0, 75, 75, 0, down('#cfe3f7', '#9dbfe4')),
    path('M36 18Q36 0 58 6Q46 8 44 20Z', berry),
    rect(12, 62, 51, 26, 12, '#6f7f99'),
    rect(16, 15, 43, 50, 19, down('#f1f5fa', '#8e9db5'), { stroke: '#46536b', 'stroke-width': 2 }),
    rect(21, 33, 33, 12, 6, '#2a3347'),
    circle(30, 39, 2.6, paper) + circle(45, 39, 2.6, paper),
    stroke('M30 51V57M37.5 51V59M45 51V57', '#46536b', 2),
  ].join('')

/** The robot keeps three beads in the air. */
function juggler(step: number): string {
  const beads = [berry, gold, leaf].map((colour, k) => {
    // The beads are a third of a turn apart and go on by a fifth with each step; step 5 would
    // equal step 0, so the loop closes.
    const angle = 2 * Math.PI * (k / 3 + step / 5)
    // The sine is subtracted because y grows downwards; 24 is half a bead's width.
    return at(178 + 105 * Math.cos(angle) - 24, 78 - 66 * Math.sin(angle), bead(48, 28, colour))
  })
  // Added to one arm and taken from the other, so that they move against each other.
  const swing = 22 * Math.sin((2 * Math.PI * step) / 5)
  return (
    at(178, 250, robot({ arms: [112 + swing, 112 - swing], eyes: 'happy' }), { scale: 0.46 }) + beads.join('')
  )
}

const secondHead = (): string =>
  rect(0, 0, 100, 100, 0, down('#fde6c8', '#f8c98f')) +
  rect(22, 82, 56, 40, 18, down(lighter(leaf, 0.2), leaf)) +
  emoji('child-light', 10, 8, 80)

/** The keypad that stands alone has the usual keys, under names of its own. */
const looseKeys = keypad({ erase: [170, 350], confirm: [350, 170] })
  .filter(({ path }) => !path.endsWith('-3.png'))
  .map(({ path, width, height, body }) =>
    picture(path.replace('template/keyboard/', ''), width, height, body),
  )

/**
 * The 5 must agree with the division by 5 in juggler, or the loop jumps.
 */
const juggling = skins('ui/wait-next-ques/', 5)

/** The competition views' own pictures, and small things of the exam that it keeps hidden. */
export const competitionPictures = [
  picture('ui/pk-match-bg.jpg', 1920, 1080, stadium()),
  picture(
    'ui/keyboard-bg.png',
    748,
    900,
    rect(2, 2, 744, 896, 36, '#14233f', { stroke: '#4f7196', 'stroke-width': 4 }),
  ),
  picture('ui/rank.png', 360, 210, teamCard()),
  picture('ui/team-tags.png', 120, 40, ribbon()),
  picture('ui/defend-castle/normal3.png', 75, 75, knight()),
  ...looseKeys,
  ...juggling.map((name, step) => picture(name, 356, 272, juggler(step))),
  ...packed(
    'img',
    picture('img/btn_left.png', 106, 281, pageTab(-1)),
    picture('img/btn_right.png', 106, 281, pageTab(1)),
    picture('img/img_mm_2.png', 100, 100, secondHead()),
    picture(
      'img/roll_1.png',
      1670,
      157,
      rect(6, 6, 1658, 145, 18, 'none', { stroke: wood, 'stroke-width': 12 }),
    ),
    picture(
      'img/progress.png',
      ...states(60, 20, trough(60, 20, '#22334d', '#5c80ad', 4), rect(0, 0, 60, 20, 4, leaf)),
    ),
    picture('img/num_btn.png', 95, 95, plate(95, 95, palette.sand)),
    picture('img/num_btn_2.png', 95, 95, plate(95, 95, paper, { rim: leaf })),
  ),
]

export const competitionAnimations = [
  flipbook('anis/wait_next_ques.ani', juggling, { frames: 5, fps: 5, anchor: [0, 0] }),
]
