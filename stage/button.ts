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
  #states = 1
  #chosen = false
  #greyed = false
  #locked = false
  #colors: readonly string[] = ['#000000']
  #ownFilters: readonly ColorFilter[] = []
  #touch: (typeof touches)[keyof typeof touches] = 'none'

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
    return this.#states
  }

  set stateNum(value: number) {
    this.#states = value
    this.pictureChanged()
  }

  /** Up to four colours parted by commas: normal, pointed at, pressed or selected, disabled. */
  get labelColors(): string {
    return this.#colors.join()
  }

  set labelColors(value: string) {
    this.#colors = value.split(',')
    this.refresh()
  }

  /** Looks pressed until the page takes it back; taps don't change it. */
  get selected(): boolean {
    return this.#chosen
  }

  set selected(value: boolean) {
    this.#chosen = value
    this.refresh()
  }

  /** Looks grey and still takes presses. */
  get gray(): boolean {
    return this.#greyed
  }

  set gray(value: boolean) {
    this.#greyed = value
    this.tone()
  }

  /** Looks grey and takes no presses. */
  get disabled(): boolean {
    return this.#locked
  }

  set disabled(value: boolean) {
    this.#locked = value
    this.#touch = 'none'
    this.tone()
    this.refresh()
  }

  /** The page's own; the grey look comes on top of them. */
  override get filters(): readonly ColorFilter[] {
    return this.#ownFilters
  }

  override set filters(value: readonly ColorFilter[]) {
    this.#ownFilters = value
    this.tone()
  }

  override get takesPresses(): boolean {
    return super.takesPresses && !this.#locked
  }

  protected override region(texture: Texture): Rect {
    const height = texture.height / this.#states
    return { x: 0, y: this.row * height, width: texture.width, height }
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    this.lettering.redraw()
  }

  private get row(): number {
    if (this.#chosen || this.#touch === 'pressed') return this.#states - 1
    return this.#touch === 'over' && this.#states === 3 ? 1 : 0
  }

  private get color(): string {
    const [normal, over = normal, down = normal, off = normal] = this.#colors
    if (this.#locked) return off
    if (this.#chosen || this.#touch === 'pressed') return down
    return this.#touch === 'over' ? over : normal
  }

  private touched({ type }: PointerInfo): void {
    if (type in touches) this.#touch = touches[type as keyof typeof touches]
    this.refresh()
  }

  private refresh(): void {
    this.lettering.restyle('color', this.color)
    this.redraw()
  }

  private tone(): void {
    const dull = (this.#greyed || this.#locked) && !this.destroyed
    super.filters = dull ? [...this.#ownFilters, grey] : this.#ownFilters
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
