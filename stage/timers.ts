import { clock } from '#common/clock'
import { type Handler, isDestroyed, runHandler } from './handlers.ts'

interface Run {
  owner: object
  handler: Handler
  args: readonly unknown[]
  due: number
  /** 0: every tick; unset: once. */
  period: number | undefined
  over: boolean
}

/** A link that runs later than this was held up by a stall, not merely by the wait for a frame. */
const stall = 50

/**
 * Timers and frame handlers, run once a tick in the order they were armed.
 * Owner and handler together name a run: arming it again replaces it and restarts its time.
 */
export class Timers {
  /** Milliseconds between the last two ticks. */
  delta = 0
  private readonly runs: Run[] = []
  private readonly byOwner = new Map<object, Map<Handler, Run>>()
  private readonly laterRuns: Run[] = []
  private tickTime: number | undefined
  private lastTick: number | undefined
  /** How long after its due time the one-time handler now running was called. */
  private lateness = 0
  private current: Run | undefined
  /** While there is one, and it lives, nobody else's runs go on. */
  private onlyOwner: object | undefined

  constructor(private readonly clock: () => number = () => performance.now()) {}

  /** For what lasts, in whole milliseconds: no correction of the device's time moves it, and sleep counts. */
  now(): number {
    return clock.now()
  }

  /** What delays are measured with. It stands still within a tick, so that chained runs don't drift. */
  get time(): number {
    return this.tickTime ?? this.clock()
  }

  /** Runs once after the delay; without one at once, inside this call. */
  once<O extends object, A extends unknown[]>(
    delay: number | undefined,
    owner: O,
    handler: (this: O, ...args: A) => void,
    args?: A,
  ): void {
    this.end(owner, handler)
    if (delay) this.arm(delay, undefined, owner, handler, args)
    else if (!isDestroyed(owner) && !this.isHeld(owner)) Reflect.apply(handler, owner, args ?? [])
  }

  /**
   * `once` for the links of a sequence, such as flashes and their gaps. Called from a timer's handler, the delay counts
   * from when that one was due, so that the waits for a frame don't add up. Each link still gets a frame of its own,
   * and the one after a stall its whole time.
   */
  chain<O extends object, A extends unknown[]>(
    delay: number | undefined,
    owner: O,
    handler: (this: O, ...args: A) => void,
    args?: A,
  ): void {
    if (delay && this.lateness < stall) {
      this.end(owner, handler)
      this.arm(delay - this.lateness, undefined, owner, handler, args)
    } else this.once(delay, owner, handler, args)
  }

  /** Runs after every period, at most once a tick; missed periods are skipped. */
  loop<O extends object, A extends unknown[]>(
    period: number,
    owner: O,
    handler: (this: O, ...args: A) => void,
    args?: A,
  ): void {
    this.end(owner, handler)
    this.arm(period, Math.max(period, 0), owner, handler, args)
  }

  everyTick<O extends object, A extends unknown[]>(
    owner: O,
    handler: (this: O, ...args: A) => void,
    args?: A,
  ): void {
    this.loop(0, owner, handler, args)
  }

  /** For a frame handler that has nothing to do for a while: it is left out of the ticks until then. */
  doze(until: number): void {
    if (this.current?.period === 0) this.current.due = until
  }

  /** Ends a doze. Arming the handler anew in every tick would keep it from ever running. */
  wake(owner: object, handler: Handler): void {
    const run = this.byOwner.get(owner)?.get(handler)
    if (run?.period === 0) run.due = 0
  }

  /** Runs at the end of the timer step, before drawing: once, however often it was asked for. */
  later<O extends object, A extends unknown[]>(
    owner: O,
    handler: (this: O, ...args: A) => void,
    args?: A,
  ): void {
    const asked = this.laterRuns.find(run => run.owner === owner && run.handler === handler && !run.over)
    if (asked) asked.args = args ?? []
    else this.laterRuns.push(newRun(0, undefined, owner, handler, args))
  }

  clear(owner: object, handler: Handler): void {
    this.end(owner, handler)
    for (const run of this.laterRuns) if (run.owner === owner && run.handler === handler) run.over = true
  }

  clearAll(owner: object): void {
    for (const run of this.laterRuns) if (run.owner === owner) run.over = true
    const own = this.byOwner.get(owner)
    if (!own) return
    for (const run of own.values()) run.over = true
    this.byOwner.delete(owner)
  }

  /** Everything that others have armed, or will arm, stands still for as long as this owner lives. */
  holdOthers(owner: object): void {
    this.onlyOwner = owner
  }

  /** One step of the frame loop. */
  tick(now = this.clock()): void {
    this.delta = now - (this.lastTick ?? now)
    this.lastTick = this.tickTime = now
    // What gets armed on the way waits for the next tick.
    const { runs } = this
    const count = runs.length
    let kept = 0
    for (let i = 0; i < count; i++) {
      const run = runs[i]
      if (!run.over && run.due <= now && !this.isHeld(run.owner)) this.fire(run, now)
      if (!run.over) runs[kept++] = run
    }
    if (kept < count) runs.splice(kept, count - kept)
    for (let i = 0; i < this.laterRuns.length; i++) this.fireLater(this.laterRuns[i])
    this.laterRuns.length = 0
    this.tickTime = undefined
  }

  private arm(
    delay: number,
    period: number | undefined,
    owner: object,
    handler: Handler,
    args?: readonly unknown[],
  ): void {
    const run = newRun(this.time + delay, period, owner, handler, args)
    this.runs.push(run)
    const own = this.byOwner.get(owner)
    if (own) own.set(handler, run)
    else this.byOwner.set(owner, new Map([[handler, run]]))
  }

  private fire(run: Run, now: number): void {
    const { owner, handler, args, period } = run
    const gone = isDestroyed(owner)
    if (period === undefined || gone) this.end(owner, handler)
    else if (period > 0) run.due += period * (Math.floor((now - run.due) / period) + 1)
    if (period === undefined) this.lateness = now - run.due
    this.current = run
    if (!gone) runHandler(owner, handler, args)
    this.current = undefined
    this.lateness = 0
  }

  private fireLater(run: Run): void {
    if (run.over) return
    run.over = true
    if (!isDestroyed(run.owner) && !this.isHeld(run.owner)) runHandler(run.owner, run.handler, run.args)
  }

  private isHeld(owner: object): boolean {
    const { onlyOwner } = this
    return onlyOwner !== undefined && owner !== onlyOwner && !isDestroyed(onlyOwner)
  }

  private end(owner: object, handler: Handler): void {
    const own = this.byOwner.get(owner)
    const run = own?.get(handler)
    if (!own || !run) return
    run.over = true
    own.delete(handler)
    if (own.size === 0) this.byOwner.delete(owner)
  }
}

function newRun(
  due: number,
  period: number | undefined,
  owner: object,
  handler: Handler,
  args: readonly unknown[] = [],
): Run {
  return { owner, handler, args, due, period, over: false }
}

export const timers = new Timers()
