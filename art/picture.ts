import type { AnimationFile } from '../stage/animationFormat.ts'
import { range } from './draw/svg.ts'

/** One picture: its path as the pages name it, its size in pixels and the body of its drawing. */
export interface Picture {
  path: string
  width: number
  height: number
  body: string
  /** Name of the atlas that carries it; without one it is a file of its own. */
  atlas?: string
  /** Clear margins are cut off in the atlas; only for frames of figures, which are never stretched. */
  trim?: boolean
}

export function picture(path: string, width: number, height: number, body: string): Picture {
  return { path, width, height, body }
}

/** Pictures that travel in one atlas, res/atlas/NAME.atlas. */
export function packed(atlas: string, ...pictures: Picture[]): Picture[] {
  return pictures.map(one => ({ ...one, atlas }))
}

/** Frames of a figure: START1.png, START2.png, ... */
export const frames = (start: string, width: number, height: number, bodies: string[]): Picture[] =>
  bodies.map((body, i) => ({ ...picture(`${start}${i + 1}.png`, width, height, body), trim: true }))

/** Paths of such frames: the first `order` ones, or those with the numbers given. */
export function skins(start: string, order: number | number[]): string[] {
  const numbers = typeof order === 'number' ? range(order).map(i => i + 1) : order
  return numbers.map(n => `${start}${n}.png`)
}

/** A button's states one below the other: normal, then pressed or selected. */
export function states(width: number, height: number, ...bodies: string[]): [number, number, string] {
  const stacked = bodies.map(
    (body, i) => `<svg y="${i * height}" width="${width}" height="${height}">${body}</svg>`,
  )
  return [width, height * bodies.length, stacked.join('')]
}

export interface Animation extends AnimationFile {
  path: string
}

interface Timing {
  frames: number
  fps?: number
  /** Frames that each picture stays. */
  every?: number
  atlas?: string
  anchor?: [number, number]
  scale?: number
}

/** An animation that shows its pictures in turn, all in one place. */
export function flipbook(path: string, skins: string[], timing: Timing): Animation {
  const { frames, fps = 24, every = frames / skins.length, atlas, anchor = [0.5, 1], scale = 1 } = timing
  const keys = skins.map((skin, i) => ({
    at: Math.round(i * every),
    skin,
    anchorX: anchor[0],
    anchorY: anchor[1],
    scaleX: scale,
    scaleY: scale,
    alpha: 1,
  }))
  return { path, fps, frames, atlas: atlas && `res/atlas/${atlas}.atlas`, keys }
}
