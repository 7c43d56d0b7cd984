/*
 * Draws the flute girl in her moods, her butterflies and the animations of both. One look and one
 * flute are posed anew for each picture, at a common place and scale, so that she doesn't jump
 * between pictures. The butterfly is also exported for use in other drawings. Picture names and
 * the names the animations ask for are built from the same folder and must stay in step.
 */
import { clear, darker, lighter, palette } from '../../draw/colour.ts'
import { type PersonLook, type PersonPose, person, skin } from '../../draw/person.ts'
import { at, circle, down, ellipse, path, range, stroke } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../../picture.ts'
import { portrait, shadow } from './role.ts'

const { wood, darkWood } = palette

/**
 * The hat calls `butterfly` before its text is reached, which works because a function declaration
 * is hoisted. As a `const` arrow it would throw while the module loads.
 */
const fluteGirl: PersonLook = {
  head: 'woman-light',
  recolour: { '#212121': '#3d4f8f' },
  clothes: '#e6dcff',
  robe: true,
  belt: '#ff7fb8',
  shoes: '#7a5ab8',
  hat: butterfly(25, 5, 0.1, '#ff9fce') + butterfly(7, 6, 0.075, '#7fc8ff'),
}
const flute =
  stroke('M0 34V-74', darker(wood, 0.2), 17) +
  stroke('M0 34V-74', lighter(wood, 0.25), 11) +
  range(4)
    .map(i => circle(0, 10 - i * 18, 3.4, darkWood))
    .join('')

/** A butterfly from above, its head up, 200 wide at full size. */
export function butterfly(x: number, y: number, scale: number, colour: string): string {
  // Just one side is drawn; a `side` of -1 mirrors it.
  const wings = (side: number): string =>
    at(
      0,
      0,
      [
        path('M4 -8Q30 -66 78 -60Q108 -52 92 -14Q74 14 6 8Z', down(lighter(colour, 0.45), colour)),
        path('M5 4Q66 8 76 34Q74 66 42 60Q14 50 4 14Z', darker(colour, 0.16)),
        circle(68, -34, 11, clear('#ffffff', 0.7)) + circle(48, 36, 8, clear('#ffffff', 0.55)),
      ].join(''),
      { scaleX: side },
    )
  return at(
    x,
    y,
    wings(1) +
      wings(-1) +
      ellipse(0, 2, 7, 32, '#4a3350') +
      stroke('M-2 -26Q-8 -46 -20 -54M2 -26Q8 -46 20 -54', '#4a3350', 4),
    { scale },
  )
}

const small = (pose: PersonPose): string =>
  at(44, 117, shadow + person(fluteGirl, { holds: flute, ...pose }), { scale: 0.265 })
/** Both hands hold the flute at her mouth. */
const playing = (i: number): string => {
  const hands = circle(38, -204, 17, skin) + circle(74, -194, 17, skin)
  // Flute and hands turn together about her feet, so the hands stay on the flute as it sways. They
  // are drawn after the person and thus lie in front of her.
  const tune = at(0, 0, at(46, -206, flute, { turn: 102 }) + hands, { turn: [-2, 0, 2, 0][i] })
  return at(
    44,
    117,
    shadow + person(fluteGirl, { arms: [-44, 100], sway: [-5, 0, 5, 0][i], nod: [-3, 0, 3, 0][i] }) + tune,
    { scale: 0.265 },
  )
}

/**
 * The lean follows from the arm: none at 60, 5.6 at 88.
 */
const pointing = [
  [60, -40],
  [84, 40],
  [88, 80],
  [84, 70],
].map(([arm, turn]) => small({ arms: [16, arm], holdTurn: turn, lean: (arm - 60) / 5, sway: -8 }))

/** The flute squeaks and she startles. */
const startled = [
  [62, -58, 0],
  [90, -20, 7],
  [110, 10, 5],
  [70, 30, 0],
].map(([arm, turn, lift]) => small({ arms: [arm, arm], holdTurn: turn, lift, mood: lift ? 'shout' : 'sad' }))

const folder = 'img/game/role/windElf'

export const fluteGirlPictures = packed(
  folder,
  ...frames(`${folder}/normal_`, 100, 120, range(4).map(playing)),
  ...frames(`${folder}/right_`, 100, 120, pointing),
  ...frames(`${folder}/wrong_`, 100, 120, startled),
  picture(`${folder}/avatar.png`, 110, 100, portrait(fluteGirl, flute, 12)),
  picture(`${folder}/butterfly1.png`, 50, 34, butterfly(25, 19, 0.25, '#3f9be0')),
  picture(`${folder}/butterfly2.png`, 50, 34, butterfly(25, 19, 0.25, '#a565d6')),
  picture(`${folder}/butterfly3.png`, 200, 134, butterfly(100, 72, 1, '#ff7fb8')),
)

/** Flaps by narrowing its one picture. */
function flapping(n: number): Animation {
  const timing = { frames: 4, atlas: folder, anchor: [0.5, 0.5] as [number, number] }
  const flat = flipbook(
    `pkgames/role/windElf/fly${n}.ani`,
    skins(`${folder}/butterfly`, [n, n, n, n]),
    timing,
  )
  // The widths run 1, 0.7, 0.4, 0.7, so a repeat goes on smoothly from the last to the first. The
  // list has one entry for each of the four frames; a longer flight needs more.
  return { ...flat, keys: flat.keys.map((key, i) => ({ ...key, scaleX: [1, 0.7, 0.4, 0.7][i] })) }
}

/**
 * The anchor is the point where her feet are drawn: 44 of 100 across and 117 of 120 down. Move it
 * along with the drawings.
 */
const play = (name: string): Animation =>
  flipbook(`pkgames/role/windElf/${name}.ani`, skins(`${folder}/${name}_`, [1, 2, 3, 4]), {
    frames: 13,
    every: 3,
    atlas: folder,
    anchor: [0.44, 0.975],
  })

export const fluteGirlAnimations = [...[1, 2, 3].map(flapping), ...['normal', 'right', 'wrong'].map(play)]
