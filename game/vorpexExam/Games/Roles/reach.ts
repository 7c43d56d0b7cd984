import type { Point } from '#stage'
import { drawn, type Point3 } from '../flight.ts'

/** Someone who stands upright on the point x, y. */
export interface Body extends Point {
  width: number
  height: number
}

/** From a point as it is drawn to the upright line from feet to head. */
export function reachTo(point: Point3, { x, y, height }: Body): number {
  const shown = drawn(point)
  return Math.hypot(shown.x - x, Math.max(shown.y - y, y - height - shown.y, 0))
}

/** Those whom a landing reaches, the nearest first. */
export function inReach<B extends Body>(
  point: Point3,
  bodies: readonly B[],
  radius: number,
  most: number,
): B[] {
  // Monsters in a file hide one another; an aim's y and height add up to the feet of the one that it meant.
  const offFeet = ({ y }: Body): number => Math.abs(point.y + point.z - y)
  return bodies
    .filter(body => reachTo(point, body) <= radius)
    .sort((a, b) => reachTo(point, a) - reachTo(point, b) || offFeet(a) - offFeet(b))
    .slice(0, most)
}

/** Whether a box, its middle drawn along the way from one point to another, touches a body. */
export function sweeps(from: Point, to: Point, box: { width: number; height: number }, body: Body): boolean {
  const across = crossing(from.x, to.x, body.x, (body.width + box.width) / 2)
  const along = crossing(from.y, to.y, body.y - body.height / 2, (body.height + box.height) / 2)
  return Math.max(across[0], along[0], 0) <= Math.min(across[1], along[1], 1)
}

/** The shares of a way between which it is within `half` of `middle`. */
function crossing(from: number, to: number, middle: number, half: number): [number, number] {
  if (from === to) return Math.abs(from - middle) <= half ? [0, 1] : [1, 0]
  const [a, b] = [(middle - half - from) / (to - from), (middle + half - from) / (to - from)]
  return a < b ? [a, b] : [b, a]
}

/**
 * Where to aim at something that moves. `at` tells where it is after some milliseconds, `arrival` how many
 * a shot takes to a point. Shots are faster than monsters, so each round comes closer.
 */
export function lead(at: (ms: number) => Point3, arrival: (point: Point3) => number): Point3 {
  let point = at(0)
  for (let round = 0; round < 6; round++) point = at(arrival(point))
  return point
}
