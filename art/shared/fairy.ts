/*
 * Draws a fairy in two moods, nine frames of cheering and seven of sighing, as atlas pictures and
 * as flipbook animations. The index of a pose ties everything together: it also picks the spread
 * of the wings and, for the cheer, the step of the sparks. Both lists open with the same pose,
 * full wings and a lit wand, so either mood starts from the same picture.
 */
import { clear, lighter, palette } from '../draw/colour.ts'
import { type PersonLook, type PersonPose, person } from '../draw/person.ts'
import { star } from '../draw/signs.ts'
import { at, circle, down, ellipse, path, range, round, stroke } from '../draw/svg.ts'
import { type Animation, flipbook, frames, packed, skins } from '../picture.ts'

const { gold, cyan } = palette

/**
 * A negative scaleX mirrors the right wing into the left one, and a spread below 1 folds the wing
 * by narrowing it.
 */
const wing = (side: number, spread: number): string =>
  at(
    side * 30,
    -10,
    [
      ellipse(82, -44, 78, 40, down(clear('#d9fbff', 0.95), clear('#8fe3f5', 0.8)), {
        stroke: '#ffffff',
        'stroke-width': 4,
        transform: 'rotate(-32 82 -44)',
      }),
      ellipse(62, 34, 54, 28, down(clear('#d9fbff', 0.95), clear('#8fe3f5', 0.8)), {
        stroke: '#ffffff',
        'stroke-width': 4,
        transform: 'rotate(22 62 34)',
      }),
    ].join(''),
    { scaleX: side * spread, scaleY: 1 },
  )

const look = (spread: number): PersonLook => ({
  head: 'girl-light',
  recolour: { '#212121': '#a4582a' },
  clothes: '#e86aa5',
  trousers: '#ffd7c2',
  shoes: '#b53c7b',
  belt: gold,
  hat: at(16, 3.4, star(3.4)),
  back: wing(-1, spread) + wing(1, spread),
})

/** Her wand bears an abacus bead that glows. */
const wand = (lit: boolean): string =>
  [
    stroke('M0 14V-66', '#8a5a2b', 9),
    lit ? circle(0, -84, 56, round(clear(cyan, 0.5), clear(cyan, 0))) : '',
    path('M-34 -84L-13 -103H13L34 -84L13 -65H-13Z', lit ? down(lighter(gold, 0.5), gold) : '#b9a88a', {
      'stroke-linejoin': 'round',
      stroke: lit ? '#d98b23' : '#8d7d62',
      'stroke-width': 5,
    }),
  ].join('')

const cheers: PersonPose[] = [
  { arms: [18, 60], holdTurn: 12 },
  { arms: [0, 40], holdTurn: 20, stretch: 0.9 },
  { arms: [60, 110], holdTurn: 10, stretch: 1.04, lift: 16 },
  { arms: [110, 140], holdTurn: 8, lift: 40, legs: [-14, 14] },
  { arms: [126, 150], holdTurn: 4, lift: 54, legs: [-20, 20] },
  { arms: [120, 140], holdTurn: 10, lift: 42, legs: [-16, 16] },
  { arms: [90, 130], holdTurn: 16, lift: 16 },
  { arms: [60, 120], holdTurn: 22, stretch: 0.94 },
  { arms: [70, 128], holdTurn: 16 },
]

/**
 * The fifth and seventh poses are alike and the sixth is slightly raised between them, which makes
 * the sob at the end.
 */
const sighs: PersonPose[] = [
  { arms: [18, 60], holdTurn: 12 },
  { arms: [14, 50], holdTurn: 50, nod: 4, mood: 'sad' },
  { arms: [8, 40], holdTurn: 95, nod: 8, mood: 'sad', stretch: 0.985 },
  { arms: [4, 34], holdTurn: 128, nod: 11, mood: 'sad', stretch: 0.965 },
  { arms: [4, 30], holdTurn: 138, nod: 12, mood: 'sad', stretch: 0.955 },
  { arms: [6, 32], holdTurn: 132, nod: 11, mood: 'sad', stretch: 0.975 },
  { arms: [4, 30], holdTurn: 138, nod: 12, mood: 'sad', stretch: 0.955 },
]

/**
 * Seven stars fan out from -170 to -8 degrees, the upper half because y grows downwards. Their
 * reach grows from 99 at step 3 to 164 at step 8, and from step 7 on they shrink to 0.7 of their
 * size.
 */
function sparks(step: number): string {
  if (step < 3) return ''
  const reach = 60 + step * 13
  return range(7)
    .map(i => {
      const angle = (-170 + i * 27) * (Math.PI / 180)
      const size = (i % 2 ? 9 : 14) * (step > 6 ? 0.7 : 1)
      return at(
        150 + Math.cos(angle) * reach * 0.82,
        140 + Math.sin(angle) * reach * 0.7,
        star(size, i % 3 ? gold : '#ff9fce'),
        { turn: step * 12 + i * 17 },
      )
    })
    .join('')
}

const stand = (pose: PersonPose, spread: number, lit: boolean): string =>
  at(142, 352, person(look(spread), { ...pose, holds: wand(lit) }), { scale: 0.68 })

/**
 * Each pose needs its own spread here: one more pose in cheers would find undefined and spoil the
 * scale of the wings.
 */
const happy = cheers.map(
  (pose, i) => sparks(i) + stand(pose, [1, 0.8, 1.1, 0.85, 1.1, 0.85, 1.1, 0.9, 1][i], true),
)
/**
 * Her wand is lit in the first two frames only.
 */
const sad = sighs.map((pose, i) => stand(pose, [1, 0.9, 0.75, 0.65, 0.6, 0.62, 0.6][i], i < 2))

export const fairyPictures = [
  ...packed('anis/fairyHappy', ...frames('anis/fairyHappy/', 300, 360, happy)),
  ...packed('anis/fairySad', ...frames('anis/fairySad/', 300, 360, sad)),
]

/**
 * The counts 9 and 7 are the lengths of cheers and sighs and must change with them.
 */
export const fairyAnimations: Animation[] = [
  flipbook('anis/fairyHappy2.ani', skins('anis/fairyHappy/', 9), { frames: 18, atlas: 'anis/fairyHappy' }),
  flipbook('anis/fairySad.ani', skins('anis/fairySad/', 7), { frames: 18, atlas: 'anis/fairySad' }),
]
