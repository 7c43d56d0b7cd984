import { randomInt } from '#common/numbers'
import { type Sprite, timers, tweens } from '#stage'
import type { Tween } from '#stage/tweens'
import type { Swap, SwapLists } from './shuffle.ts'

/** Lets the boxes "c0", "c1", … of a container trade places, step by step. */
export class SwapPlayer {
  private moves: Tween[] = []

  /** `durationOf` gives the milliseconds for a distance. */
  constructor(
    private readonly boxes: Sprite,
    private readonly durationOf: (distance: number) => number,
  ) {}

  play(lists: SwapLists, step: number, done: () => void): void {
    // A swap that ends in this very frame must have arrived before its boxes set off again.
    for (const move of this.moves.splice(0)) move.complete()
    const [first, ...others] = lists.map(list => list[step])
    if (!first) {
      done()
      return
    }
    const longest = Math.max(0, ...others.map(pair => (pair ? this.swap(pair) : 0)))
    const duration = this.swap(first, boxes => {
      for (const box of boxes) box.zOrder = 0
      timers.once(Math.max(0, longest - duration), this, this.play, [lists, step + 1, done])
    })
  }

  stop(): void {
    timers.clearAll(this)
    for (const move of this.moves.splice(0)) move.stop()
  }

  private swap(pair: Swap, arrived?: (boxes: Sprite[]) => void): number {
    const boxes = pair.flatMap(label => this.boxes.child(`c${label}`) ?? [])
    const [one, other] = boxes
    const duration = this.durationOf(Math.hypot(one.x - other.x, one.y - other.y))
    for (const box of boxes) box.zOrder = randomInt(-2, 2)
    this.moves.push(
      tweens.to(one, { x: other.x, y: other.y }, duration),
      tweens.to(other, { x: one.x, y: one.y }, duration, { done: () => arrived?.(boxes) }),
    )
    return duration
  }
}
