import { extensions, FilterPipe, FilterSystem, Ticker, WebGLRenderer } from 'pixi.js'
import { placeIn, stageHeight, widthFor } from './fit.ts'
import { listenToKeys } from './input/keys.ts'
import { listenToPointers } from './input/pointers.ts'
import { refreshPictures } from './node/bitmap.ts'
import { hasChanges, revisit } from './node/changes.ts'
import { applyDrawingOrders } from './node/drawingOrder.ts'
import type { Point } from './node/geometry.ts'
import { Sprite } from './node/sprite.ts'
import './node/stillGroups.ts'
import { Pace } from './pace.ts'
import { gatherBundles } from './picture/bundle.ts'
import { startUploads } from './picture/uploads.ts'
import { Stats } from './stats.ts'
import { Surround } from './surround.ts'
import { loseCells } from './text/cell.ts'
import { timers } from './timers.ts'

export interface StageOptions {
  background: string
  /** What the stage fills; without one the whole page. */
  parent?: HTMLElement
  /** Shows frame statistics in the corner. */
  stats?: boolean
  /** Share of the screen's sharpness, to spare slow machines; above 0, up to 1. */
  renderScale?: number
}

/** Screens finer than this per unit gain nothing that a child's eye could see. */
const finestResolution = 2

// Colour filters and image masks need these; the renderer's core comes without them.
extensions.add(FilterSystem, FilterPipe)
// The renderer tidies up by this clock, which would else ask for frames of its own.
Ticker.system.autoStart = false

/** The root of all nodes: always 1080 units high and as wide as the window's shape makes it, or has made it. */
class Stage extends Sprite {
  readonly designWidth = 1920
  /** The screen's size in its own pixels. */
  deviceWidth = 0
  deviceHeight = 0
  /** Screen pixels per unit: texts drawn at this sharpness fit the pixels. */
  resolution = 1
  /** Where the pointer was last. */
  mouseX = 0
  mouseY = 0
  private readonly canvas = document.createElement('canvas')
  private readonly surround = new Surround(this.canvas)
  private renderer: WebGLRenderer | undefined
  private parentElement: HTMLElement | undefined
  private stats: Stats | undefined
  private renderScale = 1
  private outdated = true
  private lost = false
  private _keepsShape = false

  constructor() {
    super()
    this.display.isRenderGroup = true
    this.name = 'stage'
    this.mouseEnabled = true
    this.width = this.designWidth
    this.height = stageHeight
  }

  override get onStage(): boolean {
    return true
  }

  get background(): string {
    return this.renderer?.background.color.toHex() ?? ''
  }

  set background(value: string) {
    if (this.renderer) this.renderer.background.color = value
    this.outdated = true
  }

  /**
   * Whatever the window does, the stage stays as wide as it is and is scaled to fit. For screens that place their
   * nodes once: a phone may be turned and a window divided while a question runs.
   */
  get keepsShape(): boolean {
    return this._keepsShape
  }

  set keepsShape(value: boolean) {
    const isFreed = this._keepsShape && !value
    this._keepsShape = value
    if (isFreed) this.fit()
  }

  get cursor(): string {
    return this.canvas.style.cursor
  }

  set cursor(value: string) {
    this.canvas.style.cursor = value
  }

  /** Where a point of the stage lies in the page's window, in its pixels. */
  toPage({ x, y }: Point): Point {
    const page = this.canvas.getBoundingClientRect()
    return { x: page.left + (x * page.width) / this.width, y: page.top + (y * page.height) / this.height }
  }

  async start({ background, parent, stats = false, renderScale = 1 }: StageOptions): Promise<void> {
    if (this.renderer) throw new Error('The stage has been started already')
    this.parentElement = parent
    this.renderScale = renderScale
    this.fit()
    const renderer = new WebGLRenderer()
    await renderer.init({
      canvas: this.canvas,
      background,
      antialias: true,
      skipExtensionImports: true,
      // In its size from the first: a canvas that changes it keeps the page waiting for the graphics card once more.
      width: this.width,
      height: stageHeight,
      resolution: this.resolution,
    })
    this.renderer = renderer
    this.fit()
    // No gap under the canvas, no page scrolling or long-press menu over it.
    Object.assign(this.canvas.style, {
      display: 'block',
      visibility: 'hidden',
      position: 'relative',
      touchAction: 'none',
      userSelect: 'none',
      // Safari's name for it.
      webkitUserSelect: 'none',
    })
    const host = parent ?? document.body
    host.append(this.canvas)
    // Phones take the graphics card away from pages in the background.
    this.canvas.addEventListener('webglcontextrestored', () => {
      // Else the renderer takes some pictures for still bound, and they show as black boxes.
      renderer.texture.resetState()
      loseCells()
      revisit(this.display.renderGroup)
      this.outdated = this.lost = true
    })
    addEventListener('resize', () => this.fit())
    document.addEventListener('visibilitychange', () => this.event(document.hidden ? 'hidden' : 'shown'))
    listenToPointers(this.canvas, this)
    listenToKeys(this)
    this.showStats(stats)
    startUploads(renderer)
    this.run(renderer)
  }

  /** Frame statistics in the corner. */
  showStats(isShown: boolean): void {
    this.stats?.remove()
    this.stats = isShown ? new Stats(this.parentElement ?? document.body) : undefined
  }

  private run(renderer: WebGLRenderer): void {
    const pace = new Pace()
    let isEmpty = true
    const frame = (now: number): void => {
      requestAnimationFrame(frame)
      if (!pace.due(now)) return
      const begin = performance.now()
      timers.tick(now)
      // Until the first screen the page's own ground shows, and the page has better things to do.
      if (isEmpty && this.children.length === 0) return
      if (isEmpty) this.canvas.style.visibility = ''
      isEmpty = false
      applyDrawingOrders()
      gatherBundles()
      refreshPictures(this.display.renderGroup, renderer.resolution, this.lost)
      // A still screen keeps its picture and spares the battery.
      const hasChanged = this.outdated || hasChanges(this.display.renderGroup)
      const isLookedAt = this.surround.isDue(now, hasChanged)
      if (hasChanged || isLookedAt) renderer.render(this.display)
      if (isLookedAt) this.surround.look(now)
      this.outdated = this.lost = false
      Ticker.system.update(now)
      this.stats?.frame(now, performance.now() - begin)
    }
    requestAnimationFrame(frame)
  }

  private fit(): void {
    const { parentElement: parent, renderer } = this
    const wide = parent ? parent.clientWidth : innerWidth
    const high = parent ? parent.clientHeight : innerHeight
    // A page in a hidden frame has no size yet.
    if (wide === 0 || high === 0) return
    const hasShape = this.keepsShape && this.deviceWidth > 0
    this.deviceWidth = Math.round(wide * devicePixelRatio)
    this.deviceHeight = Math.round(high * devicePixelRatio)
    if (!hasShape) this.width = widthFor(wide, high)
    const place = placeIn({ width: this.deviceWidth, height: this.deviceHeight }, this.width)
    this.resolution = Math.min(finestResolution, place.height / stageHeight) * this.renderScale
    renderer?.resize(this.width, stageHeight, this.resolution)
    const pixels = (length: number) => `${length / devicePixelRatio}px`
    Object.assign(this.canvas.style, {
      left: pixels(place.x),
      top: pixels(place.y),
      width: pixels(place.width),
      height: pixels(place.height),
    })
    this.surround.fit(place)
    this.outdated = true
    this.event('resize')
  }
}

export const stage = new Stage()

/** Starts drawing; the stage has its size when this is done. */
export function startStage(options: StageOptions): Promise<void> {
  return stage.start(options)
}
