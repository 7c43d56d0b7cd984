import type { Point, Rect } from '../node/geometry.ts'
import type { Sprite } from '../node/sprite.ts'

interface Drag {
  readonly node: Sprite
  readonly area: Rect | undefined
  /** Places of the pointer and of the node at the start, in the parent's units. */
  readonly grip: Point
  readonly start: Point
}

const drags = new Map<number, Drag>()
let latest = { id: 0, point: { x: 0, y: 0 } }

/** The node follows the pointer that moved or pressed last. */
export function startDrag(node: Sprite, area?: Rect): void {
  if (!node.parent) return
  stopDrag(node)
  const grip = node.parent.fromStage(latest.point)
  drags.set(latest.id, { node, area, grip, start: { x: node.x, y: node.y } })
}

export function stopDrag(node: Sprite): void {
  for (const [id, drag] of drags) if (drag.node === node) drags.delete(id)
}

export function dragTo(id: number, point: Point): void {
  latest = { id, point }
  const drag = drags.get(id)
  if (!drag) return
  const { node, area, grip, start } = drag
  if (!node.parent) {
    drags.delete(id)
    return
  }
  const pointer = node.parent.fromStage(point)
  const x = within(start.x + pointer.x - grip.x, area?.x, area?.width)
  const y = within(start.y + pointer.y - grip.y, area?.y, area?.height)
  if (x === node.x && y === node.y) return
  node.x = x
  node.y = y
  node.event('dragmove')
}

export function endDrag(id: number): void {
  const drag = drags.get(id)
  drags.delete(id)
  drag?.node.event('dragend')
}

function within(value: number, from = Number.NEGATIVE_INFINITY, length = Number.POSITIVE_INFINITY): number {
  return Math.max(from, Math.min(value, from + length))
}
