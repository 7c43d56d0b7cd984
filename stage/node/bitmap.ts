import type { Container } from 'pixi.js'

export type CacheKind = 'none' | 'normal' | 'bitmap'

export function setCache(display: Container, kind: CacheKind): void {
  display.cacheAsTexture(kind === 'bitmap')
}
