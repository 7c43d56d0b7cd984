import { Container, Sprite as Picture, StencilMask, Texture } from 'pixi.js'
import { Box } from './box.ts'
import type { Rect } from './node/geometry.ts'
import type { Sprite } from './node/sprite.ts'
import { Scroll } from './scroll.ts'

/** Shows of its children only what lies within its size, and scrolls when it has a scroll bar. */
export class Panel extends Box {
  /** There while the panel has a scroll bar. */
  scroll: Scroll | undefined
  private _skin = ''
  private _clipping = false
  private readonly _inner = new Container()
  private readonly _cut = new Picture(Texture.WHITE)
  private readonly _cutting = new StencilMask({ mask: this._cut })

  constructor() {
    super()
    this.display.addChild(this._inner)
    this.lay(this._cut, 'mask')
    this.followSize()
    this.clipping = true
  }

  get clipping(): boolean {
    return this._clipping
  }

  set clipping(value: boolean) {
    if (value === this._clipping) return
    this._clipping = value
    this._cut.visible = value
    if (value) this._inner.addEffect(this._cutting)
    else this._inner.removeEffect(this._cutting)
  }

  /** Any name makes the panel scroll by drag and wheel; '' ends that. */
  get vScrollBarSkin(): string {
    return this._skin
  }

  set vScrollBarSkin(value: string) {
    this._skin = value
    if (value === '') {
      this.scroll?.remove()
      this.scroll = undefined
    } else this.scroll ??= new Scroll(this, this._inner)
  }

  override get clip(): Rect | undefined {
    return this._clipping ? { x: 0, y: 0, width: this.width, height: this.height } : undefined
  }

  override get scrolled(): number {
    return this.scroll?.value ?? 0
  }

  /** The lowest edge of the children. */
  get reach(): number {
    return this.ownHeight()
  }

  override destroy(): void {
    this.vScrollBarSkin = ''
    super.destroy()
  }

  protected override zeroIsUnset(): boolean {
    return false
  }

  protected override get nest(): Container {
    return this._inner
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    this._cut.setSize(this.width, this.height)
    this.scroll?.refresh()
  }

  protected override childMoved(child: Sprite): void {
    super.childMoved(child)
    this.scroll?.refresh()
  }
}
