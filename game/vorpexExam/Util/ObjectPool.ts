/*
 * Reuses stage nodes and watches the frame rate. A node is reset when it is given back, not when
 * it is taken, so whoever gives it must not touch it afterwards. The monitor counts ticks until at
 * least a second has passed, judges the rate and begins a new count.
 */
import { log } from '#common/log'
import { Button, Label, pool, Sprite, timers } from '#stage'
import { clearTween } from './tween.ts'

const plain = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, alpha: 1, visible: true }

/** Nodes of one kind, kept for their next use. */
export class ObjectPool<Node extends Sprite> {
  static readonly sprites = new ObjectPool('Sprite', () => new Sprite())
  static readonly buttons = new ObjectPool(
    'Button',
    () => new Button(),
    button => button.set({ label: '' }),
  )
  static readonly labels = new ObjectPool(
    'Label',
    () => new Label(),
    label => label.set({ text: '' }),
  )

  constructor(
    private readonly sign: string,
    private readonly make: () => Node,
    private readonly empty: (node: Node) => void = () => {},
  ) {}

  take(): Node {
    return pool.take(this.sign, this.make)
  }

  /** The node leaves its parent and comes to rest. */
  give(node: Node): void {
    if (node.destroyed) return
    // Comes before the reset, since a movement or timer still running would change the node under
    // its next user.
    clearTween(node)
    node.removeSelf()
    node.set(plain)
    this.empty(node)
    pool.give(this.sign, node)
  }
}

const lowestRate = 30

/** Counts the frames of each second, and warns when they are too few. */
export class FrameRateMonitor {
  private frames = 0
  private since = 0

  start(): void {
    this.frames = 0
    this.since = timers.time
    timers.everyTick(this, this.count)
  }

  stop(): void {
    timers.clearAll(this)
  }

  private count(): void {
    this.frames++
    const passed = timers.time - this.since
    if (passed < 1000) return
    // Scaled by the time that really passed: 45 frames in 1500 ms make 30, which does not warn
    // yet.
    const rate = Math.round((1000 * this.frames) / passed)
    if (rate < lowestRate) log.warn('[FrameRateMonitor] frames a second:', rate)
    this.frames = 0
    this.since = timers.time
  }
}
