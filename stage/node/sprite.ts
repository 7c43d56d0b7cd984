import { Container } from 'pixi.js'
import type { Registration } from '../events.ts'
import { applyFilters, type ColorFilter } from '../filters.ts'
import { startDrag, stopDrag } from '../input/drag.ts'
import { Drawing } from '../shapes.ts'
import { timers } from '../timers.ts'
import { tweens } from '../tweens.ts'
import { Backdrop } from './backdrop.ts'
import { type CacheKind, keepPicture } from './bitmap.ts'
import { boundsInParent } from './bounds.ts'
import { DrawingOrder, type Turn } from './drawingOrder.ts'
import type { Point, Rect } from './geometry.ts'
import { Mask } from './mask.ts'
import { isPointerEvent } from './nodeEvents.ts'
import { Placed } from './placed.ts'
import { type Props, writeProp } from './props.ts'

/** Where a drawable of the node's own lies; the children draw above them all. */
export type Layer = 'backdrop' | 'content' | 'drawing' | 'mask'

const layers: readonly Layer[] = ['backdrop', 'content', 'drawing', 'mask']

/**
 * The base of every node: a place in the tree and on the stage, listeners, and a container of the renderer.
 *
 * A node that shows something of its own overrides `ownWidth`, `ownHeight`, `contentBounds` and
 * `sizeChanged`, puts its drawables in with `lay`, and calls `contentChanged` when its picture or text took
 * another size. A leaf that fills screens by the hundred may be its own drawable: see `createDisplay`.
 */
export class Sprite extends Placed {
  name = ''
  /** Takes presses only where a child does. */
  mouseThrough = false
  /** Takes presses here instead of in the node's size; in the node's own units. */
  hitRect: Rect | undefined = undefined
  /** Narrows that area to the node's shape, for nodes whose rectangles overlap. */
  hitShape: ((point: Point) => boolean) | undefined = undefined
  private _above: Sprite | undefined = undefined
  private readonly _nodes: Sprite[] = []
  private _gone = false
  private _order: DrawingOrder | undefined = undefined
  /** Its place in the parent's drawing order. */
  private _turn: Turn | undefined = undefined
  private _depth = 0
  private _laid: Layer[] | undefined = undefined
  private _backdrop: Backdrop | undefined = undefined
  private _drawing: Drawing | undefined = undefined
  private _cacheKind: CacheKind = 'none'
  private _maskNode: Sprite | undefined = undefined
  private _masking: Mask | undefined = undefined
  private _colorFilters: readonly ColorFilter[] = []
  private _enabled: boolean | undefined = undefined
  private _heard = false

  /** Writes several properties, in the order given. Inside a subclass `this.set` knows those of every node. */
  set<Node extends Sprite>(this: Node, props: NoInfer<Props<Node>>): Node
  set(props: Props<Sprite>): this
  set(props: Record<string, unknown>): this {
    for (const name in props) writeProp(this, name, props[name])
    return this
  }

  // Tree

  get parent(): Sprite | undefined {
    return this._above
  }

  get children(): readonly Sprite[] {
    return this._nodes
  }

  get destroyed(): boolean {
    return this._gone
  }

  get onStage(): boolean {
    return this._above?.onStage ?? false
  }

  child<T extends Sprite = Sprite>(name: string): T | undefined {
    return this._nodes.find((node): node is T => node.name === name)
  }

  /** Adds at the end and so above its equals; a node that has a parent leaves it. */
  addChild<T extends Sprite>(child: T): T {
    return this.addChildAt(child, this._nodes.length)
  }

  addChildAt<T extends Sprite>(child: T, index: number): T {
    if (this._gone || child._gone) return child
    child.removeSelf()
    const at = Math.max(0, Math.min(index, this._nodes.length))
    this._nodes.splice(at, 0, child)
    child._above = this
    const { nest } = this
    nest.addChildAt(child.display, nest === this.display ? (this._laid?.length ?? 0) + at : at)
    if (this._order) child._turn = this._order.add(child, at)
    else if (child._depth !== 0) this._layered()
    if (child._heard) this._hear()
    child.joined()
    return child
  }

  removeSelf(): this {
    this._above?.removeChild(this)
    return this
  }

  removeChild(child: Sprite): void {
    if (child === this._maskNode) this._dropMask(child)
    const index = this._nodes.indexOf(child)
    if (index < 0) return
    this._nodes.splice(index, 1)
    this.nest.removeChild(child.display)
    if (child._turn) this._order?.remove(child._turn)
    child._above = child._turn = undefined
    this.childMoved(child)
  }

  removeChildren(): void {
    while (this._nodes.length > 0) this.removeChild(this._nodes[this._nodes.length - 1])
  }

  destroyChildren(): void {
    while (this._nodes.length > 0) this._nodes[this._nodes.length - 1].destroy()
  }

  /** Ends the node with all that belongs to it; what is written to it later does no harm. */
  destroy(): void {
    if (this._gone) return
    this.destroyChildren()
    this.removeSelf()
    this._gone = true
    this.offAll()
    timers.clearAll(this)
    tweens.stopAll(this)
    this._maskNode?.destroy()
    if (this._cacheKind !== 'none') this.cacheAs = 'none'
    if (this._colorFilters.length > 0) this.filters = []
    // A bare display holds nothing of the graphics card's.
    if (!this._laid && this.display.isSimple && this.display.children.length === 0) return
    this._drawing?.release()
    this.display.destroy({ children: true })
    this.display = new Container()
    this._laid = this._backdrop = this._drawing = undefined
  }

  // Look

  get alpha(): number {
    return this.display.alpha
  }

  set alpha(value: number) {
    // The renderer would show a share below 0 as nearly opaque.
    this.display.alpha = Math.max(0, Math.min(1, value))
  }

  get visible(): boolean {
    return this.display.visible
  }

  set visible(value: boolean) {
    if (value === this.display.visible) return
    this.display.visible = value
    this._above?.childMoved(this)
  }

  /** Any number; siblings draw from the lowest up, equals in child order. */
  get zOrder(): number {
    return this._depth
  }

  set zOrder(value: number) {
    if (this._depth === value) return
    this._depth = value
    if (this._turn) this._turn.depth = value
    this._above?._layered()
  }

  /** Fills the node's size; '' for none. */
  get bgColor(): string {
    return this._backdrop?.color ?? ''
  }

  set bgColor(value: string) {
    if (value === this.bgColor) return
    this._backdrop ??= this._makeBackdrop()
    this._backdrop.color = value
    this._backdrop.resize(this.width, this.height)
  }

  /** A picture that `bgColor` dyes in place of the whole size: a shaped ground, far more cheaply than a mask. */
  get bgShape(): string {
    return this._backdrop?.shape.path ?? ''
  }

  set bgShape(path: string) {
    this._backdrop ??= this._makeBackdrop()
    this._backdrop.shape.path = path
  }

  /** Vector drawing over the content and under the children. */
  get draw(): Drawing {
    this._drawing ??= new Drawing(display => this.lay(display, 'drawing'))
    return this._drawing
  }

  get cacheAs(): CacheKind {
    return this._cacheKind
  }

  /**
   * 'bitmap' draws the subtree once and again after any change in it.
   * 'normal' draws it live, but what comes and goes in it is no work for the rest of the stage.
   */
  set cacheAs(value: CacheKind) {
    this._cacheKind = value
    keepPicture(this.display, 'asked', value === 'bitmap' && this.isWorthKeeping)
    if (value === 'normal') this.display.isRenderGroup = true
  }

  get mask(): Sprite | undefined {
    return this._maskNode
  }

  /** Shows only what lies under the opaque pixels of the mask, which is placed like a child but isn't one. */
  set mask(value: Sprite | undefined) {
    if (value === this._maskNode) return
    if (this._maskNode) this._dropMask(this._maskNode)
    if (value && !this._gone) this._wearMask(value)
  }

  get filters(): readonly ColorFilter[] {
    return this._colorFilters
  }

  set filters(value: readonly ColorFilter[]) {
    this._colorFilters = value
    applyFilters(this.display, value)
  }

  /** How far scrolling has moved the children up. */
  get scrolled(): number {
    return 0
  }

  /** The only part of the node that shows, in its own units; panels clip. */
  get clip(): Rect | undefined {
    return undefined
  }

  // Measures, at once after any change

  /** What the node shows, children included, in its parent's units. */
  measuredBounds(): Rect {
    return boundsInParent(this)
  }

  /** The rectangle that the node's own picture or text covers, in its own units. */
  contentBounds(): Rect | undefined {
    return undefined
  }

  /** What the node draws itself: background, content and drawing. */
  ownBounds(): readonly (Rect | undefined)[] {
    return [this._backdrop?.bounds, this.contentBounds(), this._drawing?.bounds]
  }

  toStage(point: Point): Point {
    const outer = this.toParent(point)
    return this._above ? this._above.toStage(outer) : outer
  }

  fromStage(point: Point): Point {
    return this.fromParent(this._above ? this._above.fromStage(point) : point)
  }

  toParent(point: Point): Point {
    this.display.updateLocalTransform()
    const { x, y } = this.display.localTransform.apply(point)
    return { x, y: y - (this._above?.scrolled ?? 0) }
  }

  fromParent({ x, y }: Point): Point {
    this.display.updateLocalTransform()
    return this.display.localTransform.applyInverse({ x, y: y + (this._above?.scrolled ?? 0) })
  }

  // Input

  /**
   * False keeps presses from the whole subtree. Left alone, a node takes presses once it or a node
   * under it listens for them, so that mere decoration doesn't cover what lies below.
   */
  get mouseEnabled(): boolean {
    return this._enabled !== false
  }

  set mouseEnabled(value: boolean) {
    this._enabled = value
    if (value) this._hear()
  }

  /** The children from the lowest drawn to the topmost. */
  get drawnChildren(): readonly Sprite[] {
    return this._order?.sorted ?? this._nodes
  }

  get takesPresses(): boolean {
    return this._heard && this._enabled !== false && this.display.visible
  }

  /** The node follows the pointer until the release; `area` bounds its x and y. */
  startDrag(area?: Rect): void {
    startDrag(this, area)
  }

  stopDrag(): void {
    stopDrag(this)
  }

  // For subclasses

  /** False where drawing the node is less work than keeping a picture of it. */
  protected get isWorthKeeping(): boolean {
    return true
  }

  /** What holds the children's displays. */
  protected get nest(): Container {
    return this.display
  }

  /** Puts a drawable of the node's own under its children. */
  protected lay(drawable: Container, layer: Layer): void {
    this._laid ??= []
    const height = layers.indexOf(layer)
    let at = 0
    while (at < this._laid.length && layers.indexOf(this._laid[at]) <= height) at++
    this._laid.splice(at, 0, layer)
    this.display.addChildAt(drawable, at)
  }

  protected override sizeChanged(): void {
    this._backdrop?.resize(this.width, this.height)
  }

  protected override register(type: string, entry: Registration): this {
    if (isPointerEvent(type)) this._hear()
    return super.register(type, entry)
  }

  private _wearMask(mask: Sprite): void {
    mask.removeSelf()
    this._maskNode = mask
    mask._above = this
    this._masking = new Mask(this.display, mask.display)
    this.lay(this._masking.holder, 'mask')
    keepPicture(this.display, 'masked', true)
    mask.joined()
  }

  private _dropMask(mask: Sprite): void {
    this._masking?.remove()
    keepPicture(this.display, 'masked', false)
    this._laid?.pop()
    mask._above = undefined
    this._maskNode = undefined
  }

  private _hear(): void {
    for (let node: Sprite | undefined = this; node && !node._heard; node = node._above) node._heard = true
  }

  private _layered(): void {
    if (this._order) this._order.update()
    else {
      this._order = new DrawingOrder(this.nest)
      for (const [index, child] of this._nodes.entries()) child._turn = this._order.add(child, index)
    }
  }

  private _makeBackdrop(): Backdrop {
    const backdrop = new Backdrop()
    this.lay(backdrop.display, 'backdrop')
    this.followSize()
    return backdrop
  }
}
