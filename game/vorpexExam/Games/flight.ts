import type { Point } from '#stage'

/** A point on the ground and a height above it. */
export interface Point3 extends Point {
  z: number
}

export interface BulletConfig {
  /** "projectile" arcs, "area" bursts in place, "through" pierces; any other flies straight. */
  type: string
  /** A picture, or an animation file. */
  imageUrl: string
  /** Pixels a second. */
  speed: number
  gravity?: number
  initialZ?: number
  /** Points at its target from the launch on. */
  autoRotation?: boolean
  /** Spins. */
  enableRotation?: boolean
  /** Degrees a second. */
  rotationSpeed?: number
  scale?: number
  maxScale?: number
  /** Milliseconds in which a burst grows, and in which it then fades. */
  totalDuration?: number
  fadeOutDuration?: number
  maxDistance?: number
}

type Vector<Name extends string> = Record<`${Name}${'X' | 'Y' | 'Z'}`, number>

export type Flight = Vector<'start' | 'target' | 'velocity' | 'current'>

export const vector = <Name extends string>(name: Name, { x, y, z }: Point3) =>
  ({ [`${name}X`]: x, [`${name}Y`]: y, [`${name}Z`]: z }) as Vector<Name>

export const startOf = (shot: Vector<'start'>): Point3 => ({ x: shot.startX, y: shot.startY, z: shot.startZ })

export const targetOf = (shot: Vector<'target'>): Point3 => ({
  x: shot.targetX,
  y: shot.targetY,
  z: shot.targetZ,
})

export const placeOf = (shot: Vector<'current'>): Point3 => ({
  x: shot.currentX,
  y: shot.currentY,
  z: shot.currentZ,
})

export const onGround = ({ x, y }: Point): Point3 => ({ x, y, z: 0 })

/** Where a point shows in the scene. */
export const drawn = ({ x, y, z }: Point3): Point => ({ x, y: y - z })

export const groundDistance = (a: Point, b: Point): number => Math.hypot(b.x - a.x, b.y - a.y)

export const spaceDistance = (a: Point3, b: Point3): number => Math.hypot(b.x - a.x, b.y - a.y, b.z - a.z)

export const defaultGravity = 800

/** The velocity with which a thrown thing is at `to` after the given seconds. */
export function throwVelocity(from: Point3, to: Point3, time: number, gravity = defaultGravity): Point3 {
  return {
    x: (to.x - from.x) / time,
    y: (to.y - from.y) / time,
    z: (to.z - from.z) / time + (gravity * time) / 2,
  }
}

/** Seconds of a throw: long enough to be seen, and to come down on a target that is higher than the hand. */
export function throwTime(from: Point3, to: Point3, speed: number): number {
  const rising = Math.sqrt((2 * Math.max(to.z - from.z, 0)) / defaultGravity)
  return Math.max(groundDistance(from, to) / speed, rising, 0.3)
}

/** A throw at the ground within 30° of the level: one that would be steeper starts higher or lower instead. */
export function cappedThrow(from: Point3, to: Point, speed: number, gravity = defaultGravity) {
  const time = groundDistance(from, to) / speed
  const free = throwVelocity(from, onGround(to), time, gravity)
  const cap = speed * Math.tan(Math.PI / 6)
  const z = Math.max(-cap, Math.min(cap, free.z))
  return { start: { ...from, z: from.z + (free.z - z) * time }, velocity: { ...free, z } }
}

/** Moves a thrown thing on by `dt` seconds; true when it has come down to its target's height. */
export function fall(flight: Flight, dt: number, gravity = defaultGravity): boolean {
  flight.velocityZ -= gravity * dt
  flight.currentX += flight.velocityX * dt
  flight.currentY += flight.velocityY * dt
  flight.currentZ += flight.velocityZ * dt
  return flight.velocityZ <= 0 && flight.currentZ <= flight.targetZ
}

/** Moves a shot straight towards its target; true when that is within the step. */
export function approach(flight: Flight, step: number): boolean {
  const left = spaceDistance(placeOf(flight), targetOf(flight))
  if (left <= step) return true
  flight.currentX += ((flight.targetX - flight.currentX) * step) / left
  flight.currentY += ((flight.targetY - flight.currentY) * step) / left
  flight.currentZ += ((flight.targetZ - flight.currentZ) * step) / left
  return false
}

/** A burst, some milliseconds after it began. */
export function burstAt(age: number, config: Partial<BulletConfig>) {
  const { scale = 0.5, maxScale = 10, totalDuration = 500, fadeOutDuration = totalDuration / 2 } = config
  const grown = age >= totalDuration
  const over = age >= totalDuration + fadeOutDuration
  return {
    grown,
    over,
    scale: grown ? maxScale : scale + ((maxScale - scale) * age) / totalDuration,
    alpha: over ? 0 : Math.min(1, 1 - (age - totalDuration) / fadeOutDuration),
  }
}
