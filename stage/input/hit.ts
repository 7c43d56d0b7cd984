import { around, contains, type Point, type Rect } from '../node/geometry.ts'
import type { Sprite } from '../node/sprite.ts'

/** The topmost node that takes a press at a point of its parent's units. */
export function topmostAt(node: Sprite, point: Point): Sprite | undefined {
  if (!node.takesPresses) return undefined
  const own = node.fromParent(point)
  if (node.clip && !contains(node.clip, own)) return undefined
  if (node.mask && !contains(node.mask.measuredBounds(), own)) return undefined
  const children = node.drawnChildren
  for (let i = children.length - 1; i >= 0; i--) {
    const hit = topmostAt(children[i], own)
    if (hit) return hit
  }
  const area = node.mouseThrough ? undefined : pressArea(node)
  return area && contains(area, own) && node.hitShape?.(own) !== false ? node : undefined
}

/** A sized node is pressed anywhere in its size, any other where it draws something itself. */
function pressArea(node: Sprite): Rect | undefined {
  if (node.hitRect) return node.hitRect
  if (node.sized) return { x: 0, y: 0, width: node.width, height: node.height }
  return node.ownBounds().reduce(around, undefined)
}
