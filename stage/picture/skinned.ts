import type { Texture } from 'pixi.js'
import { noEdges, readEdges } from '../edges.ts'
import type { Rect } from '../node/geometry.ts'
import { Sprite } from '../node/sprite.ts'
import { type Patch, sliced } from './cuts.ts'
import { Patches } from './patches.ts'
import { Skin } from './skin.ts'
import { type Surface, surfaceOf } from './surface.ts'

/** What nodes with a picture share: it fills the node, or lends it its own size. */
export abstract class Skinned extends Sprite {
  private readonly _picture = new Skin(() => this.pictureChanged())
  private _patches: Patches | undefined
  protected borders = noEdges
  private _grid = ''
  private _skinAlpha = 1

  /** Plain path of a file or atlas frame, or a web address; '' for none. */
  get skin(): string {
    return this._picture.path
  }

  set skin(path: string) {
    this._picture.path = path
  }

  /** "top,right,bottom,left": the borders that keep their size when the picture is stretched. */
  get sizeGrid(): string {
    return this._grid
  }

  set sizeGrid(value: string) {
    this._grid = value
    this.borders = readEdges(value)
    this.redraw()
  }

  /** Opacity of the picture alone: a text on it, and the children, keep theirs. */
  get skinAlpha(): number {
    return this._skinAlpha
  }

  set skinAlpha(value: number) {
    this._skinAlpha = value
    this.redraw()
  }

  override contentBounds(): Rect | undefined {
    const { width, height } = this
    return this.texture && width > 0 && height > 0 ? { x: 0, y: 0, width, height } : undefined
  }

  protected get texture(): Texture | undefined {
    return this._picture.texture
  }

  /** The part of the picture that shows, in its pixels. */
  protected region({ width, height }: Texture): Rect {
    return { x: 0, y: 0, width, height }
  }

  protected cut(texture: Texture): Patch[] {
    return sliced(this.region(texture), this.borders, this)
  }

  protected override ownWidth(): number {
    return this.texture ? this.region(this.texture).width : super.ownWidth()
  }

  protected override ownHeight(): number {
    return this.texture ? this.region(this.texture).height : super.ownHeight()
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    this.redraw()
  }

  protected pictureChanged(): void {
    this.contentChanged()
    this.redraw()
  }

  protected redraw(): void {
    const { texture } = this
    const isShown = texture && this.width > 0 && this.height > 0
    this.show(isShown ? surfaceOf(texture, this.cut(texture)) : undefined)
  }

  protected show(surface: Surface | undefined): void {
    if (surface && !this._patches && !this.destroyed) {
      this._patches = new Patches()
      this.lay(this._patches, 'content')
    }
    if (this._patches) this._patches.alpha = this._skinAlpha
    this._patches?.show(surface)
  }
}
