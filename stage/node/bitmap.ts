import type { Container } from 'pixi.js'
import { hasChanges } from './changes.ts'

export type CacheKind = 'none' | 'normal' | 'bitmap'

const cached = new Set<Container>()

/** 'bitmap' keeps the subtree as one picture; 'normal' looks the same as 'none'. */
export function setCache(display: Container, kind: CacheKind): void {
  display.cacheAsTexture(kind === 'bitmap')
  if (kind === 'bitmap') cached.add(display)
  else cached.delete(display)
}

/** Before each drawing: what changed since the last one is drawn into its picture anew. */
export function refreshBitmaps(): void {
  for (const display of cached) if (hasChanges(display.renderGroup)) display.updateCacheTexture()
}

/** After the screen's sharpness changed. */
export function refreshEveryBitmap(): void {
  for (const display of cached) display.updateCacheTexture()
}
