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
import { DrawingOrder } from './drawingOrder.ts'
import type { Point, Rect } from './geometry.ts'
import { Mask } from './mask.ts'
import { isPointerEvent } from './nodeEvents.ts'
import { Placed } from './placed.ts'
import type { Props } from './props.ts'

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
  hitRect: Rect | undefined
  /** Narrows that area to the node's shape, for nodes whose rectangles overlap. */
  hitShape: ((point: Point) => boolean) | undefined
  /** Index among the siblings, kept by their drawing order. */
  siblingIndex = 0
  #above: Sprite | undefined
  readonly #nodes: Sprite[] = []
  #gone = false
  #order: DrawingOrder | undefined
  #depth = 0
  #laid: Layer[] | undefined
  #backdrop: Backdrop | undefined
  #drawing: Drawing | undefined
  #cacheKind: CacheKind = 'none'
  #maskNode: Sprite | undefined
  #masking: Mask | undefined
  #colorFilters: readonly ColorFilter[] = []
  #enabled: boolean | undefined
  #heard = false

  /** Writes several properties, in the order given. Inside a subclass `this.set` knows those of every node. */
  set<Node extends Sprite>(this: Node, props: NoInfer<Props<Node>>): Node
  set(props: Props<Sprite>): this
  set(props: object): this {
    return Object.assign(this, props)
  }

  // Tree

  get parent(): Sprite | undefined {
    return this.#above
  }

  get children(): readonly Sprite[] {
    return this.#nodes
  }

  get destroyed(): boolean {
    return this.#gone
  }

  get onStage(): boolean {
    return this.#above?.onStage ?? false
  }

  child<T extends Sprite = Sprite>(name: string): T | undefined {
    return this.#nodes.find((node): node is T => node.name === name)
  }

  /** Adds at the end and so above its equals; a node that has a parent leaves it. */
  addChild<T extends Sprite>(child: T): T {
    return this.addChildAt(child, this.#nodes.length)
  }

  addChildAt<T extends Sprite>(child: T, index: number): T {
    if (this.#gone || child.#gone) return child
    child.removeSelf()
    const at = Math.max(0, Math.min(index, this.#nodes.length))
    this.#nodes.splice(at, 0, child)
    child.#above = this
    const { nest } = this
    nest.addChildAt(child.display, nest === this.display ? (this.#laid?.length ?? 0) + at : at)
    if (child.#depth !== 0) this.#layered()
    this.#order?.update(true)
    if (child.#heard) this.#hear()
    child.joined()
    return child
  }

  removeSelf(): this {
    this.#above?.removeChild(this)
    return this
  }

  removeChild(child: Sprite): void {
    if (child === this.#maskNode) this.#dropMask(child)
    const index = this.#nodes.indexOf(child)
    if (index < 0) return
    this.#nodes.splice(index, 1)
    this.nest.removeChild(child.display)
    child.#above = undefined
    this.#order?.update(true)
    this.childMoved(child)
  }

  removeChildren(): void {
    while (this.#nodes.length > 0) this.removeChild(this.#nodes[this.#nodes.length - 1])
  }

  destroyChildren(): void {
    while (this.#nodes.length > 0) this.#nodes[this.#nodes.length - 1].destroy()
  }

  /** Ends the node with all that belongs to it; what is written to it later does no harm. */
  destroy(): void {
    if (this.#gone) return
    this.destroyChildren()
    this.removeSelf()
    this.#gone = true
    this.offAll()
    timers.clearAll(this)
    tweens.stopAll(this)
    this.#maskNode?.destroy()
    this.cacheAs = 'none'
    this.filters = []
    // Drawings keep their shapes unless told to let go of them.
    this.display.destroy({ children: true, context: true })
    this.display = new Container()
    this.#laid = this.#backdrop = this.#drawing = undefined
  }

  // Look

  get alpha(): number {
    return this.display.alpha
  }

  set alpha(value: number) {
    this.display.alpha = Math.min(1, value)
  }

  get visible(): boolean {
    return this.display.visible
  }

  set visible(value: boolean) {
    if (value === this.display.visible) return
    this.display.visible = value
    this.#above?.childMoved(this)
  }

  /** Any number; siblings draw from the lowest up, equals in child order. */
  get zOrder(): number {
    return this.#depth
  }

  set zOrder(value: number) {
    if (this.#depth === value) return
    this.#depth = value
    if (this.#above) this.#above.#layered()
  }

  /** Fills the node's size; '' for none. */
  get bgColor(): string {
    return this.#backdrop?.color ?? ''
  }

  set bgColor(value: string) {
    if (value === this.bgColor) return
    this.#backdrop ??= this.#makeBackdrop()
    this.#backdrop.color = value
    this.#backdrop.resize(this.width, this.height)
  }

  /** Vector drawing over the content and under the children. */
  get draw(): Drawing {
    this.#drawing ??= new Drawing(display => this.lay(display, 'drawing'))
    return this.#drawing
  }

  get cacheAs(): CacheKind {
    return this.#cacheKind
  }

  /** 'bitmap' draws the subtree once and again after any change in it. */
  set cacheAs(value: CacheKind) {
    this.#cacheKind = value
    keepPicture(this.display, 'asked', value === 'bitmap')
  }

  get mask(): Sprite | undefined {
    return this.#maskNode
  }

  /** Shows only what lies under the opaque pixels of the mask, which is placed like a child but isn't one. */
  set mask(value: Sprite | undefined) {
    if (value === this.#maskNode) return
    if (this.#maskNode) this.#dropMask(this.#maskNode)
    if (value && !this.#gone) this.#wearMask(value)
  }

  get filters(): readonly ColorFilter[] {
    return this.#colorFilters
  }

  set filters(value: readonly ColorFilter[]) {
    this.#colorFilters = value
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
  bounds(): Rect {
    return boundsInParent(this)
  }

  /** The rectangle that the node's own picture or text covers, in its own units. */
  contentBounds(): Rect | undefined {
    return undefined
  }

  /** What the node draws itself: background, content and drawing. */
  ownBounds(): readonly (Rect | undefined)[] {
    return [this.#backdrop?.bounds, this.contentBounds(), this.#drawing?.bounds]
  }

  toStage(point: Point): Point {
    const outer = this.toParent(point)
    return this.#above ? this.#above.toStage(outer) : outer
  }

  fromStage(point: Point): Point {
    return this.fromParent(this.#above ? this.#above.fromStage(point) : point)
  }

  toParent(point: Point): Point {
    this.display.updateLocalTransform()
    const { x, y } = this.display.localTransform.apply(point)
    return { x, y: y - (this.#above?.scrolled ?? 0) }
  }

  fromParent({ x, y }: Point): Point {
    this.display.updateLocalTransform()
    return this.display.localTransform.applyInverse({ x, y: y + (this.#above?.scrolled ?? 0) })
  }

  // Input

  /**
   * False keeps presses from the whole subtree. Left alone, a node takes presses once it or a node
   * under it listens for them, so that mere decoration doesn't cover what lies below.
   */
  get mouseEnabled(): boolean {
    return this.#enabled !== false
  }

  set mouseEnabled(value: boolean) {
    this.#enabled = value
    if (value) this.#hear()
  }

  /** The children from the lowest drawn to the topmost. */
  get drawnChildren(): readonly Sprite[] {
    return this.#order?.sorted ?? this.#nodes
  }

  get takesPresses(): boolean {
    return this.#heard && this.#enabled !== false && this.display.visible
  }

  /** The node follows the pointer until the release; `area` bounds its x and y. */
  startDrag(area?: Rect): void {
    startDrag(this, area)
  }

  stopDrag(): void {
    stopDrag(this)
  }

  // For subclasses

  /** What holds the children's displays. */
  protected get nest(): Container {
    return this.display
  }

  /** Puts a drawable of the node's own under its children. */
  protected lay(drawable: Container, layer: Layer): void {
    this.#laid ??= []
    const height = layers.indexOf(layer)
    let at = 0
    while (at < this.#laid.length && layers.indexOf(this.#laid[at]) <= height) at++
    this.#laid.splice(at, 0, layer)
    this.display.addChildAt(drawable, at)
  }

  protected override sizeChanged(): void {
    this.#backdrop?.resize(this.width, this.height)
  }

  protected override register(type: string, entry: Registration): this {
    if (isPointerEvent(type)) this.#hear()
    return super.register(type, entry)
  }

  #wearMask(mask: Sprite): void {
    mask.removeSelf()
    this.#maskNode = mask
    mask.#above = this
    this.#masking = new Mask(this.display, mask.display)
    this.lay(this.#masking.holder, 'mask')
    keepPicture(this.display, 'masked', true)
    mask.joined()
  }

  #dropMask(mask: Sprite): void {
    this.#masking?.remove()
    keepPicture(this.display, 'masked', false)
    this.#laid?.pop()
    mask.#above = undefined
    this.#maskNode = undefined
  }

  #hear(): void {
    for (let node: Sprite | undefined = this; node && !node.#heard; node = node.#above) node.#heard = true
  }

  #layered(): void {
    if (this.#order) this.#order.update(false)
    else this.#order = new DrawingOrder(this.#nodes, this.nest)
  }

  #makeBackdrop(): Backdrop {
    const backdrop = new Backdrop()
    this.lay(backdrop.display, 'backdrop')
    this.followSize()
    return backdrop
  }
}
