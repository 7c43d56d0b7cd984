import { Texture } from 'pixi.js'
import { Patches } from '../picture/patches.ts'
import { Skin } from '../picture/skin.ts'
import { filling } from '../picture/surface.ts'
import type { Rect } from './geometry.ts'

/** The plain colour behind a node, as large as the node. */
export class Backdrop {
  readonly display = new Patches()
  /** A picture for the colour to dye; its white takes the colour itself. */
  readonly shape: Skin = new Skin(() => this.redraw())
  private name = ''
  private width = 0
  private height = 0

  get color(): string {
    return this.name
  }

  set color(value: string) {
    this.name = value
    if (value !== '') this.display.tint = value
    this.redraw()
  }

  get bounds(): Rect | undefined {
    const { name, width, height } = this
    return name === '' ? undefined : { x: 0, y: 0, width, height }
  }

  resize(width: number, height: number): void {
    if (width === this.width && height === this.height) return
    this.width = width
    this.height = height
    this.redraw()
  }

  private redraw(): void {
    const { name, shape, width, height } = this
    this.display.show(name === '' ? undefined : filling(shape.texture ?? Texture.WHITE, width, height))
  }
}
