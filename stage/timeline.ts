import { ease } from './ease.ts'
import { Dispatcher } from './events.ts'
import type { Sprite } from './node/sprite.ts'
import { timers } from './timers.ts'

type Moved = 'x' | 'y' | 'scaleX' | 'scaleY' | 'alpha' | 'rotation' | 'pivotX' | 'pivotY'

interface KeyFrame<Value = number | boolean> {
  /** Frame from which the value holds. */
  index: number
  value: Value
  /** Leads on to the next key's value on the way there. */
  tween?: boolean
  tweenMethod?: keyof typeof ease
}

export interface TimelineData {
  /** The view's member that plays it. */
  name: string
  frameRate?: number
  /** 0: waits for `play`. */
  action?: number
  nodes: readonly {
    /** `compId` of the node. */
    target: number
    keyframes: { [K in Moved]?: readonly KeyFrame<number>[] } & { visible?: readonly KeyFrame<boolean>[] }
  }[]
}

/** Leads nodes of a view through key frames: once, from the start at each call. Reports 'complete'. */
export class Timeline extends Dispatcher<{ complete: undefined }> {
  private started = 0
  private readonly frameTime: number
  private readonly length: number

  constructor(
    private readonly view: Sprite,
    private readonly data: TimelineData,
    private readonly nodes: ReadonlyMap<number, Sprite>,
  ) {
    super()
    this.frameTime = 1000 / (data.frameRate ?? 24)
    const keys = data.nodes.flatMap(({ keyframes }) => Object.values(keyframes).flat())
    this.length = Math.max(0, ...keys.map(key => key.index))
    if (data.action !== 0) this.play()
  }

  /** Ends with its view. */
  get destroyed(): boolean {
    return this.view.destroyed
  }

  play(): void {
    this.started = timers.time
    this.show(0)
    timers.everyTick(this, this.step)
  }

  stop(): void {
    timers.clear(this, this.step)
  }

  private step(): void {
    const frame = (timers.time - this.started) / this.frameTime
    this.show(Math.min(frame, this.length))
    if (frame < this.length) return
    this.stop()
    this.event('complete')
  }

  private show(frame: number): void {
    for (const { target, keyframes } of this.data.nodes) {
      const node = this.nodes.get(target)
      if (!node) continue
      for (const [property, keys] of Object.entries(keyframes)) {
        Reflect.set(node, property, valueAt(keys, frame))
      }
    }
  }
}

function valueAt(keys: readonly KeyFrame[], frame: number): number | boolean {
  const ahead = keys.findIndex(key => key.index > frame)
  if (ahead <= 0) return keys.slice(ahead)[0].value
  const [key, next] = [keys[ahead - 1], keys[ahead]]
  if (!key.tween || typeof key.value !== 'number' || typeof next.value !== 'number') return key.value
  const share = ease[key.tweenMethod ?? 'linear']((frame - key.index) / (next.index - key.index))
  return key.value + (next.value - key.value) * share
}
