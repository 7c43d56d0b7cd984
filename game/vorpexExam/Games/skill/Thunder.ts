/*
 * Draws a bolt as a number of strands, each a sprite in the given container, with corners that a
 * seeded generator moves off the straight line. The constructor does it all: it fills in the
 * options, then builds strand after strand. They share the generator's state, which is set anew
 * for each.
 */
import { ease, Sprite, tweens } from '#stage'
import { type Jag, nextState, strand } from './bolt.ts'

export interface ThunderOptions extends Jag {
  lineWidth: number
  outerColor: string
  /** Strands between the same two ends. */
  branchCount: number
  /** The same seed and ends give the same bolt. */
  seed: number
  fadeInDuration: number
}

/** A jagged bolt between two points of the scene. It is drawn once, fades in, and stays until its owner destroys it. */
export class Thunder {
  readonly options: ThunderOptions
  readonly branchSprites: Sprite[] = []
  randomState: number

  constructor(
    readonly container: Sprite,
    startX: number,
    startY: number,
    startZ: number,
    endX: number,
    endY: number,
    endZ: number,
    options: Partial<ThunderOptions> = {},
  ) {
    // Only `branchCount` takes a 0 as given, for a bolt without strands; in the other options a 0
    // gives way to the default, and a seed of 0 to a random one.
    this.options = {
      lineWidth: options.lineWidth || 3,
      outerColor: options.outerColor || '#00FFFF',
      branchCount: options.branchCount ?? 1,
      seed: options.seed || Math.floor(Math.random() * 2147483647),
      jitterAmount: options.jitterAmount || 30,
      segmentCount: options.segmentCount || 8,
      fadeInDuration: options.fadeInDuration || 200,
    }
    this.randomState = this.options.seed >>> 0
    // Height z lifts a point on the screen: y 100 with z 100 is drawn at 0.
    this.generateThunder(startX, startY - startZ, endX, endY - endZ)
  }

  seededRandom(): number {
    this.randomState = nextState(this.randomState)
    return this.randomState / 2 ** 32
  }

  randomRange(low: number, high: number): number {
    return low + this.seededRandom() * (high - low)
  }

  generateThunder(x1: number, y1: number, x2: number, y2: number): void {
    const [dx, dy] = [x2 - x1, y2 - y1]
    for (let index = 0; index < this.options.branchCount; index++)
      this.generateBranch(x1, y1, x2, y2, dx, dy, Math.hypot(dx, dy), Math.atan2(dy, dx), index)
  }

  generateBranch(
    x1: number,
    y1: number,
    x2: number,
    y2: number,
    _dx: number,
    _dy: number,
    _length: number,
    _angle: number,
    index: number,
  ): void {
    const { seed, outerColor, lineWidth, fadeInDuration } = this.options
    // A strand starts from its own seed, so it doesn't depend on how many numbers the ones before
    // it drew: strand 1 of seed 5 equals strand 0 of seed 10005.
    this.randomState = (seed + 10000 * index) >>> 0
    const points = strand({ x: x1, y: y1 }, { x: x2, y: y2 }, this.options, (low, high) =>
      this.randomRange(low, high),
    )
    const sprite = this.container.addChild(new Sprite().set({ alpha: 0 }))
    sprite.addChild(new Sprite().set({ alpha: 0.3 })).draw.lines(points, outerColor, 2.5 * lineWidth)
    sprite.draw.lines(points, outerColor, 1.8 * lineWidth).lines(points, '#FFFFFF', 0.6 * lineWidth)
    this.branchSprites.push(sprite)
    tweens.to(sprite, { alpha: 1 }, fadeInDuration, { ease: ease.sineOut })
  }

  destroy(): void {
    // `splice(0)` empties the list, so a second call finds nothing to destroy.
    for (const sprite of this.branchSprites.splice(0)) sprite.destroy()
  }
}
