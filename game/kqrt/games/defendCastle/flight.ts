import type { Point } from '#stage'

/** Where a projectile is after so many counts of its arc towards the monster, and whether it is there. */
export function flightAt(home: Point, monster: Point, counts: number): Point & { hits: boolean } {
  const top = { x: Math.abs(monster.x - home.x - 300), y: 0 }
  const goal = { x: monster.x - 50, y: monster.y - 100 }
  const u = 0.0003 * counts
  const along = (axis: 'x' | 'y') =>
    (1 - u) ** 2 * home[axis] + 2 * u * (1 - u) * top[axis] + u ** 2 * goal[axis]
  const [x, y] = [along('x'), along('y')]
  return { x, y, hits: x >= goal.x && y >= goal.y }
}
