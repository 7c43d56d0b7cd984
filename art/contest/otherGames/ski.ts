/*
 * Draws the ski game's slope, skier and animals, and writes the animations that play them.
 * Everything on the slope is placed by `track`, so scenery, bands and figures share one gradient.
 * Figures are drawn around their feet, set into square pictures by `standing` and packed into one
 * atlas; `acted` then refers to those pictures by name and turns them about the same feet. Names,
 * counts and sizes in the picture list and in the animations have to agree.
 */
import type { AnimationKey } from '../../../stage/animationFormat.ts'
import { clear, darker, palette } from '../../draw/colour.ts'
import { emoji } from '../../draw/emoji.ts'
import { type PersonPose, person } from '../../draw/person.ts'
import { cloud } from '../../draw/scenery.ts'
import { star } from '../../draw/signs.ts'
import { at, circle, dice, down, ellipse, path, range, rect, stroke } from '../../draw/svg.ts'
import { type Animation, frames, packed, picture } from '../../picture.ts'
import { strip } from './strip.ts'

/** The slope repeats after so many pixels across, and falls by so much a pixel. */
const period = 2540
/**
 * About 0.315 down for each pixel across, which makes `tilt` about 17.5 degrees. The first serves
 * for heights, the second for turning and skewing.
 */
const fall = 800.4 / period
const tilt = (Math.atan(fall) * 180) / Math.PI
/** The height of the skier's track in the picture. */
const track = (x: number): number => 1740 + (x - 1320) * fall

/**
 * Three tiers from the bottom up, with bases at -30, -82 and -134 and half widths of 74, 57 and
 * 40. Each tier is 96 high, so the next one starts below its tip and hides it. The snow begins
 * halfway up the tier's edges, at half its width.
 */
const fir = range(3)
  .map(i => {
    const [y, w] = [-30 - i * 52, 74 - i * 17]
    return (
      path(`M${-w} ${y}Q0 ${y + 16} ${w} ${y}L0 ${y - 96}Z`, down('#3d9c72', '#24704f')) +
      path(
        `M${-w * 0.5} ${y - 48}q${w * 0.25} 18 ${w * 0.5} 4q${w * 0.25} 14 ${w * 0.5} -4L0 ${y - 98}Z`,
        '#ffffff',
      )
    )
  })
  .join('')
const snowyTree = ellipse(14, 2, 64, 13, '#c9e0f3') + rect(-9, -34, 18, 36, 4, palette.darkWood) + fir

const peak =
  path('M-520 330L0 -400L620 520Z', down('#9cc3e6', '#cfe6f7')) +
  path('M0 -400L620 520H150L40 -120Z', clear('#6f9fd0', 0.35)) +
  path('M0 -400L-128 -220L-56 -246L-6 -186L52 -250L122 -220Z', '#ffffff')

const flag = (colour: string): string =>
  stroke('M0 0V-110', '#55627a', 6) + path('M3 -110L62 -88L3 -64Z', colour)

/** The same things in every period, each so far below the track. */
function strewn(
  count: number,
  seed: number,
  thing: (roll: number, i: number) => [below: number, body: string],
): string {
  // Places and bodies are rolled once, before the copies are made; rolling for each copy would
  // break the repeat. An item moves by at most 0.6 of its share of the period: with 4 items a
  // share is 635, so neighbours stay at least 254 apart.
  const roll = dice(seed * 7919)
  const things = range(count).map(i => ({
    x: ((i + roll() * 0.6) * period) / count,
    drawn: thing(roll(), i),
  }))
  // The copy at -1 supplies what reaches in over the left edge. Each further copy lies 2540 to the
  // right and, through `track`, 800.4 lower.
  return [-1, 0, 1, 2]
    .flatMap(n =>
      things.map(({ x, drawn: [below, body] }) => at(x + n * period, track(x + n * period) + below, body)),
    )
    .join('')
}

/**
 * The skew adds `fall` for every pixel across but leaves x and upright heights alone, so the
 * band's top stays `top` away from the track along the whole width. A rotation would shift the
 * ends sideways.
 */
const band = (top: number, height: number, fill: string): string =>
  `<g transform="translate(0 ${track(0)}) skewY(${tilt})">${rect(0, top, 5100, height, 0, fill)}</g>`

/**
 * Order is depth here. The snow band from -250 comes after the mountains and covers their feet,
 * and it is high enough to reach the lower edge of the picture. A single roll often sets two
 * things at once: a cloud that hangs higher is also larger.
 */
const slope = [
  rect(0, 0, 5100, 3788, 0, '#55b3ee'),
  band(-1100, 900, down('#55b3ee', '#d6f0ff')),
  strewn(4, 1, roll => [-760 - roll * 200, at(0, 0, cloud(), { scale: 1 + roll })]),
  strewn(4, 2, roll => [-250, at(0, 0, peak, { scale: 0.7 + roll * 0.4 })]),
  band(-250, 3000, '#e4f1fc'),
  strewn(9, 3, roll => [-235, at(0, 0, ellipse(0, 0, 230, 36 + roll * 26, '#e4f1fc'), { turn: tilt })]),
  band(-170, 420, down('#e4f1fc', '#ffffff 18', '#ffffff 82', '#e4f1fc')),
  strewn(11, 4, roll => [-240 + roll * 50, at(0, 0, snowyTree, { scale: 0.65 + roll * 0.5 })]),
  strewn(3, 5, (_, i) => [-130, flag(i % 2 ? palette.sky : palette.berry)]),
  strewn(22, 6, roll => [-100 + roll * 320, at(0, 0, rect(0, 0, 190, 6, 3, '#dcecf9'), { turn: tilt })]),
  strewn(6, 7, (roll, i) => [
    470 + roll * 260,
    i === 3 ? emoji('snowman-without-snow', -90, -170, 180) : at(0, 0, snowyTree, { scale: 1 + roll * 0.4 }),
  ]),
].join('')

const hat =
  path('M4 11.6Q4 -1.5 16 -1.5Q28 -1.5 28 11.6Q16 7 4 11.6Z', down('#58c0f0', '#2a86cf')) +
  stroke('M4.4 11.4Q16 6.6 27.6 11.4', '#ffffff', 2.8) +
  circle(16, -2.6, 2.8, '#ffffff')
const scarf = path('M0 -36Q-80 -70 -150 -50L-132 -28L-152 -8Q-80 -30 0 -8Z', palette.gold)
const pole = stroke('M0 -16V150M-14 132H14', '#55627a', 7)
const ski = (y: number, colour: string): string => stroke(`M-150 ${y}H140Q176 ${y} 190 ${y - 30}`, colour, 14)

/** The middle of the skis is on 0, 0. */
const skier = (pose: PersonPose): string =>
  at(
    0,
    0,
    ski(-6, darker(palette.orange, 0.25)) +
      person(
        { head: 'boy-light', clothes: palette.berry, trousers: '#2a4f8f', hat, back: scarf },
        { holds: pole, holdTurn: 55, ...pose },
      ) +
      ski(8, palette.orange),
    { scale: 0.5 },
  )

/**
 * Six puffs share one cycle, a sixth apart, so t = 1 would look like t = 0 and the loop has no
 * seam. At age 0.5 the first puff is at -105, -14 with a radius of 10 and an opacity of 0.5, and
 * at age 1 it starts again at the skis.
 */
const spray = (t: number): string =>
  range(6)
    .map(i => {
      const age = (t + i / 6) % 1
      return circle(
        -70 - age * 70,
        -4 - age * (20 + (i % 3) * 14),
        5 + age * 10,
        clear('#bcdcf5', 0.9 - age * 0.8),
      )
    })
    .join('')

/** Each picture is a square with the figure's feet at the same place. */
const side = 320
const feet = { x: 160, y: 270 }
const standing = (body: string, turn = tilt): string => at(feet.x, feet.y, body, { turn })

/**
 * Eleven steps of a full sine wave; the twelfth would equal the first and is left out so that the
 * loop doesn't pause.
 */
const gliding = range(11).map(i => {
  const wave = Math.sin((i / 11) * 2 * Math.PI)
  return standing(spray(i / 11) + skier({ lean: 2 + wave, stretch: 0.95 + wave * 0.012, arms: [40, 40] }))
})
/**
 * The order matters: the first two are packed for the jump, the third is the tumbling child and
 * the fourth the child at rest. The arrow function in the final map is needed, as a bare
 * `standing` would take the index for its turn.
 */
const poses = [
  skier({ stretch: 0.82, lean: 8, arms: [50, 50] }),
  skier({ arms: [120, 120], holdTurn: 100 }),
  skier({ arms: [110, 130], mood: 'shout', lean: -8 }),
  skier({ arms: [70, 70], mood: 'sad', stretch: 0.85, nod: -14 }) +
    [-1, 0, 1].map(i => at(i * 44 - 10, -200 + Math.abs(i) * 14, star(14))).join(''),
].map(body => standing(body))
const animals = ['penguin', 'seal', 'rabbit'].map(name =>
  standing(ellipse(0, -4, 66, 12, '#c9e0f3') + emoji(name, -70, -134, 140), 0),
)
/** The animal looks on while the child tumbles over it. */
const tumbles = animals.map(animal =>
  range(8).map(i => {
    // The fall is over at the seventh picture, and the eighth repeats its place and pose. At i = 3
    // the child is upside down at 235, 197.
    const t = Math.min(i / 6, 1)
    // Moves the point 90 above the feet to 0, 0, so that the child turns about the body and not
    // about the skis.
    const child = at(0, 0, at(-feet.x, -feet.y + 90, poses[i < 6 ? 2 : 3]), { turn: t * 360 })
    // The 54 down over 170 across follows the slope, and the sine lifts the child by 130 in the
    // middle.
    const place = at(150 + t * 170, 300 - Math.sin(t * Math.PI) * 130 + t * 54, child, { scale: 1.25 })
    // Drawn after the child, hence in front. The animal slides back up the slope and stops at x =
    // -60.
    return place + at(Math.max(150 - i * 36, -60), 165 - Math.min(i, 6) * 11, animal)
  }),
)

/**
 * Used for packing and for the path inside each animation, which must name the same atlas.
 */
const atlas = 'skiAni'

export const skiPictures = [
  // Half its size on the stage: older tablets take no picture of over 4096 pixels.
  picture('deepsea/bg.png', 2550, 1894, at(0, 0, slope, { scale: 0.5 })),
  picture('deepsea/qlabel.png', 1100, 150, strip(1100, 150, '#245a9c', '#ffffff')),
  ...packed(
    atlas,
    ...frames('skiAni/skiing', side, side, gliding),
    ...frames('skiAni/pose', side, side, poses.slice(0, 2)),
    ...frames('skiAni/animal', side, side, animals),
    ...tumbles.flatMap((bodies, k) => frames(`skiAni/wrong${k + 1}_`, 520, 520, bodies)),
  ),
]

function acted(
  name: string,
  count: number,
  fps: number,
  key: (i: number) => Partial<AnimationKey> & { skin: string },
): Animation {
  // Defaults for every frame; whatever `key` returns is spread later and wins.
  const usual = { anchorX: feet.x / side, anchorY: feet.y / side, scaleX: 1, scaleY: 1, alpha: 1 }
  const keys = range(count).map(i => ({ at: i, ...usual, ...key(i) }))
  return { path: `skiAni/${name}.ani`, fps, frames: count, atlas: `res/atlas/${atlas}.atlas`, keys }
}

/** The game shows it larger than the gliding child, and to its right; the animal passes around frame 10. */
const jump = acted('jump', 37, 24, i => {
  // Runs from 0 at frame 2 to 1 at frame 20. At frame 11 the arc is full: 150 up and turned back
  // by 34 degrees. The second pose covers frames 3 to 19, the crouch the frames around it, and
  // gliding resumes at frame 25.
  const flight = Math.min(Math.max((i - 2) / 18, 0), 1)
  const isUp = flight > 0 && flight < 1
  const skin = i > 24 ? `skiAni/skiing${(i % 11) + 1}.png` : `skiAni/pose${isUp ? 2 : 1}.png`
  const arc = Math.sin(flight * Math.PI)
  return { skin, x: -298 / 1.7, y: -arc * 150, rotation: -arc * 34, scaleX: 1.5 / 1.7, scaleY: 1.5 / 1.7 }
})

export const skiAnimations = [
  acted('skiing', 11, 1000 / 30, i => ({ skin: `skiAni/skiing${i + 1}.png` })),
  jump,
  ...[26, 26, 19].map((count, k) =>
    acted(`right${k + 1}`, count, 24, i => {
      // The animal ducks around frame 13: there it is 1.15 wide and 0.65 high, at frame 10 half as
      // much changed, and below 8 or above 18 unchanged.
      const ducked = Math.max(0, 1 - Math.abs(i - 13) / 6)
      return {
        skin: `skiAni/animal${k + 1}.png`,
        y: 40,
        scaleX: 1 + ducked * 0.15,
        scaleY: 1 - ducked * 0.35,
      }
    }),
  ),
  ...[
    [17, 16],
    [20, 20],
    [16, 15],
  ].map(([count, fps], k) =>
    acted(`wrong${k + 1}`, count, fps, i => ({
      skin: `skiAni/wrong${k + 1}_${Math.min(Math.floor((i * 11) / count), 7) + 1}.png`,
      anchorX: 108 / 520,
      anchorY: 328 / 520,
    })),
  ),
]
