import type { Container } from 'pixi.js'
import { regather } from '../picture/bundle.ts'
import type { Sprite } from './sprite.ts'

const waiting: DrawingOrder[] = []

/** Sorts what changed since the last call: once a frame, and before a press looks for the topmost node. */
export function applyDrawingOrders(): void {
  for (const order of waiting) order.apply()
  waiting.length = 0
}

/** Draws the children of one node by `zOrder`, equals in child order, and leaves the list of children alone. */
export class DrawingOrder {
  readonly sorted: Sprite[] = []
  private queued = false
  private membersChanged = false

  constructor(
    private readonly children: readonly Sprite[],
    private readonly display: Container,
  ) {
    this.update(true)
  }

  update(membersChanged: boolean): void {
    this.membersChanged ||= membersChanged
    if (this.queued) return
    this.queued = true
    waiting.push(this)
  }

  apply(): void {
    this.queued = false
    const { children, sorted } = this
    if (this.membersChanged) {
      this.membersChanged = false
      sorted.length = children.length
      for (let i = 0; i < children.length; i++) {
        children[i].siblingIndex = i
        sorted[i] = children[i]
      }
    }
    // Last frame's order is nearly this frame's, which sorts in about one pass.
    sorted.sort(deeperFirst)
    this.show()
  }

  private show(): void {
    const drawn = this.display.children
    const below = drawn.length - this.sorted.length
    let moved = false
    for (let i = 0; i < this.sorted.length; i++) {
      const { display } = this.sorted[i]
      if (drawn[below + i] === display) continue
      drawn[below + i] = display
      moved = true
    }
    const group = this.display.renderGroup ?? this.display.parentRenderGroup
    if (!moved || !group) return
    group.structureDidChange = true
    regather(this.display)
  }
}

function deeperFirst(a: Sprite, b: Sprite): number {
  return a.zOrder - b.zOrder || a.siblingIndex - b.siblingIndex
}
