/*
 * Pins down the numbers that pages have to agree on: the seeded draw of cards and lanes, the
 * places and times of moves, and the motion between two targets.
 */
import { expect, test } from 'vitest'
import { seededRandom } from '../model/seeds.ts'
import { laneY, moveTime, RunnerMotion, xAfter } from './relay/track.ts'
import { drawFrom, drawOrder, seedOf } from './seededDraw.ts'

test('every page draws the same cards and lanes from the same ids', () => {
  const cards = (kind: string, roles: number[]) =>
    drawFrom(roles, 4, seededRandom(seedOf(101, 7, 2001, kind)))
  expect(cards('s1', [1, 2])).toEqual([2, 1])
  expect(cards('s2', [3, 4, 5, 6, 7])).toEqual([6, 5, 4, 3])
  const lanes = drawOrder(5, seededRandom(seedOf(1001, 2002, 5)))
  // With five runners the lanes lie 170 apart, from 300 down to 980, so this order is 4, 0, 2, 1,
  // 3.
  expect(lanes.map(lane => laneY(lane, 5))).toEqual([980, 300, 640, 470, 810])
})

test.each([[[640]], [[470, 810]], [[470, 640, 810]], [[470, 640, 810, 980]]])('few runners run at %j', ys => {
  expect(ys.map((_, lane) => laneY(lane, ys.length))).toEqual(ys)
})

test('runners sprint near the finish, and run out behind it', () => {
  expect([7, 19, 20].map(right => xAfter(right, 20))).toEqual([1618, 4018, 4718])
  expect([14, 15, 19, 20].map(right => moveTime(right, 20))).toEqual([10_000, 5000, 1000, 1000])
  expect(moveTime(3, 0)).toBe(10_000)
})

test('a runner who gets a new target on the way neither jumps nor misses it', () => {
  const motion = new RunnerMotion(218)
  motion.plan(418, 10_000)
  motion.advance(5000)
  expect([motion.x, motion.vx]).toEqual([318, 40])
  motion.plan(618, 4000)
  motion.advance(1)
  expect(motion.x).toBeCloseTo(318.04, 2)
  // At 3999 of 4000 ms the formula still runs, and with the speed almost at 0 it must already lie
  // at the target; the next call passes the end and snaps to it.
  motion.advance(3998)
  expect(motion.x).toBeCloseTo(618, 2)
  motion.advance(60_000)
  expect(motion).toMatchObject({ x: 618, vx: 0, duration: 0 })
})
