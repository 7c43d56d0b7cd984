import { Bounds, DEG_TO_RAD, Matrix } from 'pixi.js'
import { isRecord } from '#common/read'
import type { AnimationFile, AnimationKey } from './animationFormat.ts'
import { loader } from './loader.ts'
import type { Rect } from './node/geometry.ts'
import { filling, moved, type Surface } from './picture/surface.ts'
import { parseJson } from './request.ts'

/** What one frame shows; worked out once for all nodes that play it. Without its picture it is empty. */
export interface Frame {
  surface?: Surface
  /** With the picture's transparent border. */
  bounds?: Readonly<Rect>
  alpha: number
}

export interface Strip {
  /** Milliseconds that a frame shows. */
  interval: number
  frames: readonly Frame[]
}

const strips = new Map<string, Strip>()
const arriving = new Map<string, Promise<Strip | undefined>>()

/** The animation of a file, when it has arrived with its pictures. */
export function arrivedStrip(path: string): Strip | undefined {
  return strips.get(path)
}

/** Loads an animation with its pictures; none when there is no such file. */
export function loadStrip(path: string): Promise<Strip | undefined> {
  const running = arriving.get(path)
  if (running) return running
  const arrival = readStrip(path)
    .catch(error => {
      console.warn('[animation] left out:', path, error)
      return undefined
    })
    .finally(() => arriving.delete(path))
  arriving.set(path, arrival)
  return arrival
}

async function readStrip(path: string): Promise<Strip | undefined> {
  await loader.load({ url: path, type: 'bytes' })
  const bytes = loader.bytes(path)
  loader.drop(path)
  if (!bytes) return undefined
  const file = parseJson(bytes)
  if (!isAnimationFile(file)) throw new Error('not an animation file')
  if (file.atlas) await loader.load(file.atlas)
  await loader.load([...new Set(file.keys.map(key => key.skin))])
  const strip = { interval: 1000 / file.fps, frames: framesOf(file) }
  // Incomplete it serves this once; the next one to play it asks for the missing pictures again.
  if (file.keys.every(({ skin }) => loader.texture(skin))) strips.set(path, strip)
  return strip
}

function framesOf({ frames, keys }: AnimationFile): Frame[] {
  const shown = keys.map(key => ({ at: key.at, frame: frameOf(key) }))
  return Array.from(
    { length: frames },
    (_, index) => (shown.findLast(({ at }) => at <= index) ?? shown[0]).frame,
  )
}

function frameOf({
  skin,
  anchorX,
  anchorY,
  scaleX,
  scaleY,
  alpha,
  x = 0,
  y = 0,
  rotation = 0,
}: AnimationKey): Frame {
  const texture = loader.texture(skin)
  if (!texture) return { alpha }
  const { width, height } = texture
  const place = new Matrix()
    .translate(-anchorX * width, -anchorY * height)
    .scale(scaleX, scaleY)
    .rotate(rotation * DEG_TO_RAD)
    .translate(x, y)
  const bounds = new Bounds()
  bounds.addFrame(0, 0, width, height, place)
  return {
    surface: moved(filling(texture, width, height), place),
    bounds: { x: bounds.x, y: bounds.y, width: bounds.width, height: bounds.height },
    alpha,
  }
}

function isAnimationFile(value: unknown): value is AnimationFile {
  return (
    isRecord(value) &&
    typeof value.fps === 'number' &&
    typeof value.frames === 'number' &&
    Array.isArray(value.keys) &&
    value.keys.length > 0 &&
    value.keys.every(isKey)
  )
}

const needed = ['at', 'anchorX', 'anchorY', 'scaleX', 'scaleY', 'alpha']

function isKey(value: unknown): value is AnimationKey {
  return (
    isRecord(value) && typeof value.skin === 'string' && needed.every(name => typeof value[name] === 'number')
  )
}
