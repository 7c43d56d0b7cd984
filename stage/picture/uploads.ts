import type { TextureSource, WebGLRenderer } from 'pixi.js'

const waiting: TextureSource[] = []

/** Hands a picture to the graphics card ahead of its first showing, which would else hold up its frame. */
export function uploadSoon(source: TextureSource): void {
  // Else it would be taken back when it isn't shown for a minute.
  source.autoGarbageCollect = false
  waiting.push(source)
}

/** Frees the graphics card of a picture; one still shown goes there again. */
export function takeBack(source: TextureSource): void {
  source.autoGarbageCollect = true
  source.unload()
}

/** One picture a frame, since each takes its time. */
export function uploadNext(renderer: WebGLRenderer): void {
  const source = waiting.shift()
  if (source && !source.destroyed) renderer.texture.initSource(source)
}
