import { Animation, Image, Rigid, type Sprite } from '#stage'
import { method } from '../Util/method.ts'
import { type BulletConfig, drawn, type Flight, type Point3, startOf, targetOf } from './flight.ts'

/** A piercing shot hands itself over as it travels; the others call once, with nothing. */
export type BulletCallback = (bullet?: FlyingBullet) => void

/** One shot in the air, and its picture. */
export class FlyingBullet implements Flight {
  readonly container = new Rigid()
  readonly startX: number
  readonly startY: number
  readonly startZ: number
  readonly targetX: number
  readonly targetY: number
  readonly targetZ: number
  currentX: number
  currentY: number
  currentZ: number
  velocityX = 0
  velocityY = 0
  velocityZ = 0
  /** Degrees spun so far. */
  rotation = 0
  /** Of a shot that was given its velocity. */
  actualStartTime: number | undefined = undefined

  // A burst
  startTime: number | undefined = undefined
  damageTriggered = false

  // A piercing shot
  directionX = 0
  directionY = 0
  directionZ = 0
  readonly maxDistance: number
  traveledDistance = 0
  lastCheckDistance = 0
  frame = 0
  hasHitTarget = false

  constructor(
    name: string,
    readonly config: BulletConfig,
    start: Point3,
    target: Point3,
    readonly onComplete: BulletCallback | undefined,
  ) {
    this.startX = this.currentX = start.x
    this.startY = this.currentY = start.y
    this.startZ = this.currentZ = start.z
    this.targetX = target.x
    this.targetY = target.y
    this.targetZ = target.z
    this.maxDistance = config.maxDistance ?? 5000
    this.container.name = name
    this.container.visible = false
    this.container.addChild(pictureOf(config.imageUrl))
    this.resize(config.scale ?? 1)
    this.show(0)
  }

  /** Draws it where it is, `lift` above its ground point's turn in the drawing order. */
  show(lift: number): void {
    const { container } = this
    container.placeAt(this.currentX, this.currentY - this.currentZ)
    container.zOrder = this.currentY + lift
  }

  resize(scale: number): void {
    this.container.scaleX = this.container.scaleY = scale
  }

  /** For a picture that points upwards. */
  pointAtTarget(): void {
    this.container.rotation = method.getAngleForScreenCoordinates(drawn(startOf(this)), drawn(targetOf(this)))
  }

  spin(dt: number): void {
    const turned = this.rotation + (this.config.rotationSpeed ?? 360) * dt
    this.container.rotation = this.rotation = ((turned % 360) + 360) % 360
  }
}

function pictureOf(url: string): Sprite {
  if (!url.endsWith('.ani')) return new Image().set({ skin: url, anchorX: 0.5, anchorY: 0.5 })
  const animation = new Animation().set({ source: url })
  animation.play()
  return animation
}
