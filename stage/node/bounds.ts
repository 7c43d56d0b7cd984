/*
 * Measures nodes from the inside out: the rectangle of a visible child is turned into its parent's
 * units and joined with what the parent itself shows.
 */
import type { Matrix } from 'pixi.js'
import { around, type Rect } from './geometry.ts'
import type { Sprite } from './sprite.ts'

/** What a node and its visible children show, in the parent's units; 0 × 0 for nothing. */
export function boundsInParent(node: Sprite): Rect {
  const shown = shownBounds(node)
  return shown ? transformed(shown, node) : { x: node.x, y: node.y, width: 0, height: 0 }
}

function shownBounds(node: Sprite): Rect | undefined {
  // A clip is the answer by itself, even where the content is smaller; children aren't measured.
  if (node.clip) return node.clip
  let shown: Rect | undefined
  for (const own of node.ownBounds()) shown = around(shown, own)
  for (const child of node.children) {
    const inside = child.visible ? shownBounds(child) : undefined
    if (inside) shown = around(shown, transformed(inside, child))
  }
  return shown
}

function transformed(rect: Rect, { display }: Sprite): Rect {
  // Brings the matrix up to date with changes made since the last drawing.
  display.updateLocalTransform()
  const matrix: Matrix = display.localTransform
  const { x, y, width, height } = rect
  // Rotation or skew can put any corner outermost: 100 × 50 turned by 90° about its origin spans x
  // -50 to 0 and y 0 to 100.
  const corners = [
    matrix.apply({ x, y }),
    matrix.apply({ x: x + width, y }),
    matrix.apply({ x, y: y + height }),
    matrix.apply({ x: x + width, y: y + height }),
  ]
  const left = Math.min(...corners.map(corner => corner.x))
  const top = Math.min(...corners.map(corner => corner.y))
  const right = Math.max(...corners.map(corner => corner.x))
  const bottom = Math.max(...corners.map(corner => corner.y))
  return { x: left, y: top, width: right - left, height: bottom - top }
}
