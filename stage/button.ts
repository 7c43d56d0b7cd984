import type { Texture } from 'pixi.js'
import { type ColorFilter, grey } from './filters.ts'
import type { Rect } from './node/geometry.ts'
import type { PointerInfo } from './node/nodeEvents.ts'
import { Skinned } from './picture/skinned.ts'
import { Lettering } from './text/lettering.ts'
import { styled } from './text/styled.ts'

/** What the pointer does to the button after each of its events. */
const touches = { mouseover: 'over', mousedown: 'pressed', mouseup: 'over', mouseout: 'none' } as const

abstract class Key extends Skinned {
  readonly lettering = new Lettering(this)
  private _states = 1
  private _chosen = false
  private _greyed = false
  private _locked = false
  private _colors: readonly string[] = ['#000000']
  private _ownFilters: readonly ColorFilter[] = []
  private _touch: (typeof touches)[keyof typeof touches] = 'none'

  constructor() {
    super()
    this.lay(this.lettering, 'drawing')
    this.lettering.restyle('align', 'center')
    this.lettering.restyle('valign', 'middle')
    this.on('mouseover', this, this.touched)
    this.on('mousedown', this, this.touched)
    this.on('mouseup', this, this.touched)
    this.on('mouseout', this, this.touched)
  }

  get label(): string {
    return this.lettering.text
  }

  set label(value: string) {
    this.lettering.text = value
  }

  /** Rows of the picture, one below the other: 2 are normal and pressed, 3 have "pointed at" between them. */
  get stateNum(): number {
    return this._states
  }

  set stateNum(value: number) {
    this._states = value
    this.pictureChanged()
  }

  /** Up to four colours parted by commas: normal, pointed at, pressed or selected, disabled. */
  get labelColors(): string {
    return this._colors.join()
  }

  set labelColors(value: string) {
    this._colors = value.split(',')
    this.refresh()
  }

  /** Looks pressed until the page takes it back; taps don't change it. */
  get selected(): boolean {
    return this._chosen
  }

  set selected(value: boolean) {
    this._chosen = value
    this.refresh()
  }

  /** Looks grey and still takes presses. */
  get gray(): boolean {
    return this._greyed
  }

  set gray(value: boolean) {
    this._greyed = value
    this.tone()
  }

  /** Looks grey and takes no presses. */
  get disabled(): boolean {
    return this._locked
  }

  set disabled(value: boolean) {
    this._locked = value
    this._touch = 'none'
    this.tone()
    this.refresh()
  }

  /** The page's own; the grey look comes on top of them. */
  override get filters(): readonly ColorFilter[] {
    return this._ownFilters
  }

  override set filters(value: readonly ColorFilter[]) {
    this._ownFilters = value
    this.tone()
  }

  override get takesPresses(): boolean {
    return super.takesPresses && !this._locked
  }

  protected override get isWorthKeeping(): boolean {
    return this.children.length > 0
  }

  protected override region(texture: Texture): Rect {
    const height = texture.height / this._states
    return { x: 0, y: this.row * height, width: texture.width, height }
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    this.lettering.redraw()
  }

  private get row(): number {
    if (this._chosen || this._touch === 'pressed') return this._states - 1
    return this._touch === 'over' && this._states === 3 ? 1 : 0
  }

  private get color(): string {
    const [normal, over = normal, down = normal, off = normal] = this._colors
    if (this._locked) return off
    if (this._chosen || this._touch === 'pressed') return down
    return this._touch === 'over' ? over : normal
  }

  private touched({ type }: PointerInfo): void {
    if (type in touches) this._touch = touches[type as keyof typeof touches]
    this.refresh()
  }

  private refresh(): void {
    this.lettering.restyle('color', this.color)
    this.redraw()
  }

  private tone(): void {
    const dull = (this._greyed || this._locked) && !this.destroyed
    super.filters = dull ? [...this._ownFilters, grey] : this._ownFilters
  }
}

/** A picture with a label that answers the pointer. */
export class Button extends styled(Key, {
  labelSize: 'fontSize',
  labelFont: 'font',
  labelBold: 'bold',
  labelAlign: 'align',
  labelPadding: 'padding',
  labelStroke: 'stroke',
  labelStrokeColor: 'strokeColor',
}) {}
