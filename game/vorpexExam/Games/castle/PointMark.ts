import { Box, Image, type Sprite, timers } from '#stage'

/** Degrees a second. */
const turning = 90
/** Pixels a second, and how far the arrow leaves its place. */
const bobbing = { speed: 25, reach: 10 }

/** Down first, then up and down again at an even pace. */
function bob(seconds: number): number {
  const { speed, reach } = bobbing
  return reach - Math.abs(((speed * seconds + reach) % (4 * reach)) - 2 * reach)
}

function copyOf(template: Sprite, name: string): Image {
  const { skin, x, y, width, height, anchorX, anchorY } = template.child<Image>(name) ?? new Image()
  return new Image().set({ name, skin, x, y, width, height, anchorX, anchorY })
}

/** Shows that a point is free: a ring that turns, and an arrow that bobs above it. */
export class PointMark extends Box {
  readonly dataSource: { i: number }
  readonly ring: Image
  readonly arrow: Image
  /** The frame handler that moves both, while it runs. */
  motion: (() => void) | undefined

  constructor(template: Sprite, { x, y }: Sprite, pointId: number) {
    super()
    this.dataSource = { i: pointId }
    this.set({ x, y, width: template.width, height: template.height, anchorX: 0.5, anchorY: 0.5 })
    this.ring = this.addChild(copyOf(template, 'lightCircle'))
    this.arrow = this.addChild(copyOf(template, 'row'))
    // Children aim at the ring and at the arrow; the box itself lies lower than both.
    this.ring.mouseEnabled = this.arrow.mouseEnabled = true
    this.mouseThrough = true
    this.motion = this.move.bind(this, timers.time, this.arrow.y)
    timers.everyTick(this, this.motion)
  }

  /** Nobody will choose a point any more. */
  rest(): void {
    timers.clearAll(this)
    this.motion = undefined
  }

  private move(since: number, arrowY: number): void {
    const seconds = (timers.time - since) / 1000
    this.ring.rotation = (turning * seconds) % 360
    this.arrow.y = arrowY + bob(seconds)
  }
}
