/*
 * Turns robot poses into the pictures and flip-books of three animations, and draws the walkway.
 * cheers and doubts hold eight poses each; a pose becomes a 400 by 500 picture with the chest mark
 * of its list, and the last of each list also serves as a still. The running steps come from a
 * phase instead of a list. The three sets share the atlas anis/robot, which robotAnimations names
 * again with a count of 8 for each set.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { type RobotPose, robot, running } from '../draw/robot.ts'
import { star } from '../draw/signs.ts'
import { at, circle, down, range, rect, round, stroke } from '../draw/svg.ts'
import { type Animation, flipbook, frames, packed, picture, skins } from '../picture.ts'

/** From standing over a crouch into a hop with both arms up. */
const cheers: RobotPose[] = [
  { arms: [20, 20], eyes: 'open' },
  { arms: [-10, -10], stretch: 0.88, eyes: 'open' },
  { arms: [70, 70], stretch: 1.06, eyes: 'happy' },
  { arms: [138, 138], stretch: 1.08, lift: 26, eyes: 'happy' },
  { arms: [146, 146], stretch: 1.03, lift: 44, eyes: 'happy' },
  { arms: [134, 134], lift: 24, eyes: 'happy' },
  { arms: [122, 122], stretch: 0.91, eyes: 'happy' },
  { arms: [136, 136], eyes: 'happy' },
]

const frame = (pose: RobotPose): string => at(200, 490, robot(pose), { scale: 0.93 })

/** Stars that fly out from behind the hopping robot. */
function stars(step: number): string {
  if (step < 3) return ''
  // The reach grows by less each time, so the stars slow down. The first three entries are not
  // read, because of the return above, and a ninth pose would find no entry.
  const reach = [0, 0, 0, 90, 130, 158, 172, 178][step]
  return range(6)
    .map(i => {
      // Six angles from -160 to -20, even on both sides of straight up, since y grows downwards.
      const angle = (-160 + i * 28) * (Math.PI / 180)
      const [x, y] = [200 + Math.cos(angle) * reach * 1.04, 236 + Math.sin(angle) * reach * 1.2]
      // Keeps the middle of a star 28 inside the left, right and top edges: at step 7 star 0 comes
      // out at x 26 and is moved to 28.
      return at(Math.min(372, Math.max(28, x)), Math.max(28, y), star(i % 2 ? 15 : 21), {
        turn: step * 14 + i * 20,
      })
    })
    .join('')
}

/** The head sinks, the hand goes up to scratch it, the antenna hangs. */
const doubts: RobotPose[] = [
  { arms: [20, 20], eyes: 'open' },
  { arms: [14, 80], eyes: 'sad', droop: 0.3, lean: 1 },
  { arms: [10, 146], eyes: 'sad', droop: 0.7, lean: 3, stretch: 0.985 },
  { arms: [8, 154], eyes: 'sad', droop: 1, lean: 4, stretch: 0.97 },
  { arms: [8, 145], eyes: 'sad', droop: 1.05, lean: 4, stretch: 0.97 },
  { arms: [8, 154], eyes: 'sad', droop: 1, lean: 4, stretch: 0.97 },
  { arms: [8, 146], eyes: 'shut', droop: 1, lean: 4, stretch: 0.97 },
  { arms: [8, 152], eyes: 'sad', droop: 1, lean: 4, stretch: 0.97 },
]

/** Running to the right on the walkway. */
const steps = range(8).map(i => at(75, 140, robot(running(i / 8)), { scale: 0.315 }))

/** The walkway between two levels: the robot's feet run at y 171. */
function walkway(): string {
  const lamp = (x: number): string =>
    [
      stroke(`M${x} 172V92`, '#54769f', 7),
      circle(x, 80, 46, round(clear(palette.sun, 0.5), clear(palette.sun, 0))),
      circle(x, 80, 13, round('#fff6d8', palette.sun)),
    ].join('')
  const mark = (i: number): string => {
    // The marks split 1253 into ten: the first is at 241.3, the last at 1369.
    const x = 116 + ((i + 1) * 1253) / 10
    return rect(x - 3, 171, 6, 16, 3, palette.cyan)
  }
  // The lamps come first so that the deck covers the feet of their posts, and the marks last so
  // that they lie on it.
  return [
    ...range(6).map(i => lamp(50 + i * 272)),
    stroke('M20 128H1440', clear('#8fb4dd', 0.5), 5),
    rect(0, 171, 1460, 19, 8, darker('#5d7ea8', 0.45)),
    rect(0, 168, 1460, 18, 8, down(lighter('#8fb4dd', 0.35), '#5d7ea8')),
    ...range(10).map(mark),
  ].join('')
}

/**
 * stars(i) comes before the robot in the string and so lies behind it; chest follows the spread so
 * that it would win over one in the pose.
 */
const rightFrames = cheers.map((pose, i) => stars(i) + frame({ ...pose, chest: 'tick' }))
const wrongFrames = doubts.map(pose => frame({ ...pose, chest: 'cross' }))

export const robotPictures = [
  picture('anis/answerBox/robot-right.png', 400, 500, rightFrames[7]),
  picture('anis/answerBox/robot-wrong.png', 400, 500, wrongFrames[7]),
  ...packed(
    'anis/robot',
    ...frames('anis/robotRight/', 400, 500, rightFrames),
    ...frames('anis/robotWrong/', 400, 500, wrongFrames),
    ...frames('anis/robotProgress/', 150, 150, steps),
  ),
  picture('img/bar_robot.png', 1460, 190, walkway()),
]

export const robotAnimations: Animation[] = [
  flipbook('anis/robotRight.ani', skins('anis/robotRight/', 8), {
    frames: 18,
    every: 2,
    atlas: 'anis/robot',
  }),
  flipbook('anis/robotWrong.ani', skins('anis/robotWrong/', 8), {
    frames: 18,
    every: 2.2,
    atlas: 'anis/robot',
  }),
  flipbook('anis/robotProgress.ani', skins('anis/robotProgress/', 8), {
    frames: 8,
    fps: 10,
    atlas: 'anis/robot',
    anchor: [0, 0],
  }),
]
