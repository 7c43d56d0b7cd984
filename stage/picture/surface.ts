import type { Matrix, Texture } from 'pixi.js'
import type { Patch } from './cuts.ts'

/** Parts of one picture, ready for the graphics card: x and y of four corners each. Never changed, so it can be shared. */
export interface Surface {
  readonly texture: Texture
  readonly positions: number[]
  readonly uvs: number[]
}

/** Packed pictures lack their transparent border, which no part may reach into. */
export function surfaceOf(texture: Texture, patches: readonly Patch[]): Surface {
  const { orig, trim, frame, source } = texture
  const seen = trim ?? orig
  const positions: number[] = []
  const uvs: number[] = []
  for (const { from, to } of patches) {
    const left = clamp(from.x, seen.x, seen.x + seen.width)
    const right = clamp(from.x + from.width, left, seen.x + seen.width)
    const top = clamp(from.y, seen.y, seen.y + seen.height)
    const bottom = clamp(from.y + from.height, top, seen.y + seen.height)
    const x0 = to.x + ((left - from.x) * to.width) / from.width
    const x1 = to.x + ((right - from.x) * to.width) / from.width
    const y0 = to.y + ((top - from.y) * to.height) / from.height
    const y1 = to.y + ((bottom - from.y) * to.height) / from.height
    const u0 = (frame.x + left - seen.x) / source.width
    const u1 = (frame.x + right - seen.x) / source.width
    const v0 = (frame.y + top - seen.y) / source.height
    const v1 = (frame.y + bottom - seen.y) / source.height
    positions.push(x0, y0, x1, y0, x1, y1, x0, y1)
    uvs.push(u0, v0, u1, v0, u1, v1, u0, v1)
  }
  return { texture, positions, uvs }
}

/** All of a picture, stretched to a size. */
export function filling(texture: Texture, width: number, height: number): Surface {
  return surfaceOf(texture, [{ from: texture.orig, to: { x: 0, y: 0, width, height } }])
}

export function moved({ texture, positions: before, uvs }: Surface, { a, b, c, d, tx, ty }: Matrix): Surface {
  const positions = before.map((value, i, all) =>
    i % 2 === 0 ? a * value + c * all[i + 1] + tx : b * all[i - 1] + d * value + ty,
  )
  return { texture, positions, uvs }
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most))
}
