import {
  type Batch,
  type Batcher,
  type DefaultBatchableMeshElement,
  ExtensionType,
  extensions,
  type InstructionSet,
  Matrix,
  type Renderer,
  type RenderLayer,
  type RenderPipe,
  Texture,
  ViewContainer,
} from 'pixi.js'
import { shown } from '../node/changes.ts'
import type { Surface } from './surface.ts'

const blank: Surface = { texture: Texture.EMPTY, positions: [], uvs: [] }
/** The two triangles of each part; all surfaces share the list, which grows with the largest. */
const triangles: number[] = []

/** What the renderer's batcher reads and notes of one drawable. */
class Element implements DefaultBatchableMeshElement {
  readonly batcherName = 'default'
  readonly topology = 'triangle-list'
  readonly blendMode = 'normal'
  readonly packAsQuad = false
  readonly indices = triangles
  readonly indexOffset = 0
  readonly attributeOffset = 0
  texture = blank.texture
  positions = blank.positions
  uvs = blank.uvs
  attributeSize = 0
  indexSize = 0
  roundPixels: 0 | 1 = 0
  color = 0
  transform = Matrix.IDENTITY
  _textureId = 0
  _attributeStart = 0
  _indexStart = 0
  _batcher!: Batcher
  _batch!: Batch
}

/**
 * The drawable of every picture, text and plain colour: a surface, drawn as it is.
 * The renderer's own meshes are several times as dear, both to make and in each frame.
 */
export class Patches extends ViewContainer {
  override readonly renderPipeId = 'patches'
  override allowChildren = true
  readonly batched = true
  readonly element = new Element()
  /** It no longer fits its place in the renderer's list. */
  isMisplaced = true

  constructor() {
    super({})
  }

  show({ texture, positions, uvs }: Surface = blank): void {
    const { element } = this
    if (positions === element.positions || this.destroyed) return
    const corners = positions.length / 2
    this.isMisplaced ||= corners !== element.attributeSize || texture.source !== element.texture.source
    element.texture = texture
    element.positions = positions
    element.uvs = uvs
    element.attributeSize = corners
    element.indexSize = corners * 1.5
    for (let k = triangles.length / 1.5; k < corners; k += 4) triangles.push(k, k + 1, k + 2, k, k + 2, k + 3)
    this.onViewUpdate()
  }

  /** The renderer's visit to a shown node, after any change in the tree. */
  override collectRenderablesSimple(
    instructions: InstructionSet,
    renderer: Renderer,
    layer: RenderLayer,
  ): void {
    const { element } = this
    this.didViewUpdate = this.isMisplaced = false
    if (element.indexSize > 0) {
      element.color = this.groupColorAlpha
      element.transform = this.groupTransform
      renderer.renderPipes.batch.addToBatch(element, instructions)
    }
    for (const child of this.children) child.collectRenderables(instructions, renderer, layer)
  }

  protected updateBounds(): void {
    const { positions } = this.element
    const bounds = this._bounds
    const [x = 0, y = 0] = positions
    bounds.set(x, y, x, y)
    for (let i = 2; i < positions.length; i += 2) {
      bounds.minX = Math.min(bounds.minX, positions[i])
      bounds.maxX = Math.max(bounds.maxX, positions[i])
      bounds.minY = Math.min(bounds.minY, positions[i + 1])
      bounds.maxY = Math.max(bounds.maxY, positions[i + 1])
    }
  }
}

/** Brings changes to the renderer's list while the tree stays as it is. */
class PatchesPipe implements Omit<RenderPipe<Patches>, 'addRenderable'> {
  static readonly extension = { type: ExtensionType.WebGLPipes, name: 'patches' }

  /** Whether the list has to be made anew. */
  validateRenderable(patches: Patches): boolean {
    return patches.isMisplaced && patches.globalDisplayStatus === shown
  }

  updateRenderable({ element, groupColorAlpha, isMisplaced }: Patches): void {
    if (isMisplaced || element.indexSize === 0) return
    element.color = groupColorAlpha
    element._batcher.updateElement(element)
  }

  destroy(): void {}
}

extensions.add(PatchesPipe)
