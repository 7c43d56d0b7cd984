import { CanvasSource, Texture } from 'pixi.js'
import { holdPen, newPen, type Pen } from './pen.ts'

/** Room to grow, so that a text that gets a letter longer doesn't need a new canvas. */
const step = 64

/** A canvas that the renderer shows; it stays, so that a lost graphics context finds it again. */
export class CanvasPicture {
  readonly texture: Texture
  private readonly pen = newPen()

  constructor() {
    const resource = this.pen.canvas
    this.texture = new Texture({ source: new CanvasSource({ resource, resolution: 1 }) })
  }

  /** Wipes the canvas, has it painted and hands it to the renderer. Sizes in pixels. */
  paint(font: string, width: number, height: number, painter: (pen: Pen) => void): void {
    const { pen, texture } = this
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
  }
}
