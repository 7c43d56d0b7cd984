import {
  Container,
  type InstructionSet,
  Matrix,
  multiplyColors,
  type Renderer,
  RenderGroup,
  type RenderLayer,
} from 'pixi.js'
import { Drawable, Entry } from './drawable.ts'
import { Patches } from './patches.ts'
import { moved } from './surface.ts'

/** How a picture lies in its bundle. */
interface Placing {
  /** Unset where it is the bundle's own. */
  place: Matrix | undefined
  tint: number
  alpha: number
}

interface Part extends Placing {
  patches: Patches
}

const asBundle: Placing = { place: undefined, tint: 0xffffff, alpha: 1 }
const waiting = new Set<Bundle>()

/** To be called before each drawing. */
export function gatherBundles(): void {
  for (const bundle of waiting) if (!bundle.destroyed) bundle.gather()
  waiting.clear()
}

/** Tells the bundle that a display lies in, if any, that something there has changed. */
export function regather(display: Container): void {
  const bundle = bundleOf(display)
  if (bundle) waiting.add(bundle)
}

function bundleOf(display: Container): Bundle | undefined {
  if (display.parentRenderGroup !== watch) return undefined
  return display instanceof Inside
    ? display.bundle
    : (display.parent && bundleOf(display.parent)) || undefined
}

/** Displays report their changes to their group; for those in bundles this one stands in. */
const watch = new (class extends RenderGroup {
  override onChildUpdate(child: Container): void {
    regather(child)
  }

  override onChildViewUpdate(child: Container): void {
    bundleOf(child)?.repaint(child)
  }

  override removeChild(child: Container): void {
    regather(child)
    super.removeChild(child)
  }
})()

class Inside extends Container {
  constructor(readonly bundle: Bundle) {
    super()
  }
}

/**
 * Draws the pictures of `inside` as its own, so that the renderer has one display to move instead of each of them.
 * At the first thing in there that is no plain picture, `inside` becomes an ordinary child for good.
 */
export class Bundle extends Drawable {
  readonly inside = new Inside(this)
  private parts: Part[] = []
  private entries: Entry[] = []
  /** The bundle's colour that the entries have been given. */
  private shade: number | undefined

  constructor() {
    super()
    watch.addChild(this.inside)
  }

  gather(): void {
    this.parts = []
    if (this.inside.parent) return
    if (!this.gatherFrom(this.inside, asBundle)) {
      this.parts = []
      watch.removeChild(this.inside)
      this.addChild(this.inside)
    }
    this.entries = this.parts.map(() => new Entry())
    for (const index of this.parts.keys()) this.fill(index)
    this.shade = undefined
    this.isMisplaced = true
    this.onViewUpdate()
  }

  /** One picture shows another surface, as animations do all the time. */
  repaint(display: Container): void {
    display.didViewUpdate = false
    const index = this.parts.findIndex(({ patches }) => patches === display)
    if (index < 0) return
    this.fill(index)
    this.onViewUpdate()
  }

  override collectRenderablesSimple(list: InstructionSet, renderer: Renderer, layer: RenderLayer): void {
    this.didViewUpdate = this.isMisplaced = false
    // The node's own colour and drawing lie under its pictures.
    for (const child of this.children) child.collectRenderables(list, renderer, layer)
    this.dye()
    for (const entry of this.entries) {
      entry.transform = this.groupTransform
      if (entry.indexSize > 0) renderer.renderPipes.batch.addToBatch(entry, list)
    }
  }

  rewrite(): void {
    this.dye()
    for (const entry of this.entries) if (entry.indexSize > 0) entry._batcher.updateElement(entry)
  }

  protected updateBounds(): void {
    this.enclose(this.entries)
  }

  /** False when the display holds what the renderer has to draw itself. */
  private gatherFrom(display: Container, outer: Placing): boolean {
    // Else it wouldn't report its next change.
    display.didChange = display.didViewUpdate = false
    if (!display.isSimple || (display.renderPipeId && display.constructor !== Patches)) return false
    if (!display.visible || !display.renderable) return true
    const placing = placingOf(display, outer)
    if (display instanceof Patches) this.parts.push({ ...placing, patches: display })
    return display.children.every(child => this.gatherFrom(child, placing))
  }

  private fill(index: number): void {
    const { patches, place } = this.parts[index]
    if (!this.entries[index].take(place ? moved(patches.entry, place) : patches.entry))
      this.isMisplaced = true
  }

  private dye(): void {
    const shade = this.ownShade
    if (this.shade === shade) return
    this.shade = shade
    for (const [index, { tint, alpha }] of this.parts.entries()) {
      const opacity = Math.floor(Math.max(0, alpha) * (shade >>> 24))
      this.entries[index].color = multiplyColors(tint, shade & 0xffffff) + (opacity << 24)
    }
  }
}

function placingOf(display: Container, outer: Placing): Placing {
  display.updateLocalTransform()
  const { localTransform: own, localColor, localAlpha } = display
  const place = own.isIdentity() ? outer.place : new Matrix().appendFrom(own, outer.place ?? Matrix.IDENTITY)
  return { place, tint: multiplyColors(localColor, outer.tint), alpha: localAlpha * outer.alpha }
}
