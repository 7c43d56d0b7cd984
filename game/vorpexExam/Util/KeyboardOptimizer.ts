import { type Sprite, timers } from '#stage'
import { zoomInEffect } from './pressZoom.ts'

/** For a keypad on a slow or jittery screen: its keys show a press, and its input is thinned out. */
export class KeyboardOptimizer {
  private lastInputAt = Number.NEGATIVE_INFINITY

  /** `interval`: the least milliseconds between two inputs. */
  constructor(
    keypad: Sprite,
    private readonly interval = 50,
  ) {
    zoomInEffect(keypad)
  }

  /** The handler without the inputs that come too soon after the last one taken. */
  throttle<Args extends unknown[]>(handle: (...args: Args) => void): (...args: Args) => void {
    return (...args) => {
      if (timers.time - this.lastInputAt < this.interval) return
      this.lastInputAt = timers.time
      handle(...args)
    }
  }
}
