import { Mesh, MeshGeometry, Texture } from 'pixi.js'
import type { Patch } from './cuts.ts'

const corners = 4

/** Parts of one picture at places of their own, drawn as one thing and unscaled, whatever size they fill. */
export class Patches extends Mesh<MeshGeometry> {
  private room = 0

  constructor() {
    const geometry = new MeshGeometry({
      positions: new Float32Array(0),
      uvs: new Float32Array(0),
      indices: new Uint32Array(0),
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
    const indices = new Uint32Array(room * 6)
    for (let i = 0; i < room; i++) {
      const first = i * corners
      indices.set([first, first + 1, first + 2, first, first + 2, first + 3], i * 6)
    }
    this.geometry.positions = new Float32Array(room * corners * 2)
    this.geometry.uvs = new Float32Array(room * corners * 2)
    this.geometry.indices = indices
  }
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
