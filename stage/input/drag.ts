/*
 * Keeps track of what is led by which pointer, and drags nodes on top of that. Moves and releases
 * come in by pointer id and are passed to the followers of that pointer alone. A drag turns the
 * moves into positions of its node, held within an area if there is one, and reports them as
 * `dragmove` and `dragend`.
 */
import type { Point, Rect } from '../node/geometry.ts'
import type { Sprite } from '../node/sprite.ts'

/** Something led by one pointer from its press to its release, whichever nodes it passes. */
export interface Follower {
  move(point: Point): void
  end(): void
}

/**
 * Each follower with the id of the pointer that leads it.
 */
const followers = new Map<Follower, number>()
let latest = { id: 0, point: { x: 0, y: 0 } }

/** Follows the pointer that moved or pressed last. */
export function follow(follower: Follower): void {
  followers.set(follower, latest.id)
}

export function unfollow(follower: Follower): void {
  followers.delete(follower)
}

export function pointerMoved(id: number, point: Point): void {
  // Set before the followers hear of it, and kept for `follow` and for the grip of a drag that
  // starts at this point.
  latest = { id, point }
  for (const [follower, leader] of followers) if (leader === id) follower.move(point)
}

export function pointerReleased(id: number): void {
  for (const [follower, leader] of followers) {
    if (leader !== id) continue
    // Taken out before `end` runs, so a follower is no longer registered while it reacts to its
    // release.
    followers.delete(follower)
    follower.end()
  }
}

class Drag implements Follower {
  private readonly start: Point
  private readonly grip: Point

  constructor(
    readonly node: Sprite,
    private readonly area: Rect | undefined,
  ) {
    this.start = { x: node.x, y: node.y }
    // Read in the parent's units like every later point, so that differences between them fit the
    // node's x and y.
    this.grip = this.pointerAt(latest.point)
  }

  move(point: Point): void {
    const { node, area, start, grip } = this
    const pointer = this.pointerAt(point)
    // Counted from the start and not from the last move, so a pointer that overshoots the area and
    // returns finds the node under its old grip.
    const x = within(start.x + pointer.x - grip.x, area?.x, area?.width)
    const y = within(start.y + pointer.y - grip.y, area?.y, area?.height)
    // A node held at the border of its area sends no `dragmove` while the pointer goes on outside.
    if (x === node.x && y === node.y) return
    node.x = x
    node.y = y
    node.event('dragmove')
  }

  end(): void {
    this.node.event('dragend')
  }

  /** In the units of the node's parent. */
  private pointerAt(point: Point): Point {
    return this.node.parent?.fromStage(point) ?? point
  }
}

const drags = new WeakMap<Sprite, Drag>()

export function startDrag(node: Sprite, area?: Rect): void {
  // Without this an earlier drag would stay among the followers and move the node as well.
  stopDrag(node)
  const drag = new Drag(node, area)
  drags.set(node, drag)
  follow(drag)
}

/**
 * Ends the drag silently: `dragend` comes only from a release.
 */
export function stopDrag(node: Sprite): void {
  const drag = drags.get(node)
  if (drag) unfollow(drag)
  drags.delete(node)
}

/**
 * The limits are for the position itself, not for the node's far edge: from -300 with length 300
 * allows -300 to 0.
 */
function within(value: number, from?: number, length = 0): number {
  return from === undefined ? value : Math.max(from, Math.min(value, from + length))
}
