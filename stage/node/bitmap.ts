import type { Container } from 'pixi.js'
import { hasChanges } from './changes.ts'

export type CacheKind = 'none' | 'normal' | 'bitmap'

/** Frames of rest after which a subtree is kept as a picture, and of steady change after which it's drawn live. */
const restedAfter = 10
const restlessAfter = 4
/** Screen pixels of the largest picture worth its memory. */
const largestArea = 3_000_000

/** A subtree that is drawn once into a picture, and again after any change in it. */
class Snapshot {
  readonly reasons = new Set<'asked' | 'masked'>()
  private live = true
  /** Frames in a row that speak for the other way of drawing. */
  private streak = 0

  constructor(private readonly display: Container) {
    // Changes inside are counted apart from those around.
    display.isRenderGroup = true
  }

  refresh(resolution: number): void {
    const changed = hasChanges(this.display.renderGroup)
    const sharpness = resolution * this.enlargement()
    this.streak = changed === this.live ? 0 : this.streak + 1
    if (this.live) {
      if (this.streak >= restedAfter && this.fits(sharpness)) this.keep(sharpness)
    } else if (this.streak >= restlessAfter) this.release()
    else if (sharpness !== this.display.renderGroup.textureOptions.resolution) this.keep(sharpness)
    else if (changed) this.display.updateCacheTexture()
  }

  end(): void {
    this.display.isRenderGroup = false
  }

  private keep(resolution: number): void {
    this.switchTo(false)
    this.display.renderGroup.enableCacheAsTexture({ resolution })
  }

  private release(): void {
    this.switchTo(true)
    this.display.renderGroup.disableCacheAsTexture()
  }

  private switchTo(live: boolean): void {
    if (this.live === live) return
    this.live = live
    this.streak = 0
    const around = this.display.renderGroup.renderGroupParent
    if (around) around.structureDidChange = true
  }

  /** How much larger than its own units it shows, in coarse steps. */
  private enlargement(): number {
    const { a, b } = this.display.renderGroup.worldTransform
    return Math.max(1, Math.ceil(Math.hypot(a, b) * 2) / 2)
  }

  private fits(sharpness: number): boolean {
    const { width, height } = this.display.getLocalBounds()
    return width * height * sharpness ** 2 <= largestArea
  }
}

const snapshots = new Map<Container, Snapshot>()

/** Keeps a subtree as a picture where that pays: because the page asked for it, or for its costly mask. */
export function keepBitmap(display: Container, reason: 'asked' | 'masked', wanted: boolean): void {
  const snapshot = snapshots.get(display) ?? (wanted ? new Snapshot(display) : undefined)
  if (!snapshot) return
  if (wanted) snapshot.reasons.add(reason)
  else snapshot.reasons.delete(reason)
  if (snapshot.reasons.size > 0) {
    snapshots.set(display, snapshot)
    return
  }
  snapshots.delete(display)
  snapshot.end()
}

/** To be called before each drawing, with the screen's pixels per unit. */
export function refreshBitmaps(resolution: number): void {
  for (const snapshot of snapshots.values()) snapshot.refresh(resolution)
}
