import { Sprite as Picture, Texture } from 'pixi.js'
import { Skin } from '../picture/skin.ts'
import type { Rect } from './geometry.ts'

/** The plain colour behind a node, as large as the node. */
export class Backdrop {
  readonly display = new Picture({ texture: Texture.WHITE, visible: false })
  /** A picture for the colour to dye; its white takes the colour itself. */
  readonly shape: Skin = new Skin(() => {
    if (!this.display.destroyed) this.display.texture = this.shape.texture ?? Texture.WHITE
  })
  private name = ''

  get color(): string {
    return this.name
  }

  set color(value: string) {
    this.name = value
    if (value !== '') this.display.tint = value
    this.display.visible = value !== ''
  }

  get bounds(): Rect | undefined {
    const { visible, width, height } = this.display
    return visible ? { x: 0, y: 0, width, height } : undefined
  }

  resize(width: number, height: number): void {
    this.display.setSize(width, height)
  }
}
