import type { Container, Texture } from 'pixi.js'
import type { Rect } from './node/geometry.ts'
import { disc, type Patch, tiled } from './picture/cuts.ts'
import { Patches } from './picture/patches.ts'
import { Skinned } from './picture/skinned.ts'
import type { Surface } from './picture/surface.ts'
import { Playback } from './playback.ts'
import { timers } from './timers.ts'

export class Image extends Skinned {
  private _tiles = false
  private _shift = 0
  private _round = false

  /** Repeats the picture sideways over the node instead of stretching it. */
  get tiled(): boolean {
    return this._tiles
  }

  set tiled(value: boolean) {
    this._tiles = value
    this.redraw()
  }

  /** How far the row of a tiled picture has moved, over any distance. */
  get shift(): number {
    return this._shift
  }

  set shift(value: number) {
    this._shift = value
    this.redraw()
  }

  /** Shows a disc of the picture, far more cheaply than a mask. Its edge is rough: lay a ring over it. */
  get round(): boolean {
    return this._round
  }

  set round(value: boolean) {
    this._round = value
    this.redraw()
  }

  override get bgColor(): string {
    return super.bgColor
  }

  override set bgColor(value: string) {
    super.bgColor = value
    this.redraw()
  }

  protected override createDisplay(): Container {
    return new Patches()
  }

  /** The node is its own drawable unless it has a colour behind the picture, or the picture fades alone. */
  protected override show(surface: Surface | undefined): void {
    const isPlain = this.bgColor === '' && this.skinAlpha === 1
    if (this.display instanceof Patches) this.display.show(isPlain ? surface : undefined)
    super.show(isPlain ? undefined : surface)
  }

  protected override cut(texture: Texture): Patch[] {
    if (this._round) return disc(texture, this)
    return this._tiles ? tiled(texture, this._shift, this) : super.cut(texture)
  }
}

/** One picture that holds frames side by side and one below the other, shown one at a time. */
export class Clip extends Skinned {
  /** Owns the frame handler, so that clearing the node's timers doesn't halt the frames. */
  private readonly _playback = new Playback(() => timers.time)
  private _columns = 1
  private _rows = 1

  get clipX(): number {
    return this._columns
  }

  set clipX(value: number) {
    this._columns = value
    this.pictureChanged()
  }

  get clipY(): number {
    return this._rows
  }

  set clipY(value: number) {
    this._rows = value
    this.pictureChanged()
  }

  get index(): number {
    return this._playback.index
  }

  set index(value: number) {
    this._playback.index = value
    this.redraw()
  }

  /** Milliseconds that a frame shows. */
  get interval(): number {
    return this._playback.interval
  }

  set interval(value: number) {
    this._playback.interval = value
  }

  get autoPlay(): boolean {
    return this._playback.playing
  }

  set autoPlay(value: boolean) {
    if (value) this.play()
    else this.stop()
  }

  /** Loops from the first frame. */
  play(): void {
    if (this.destroyed) return
    this._playback.play(0, true)
    this.redraw()
    timers.everyTick(this._playback, this._advance)
  }

  stop(): void {
    this._playback.stop()
    timers.clearAll(this._playback)
  }

  override destroy(): void {
    this.stop()
    super.destroy()
  }

  protected override region(texture: Texture): Rect {
    const width = texture.width / this._columns
    const height = texture.height / this._rows
    const x = (this.index % this._columns) * width
    const y = Math.floor(this.index / this._columns) * height
    return { x, y, width, height }
  }

  protected override pictureChanged(): void {
    this._playback.count = this._columns * this._rows
    super.pictureChanged()
  }

  private readonly _advance = (): void => {
    const before = this.index
    this._playback.advance()
    if (this.index !== before) this.redraw()
  }
}
