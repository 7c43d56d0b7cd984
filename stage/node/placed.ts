import { Container } from 'pixi.js'
import { Dispatcher } from '../events.ts'
import { fineness, revisit } from './changes.ts'
import { farEdge } from './geometry.ts'
import type { NodeEvents } from './nodeEvents.ts'
import { stretched, type TiedSide, type Ties, tie, tiedPlace } from './ties.ts'

const toRadians = Math.PI / 180

/** How far a node's children reach, and which of them reach furthest. */
interface Extent {
  x: number
  y: number
  outermostX: Placed | undefined
  outermostY: Placed | undefined
}

/** What a node has of place, size, turn and ties to its parent's edges. */
export abstract class Placed extends Dispatcher<NodeEvents> {
  display: Container
  #wide: number | undefined
  #high: number | undefined
  #anchorShareX: number | undefined
  #anchorShareY: number | undefined
  #tiesX: Ties | undefined
  #tiesY: Ties | undefined
  /** Something hangs on the node's size: an anchor, a tie of its own or of a child. */
  #sizeMatters = false
  #fitting = false
  /** Unset after a change, until someone asks. */
  #extent: Extent | undefined
  #degrees = 0
  #leanX = 0
  #leanY = 0

  abstract get parent(): Placed | undefined
  abstract get children(): readonly Placed[]
  abstract get mask(): Placed | undefined
  abstract get destroyed(): boolean

  constructor() {
    super()
    this.display = this.createDisplay()
  }

  // Hooks for nodes with content of their own

  /** Runs before the subclass's own fields are set. */
  protected createDisplay(): Container {
    return new Container()
  }

  /** The width without a set one: here that of the children. */
  protected ownWidth(): number {
    return this.#measured().x
  }

  protected ownHeight(): number {
    return this.#measured().y
  }

  /** Whether a width or height of 0 means "not set", given the other one. */
  protected zeroIsUnset(other: number | undefined): boolean {
    return other === 0
  }

  /** Stretch the node's own drawables to `width` and `height` here. */
  protected sizeChanged(): void {}

  /** To be called by nodes whose drawables take the size of the children too. */
  protected followSize(): void {
    this.#sizeMatters = true
  }

  /** To be called when the content took another size. */
  contentChanged(): void {
    if (this.#wide === undefined || this.#high === undefined || this.#wide === 0 || this.#high === 0)
      this.refit()
  }

  // Place

  get x(): number {
    return this.display.x
  }

  set x(value: number) {
    this.#tiesX = undefined
    this.display.x = value
    this.#moved()
  }

  get y(): number {
    return this.display.y
  }

  set y(value: number) {
    this.#tiesY = undefined
    this.display.y = value
    this.#moved()
  }

  // Size: the one set, else that of the content; NaN takes a set size back

  get width(): number {
    const wide = this.#wide
    return wide === undefined || (wide === 0 && this.zeroIsUnset(this.#high)) ? this.ownWidth() : wide
  }

  set width(value: number) {
    if (this.#wide === value) return
    this.#wide = Number.isNaN(value) ? undefined : value
    this.refit()
  }

  get height(): number {
    const high = this.#high
    return high === undefined || (high === 0 && this.zeroIsUnset(this.#wide)) ? this.ownHeight() : high
  }

  set height(value: number) {
    if (this.#high === value) return
    this.#high = Number.isNaN(value) ? undefined : value
    this.refit()
  }

  /** The size as drawn in the parent, scale included. */
  get displayWidth(): number {
    return this.width * Math.abs(this.scaleX)
  }

  get displayHeight(): number {
    return this.height * Math.abs(this.scaleY)
  }

  /** Whether both lengths are set, so that the node has an area even when it's empty. */
  get sized(): boolean {
    return (
      this.#wide !== undefined &&
      this.#high !== undefined &&
      !(this.#wide === 0 && this.zeroIsUnset(this.#high))
    )
  }

  // Scale and turn; angles in degrees, clockwise

  get scaleX(): number {
    return this.display.scale.x
  }

  set scaleX(value: number) {
    const { display } = this
    const before = Math.abs(display.scale.x)
    display.scale.x = value
    // Texts on the node would stay as soft as they were painted.
    if (fineness(Math.abs(value)) !== fineness(before))
      revisit(display.renderGroup ?? display.parentRenderGroup)
    this.#reshaped()
  }

  get scaleY(): number {
    return this.display.scale.y
  }

  set scaleY(value: number) {
    this.display.scale.y = value
    this.#reshaped()
  }

  get rotation(): number {
    return this.#degrees
  }

  set rotation(value: number) {
    this.#degrees = value
    this.display.rotation = value * toRadians
  }

  get skewX(): number {
    return this.#leanX
  }

  set skewX(value: number) {
    this.#leanX = value
    this.display.skew.x = value * toRadians
  }

  get skewY(): number {
    return this.#leanY
  }

  set skewY(value: number) {
    this.#leanY = value
    this.display.skew.y = value * toRadians
  }

  // The point that `x` and `y` place: in units, or as a share that follows the size

  get pivotX(): number {
    return this.display.pivot.x
  }

  set pivotX(value: number) {
    this.#anchorShareX = undefined
    this.display.pivot.x = value
    this.#reshaped()
  }

  get pivotY(): number {
    return this.display.pivot.y
  }

  set pivotY(value: number) {
    this.#anchorShareY = undefined
    this.display.pivot.y = value
    this.#reshaped()
  }

  get anchorX(): number {
    return this.#anchorShareX ?? 0
  }

  set anchorX(value: number) {
    this.#anchorShareX = value
    this.#sizeMatters = true
    this.refit()
  }

  get anchorY(): number {
    return this.#anchorShareY ?? 0
  }

  set anchorY(value: number) {
    this.#anchorShareY = value
    this.#sizeMatters = true
    this.refit()
  }

  // Ties to the parent's edges; the last write wins on each axis

  get left(): number | undefined {
    return this.#tiesX?.start
  }

  set left(value: number | undefined) {
    this.#tieX('start', value)
  }

  get right(): number | undefined {
    return this.#tiesX?.end
  }

  set right(value: number | undefined) {
    this.#tieX('end', value)
  }

  get centerX(): number | undefined {
    return this.#tiesX?.centre
  }

  set centerX(value: number | undefined) {
    this.#tieX('centre', value)
  }

  get top(): number | undefined {
    return this.#tiesY?.start
  }

  set top(value: number | undefined) {
    this.#tieY('start', value)
  }

  get bottom(): number | undefined {
    return this.#tiesY?.end
  }

  set bottom(value: number | undefined) {
    this.#tieY('end', value)
  }

  get centerY(): number | undefined {
    return this.#tiesY?.centre
  }

  set centerY(value: number | undefined) {
    this.#tieY('centre', value)
  }

  /** To be called when a child moved, took another size, came or went. */
  protected childMoved(child: Placed): void {
    if (this.#holds(child)) return
    this.#extent = undefined
    if (this.#sizeMatters) this.contentChanged()
    else if (!this.sized) this.#moved()
  }

  /** To be called after the node joined a parent. */
  protected joined(): void {
    this.#follow()
    this.#moved()
  }

  /** Brings all that hangs on the size in line with it. */
  protected refit(): void {
    if (this.#fitting || this.destroyed) return
    this.#fitting = true
    this.#stretch()
    this.sizeChanged()
    this.#settle()
    if (this.#sizeMatters) {
      for (const child of this.children) child.#follow()
      const { mask } = this
      if (mask) mask.#follow()
    }
    this.#fitting = false
    this.#moved()
  }

  /** Takes the place that the ties give. */
  #follow(): void {
    if (this.#tiesX || this.#tiesY) this.refit()
  }

  #moved(): void {
    this.parent?.childMoved(this)
  }

  #reshaped(): void {
    if (this.#tiesX || this.#tiesY) this.refit()
    else this.#moved()
  }

  #tieX(side: TiedSide, value: number | undefined): void {
    this.#tiesX = tie(this.#tiesX, side, value)
    this.#tied()
  }

  #tieY(side: TiedSide, value: number | undefined): void {
    this.#tiesY = tie(this.#tiesY, side, value)
    this.#tied()
  }

  #tied(): void {
    this.#sizeMatters = true
    this.refit()
  }

  #stretch(): void {
    const { parent } = this
    const tiesX = this.#tiesX
    const tiesY = this.#tiesY
    if (!parent) return
    if (tiesX || tiesY) parent.#sizeMatters = true
    const drawnWidth = tiesX && stretched(tiesX, parent.width)
    const drawnHeight = tiesY && stretched(tiesY, parent.height)
    if (drawnWidth !== undefined && this.scaleX !== 0) this.#wide = drawnWidth / Math.abs(this.scaleX)
    if (drawnHeight !== undefined && this.scaleY !== 0) this.#high = drawnHeight / Math.abs(this.scaleY)
  }

  #settle(): void {
    const { display, parent } = this
    if (this.#anchorShareX !== undefined) display.pivot.x = this.#anchorShareX * this.width
    if (this.#anchorShareY !== undefined) display.pivot.y = this.#anchorShareY * this.height
    if (!parent) return
    if (this.#tiesX) display.x = tiedPlace(this.#tiesX, parent.width, this.width, this.scaleX, this.pivotX)
    if (this.#tiesY) display.y = tiedPlace(this.#tiesY, parent.height, this.height, this.scaleY, this.pivotY)
  }

  #measured(): Extent {
    if (this.#extent) return this.#extent
    const extent: Extent = { x: 0, y: 0, outermostX: undefined, outermostY: undefined }
    for (const child of this.children) {
      if (!child.display.visible) continue
      const x = child.#reachX()
      const y = child.#reachY()
      if (x > extent.x) extent.outermostX = child
      if (y > extent.y) extent.outermostY = child
      extent.x = Math.max(x, extent.x)
      extent.y = Math.max(y, extent.y)
    }
    this.#extent = extent
    return extent
  }

  /** Whether the extent is still the same, whatever the child did. */
  #holds(child: Placed): boolean {
    const extent = this.#extent
    if (!extent || child === extent.outermostX || child === extent.outermostY) return false
    return child.#reachX() <= extent.x && child.#reachY() <= extent.y
  }

  /** How far the node reaches in its parent. A tied one follows the parent and counts with its length only. */
  #reachX(): number {
    if (this.#tiesX) return (this.#tiesX.start ?? 0) + this.displayWidth
    return this.x + farEdge(this.scaleX, this.width, this.pivotX)
  }

  #reachY(): number {
    if (this.#tiesY) return (this.#tiesY.start ?? 0) + this.displayHeight
    return this.y + farEdge(this.scaleY, this.height, this.pivotY)
  }
}
