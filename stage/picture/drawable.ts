import {
  type Batch,
  type Batcher,
  type DefaultBatchableMeshElement,
  ExtensionType,
  extensions,
  Matrix,
  Texture,
  ViewContainer,
} from 'pixi.js'
import { shown } from '../node/changes.ts'
import type { Surface } from './surface.ts'

export const blank: Surface = { texture: Texture.EMPTY, positions: [], uvs: [] }
const opaqueWhite = 0xffffff + (255 << 24)
/** The two triangles of each part; all surfaces share the list, which grows with the largest. */
const triangles: number[] = []

/** A surface in the renderer's list: what its batcher reads and notes. */
export class Entry implements DefaultBatchableMeshElement {
  texture = blank.texture
  positions = blank.positions
  uvs = blank.uvs
  attributeSize = 0
  indexSize = 0
  roundPixels: 0 | 1 = 0
  color = 0
  transform = Matrix.IDENTITY
  readonly batcherName = 'default'
  readonly topology = 'triangle-list'
  readonly blendMode = 'normal'
  readonly packAsQuad = false
  readonly indices = triangles
  readonly indexOffset = 0
  readonly attributeOffset = 0
  _textureId = 0
  _attributeStart = 0
  _indexStart = 0
  _batcher!: Batcher
  _batch!: Batch

  /** Tells whether it still fits its place in the list. */
  take({ texture, positions, uvs }: Surface): boolean {
    const corners = positions.length / 2
    const fits = corners === this.attributeSize && texture.source === this.texture.source
    this.texture = texture
    this.positions = positions
    this.uvs = uvs
    this.attributeSize = corners
    this.indexSize = corners * 1.5
    for (let k = triangles.length / 1.5; k < corners; k += 4) triangles.push(k, k + 1, k + 2, k, k + 2, k + 3)
    return fits
  }
}

/** What puts entries into the renderer's list itself. Its own meshes are several times as dear, to make and to draw. */
export abstract class Drawable extends ViewContainer {
  override readonly renderPipeId = 'drawable'
  override allowChildren = true
  readonly batched = true
  /** Its entries no longer fit their places in the list. */
  isMisplaced = true

  constructor() {
    super({})
  }

  /** Writes its entries anew where they stand. */
  abstract rewrite(): void

  /** Tint and opacity for its entries. A group of its own gets both from the renderer, as a whole. */
  protected get ownShade(): number {
    return this.renderGroup ? opaqueWhite : this.groupColorAlpha
  }

  protected enclose(entries: readonly Entry[]): void {
    const bounds = this._bounds.clear()
    for (const { positions } of entries) {
      for (let i = 0; i < positions.length; i += 2) {
        bounds.minX = Math.min(bounds.minX, positions[i])
        bounds.maxX = Math.max(bounds.maxX, positions[i])
        bounds.minY = Math.min(bounds.minY, positions[i + 1])
        bounds.maxY = Math.max(bounds.maxY, positions[i + 1])
      }
    }
    if (bounds.isEmpty()) bounds.set(0, 0, 0, 0)
  }
}

/** Brings changes to the renderer's list while the tree stays as it is. */
class DrawablePipe {
  static readonly extension = { type: ExtensionType.WebGLPipes, name: 'drawable' }

  /** Whether the list has to be made anew. */
  validateRenderable(drawable: Drawable): boolean {
    return drawable.isMisplaced && drawable.globalDisplayStatus === shown
  }

  updateRenderable(drawable: Drawable): void {
    if (!drawable.isMisplaced) drawable.rewrite()
  }

  destroy(): void {}
}

extensions.add(DrawablePipe)
