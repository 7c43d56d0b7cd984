import { Graphics } from 'pixi.js'
import type { Point, Rect } from './node/geometry.ts'

const turn = Math.PI / 180
const originals = new WeakMap<object, Drawing>()

/**
 * Vector drawing on a node, in the node's units. Angles count in degrees, clockwise from the right.
 * A shape is filled, outlined, or both.
 */
export class Drawing {
  private _display: Graphics | undefined
  private _isShared = false

  /** `lay` puts the picture into the node when something is drawn for the first time. */
  constructor(private readonly lay: (display: Graphics) => void) {}

  get bounds(): Rect | undefined {
    const { x = 0, y = 0, width = 0, height = 0 } = this._display?.context.bounds ?? {}
    return width > 0 || height > 0 ? { x, y, width, height } : undefined
  }

  clear(): this {
    if (this._display) this.pen.clear()
    return this
  }

  /** Takes over what another node has drawn. */
  copy(other: Drawing): this {
    if (other._display) this.pen.context = other._display.context.clone()
    else this.clear()
    return this
  }

  /** Adds shapes that many nodes show alike: all with the same key share them, until one draws on. */
  share(key: object, draw: (drawing: Drawing) => void): void {
    if (this._display) {
      draw(this)
      return
    }
    const original = originals.get(key) ?? new Drawing(() => {})
    if (!originals.has(key)) draw(original)
    originals.set(key, original)
    this._isShared = true
    this._display = new Graphics(original.pen.context)
    this.lay(this._display)
  }

  /** To be called before the node's displays are destroyed. */
  release(): void {
    this._display?.destroy({ context: !this._isShared })
  }

  rect(
    x: number,
    y: number,
    width: number,
    height: number,
    fill?: string,
    line?: string,
    lineWidth?: number,
  ) {
    return this.finish(this.pen.rect(x, y, width, height), fill, line, lineWidth)
  }

  circle(x: number, y: number, radius: number, fill?: string, line?: string, lineWidth?: number) {
    return this.finish(this.pen.circle(x, y, radius), fill, line, lineWidth)
  }

  polygon(points: readonly Point[], fill?: string, line?: string, lineWidth?: number) {
    return this.finish(this.pen.poly([...points], true), fill, line, lineWidth)
  }

  lines(points: readonly Point[], line: string, lineWidth?: number) {
    return this.finish(this.pen.poly([...points], false), undefined, line, lineWidth)
  }

  pie(
    x: number,
    y: number,
    radius: number,
    from: number,
    to: number,
    fill?: string,
    line?: string,
    lineWidth?: number,
  ) {
    if (Math.abs(to - from) >= 360) return this.circle(x, y, radius, fill, line, lineWidth)
    const slice = this.pen
      .moveTo(x, y)
      .arc(x, y, radius, from * turn, to * turn)
      .closePath()
    return this.finish(slice, fill, line, lineWidth)
  }

  private get pen(): Graphics {
    if (!this._display) {
      this._display = new Graphics()
      this.lay(this._display)
    }
    if (this._isShared) this._display.context = this._display.context.clone()
    this._isShared = false
    return this._display
  }

  private finish(shape: Graphics, fill: string | undefined, line: string | undefined, width = 1): this {
    // Without any colour it must not become part of the next shape.
    if (!fill && !line) shape.beginPath()
    if (fill) shape.fill(fill)
    if (line) shape.stroke({ color: line, width })
    return this
  }
}
