import { type Ease, ease as eases } from './ease.ts'
import { isDestroyed, runHandler } from './handlers.ts'
import { writeProp } from './node/props.ts'
import { type Timers, timers } from './timers.ts'

/** The numeric fields of a record, edge ties that may be unset included. */
export type EndValues<T> = { [K in keyof T as number extends T[K] ? K : never]?: number }

/** A record that has a numeric field for each end value. Unlike the above it accepts a class's own `this`. */
type Numbers<Ends> = { [K in keyof Ends]: number | undefined }

export interface TweenOptions {
  ease?: Ease
  delay?: number
  done?: () => void
}

interface Way {
  key: string
  from: number
  to: number
}

/** Leads numeric fields of one target to their end values. */
export class Tween {
  over = false
  private ways: readonly Way[] = []

  constructor(
    readonly target: object,
    private readonly ends: object,
    private readonly duration: number,
    private readonly start: number,
    private readonly options: TweenOptions,
  ) {}

  /** The values stay as they are, and the end handler does not run. */
  stop(): void {
    this.over = true
  }

  /** The values jump to the end, and the end handler runs. */
  complete(): void {
    if (this.over) return
    this.over = true
    Object.assign(this.target, this.ends)
    this.options.done?.()
  }

  /** The way begins at the values of this moment. */
  setOff(): void {
    this.ways = Object.entries(this.ends).map(([key, to]) => {
      const from: unknown = Reflect.get(this.target, key)
      return { key, from: typeof from === 'number' ? from : to, to }
    })
  }

  step(now: number): void {
    const passed = now - this.start
    if (isDestroyed(this.target)) this.stop()
    if (this.over || passed < 0) return
    if (this.ways.length === 0) this.setOff()
    if (passed < this.duration) this.moveTo((this.options.ease ?? eases.linear)(passed / this.duration))
    else this.complete()
  }

  private moveTo(share: number): void {
    for (const { key, from, to } of this.ways) writeProp(this.target, key, from + (to - from) * share)
  }
}

/** All running tweens. Several may lead one target side by side. */
export class Tweens {
  private running: Tween[] = []

  constructor(private readonly timers: Timers) {}

  to<Ends extends Record<string, number>, T extends Numbers<Ends>>(
    target: T,
    ends: Ends,
    duration: number,
    options?: TweenOptions,
  ): Tween
  to<T extends object>(target: T, ends: EndValues<T>, duration: number, options?: TweenOptions): Tween
  to(target: object, ends: object, duration: number, options: TweenOptions = {}): Tween {
    const { delay = 0 } = options
    const tween = new Tween(target, ends, duration, this.timers.time + delay, options)
    if (!delay) tween.setOff()
    if (this.running.length === 0) this.timers.everyTick(this, this.step)
    this.running.push(tween)
    return tween
  }

  stopAll(target: object): void {
    for (const tween of this.running) if (tween.target === target) tween.stop()
  }

  private step(): void {
    const now = this.timers.time
    const count = this.running.length
    for (let i = 0; i < count; i++) runHandler(this.running[i], this.running[i].step, [now])
    this.running = this.running.filter(tween => !tween.over)
    if (this.running.length === 0) this.timers.clear(this, this.step)
  }
}

export const tweens = new Tweens(timers)
