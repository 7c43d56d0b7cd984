import type { Edges } from '../edges.ts'
import type { Rect } from '../node/geometry.ts'

interface Size {
  width: number
  height: number
}

/** A part of a picture, in the picture's pixels, and the rectangle that it fills. */
export interface Patch {
  from: Rect
  to: Rect
}

/** Stretches the middle and keeps the borders, which shrink only when the target is smaller than they are. */
export function sliced(part: Rect, borders: Edges, target: Size): Patch[] {
  const columns = bands(part.x, part.width, borders.left, borders.right, target.width)
  const rows = bands(part.y, part.height, borders.top, borders.bottom, target.height)
  return rows.flatMap(row =>
    columns.map(column => ({
      from: { x: column.from, y: row.from, width: column.fromLength, height: row.fromLength },
      to: { x: column.to, y: row.to, width: column.toLength, height: row.toLength },
    })),
  )
}

/** Grounds that scenes scroll over are made endlessly wide; nobody gets past this many copies. */
const mostCopies = 1000

/** Repeats the picture sideways over the target's width, its first copy moved by `shift`. */
export function tiled(picture: Size, shift: number, target: Size): Patch[] {
  const tile = (picture.width * target.height) / picture.height
  const patches: Patch[] = []
  const first = (((shift % tile) + tile) % tile) - tile
  const end = Math.min(target.width, mostCopies * tile)
  for (let x = first; x < end; x += tile) {
    const left = Math.max(x, 0)
    const right = Math.min(x + tile, target.width)
    if (right <= left) continue
    const scale = picture.width / tile
    patches.push({
      from: { x: (left - x) * scale, y: 0, width: (right - left) * scale, height: picture.height },
      to: { x: left, y: 0, width: right - left, height: target.height },
    })
  }
  return patches
}

/** A step this high is off the circle by a unit at most. */
const discStep = 2

/** The disc within the target, as strips that lie one on the other. */
export function disc(picture: Size, target: Size): Patch[] {
  const strips = Math.ceil(target.height / discStep)
  return Array.from({ length: strips }, (_, i) => {
    const share = Math.sqrt(1 - ((2 * i + 1) / strips - 1) ** 2)
    const [from, to] = [picture, target].map(({ width, height }) => ({
      x: (width * (1 - share)) / 2,
      width: width * share,
      y: (height * i) / strips,
      height: height / strips,
    }))
    return { from, to }
  })
}

interface Band {
  from: number
  fromLength: number
  to: number
  toLength: number
}

function bands(from: number, length: number, near: number, far: number, target: number): Band[] {
  const shrink = Math.min(1, target / (near + far || 1))
  const middle = target - (near + far) * shrink
  return [
    { from, fromLength: near, to: 0, toLength: near * shrink },
    { from: from + near, fromLength: length - near - far, to: near * shrink, toLength: middle },
    { from: from + length - far, fromLength: far, to: target - far * shrink, toLength: far * shrink },
  ].filter(band => band.fromLength > 0 && band.toLength > 0)
}
