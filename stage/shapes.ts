import { Graphics } from 'pixi.js'
import type { Point, Rect } from './node/geometry.ts'

/** Vector drawing on a node, in the node's units. Angles in degrees, clockwise from the right. */
export class Drawing {
  readonly display = new Graphics()

  get bounds(): Rect | undefined {
    const { x, y, width, height } = this.display.context.bounds
    return width > 0 || height > 0 ? { x, y, width, height } : undefined
  }

  clear(): this {
    this.display.clear()
    return this
  }

  rect(
    x: number,
    y: number,
    width: number,
    height: number,
    fill?: string,
    line?: string,
    lineWidth = 1,
  ): this {
    this.display.rect(x, y, width, height)
    return this.finish(fill, line, lineWidth)
  }

  circle(x: number, y: number, radius: number, fill?: string, line?: string, lineWidth = 1): this {
    this.display.circle(x, y, radius)
    return this.finish(fill, line, lineWidth)
  }

  polygon(points: readonly Point[], fill?: string, line?: string, lineWidth = 1): this {
    this.display.poly([...points], true)
    return this.finish(fill, line, lineWidth)
  }

  lines(points: readonly Point[], line: string, lineWidth = 1): this {
    this.display.poly([...points], false)
    return this.finish(undefined, line, lineWidth)
  }

  pie(
    x: number,
    y: number,
    radius: number,
    from: number,
    to: number,
    fill?: string,
    line?: string,
    lineWidth = 1,
  ): this {
    const turn = Math.PI / 180
    if (Math.abs(to - from) >= 360) return this.circle(x, y, radius, fill, line, lineWidth)
    this.display
      .moveTo(x, y)
      .arc(x, y, radius, from * turn, to * turn)
      .closePath()
    return this.finish(fill, line, lineWidth)
  }

  private finish(fill: string | undefined, line: string | undefined, width: number): this {
    if (fill) this.display.fill(fill)
    if (line) this.display.stroke({ color: line, width })
    return this
  }
}
