import type { InstructionSet, Renderer, RenderLayer } from 'pixi.js'
import { blank, Drawable, Entry } from './drawable.ts'
import type { Surface } from './surface.ts'

/** The drawable of every picture, text and plain colour: one surface, drawn as it is. */
export class Patches extends Drawable {
  readonly entry = new Entry()

  show(surface: Surface = blank): void {
    if (surface.positions === this.entry.positions || this.destroyed) return
    if (!this.entry.take(surface)) this.isMisplaced = true
    this.onViewUpdate()
  }

  /** The renderer's visit to a shown node, after any change in the tree. */
  override collectRenderablesSimple(list: InstructionSet, renderer: Renderer, layer: RenderLayer): void {
    const { entry } = this
    this.didViewUpdate = this.isMisplaced = false
    if (entry.indexSize > 0) {
      entry.color = this.ownShade
      entry.transform = this.groupTransform
      renderer.renderPipes.batch.addToBatch(entry, list)
    }
    for (const child of this.children) child.collectRenderables(list, renderer, layer)
  }

  rewrite(): void {
    const { entry } = this
    entry.color = this.ownShade
    if (entry.indexSize > 0) entry._batcher.updateElement(entry)
  }

  protected updateBounds(): void {
    this.enclose([this.entry])
  }
}
