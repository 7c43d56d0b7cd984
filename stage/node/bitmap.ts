import type { Container, RenderGroup } from 'pixi.js'
import { finenessAt, hasChanges, isAsleep } from './changes.ts'

export type CacheKind = 'none' | 'normal' | 'bitmap'

/** Why a subtree is kept as a picture: the page asked for it, or it's costly to draw. */
export type KeepReason = 'asked' | 'masked' | 'filtered'

/** Frames of rest after which a subtree is kept as a picture, and of steady change after which it's drawn live. */
const restedAfter = 10
const restlessAfter = 4
/** Taking a picture is work too: for so many frames it waits for one in which nothing comes or goes around it. */
const overdueAfter = 60
/** Screen pixels of the largest picture worth its memory. */
const largestArea = 3_000_000

/** A picture that is due but hidden is never taken, and the renderer would measure it anew in every frame. */
const isShown = (display: Container | null): boolean =>
  !display || (display.visible && isShown(display.parent))

/** A subtree that is drawn once into a picture, and again after any change in it. */
class KeptPicture {
  readonly reasons = new Set<KeepReason>()
  private live = true
  /** Frames in a row that speak for the other way of drawing. */
  private streak = 0

  constructor(private readonly display: Container) {
    // Changes inside are counted apart from those around.
    display.isRenderGroup = true
  }

  /** `isCalm`: the frame has time for a first picture. */
  refresh(resolution: number, lost: boolean, isCalm: boolean): void {
    const changed = hasChanges(this.display.renderGroup)
    const sharpness = resolution * finenessAt(this.display.renderGroup.worldTransform)
    this.streak = changed === this.live ? 0 : this.streak + 1
    if (this.live) {
      const isDue = this.streak >= (isCalm ? restedAfter : overdueAfter)
      if (isDue && isShown(this.display) && this.fits(sharpness)) this.keep(sharpness)
    } else if (this.streak >= restlessAfter || (changed && !isShown(this.display))) this.release()
    else if (sharpness !== this.display.renderGroup.textureOptions.resolution) this.keep(sharpness)
    else if (changed || lost) this.display.updateCacheTexture()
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

  private fits(sharpness: number): boolean {
    const { width, height } = this.display.getLocalBounds()
    return width * height * sharpness ** 2 <= largestArea
  }
}

const kept = new WeakMap<Container, KeptPicture>()

/** Keeps a subtree as a picture whenever it rests, until the last reason for it is gone. */
export function keepPicture(display: Container, reason: KeepReason, wanted: boolean): void {
  const picture = kept.get(display) ?? (wanted ? new KeptPicture(display) : undefined)
  if (!picture) return
  if (wanted) picture.reasons.add(reason)
  else picture.reasons.delete(reason)
  if (picture.reasons.size > 0) kept.set(display, picture)
  else {
    kept.delete(display)
    picture.end()
  }
}

/**
 * To be called before each drawing, with the stage's group and the screen's pixels per unit.
 * `lost`: the graphics card has forgotten its pictures.
 */
export function refreshPictures(group: RenderGroup, resolution: number, lost: boolean): void {
  for (const inner of group.renderGroupChildren) {
    // A group that is just being shown still counts as hidden, but has changed the one around it.
    if (isAsleep(inner) && !lost && !group.structureDidChange) continue
    // From the inside out: a picture that comes to be inside another one changes that too.
    if (lost || !inner.isCachedAsTexture || hasChanges(inner)) refreshPictures(inner, resolution, lost)
    // A new picture changes the group, so that the next one waits for a frame of its own.
    kept.get(inner.root)?.refresh(resolution, lost, !group.structureDidChange)
  }
}
