import { Mesh, MeshGeometry, Texture } from 'pixi.js'
import type { Patch } from './cuts.ts'

const corners = 4
/** By the number of parts; all drawings share them. */
const indices: Uint32Array[] = []

/** Parts of one picture at places of their own, drawn as one thing and unscaled, whatever size they fill. */
export class Patches extends Mesh<MeshGeometry> {
  private room = 1

  constructor() {
    const geometry = new MeshGeometry({
      positions: new Float32Array(corners * 2),
      uvs: new Float32Array(corners * 2),
      indices: indicesOf(1),
    })
    geometry.batchMode = 'batch'
    super({ geometry, texture: Texture.EMPTY })
  }

  show(texture: Texture, patches: readonly Patch[]): void {
    this.texture = texture
    this.visible = patches.length > 0
    if (!this.visible) return
    if (patches.length > this.room) this.grow(patches.length)
    const { positions, uvs } = this.geometry
    patches.forEach((patch, i) => {
      fill(patch, texture, i * corners * 2, positions, uvs)
    })
    // What is left over from a longer row shrinks to a point.
    for (let i = patches.length * corners * 2; i < positions.length; i++) positions[i] = positions[i % 2]
    this.geometry.getBuffer('aPosition').update()
    this.geometry.getBuffer('aUV').update()
  }

  private grow(room: number): void {
    this.room = room
    this.geometry.positions = new Float32Array(room * corners * 2)
    this.geometry.uvs = new Float32Array(room * corners * 2)
    this.geometry.indices = indicesOf(room)
  }
}

function indicesOf(room: number): Uint32Array {
  indices[room] ??= Uint32Array.from({ length: room * 6 }, (_, i) => {
    const part = Math.floor(i / 6)
    return part * corners + [0, 1, 2, 0, 2, 3][i % 6]
  })
  return indices[room]
}

/** Writes the corners of one part; packed pictures lack their transparent border, which no part may reach into. */
function fill(
  { from, to }: Patch,
  { orig, trim }: Texture,
  at: number,
  positions: Float32Array,
  uvs: Float32Array,
): void {
  const seen = trim ?? orig
  const left = clamp(from.x, seen.x, seen.x + seen.width)
  const right = clamp(from.x + from.width, left, seen.x + seen.width)
  const top = clamp(from.y, seen.y, seen.y + seen.height)
  const bottom = clamp(from.y + from.height, top, seen.y + seen.height)
  const scaleX = to.width / from.width
  const scaleY = to.height / from.height
  const x0 = to.x + (left - from.x) * scaleX
  const x1 = to.x + (right - from.x) * scaleX
  const y0 = to.y + (top - from.y) * scaleY
  const y1 = to.y + (bottom - from.y) * scaleY
  const u0 = left / orig.width
  const u1 = right / orig.width
  const v0 = top / orig.height
  const v1 = bottom / orig.height
  positions.set([x0, y0, x1, y0, x1, y1, x0, y1], at)
  uvs.set([u0, v0, u1, v0, u1, v1, u0, v1], at)
}

function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(value, most))
}
