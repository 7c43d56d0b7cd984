import type { TextureSource, WebGLRenderer } from 'pixi.js'

let renderer: WebGLRenderer | undefined
/** What arrived before the stage was started. */
const waiting: TextureSource[] = []

/** Hands a picture to the graphics card as a part of loading it: a large one would hold up the frame that shows it. */
export function upload(source: TextureSource): void {
  // Else it would be taken back when it isn't shown for a minute.
  source.autoGarbageCollect = false
  if (!renderer) waiting.push(source)
  else if (!source.destroyed) renderer.texture.initSource(source)
}

/** Frees the graphics card of a picture; one still shown goes there again. */
export function takeBack(source: TextureSource): void {
  source.autoGarbageCollect = true
  source.unload()
}

export function startUploads(started: WebGLRenderer): void {
  renderer = started
  for (const source of waiting.splice(0)) upload(source)
}
