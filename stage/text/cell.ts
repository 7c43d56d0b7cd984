import { ExtensionType, extensions, type GlTexture, Rectangle, Texture, TextureSource } from 'pixi.js'
import { upload } from '../picture/uploads.ts'
import { holdPen, newPen, type Pen } from './pen.ts'

/** All in pixels. */
const pageSize = { width: 1024, height: 512 }
const largest = { width: 512, height: 128 }
/** Cells come in few sizes, so that a free one soon serves again. */
const step = { width: 32, height: 16 }
/** Keeps a cell's edge from taking colour from its neighbour. */
const gap = 2

/** A picture on the graphics card that many short texts share, in shelves of equally high cells. */
class Page extends TextureSource {
  override uploadMethodId = 'cells'
  /** What is just being handed to the graphics card. */
  arriving: { canvas: HTMLCanvasElement; place: Rectangle } | undefined
  /** How far down the shelves reach. */
  filled = 0

  constructor() {
    super(pageSize)
  }
}

extensions.add({
  extension: { type: ExtensionType.TextureUploaderWebGL, name: 'cells' },
  id: 'cells',
  upload({ width, height, arriving }: Page, target: GlTexture, gl: WebGLRenderingContext): void {
    const { TEXTURE_2D: flat, RGBA: colors, UNSIGNED_BYTE: bytes } = gl
    if (target.width !== width) gl.texImage2D(flat, 0, colors, width, height, 0, colors, bytes, null)
    Object.assign(target, { width, height })
    if (arriving)
      gl.texSubImage2D(flat, 0, arriving.place.x, arriving.place.y, colors, bytes, arriving.canvas)
  },
})

let lastPage: Page | undefined
/** By height: where the next new cell goes. */
const shelves = new Map<number, { page: Page; x: number; y: number }>()

function newPlace(width: number, height: number): Texture<Page> {
  let shelf = shelves.get(height)
  if (!shelf || shelf.x + width > pageSize.width) {
    if (!lastPage || lastPage.filled + height > pageSize.height) lastPage = new Page()
    shelf = { page: lastPage, x: 0, y: lastPage.filled }
    lastPage.filled += height + gap
    shelves.set(height, shelf)
  }
  const frame = new Rectangle(shelf.x, shelf.y, width, height)
  shelf.x += width + gap
  return new Texture({ source: shelf.page, frame, orig: new Rectangle(0, 0, width, height) })
}

/** The cells of one size: the canvas that they are all painted on, and those that are free. */
interface Kind {
  pen: Pen
  free: Cell[]
}

const kinds = new Map<string, Kind>()

function kindOf(neededWidth: number, neededHeight: number): Kind {
  const width = Math.ceil(neededWidth / step.width) * step.width
  const height = Math.ceil(neededHeight / step.height) * step.height
  const key = `${width}x${height}`
  const kind = kinds.get(key) ?? { pen: newPen(width, height), free: [] }
  kinds.set(key, kind)
  return kind
}

let losses = 0

/** The graphics card has forgotten what all cells held. */
export function loseCells(): void {
  losses++
}

/** The place of one short text: far less work than a canvas and a picture of its own, to paint and to draw. */
export class Cell {
  readonly texture: Texture<Page>
  private paintedAfter = losses

  private constructor(private readonly kind: Kind) {
    this.texture = newPlace(kind.pen.canvas.width, kind.pen.canvas.height)
  }

  /** None for a text that is too large. */
  static take(width: number, height: number): Cell | undefined {
    if (width > largest.width || height > largest.height) return undefined
    const kind = kindOf(width, height)
    return kind.free.pop() ?? new Cell(kind)
  }

  get isLost(): boolean {
    return this.paintedAfter !== losses
  }

  paint(font: string, painter: (pen: Pen) => void): void {
    const { pen } = this.kind
    const { source: page, frame } = this.texture
    pen.resetTransform()
    pen.clearRect(0, 0, frame.width, frame.height)
    holdPen(pen, font)
    painter(pen)
    upload(page)
    page.arriving = { canvas: pen.canvas, place: frame }
    page.update()
    page.arriving = undefined
    this.paintedAfter = losses
  }

  destroy(): void {
    this.kind.free.push(this)
  }
}
