import type { Container } from 'pixi.js'
import { regather } from '../picture/bundle.ts'
import type { Sprite } from './sprite.ts'

const waiting: DrawingOrder[] = []

/** Sorts what changed since the last call: once a frame, and before a press looks for the topmost node. */
export function applyDrawingOrders(): void {
  for (const order of waiting) order.apply()
  waiting.length = 0
}

/** A child with all that sorting it takes: nodes are of many classes, and slow to read by the hundred. */
export interface Turn {
  readonly node: Sprite
  readonly display: Container
  depth: number
  /** Among the children. */
  index: number
}

/** Draws the children of one node by `zOrder`, equals in child order, and leaves the list of children alone. */
export class DrawingOrder {
  private readonly turns: Turn[] = []
  private queued = false

  constructor(private readonly display: Container) {}

  get sorted(): readonly Sprite[] {
    return this.turns.map(({ node }) => node)
  }

  /** For a child that has just been put at this index. */
  add(node: Sprite, index: number): Turn {
    if (index < this.turns.length) for (const turn of this.turns) if (turn.index >= index) turn.index++
    const turn = { node, display: node.display, depth: node.zOrder, index }
    this.turns.push(turn)
    this.update()
    return turn
  }

  remove(turn: Turn): void {
    this.turns.splice(this.turns.indexOf(turn), 1)
    for (const other of this.turns) if (other.index > turn.index) other.index--
  }

  update(): void {
    if (this.queued) return
    this.queued = true
    waiting.push(this)
  }

  apply(): void {
    const { turns } = this
    this.queued = false
    // Last frame's order is nearly this frame's, which sorts in about one pass.
    for (let i = 1; i < turns.length; i++) {
      const turn = turns[i]
      let at = i
      for (; at > 0 && isAbove(turns[at - 1], turn); at--) turns[at] = turns[at - 1]
      turns[at] = turn
    }
    this.show()
  }

  private show(): void {
    const { turns, display } = this
    const drawn = display.children
    const below = drawn.length - turns.length
    let moved = false
    for (let i = 0; i < turns.length; i++) {
      if (drawn[below + i] === turns[i].display) continue
      drawn[below + i] = turns[i].display
      moved = true
    }
    const group = display.renderGroup ?? display.parentRenderGroup
    if (!moved || !group) return
    group.structureDidChange = true
    regather(display)
  }
}

const isAbove = (a: Turn, b: Turn): boolean => a.depth > b.depth || (a.depth === b.depth && a.index > b.index)
