import type { Bounds, DestroyOptions, InstructionSet, Renderer, RenderLayer } from 'pixi.js'
import { finenessOf, revisit } from '../node/changes.ts'
import type { Rect } from '../node/geometry.ts'
import type { Sprite } from '../node/sprite.ts'
import type { Patch } from '../picture/cuts.ts'
import { Patches } from '../picture/patches.ts'
import { surfaceOf } from '../picture/surface.ts'
import { stage } from '../stage.ts'
import { type PlacedLine, TextBlock } from './block.ts'
import { CanvasPicture } from './canvasPicture.ts'
import { Cell } from './cell.ts'
import { type FigureSheet, figureSheet, figureTint, hasFigures } from './figureSheet.ts'
import { arrivalOf, isFigures } from './measure.ts'
import { type Pen, write } from './pen.ts'
import { fontOf, type TextStyle } from './style.ts'

/** A number that changed this often in one style is likely a clock or a score and goes on changing. */
const restless = 3
/** In pixels; a row of sums as long as several screens still fits. */
const longestCanvas = 8192
let longestTexture = 0
/** The pictures of texts that many nodes show alike, by all that makes their look. */
const originals = new Map<string, Cell>()

/**
 * The text of a node. It is painted only when the renderer comes to it, so a hidden one costs nothing;
 * numbers that keep changing are put together from ready figures instead.
 */
export class Lettering extends Patches {
  private readonly block = new TextBlock()
  private changes = 0
  /** Put together from ready figures. */
  private figures = false
  private isNumber = false
  private isCopy = false
  private outdated = false
  private redrawn = false
  private shade = '#ffffff'
  private sharpness = 0
  /** Its own; a copy has none. */
  private picture: Cell | CanvasPicture | undefined
  private shownCell: Cell | undefined

  /** The text stands in the size of `box`, which learns of every change. */
  constructor(private readonly box: Sprite) {
    super()
    this.visible = false
    // Letters painted for the screen's pixels stay crisp only on them.
    this.entry.roundPixels = 1
  }

  get text(): string {
    return this.block.text
  }

  set text(value: string) {
    if (value === this.block.text) return
    this.block.text = value
    this.changes++
    this.changed()
  }

  get style(): Readonly<TextStyle> {
    return this.block.style
  }

  restyle<K extends keyof TextStyle>(key: K, value: TextStyle[K]): void {
    if (value === this.style[key]) return
    this.block.restyle(key, value)
    if (key !== 'color' && !this.isNumber) this.changes = 0
    if (key === 'font') void arrivalOf(this.style.font)?.then(() => this.fontArrived())
    this.changed()
  }

  /** The size without a set one. */
  get naturalWidth(): number {
    return this.block.width
  }

  get naturalHeight(): number {
    return this.block.heightAt(this.box.width)
  }

  get textWidth(): number {
    return this.block.textWidthAt(this.box.width)
  }

  get textHeight(): number {
    return this.block.textHeightAt(this.box.width)
  }

  /** What the lines cover, in units of the box. */
  get area(): Rect | undefined {
    return this.text === '' ? undefined : this.areaOf(this.arranged())
  }

  /** For one of many numbers that will keep changing: it is put together from ready figures from the start. */
  expectFigures(): void {
    this.isNumber = true
    this.changes = restless
    this.sharpness ||= stage.resolution
  }

  /** For a fixed caption in each of many rows: it is painted once for all, and that picture stays. */
  expectCopies(): void {
    this.isCopy = true
  }

  /** To be called when the box took another size, too. */
  redraw(): void {
    if (this.destroyed) return
    const { style, text } = this
    this.redrawn = true
    this.visible = text !== ''
    this.figures = this.changes >= restless && this.sharpness > 0 && isFigures(text) && hasFigures(style)
    const shade = this.figures ? figureTint(style) : '#ffffff'
    // The renderer reads a colour's name anew each time.
    if (shade !== this.shade) this.tint = this.shade = shade
    if (!this.visible) return
    // Off the stage even figures wait for the renderer.
    if (this.figures && this.parentRenderGroup) this.showFigures()
    else {
      this.outdated = true
      this.onViewUpdate()
      if (this.parentRenderGroup) this.parentRenderGroup.structureDidChange = true
    }
  }

  /** Also right before the text is painted, since pictures of whole subtrees are measured first. */
  override get bounds(): Bounds {
    if (!this.outdated || this.text === '') return super.bounds
    const { x, y, width, height } = this.inkArea(this.arranged())
    this._bounds.set(x, y, x + width, y + height)
    return this._bounds
  }

  override collectRenderablesSimple(
    instructions: InstructionSet,
    renderer: Renderer,
    layer: RenderLayer,
  ): void {
    const sharpness = stage.resolution * finenessOf(this)
    if (this.outdated || sharpness !== this.sharpness || this.shownCell?.isLost) {
      this.sharpness = sharpness
      if (this.figures) this.showFigures()
      else this.paint(renderer)
      this.outdated = false
    }
    super.collectRenderablesSimple(instructions, renderer, layer)
  }

  override destroy(options?: DestroyOptions): void {
    super.destroy(options)
    this.picture?.destroy()
    this.picture = undefined
  }

  private changed(): void {
    this.redrawn = false
    // A box that takes its size from the text has it redrawn.
    this.box.contentChanged()
    if (!this.redrawn) this.redraw()
  }

  private fontArrived(): void {
    this.block.remeasure()
    this.changed()
  }

  private arranged(): PlacedLine[] {
    return this.block.arrange(this.box.width, this.box.height)
  }

  private areaOf(lines: readonly PlacedLine[]): Rect {
    const x = Math.min(...lines.map(line => line.x))
    const width = Math.max(...lines.map(line => line.x + line.width)) - x
    return { x, y: lines[0].y, width, height: this.textHeight }
  }

  private showFigures(): void {
    const sheet = figureSheet(this.style, this.sharpness)
    this.shownCell = undefined
    this.show(surfaceOf(sheet.texture, figurePatches(this.arranged(), sheet)))
  }

  /** All that the letters may cover: outlines, slanted letters and high accents reach out of their lines. */
  private inkArea(lines: readonly PlacedLine[]): Rect {
    const { stroke, fontSize, overflow } = this.style
    const { x, y, width, height } = this.areaOf(lines)
    const margin = stroke + fontSize / 4
    const area = { x: x - margin, y: y - margin, width: width + margin * 2, height: height + margin * 2 }
    return overflow === 'hidden' ? common(area, this.box) : area
  }

  private paint(renderer: Renderer): void {
    const { style } = this
    const lines = this.arranged()
    const area = this.inkArea(lines)
    // Canvases are a little larger than what is painted on them.
    longestTexture ||= Math.min(longestCanvas, longestOf(renderer)) - 128
    const sharpness = Math.min(this.sharpness, longestTexture / Math.max(area.width, area.height))
    const left = Math.floor(area.x * sharpness)
    const top = Math.floor(area.y * sharpness)
    const width = Math.ceil(area.width * sharpness) + 1
    const height = Math.ceil(area.height * sharpness) + 1
    const look = this.isCopy ? JSON.stringify([lines, style, sharpness]) : ''
    const picture = this.pictureOf(look, width, height, pen => {
      pen.setTransform(sharpness, 0, 0, sharpness, -left, -top)
      for (const line of lines) write(pen, line, style)
    })
    this.shownCell = picture instanceof Cell ? picture : undefined
    const to = {
      x: left / sharpness,
      y: top / sharpness,
      width: width / sharpness,
      height: height / sharpness,
    }
    this.show(surfaceOf(picture.texture, [{ from: { x: 0, y: 0, width, height }, to }]))
  }

  /** With a `look`, a short text is painted once for all that have it. */
  private pictureOf(
    look: string,
    width: number,
    height: number,
    painter: (pen: Pen) => void,
  ): Cell | CanvasPicture {
    const font = fontOf(this.style)
    const original = originals.get(look)
    if (original?.isLost) original.paint(font, painter)
    if (original) return original
    const cell = Cell.take(width, height)
    if (cell) {
      cell.paint(font, painter)
      this.picture?.destroy()
      this.picture = look ? undefined : cell
      if (look) originals.set(look, cell)
      return cell
    }
    if (!(this.picture instanceof CanvasPicture)) {
      this.picture?.destroy()
      this.picture = new CanvasPicture()
    }
    this.picture.paint(font, width, height, painter)
    return this.picture
  }
}

function common(area: Rect, { width, height }: Sprite): Rect {
  const x = Math.max(area.x, 0)
  const y = Math.max(area.y, 0)
  const right = Math.min(area.x + area.width, width)
  const bottom = Math.min(area.y + area.height, height)
  return { x, y, width: Math.max(0, right - x), height: Math.max(0, bottom - y) }
}

function longestOf(renderer: Renderer): number {
  return 'gl' in renderer ? renderer.gl.getParameter(renderer.gl.MAX_TEXTURE_SIZE) : longestCanvas
}

// Texts are painted for the screen's own pixels.
stage.on('resize', Lettering, () => revisit(stage.display.renderGroup))

function figurePatches(lines: readonly PlacedLine[], sheet: FigureSheet): Patch[] {
  const { sharpness } = sheet
  // A canvas puts each baseline on a whole pixel: the figures stand where those of a painted text would.
  const baselineAt = (top: number) => Math.round((top + sheet.baseline) * sharpness)
  const patches: Patch[] = []
  for (const { text, x: start, y } of lines) {
    let x = start
    for (const figure of text) {
      const from = sheet.cells.get(figure)
      if (!from) continue
      const to = {
        x: Math.round((x - sheet.margin) * sharpness) / sharpness,
        y: (baselineAt(y) - baselineAt(sheet.margin)) / sharpness,
        width: from.width / sharpness,
        height: from.height / sharpness,
      }
      if (figure !== ' ') patches.push({ from, to })
      x += sheet.widths.get(figure) ?? 0
    }
  }
  return patches
}
