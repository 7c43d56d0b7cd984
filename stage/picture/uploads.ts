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

/** Milliseconds that a picture waits for a pause of the page. */
const patience = 300
const late: TextureSource[] = []

/** One after the other, so that neither an answer nor a touch waits for more than one. A picture shown earlier goes at once. */
export function uploadInPauses(sources: readonly TextureSource[]): void {
  const isRunning = late.length > 0
  late.push(...sources)
  if (!isRunning) uploadNext()
}

function uploadNext(): void {
  if (late.length === 0) return
  const next = (): void => {
    const source = late.shift()
    if (source) upload(source)
    uploadNext()
  }
  // Safari has no word for a pause.
  if ('requestIdleCallback' in globalThis) requestIdleCallback(next, { timeout: patience })
  else setTimeout(next, patience / 10)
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
