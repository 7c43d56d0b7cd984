import { log } from '#common/log'
import { type Point, type Sprite, stage, timers } from '#stage'
import { type BulletCallback, FlyingBullet } from './FlyingBullet.ts'
import {
  approach,
  type BulletConfig,
  burstAt,
  cappedThrow,
  fall,
  groundDistance,
  spaceDistance,
  targetOf,
  vector,
} from './flight.ts'

/** What is added to a ground point's y to draw over all who stand in the scene. */
export const layer = { burst: 5_000_000, shot: 10_000_000 }

/** Pixels between two calls of a piercing shot. */
const checkStep = 10

/** No picture of a shot reaches further from its middle. */
const farthestEdge = 250

/** The corners, in a scene, of all that may show on the screen. */
const sightIn = (scene: Sprite): [Point, Point] => [
  scene.fromStage({ x: -farthestEdge, y: -farthestEdge }),
  scene.fromStage({ x: stage.width + farthestEdge, y: stage.height + farthestEdge }),
]

type Place = [x: number, y: number, z: number]

const point = (...[x, y, z]: Place) => ({ x, y, z })

/** Flies all shots of a board in one frame loop. It knows no monsters: what a landing does is the caller's. */
export class BulletManager {
  readonly bullets: FlyingBullet[] = []
  /** The frame handler, while it runs. */
  updateTimer: (() => void) | undefined
  private sight: [from: Point, to: Point]

  constructor(
    readonly gameBox: Sprite,
    readonly castle?: object,
  ) {
    this.sight = sightIn(gameBox)
    this.startUpdateLoop()
  }

  /** A throw at the ground, never steeper than 30°. */
  createProjectileBullet(
    config: BulletConfig,
    startX: number,
    startY: number,
    targetX: number,
    targetY: number,
    onComplete?: BulletCallback,
  ): Sprite | null {
    const [from, target] = [point(startX, startY, config.initialZ ?? 0), point(targetX, targetY, 0)]
    if (groundDistance(from, target) <= 0) return refuse('子弹目标距离为0')
    const { start, velocity } = cappedThrow(from, target, config.speed, config.gravity)
    const bullet = new FlyingBullet('bullet', config, start, target, onComplete)
    return this.launch(Object.assign(bullet, vector('velocity', velocity)), config.autoRotation === true)
  }

  createProjectileBulletWithVelocity(
    config: BulletConfig,
    ...[x, y, z, targetX, targetY, targetZ, vx, vy, vz, onComplete]: [
      ...Place,
      ...Place,
      ...Place,
      BulletCallback?,
    ]
  ): Sprite {
    const bullet = new FlyingBullet(
      'bullet',
      config,
      point(x, y, z),
      point(targetX, targetY, targetZ),
      onComplete,
    )
    bullet.actualStartTime = timers.now()
    return this.launch(
      Object.assign(bullet, vector('velocity', point(vx, vy, vz))),
      config.autoRotation === true,
    )
  }

  createStraightBullet3D(
    config: BulletConfig,
    ...[x, y, z, targetX, targetY, targetZ, onComplete]: [...Place, ...Place, BulletCallback?]
  ): Sprite | null {
    const [start, target] = [point(x, y, z), point(targetX, targetY, targetZ)]
    if (spaceDistance(start, target) <= 0) return refuse('子弹目标距离为0')
    return this.launch(
      new FlyingBullet('bullet', config, start, target, onComplete),
      config.autoRotation !== false,
    )
  }

  /** Grows in place, calls back once, and fades. */
  createAreaBullet(
    config: BulletConfig,
    x: number,
    y: number,
    z: number,
    onComplete?: BulletCallback,
  ): Sprite {
    const bullet = new FlyingBullet('bullet-area', config, point(x, y, z), point(x, y, z), onComplete)
    bullet.resize(burstAt(0, config).scale)
    bullet.show(layer.burst)
    return this.launch(bullet, false)
  }

  /** Flies on through its target until its range is spent, calling back on the way. */
  createThroughBullet(
    config: BulletConfig,
    ...[x, y, z, targetX, targetY, targetZ, onComplete]: [...Place, ...Place, BulletCallback?]
  ): Sprite | null {
    const [start, target] = [point(x, y, z), point(targetX, targetY, targetZ)]
    const way = spaceDistance(start, target)
    if (way <= 0) return refuse('穿透子弹目标距离为0')
    const bullet = new FlyingBullet('bullet-through', config, start, target, onComplete)
    Object.assign(
      bullet,
      vector('direction', point((targetX - x) / way, (targetY - y) / way, (targetZ - z) / way)),
    )
    bullet.show(layer.shot)
    return this.launch(bullet, config.autoRotation !== false)
  }

  clear(): void {
    for (const { container } of this.bullets.splice(0)) container.destroy()
    this.stopUpdateLoop()
  }

  startUpdateLoop(): void {
    if (this.updateTimer) return
    let before = timers.time
    this.updateTimer = () => {
      const dt = Math.max(timers.time - before, 0) / 1000
      before = timers.time
      if (this.bullets.length > 0) this.updateBullets(dt)
      else this.stopUpdateLoop()
    }
    timers.everyTick(this, this.updateTimer)
  }

  /** From the last to the first: what a callback fires waits for the next frame. */
  updateBullets(dt: number): void {
    this.sight = sightIn(this.gameBox)
    for (let i = this.bullets.length - 1; i >= 0; i--) {
      const bullet: FlyingBullet | undefined = this.bullets[i]
      if (bullet?.container.parent) this.updateBullet(bullet, dt)
      else if (bullet) this.removeBullet(bullet)
    }
  }

  updateProjectileBullet(bullet: FlyingBullet, dt: number): void {
    const landed = fall(bullet, dt, bullet.config.gravity)
    if (bullet.config.enableRotation !== false) bullet.spin(dt)
    bullet.show(0)
    if (landed) this.onBulletReachTarget(bullet)
  }

  /** The plane is space without heights. */
  updateStraightBullet(bullet: FlyingBullet, dt: number): void {
    this.updateStraightBullet3D(bullet, dt)
  }

  updateStraightBullet3D(bullet: FlyingBullet, dt: number): void {
    const landed = approach(bullet, bullet.config.speed * dt)
    if (bullet.config.enableRotation) bullet.spin(dt)
    bullet.show(layer.shot)
    if (landed) this.onBulletReachTarget(bullet)
  }

  updateAreaBullet(bullet: FlyingBullet, dt: number): void {
    bullet.startTime ??= timers.time
    const { scale, alpha, grown, over } = burstAt(timers.time - bullet.startTime, bullet.config)
    bullet.resize(scale)
    bullet.container.alpha = alpha
    if (bullet.config.enableRotation) bullet.spin(dt)
    bullet.show(layer.burst)
    // However late the frame: a slow phone does the same damage.
    if (grown && !bullet.damageTriggered) {
      bullet.damageTriggered = true
      bullet.onComplete?.()
    }
    if (over) this.removeBullet(bullet)
  }

  updateThroughBullet(bullet: FlyingBullet, dt: number): void {
    const step = bullet.config.speed * dt
    bullet.frame++
    bullet.currentX += bullet.directionX * step
    bullet.currentY += bullet.directionY * step
    bullet.currentZ += bullet.directionZ * step
    bullet.traveledDistance += step
    if (bullet.traveledDistance >= bullet.maxDistance) {
      this.removeBullet(bullet)
      return
    }
    if (bullet.config.enableRotation) bullet.spin(dt)
    // It spends most of its range beyond the screen.
    const isInSight = this.isInSight(bullet.currentX, bullet.currentY - bullet.currentZ)
    bullet.container.visible = isInSight
    if (isInSight) bullet.show(layer.shot)
    if (!bullet.onComplete || bullet.traveledDistance - bullet.lastCheckDistance < checkStep) return
    bullet.onComplete(bullet)
    bullet.lastCheckDistance = bullet.traveledDistance
  }

  onBulletReachTarget(bullet: FlyingBullet): void {
    Object.assign(bullet, vector('current', targetOf(bullet))).show(0)
    try {
      bullet.onComplete?.()
    } finally {
      // Else a callback that fails would land its shot again in every frame.
      this.removeBullet(bullet)
    }
  }

  removeBullet(bullet: FlyingBullet): void {
    const index = this.bullets.indexOf(bullet)
    if (index >= 0) this.bullets.splice(index, 1)
    bullet.container.destroy()
  }

  private launch(bullet: FlyingBullet, pointsAtTarget: boolean): Sprite {
    if (pointsAtTarget) bullet.pointAtTarget()
    this.bullets.push(bullet)
    this.startUpdateLoop()
    return this.gameBox.addChild(bullet.container)
  }

  private updateBullet(bullet: FlyingBullet, dt: number): void {
    const { type } = bullet.config
    if (type === 'through') {
      this.updateThroughBullet(bullet, dt)
      return
    }
    bullet.container.visible = true
    if (type === 'projectile') this.updateProjectileBullet(bullet, dt)
    else if (type === 'area') this.updateAreaBullet(bullet, dt)
    else if (bullet.startZ || bullet.targetZ) this.updateStraightBullet3D(bullet, dt)
    else this.updateStraightBullet(bullet, dt)
  }

  private isInSight(x: number, y: number): boolean {
    const [from, to] = this.sight
    return x > from.x && x < to.x && y > from.y && y < to.y
  }

  private stopUpdateLoop(): void {
    timers.clearAll(this)
    this.updateTimer = undefined
  }
}

function refuse(reason: string): null {
  log.warn(reason)
  return null
}
