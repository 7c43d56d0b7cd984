import { type Container, Texture } from 'pixi.js'
import type { Rect } from './node/geometry.ts'
import { Sprite } from './node/sprite.ts'
import { Patches } from './picture/patches.ts'
import { filling } from './picture/surface.ts'

/** A rectangle of one colour that costs the renderer half of a plain node's. It takes no children and no filters. */
export class Swatch extends Sprite {
  private _color = ''

  override get bgColor(): string {
    return this._color
  }

  override set bgColor(value: string) {
    if (value === this._color) return
    this._color = value
    if (value !== '') this.display.tint = value
    this.sizeChanged()
  }

  override contentBounds(): Rect | undefined {
    return this._color === '' ? undefined : { x: 0, y: 0, width: this.width, height: this.height }
  }

  protected override createDisplay(): Container {
    return new Patches()
  }

  protected override sizeChanged(): void {
    const area = this.contentBounds()
    if (this.display instanceof Patches)
      this.display.show(area && filling(Texture.WHITE, area.width, area.height))
  }
}
