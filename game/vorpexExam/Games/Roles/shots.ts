/*
 * Turns a shot's look and its two end points into a flat spec, then times it or hands it to the
 * board's bullet manager. Timing and launching use the same start, default speed and throw time,
 * so a predicted arrival fits the flight. Bursts, throws and straight flights go through launch,
 * while piercing shots go through pierce, which checks monsters as the bullet moves.
 */
import type { BulletManager } from '../BulletManager.ts'
import type { FlyingBullet } from '../FlyingBullet.ts'
import {
  type BulletConfig,
  drawn,
  type Point3,
  placeOf,
  spaceDistance,
  startOf,
  targetOf,
  throwTime,
  throwVelocity,
  vector,
} from '../flight.ts'
import { type Arrival, bodyOf } from './aiming.ts'
import type { BoardMonster, RoleBoard } from './board.ts'
import { sweeps } from './reach.ts'
import type { AttackRow } from './sheets/sheet.ts'

/** How a shot looks and flies. */
export interface ShotLook
  extends Partial<
    Pick<
      BulletConfig,
      'speed' | 'scale' | 'maxScale' | 'totalDuration' | 'fadeOutDuration' | 'enableRotation'
    >
  > {
  shootType: 'projectile' | 'straight' | 'area' | 'through' | 'thunder'
  url: string
}

export interface BulletSpec extends ShotLook, Record<`${'start' | 'target'}${'X' | 'Y' | 'Z'}`, number> {}

const defaultSpeed = 850

/** Milliseconds between the shots of a volley. */
export const volleyGap = 100

/**
 * The coordinates are spread after the look, so a whole spec may be passed as the look and its old
 * end points are replaced. Without a target the shot ends where it starts.
 */
export const shot = (look: ShotLook, start: Point3, target = start): BulletSpec => ({
  ...look,
  ...vector('start', start),
  ...vector('target', target),
})

export const aimedAt = (spec: BulletSpec, target: Point3): BulletSpec => shot(spec, startOf(spec), target)

/** When a shot that leaves after `wait` milliseconds gets to a point. */
export function arrivalOf(spec: BulletSpec, wait = 0): Arrival {
  // A straight shot at the default 850 over a distance of 425, after a wait of 100, arrives at 100
  // + 500 = 600 ms.
  const { shootType, speed = defaultSpeed } = spec
  if (shootType === 'projectile') return point => wait + 1000 * throwTime(startOf(spec), point, speed)
  if (shootType === 'area' || shootType === 'thunder') return () => wait
  return point => wait + (1000 * spaceDistance(startOf(spec), point)) / speed
}

/** Hands a shot to the manager. A burst lands where it starts. */
export function launch(manager: BulletManager, spec: BulletSpec, land: (point: Point3) => void): void {
  const [config, start, target] = [configOf(spec), startOf(spec), targetOf(spec)]
  const landed = () => land(target)
  if (spec.shootType === 'area') {
    manager.createAreaBullet(config, ...numbers(start), () => land(start))
  } else if (spec.shootType === 'projectile') {
    // The velocity is worked out from the same flight time that arrivalOf predicts; changing one
    // formula alone would put them out of step.
    const velocity = throwVelocity(start, target, throwTime(start, target, config.speed))
    manager.createProjectileBulletWithVelocity(
      config,
      ...numbers(start),
      ...numbers(target),
      ...numbers(velocity),
      landed,
    )
  } else {
    manager.createStraightBullet3D(config, ...numbers(start), ...numbers(target), landed)
  }
}

/** Half the width of the widest monster, and some. */
const widest = 80

/** A shot that strikes each monster on its way once. */
export function pierce(
  board: RoleBoard,
  spec: BulletSpec,
  row: AttackRow | undefined,
  strike: (monster: BoardMonster, point: Point3) => void,
): void {
  const box = { width: row?.bulletWidth ?? 0, height: row?.bulletHeight ?? 0 }
  // Lives as long as the flight, so a monster that stays under the bullet over several updates is
  // struck once.
  const struck = new Set<BoardMonster>()
  // Last drawn position, kept between updates so that the test covers the stretch flown and a fast
  // bullet can't skip a monster.
  let from = drawn(startOf(spec))

  function travel(bullet?: FlyingBullet): void {
    if (!bullet) return
    const point = placeOf(bullet)
    const to = drawn(point)
    // Dozens of these fly at a time: most monsters are ruled out by their x alone.
    const near = widest + box.width / 2 + Math.abs(to.x - from.x)
    for (const monster of board.monsters) {
      // With a width of 50 and a step of 14 the limit is 80 + 25 + 14 = 119; the step counts
      // because the distance is taken from the new position.
      if (Math.abs(monster.position.baseX - to.x) > near) continue
      // Checked inside the loop, so the limit also holds when one update meets several monsters;
      // without a row it is 1.
      if (struck.size >= (row?.through ?? 1)) break
      if (struck.has(monster) || !monster.isAlive) continue
      if (!sweeps(from, to, box, bodyOf(board, monster))) continue
      struck.add(monster)
      strike(monster, point)
    }
    from = to
  }

  board.bulletManager.createThroughBullet(
    configOf(spec),
    ...numbers(startOf(spec)),
    ...numbers(targetOf(spec)),
    travel,
  )
}

/**
 * Leaves the coordinates out, since the manager gets them as separate arguments, and fills in the
 * speed that launch needs for its throw time.
 */
function configOf(spec: BulletSpec): BulletConfig {
  const {
    shootType,
    url,
    speed = defaultSpeed,
    scale,
    maxScale,
    totalDuration,
    fadeOutDuration,
    enableRotation,
  } = spec
  return {
    type: shootType,
    imageUrl: url,
    speed,
    scale,
    maxScale,
    totalDuration,
    fadeOutDuration,
    enableRotation,
  }
}

const numbers = ({ x, y, z }: Point3): [number, number, number] => [x, y, z]
