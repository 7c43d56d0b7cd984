/*
 * Checks the geometry of landings, sweeps, aiming and strikes with plain numbers, without a board
 * or a stage.
 */
import { expect, test } from 'vitest'
import { distanceAlong, monsterPath } from '#common/castle/paths'
import { advance, beside, dashEnd, newProgress } from './kinds/strike.ts'
import { inReach, lead, reachTo, sweeps } from './reach.ts'

const body = (x: number, y: number) => ({ x, y, width: 80, height: 160 })

// The body spans y 440 to 600, and a point is drawn at y less z. Over the head that is 400, so 40
// up and 30 aside make 50.
test.each([
  ['its feet', { x: 500, y: 600, z: 0 }, 0],
  ['its centre, which is drawn at its head', { x: 500, y: 520, z: 80 }, 0],
  ['beside its belly', { x: 540, y: 600, z: 70 }, 40],
  ['over its head', { x: 530, y: 600, z: 200 }, 50],
  ['before its feet', { x: 500, y: 660, z: 0 }, 60],
])('the reach to a tall monster from %s', (_, point, reach) =>
  expect(reachTo(point, body(500, 600))).toBe(reach),
)

test('a landing takes the nearest first, and of a file the one that it meant', () => {
  const [behind, meant, aside, far] = [body(500, 640), body(500, 600), body(530, 600), body(551, 600)]
  const point = { x: 500, y: 600, z: 0 }
  // The point touches both meant and behind, so their feet decide: 0 off against 40. The one at
  // 551 is 51 away and out of reach.
  expect(inReach(point, [far, aside, behind, meant], 50, 9)).toEqual([meant, behind, aside])
  expect(inReach(point, [far, aside, behind, meant], 50, 1)).toEqual([meant])
})

// Half sizes add up to 65 across and 97 along, so the middle must come within x 435 to 565 and y
// 423 to 617. Past the corner it enters the first range at share 0.69 but has left the second at
// 0.34.
test.each([
  ['in one long frame', { x: 300, y: 500 }, { x: 700, y: 500 }, true],
  ['with its wing at the head', { x: 490, y: 425 }, { x: 500, y: 425 }, true],
  ['above the head', { x: 300, y: 420 }, { x: 700, y: 420 }, false],
  ['still short of it', { x: 420, y: 500 }, { x: 430, y: 500 }, false],
  ['past a corner', { x: 380, y: 450 }, { x: 460, y: 370 }, false],
])('a butterfly that passes %s', (_, from, to, strikes) =>
  expect(sweeps(from, to, { width: 50, height: 34 }, body(500, 600))).toBe(strikes),
)

test('an aim meets a runner that flees at half the speed of the shot', () => {
  const point = lead(
    ms => ({ x: 400 + ms * 0.2, y: 0, z: 0 }),
    ({ x }) => x / 0.4,
  )
  // They meet at 2000 ms, at x 800. The first guess is 400 off and each of the six rounds halves
  // that, which leaves 6.25.
  expect(Math.abs(point.x - 800)).toBeLessThan(10)
})

test("a strike's steps run once and in order, also when frames are skipped", () => {
  const [progress, ran] = [newProgress(), [] as string[]]
  const steps = { fadeOut: () => ran.push('out'), fadeIn: () => ran.push('in'), blow: () => ran.push('blow') }
  // Frame 2 is too early for any step, frame 8 makes both fades due at once, and frame 9 finds
  // nothing new.
  for (const frame of [2, 8, 9]) advance(progress, steps, frame)
  expect(ran).toEqual(['out', 'in'])
  advance(progress, steps)
  expect(ran).toEqual(['out', 'in', 'blow'])
})

test('a striker shows up on its own side, and steps back from a monster that has come too close', () => {
  expect(beside({ x: 500, y: 600 }, 900, 100)).toEqual({ x: 600, y: 601, needFlip: true })
  // With only 10 pixels between them the share is (10 - 30) / 10 = -2, which leads 20 pixels back.
  expect(dashEnd({ x: 490, y: 600 }, { x: 500, y: 600 })).toEqual({ x: 470, y: 600 })
})

// A place off the path still gets a distance along it.
test.each([
  ['on the third stretch', { x: 1032, y: 475 }, 979],
  ['far from all of them', { x: 640, y: 100 }, 1370],
])('how far along the first path a place %s lies', (_, place, distance) =>
  expect(distanceAlong(monsterPath(1), place)).toBe(distance),
)
