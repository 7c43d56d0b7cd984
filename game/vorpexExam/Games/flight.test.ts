/*
 * Checks the flight maths against worked numbers: capped throws, throws stepped until they land,
 * straight shots and bursts. The fixture is one flat object that the moving functions change in
 * place, so the order of calls matters.
 */
import { expect, test } from 'vitest'
import {
  approach,
  burstAt,
  cappedThrow,
  fall,
  type Point3,
  placeOf,
  throwTime,
  throwVelocity,
  vector,
} from './flight.ts'

const flight = (start: Point3, target: Point3, velocity = { x: 0, y: 0, z: 0 }) => ({
  ...vector('start', start),
  ...vector('current', start),
  ...vector('target', target),
  ...vector('velocity', velocity),
})

// In the second row 1000 / 500 gives 2 s and a free climb of 800; the cap is 500 × tan 30° =
// 288.7, so the start rises by (800 - 288.7) × 2 = 1022.6.
test.each([
  { height: 0, way: 300, speed: 600, starts: 0, climbs: 200 },
  { height: 0, way: 1000, speed: 500, starts: 1022.6, climbs: 288.7 },
  { height: 500, way: 100, speed: 1000, starts: 61.7, climbs: -577.4 },
])(
  'a throw over $way pixels from $height high keeps within 30°',
  ({ height, way, speed, starts, climbs }) => {
    const { start, velocity } = cappedThrow({ x: 0, y: 0, z: height }, { x: way, y: 0 }, speed)
    expect(start.z).toBeCloseTo(starts, 1)
    expect(velocity.z).toBeCloseTo(climbs, 1)
  },
)

test.each([
  ['far off on the ground', { x: 1700, y: 400, z: 0 }],
  ['close by and higher than the hand', { x: 60, y: 0, z: 150 }],
  ["at the thrower's feet", { x: 0, y: 0, z: 0 }],
])('a throw comes down on a target %s, not before', (_, target) => {
  const start = { x: 0, y: 0, z: 50 }
  const time = throwTime(start, target, 1000)
  const stone = flight(start, target, throwVelocity(start, target, time))
  // Starts at 1 because the call that lands ends the loop uncounted.
  let frames = 1
  while (!fall(stone, 1 / 60)) frames++
  expect(Math.abs(frames - time * 60)).toBeLessThanOrEqual(1.5)
  expect(Math.abs(stone.currentX - target.x)).toBeLessThan(25)
})

test('a straight shot keeps its speed in space, and arrives in the step that would pass its target', () => {
  // The way is 50 long: the first step of 25 covers half, the second finds 25 left and returns
  // true without moving.
  const ball = flight({ x: 0, y: 0, z: 40 }, { x: 30, y: 0, z: 0 })
  expect(approach(ball, 25)).toBe(false)
  expect(placeOf(ball)).toEqual({ x: 15, y: 0, z: 20 })
  expect(approach(ball, 25)).toBe(true)
})

// By the defaults, 250 ms gives 0.5 + 9.5 × 250 / 500 = 5.25.
test.each([
  [250, { scale: 5.25, alpha: 1, grown: false, over: false }],
  [625, { scale: 10, alpha: 0.5, grown: true, over: false }],
  [750, { scale: 10, alpha: 0, grown: true, over: true }],
])('a burst after %i ms', (age, state) => expect(burstAt(age, {})).toEqual(state))
