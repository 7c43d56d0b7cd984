import { Container } from 'pixi.js'
import { Dispatcher } from '../events.ts'
import { fineness, revisitUnder } from './changes.ts'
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

/**
 * What a node has of place, size, turn and ties to its parent's edges.
 * An underscore keeps a node's private names clear of the pages' own. They aren't `#` names, since the build for older
 * browsers turns each of those into a table to look up in. Unset fields start as `undefined`, so that all nodes of a
 * class keep one shape for the engine.
 */
export abstract class Placed extends Dispatcher<NodeEvents> {
  display: Container
  private _wide: number | undefined = undefined
  private _high: number | undefined = undefined
  private _anchorShareX: number | undefined = undefined
  private _anchorShareY: number | undefined = undefined
  private _tiesX: Ties | undefined = undefined
  private _tiesY: Ties | undefined = undefined
  /** Something hangs on the node's size: an anchor, a tie of its own or of a child. */
  private _sizeMatters = false
  private _fitting = false
  /** Unset after a change, until someone asks. */
  private _extent: Extent | undefined = undefined
  private _degrees = 0
  private _leanX = 0
  private _leanY = 0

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
    return this._measured().x
  }

  protected ownHeight(): number {
    return this._measured().y
  }

  /** Whether a width or height of 0 means "not set", given the other one. */
  protected zeroIsUnset(other: number | undefined): boolean {
    return other === 0
  }

  /** Stretch the node's own drawables to `width` and `height` here. */
  protected sizeChanged(): void {}

  /** To be called by nodes whose drawables take the size of the children too. */
  protected followSize(): void {
    this._sizeMatters = true
  }

  /** To be called when the content took another size. */
  contentChanged(): void {
    if (this._wide === undefined || this._high === undefined || this._wide === 0 || this._high === 0)
      this.refit()
  }

  // Place

  get x(): number {
    return this.display.x
  }

  set x(value: number) {
    if (!this._tiesX && value === this.display.x) return
    this._tiesX = undefined
    this.display.x = value
    this._moved()
  }

  get y(): number {
    return this.display.y
  }

  set y(value: number) {
    if (!this._tiesY && value === this.display.y) return
    this._tiesY = undefined
    this.display.y = value
    this._moved()
  }

  /** Both at once, for what moves in every frame. */
  placeAt(x: number, y: number): void {
    this._tiesX = this._tiesY = undefined
    this.display.position.set(x, y)
    this._moved()
  }

  // Size: the one set, else that of the content; NaN takes a set size back

  get width(): number {
    const wide = this._wide
    return wide === undefined || (wide === 0 && this.zeroIsUnset(this._high)) ? this.ownWidth() : wide
  }

  set width(value: number) {
    if (this._wide === value) return
    this._wide = Number.isNaN(value) ? undefined : value
    this.refit()
  }

  get height(): number {
    const high = this._high
    return high === undefined || (high === 0 && this.zeroIsUnset(this._wide)) ? this.ownHeight() : high
  }

  set height(value: number) {
    if (this._high === value) return
    this._high = Number.isNaN(value) ? undefined : value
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
      this._wide !== undefined &&
      this._high !== undefined &&
      !(this._wide === 0 && this.zeroIsUnset(this._high))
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
    if (fineness(Math.abs(value)) !== fineness(before)) revisitUnder(display)
    this._reshaped()
  }

  get scaleY(): number {
    return this.display.scale.y
  }

  set scaleY(value: number) {
    this.display.scale.y = value
    this._reshaped()
  }

  get rotation(): number {
    return this._degrees
  }

  set rotation(value: number) {
    this._degrees = value
    this.display.rotation = value * toRadians
  }

  get skewX(): number {
    return this._leanX
  }

  set skewX(value: number) {
    this._leanX = value
    this.display.skew.x = value * toRadians
  }

  get skewY(): number {
    return this._leanY
  }

  set skewY(value: number) {
    this._leanY = value
    this.display.skew.y = value * toRadians
  }

  // The point that `x` and `y` place: in units, or as a share that follows the size

  get pivotX(): number {
    return this.display.pivot.x
  }

  set pivotX(value: number) {
    this._anchorShareX = undefined
    this.display.pivot.x = value
    this._reshaped()
  }

  get pivotY(): number {
    return this.display.pivot.y
  }

  set pivotY(value: number) {
    this._anchorShareY = undefined
    this.display.pivot.y = value
    this._reshaped()
  }

  get anchorX(): number {
    return this._anchorShareX ?? 0
  }

  set anchorX(value: number) {
    this._anchorShareX = value
    this._sizeMatters = true
    this.refit()
  }

  get anchorY(): number {
    return this._anchorShareY ?? 0
  }

  set anchorY(value: number) {
    this._anchorShareY = value
    this._sizeMatters = true
    this.refit()
  }

  // Ties to the parent's edges; the last write wins on each axis

  get left(): number | undefined {
    return this._tiesX?.start
  }

  set left(value: number | undefined) {
    this._tieX('start', value)
  }

  get right(): number | undefined {
    return this._tiesX?.end
  }

  set right(value: number | undefined) {
    this._tieX('end', value)
  }

  get centerX(): number | undefined {
    return this._tiesX?.centre
  }

  set centerX(value: number | undefined) {
    this._tieX('centre', value)
  }

  get top(): number | undefined {
    return this._tiesY?.start
  }

  set top(value: number | undefined) {
    this._tieY('start', value)
  }

  get bottom(): number | undefined {
    return this._tiesY?.end
  }

  set bottom(value: number | undefined) {
    this._tieY('end', value)
  }

  get centerY(): number | undefined {
    return this._tiesY?.centre
  }

  set centerY(value: number | undefined) {
    this._tieY('centre', value)
  }

  /** To be called when a child moved, took another size, came or went. */
  protected childMoved(child: Placed): void {
    if (this._holds(child)) return
    this._extent = undefined
    if (this._sizeMatters) this.contentChanged()
    else if (!this.sized) this._moved()
  }

  /** To be called after the node joined a parent. */
  protected joined(): void {
    this._follow()
    this._moved()
  }

  /** Brings all that hangs on the size in line with it. */
  protected refit(): void {
    if (this._fitting || this.destroyed) return
    this._fitting = true
    this._stretch()
    this.sizeChanged()
    this._settle()
    if (this._sizeMatters) {
      for (const child of this.children) child._follow()
      const { mask } = this
      if (mask) mask._follow()
    }
    this._fitting = false
    this._moved()
  }

  /** Takes the place that the ties give. */
  private _follow(): void {
    if (this._tiesX || this._tiesY) this.refit()
  }

  private _moved(): void {
    this.parent?.childMoved(this)
  }

  private _reshaped(): void {
    if (this._tiesX || this._tiesY) this.refit()
    else this._moved()
  }

  private _tieX(side: TiedSide, value: number | undefined): void {
    this._tiesX = tie(this._tiesX, side, value)
    this._tied()
  }

  private _tieY(side: TiedSide, value: number | undefined): void {
    this._tiesY = tie(this._tiesY, side, value)
    this._tied()
  }

  private _tied(): void {
    this._sizeMatters = true
    this.refit()
  }

  private _stretch(): void {
    const { parent } = this
    const tiesX = this._tiesX
    const tiesY = this._tiesY
    if (!parent) return
    if (tiesX || tiesY) parent._sizeMatters = true
    const drawnWidth = tiesX && stretched(tiesX, parent.width)
    const drawnHeight = tiesY && stretched(tiesY, parent.height)
    if (drawnWidth !== undefined && this.scaleX !== 0) this._wide = drawnWidth / Math.abs(this.scaleX)
    if (drawnHeight !== undefined && this.scaleY !== 0) this._high = drawnHeight / Math.abs(this.scaleY)
  }

  private _settle(): void {
    const { display, parent } = this
    if (this._anchorShareX !== undefined) display.pivot.x = this._anchorShareX * this.width
    if (this._anchorShareY !== undefined) display.pivot.y = this._anchorShareY * this.height
    if (!parent) return
    if (this._tiesX) display.x = tiedPlace(this._tiesX, parent.width, this.width, this.scaleX, this.pivotX)
    if (this._tiesY) display.y = tiedPlace(this._tiesY, parent.height, this.height, this.scaleY, this.pivotY)
  }

  private _measured(): Extent {
    if (this._extent) return this._extent
    const extent: Extent = { x: 0, y: 0, outermostX: undefined, outermostY: undefined }
    for (const child of this.children) {
      if (!child.display.visible) continue
      const x = child._reachX()
      const y = child._reachY()
      if (x > extent.x) extent.outermostX = child
      if (y > extent.y) extent.outermostY = child
      extent.x = Math.max(x, extent.x)
      extent.y = Math.max(y, extent.y)
    }
    this._extent = extent
    return extent
  }

  /** Whether the extent is still the same, whatever the child did. */
  private _holds(child: Placed): boolean {
    const extent = this._extent
    if (!extent || child === extent.outermostX || child === extent.outermostY) return false
    return child._reachX() <= extent.x && child._reachY() <= extent.y
  }

  /** How far the node reaches in its parent. A tied one follows the parent and counts with its length only. */
  private _reachX(): number {
    if (this._tiesX) return (this._tiesX.start ?? 0) + this.displayWidth
    return this.x + farEdge(this.scaleX, this.width, this.pivotX)
  }

  private _reachY(): number {
    if (this._tiesY) return (this._tiesY.start ?? 0) + this.displayHeight
    return this.y + farEdge(this.scaleY, this.height, this.pivotY)
  }
}
