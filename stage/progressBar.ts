import type { Texture } from 'pixi.js'
import type { Rect } from './node/geometry.ts'
import { type Patch, sliced } from './picture/cuts.ts'
import { Skinned } from './picture/skinned.ts'

/** The picture holds the empty bar and, below it, the full one, which covers it up to the value. */
export class ProgressBar extends Skinned {
  private _share = 0

  /** 0 to 1. */
  get value(): number {
    return this._share
  }

  set value(share: number) {
    this._share = share
    this.redraw()
  }

  protected override region({ width, height }: Texture): Rect {
    return { x: 0, y: 0, width, height: height / 2 }
  }

  protected override cut(texture: Texture): Patch[] {
    const empty = this.region(texture)
    const full = { ...empty, y: empty.height }
    const filled = this.width * Math.max(0, Math.min(this._share, 1))
    return [...super.cut(texture), ...sliced(full, this.borders, { width: filled, height: this.height })]
  }
}
