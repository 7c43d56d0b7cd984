import { CanvasSource, Texture } from 'pixi.js'
import { holdPen, newPen, type Pen } from './pen.ts'

/** Room to grow, so that a text that gets a letter longer doesn't need a new canvas. */
const step = 64

/**
 * Canvases of texts that are gone, by their fonts. Making one takes far longer than writing on it, so they serve
 * again; and each keeps the letters of every font that it ever had.
 */
const spare = new Map<string, Pen[]>()
const mostSpare = 200
const largestSpare = 256 * 256
let spareCount = 0

/** A canvas that the renderer shows; it stays, so that a lost graphics context finds it again. */
export class CanvasPicture {
  readonly texture: Texture
  private readonly pen: Pen

  constructor(private font: string) {
    this.pen = takeSpare(font) ?? emptyPen()
    const resource = this.pen.canvas
    this.texture = new Texture({ source: new CanvasSource({ resource, resolution: 1 }) })
  }

  /** Wipes the canvas, has it painted and hands it to the renderer. Sizes in pixels. */
  paint(font: string, width: number, height: number, painter: (pen: Pen) => void): void {
    const { pen, texture } = this
    this.font = font
    const { canvas } = pen
    const wide = Math.ceil(width / step) * step
    const high = Math.ceil(height / step) * step
    const fits = canvas.width >= wide && canvas.height >= high
    if (!fits || canvas.width * canvas.height > wide * high * 4) {
      canvas.width = wide
      canvas.height = high
    } else {
      pen.resetTransform()
      pen.clearRect(0, 0, canvas.width, canvas.height)
    }
    holdPen(pen, font)
    painter(pen)
    texture.source.update()
  }

  destroy(): void {
    this.texture.destroy(true)
    const { width, height } = this.pen.canvas
    if (spareCount < mostSpare && width * height <= largestSpare) keepSpare(this.font, this.pen)
  }
}

function keepSpare(font: string, pen: Pen): void {
  const pens = spare.get(font) ?? []
  spare.set(font, pens)
  pens.push(pen)
  spareCount++
}

function takeSpare(font: string): Pen | undefined {
  const pen = spare.get(font)?.pop()
  if (pen) spareCount--
  return pen
}

function emptyPen(): Pen {
  const pen = newPen()
  pen.canvas.width = pen.canvas.height = step
  return pen
}
