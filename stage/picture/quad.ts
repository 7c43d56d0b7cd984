import { type BoundsData, Sprite as Picture, Texture } from 'pixi.js'

/**
 * A picture that is moved and stretched inside its own units, so that it can be its node's drawable.
 * The renderer goes through every container of a moving node in every frame: this spares it one.
 */
export class Quad extends Picture {
  private shiftX = 0
  private shiftY = 0
  private stretchX = 0
  private stretchY = 0

  constructor(texture = Texture.EMPTY) {
    super(texture)
    this.allowChildren = true
  }

  /** Where the picture's anchor lies, and how much the picture is enlarged around it. */
  place(x: number, y: number, stretchX: number, stretchY: number): void {
    this.shiftX = x
    this.shiftY = y
    this.stretchX = stretchX
    this.stretchY = stretchY
    this.onViewUpdate()
  }

  override get visualBounds(): BoundsData {
    return this.placed(super.visualBounds)
  }

  protected override updateBounds(): void {
    super.updateBounds()
    const { minX, minY, maxX, maxY } = this.placed(this._bounds)
    // A mirrored picture has its edges the other way round.
    this._bounds.set(Math.min(minX, maxX), Math.min(minY, maxY), Math.max(minX, maxX), Math.max(minY, maxY))
  }

  private placed(edges: BoundsData): BoundsData {
    edges.minX = this.shiftX + edges.minX * this.stretchX
    edges.maxX = this.shiftX + edges.maxX * this.stretchX
    edges.minY = this.shiftY + edges.minY * this.stretchY
    edges.maxY = this.shiftY + edges.maxY * this.stretchY
    return edges
  }
}
