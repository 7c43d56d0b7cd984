import { twoDigits } from '#common/time'
import { timers } from '#stage'
import { clockUI } from '../../ui/hud.ts'

/** Half the width of a digit. */
const halfDigit = 8.5

/** Long times need smaller digits. */
function digitScale(seconds: number): number {
  const minutes = Math.floor(seconds / 60)
  if (minutes >= 1000) return 0.65
  return minutes >= 100 ? 0.85 : 1
}

/** Counts the seconds of a round down. */
export class Clock extends clockUI {
  private state: 'idle' | 'running' | 'paused' = 'idle'
  private resetTime = 0
  /** Until when the seconds are counted. A step that comes late doesn't move it, or the delays would add up. */
  private countedTo = 0

  /** `onTimeUp` comes one step after the clock has shown zero. */
  constructor(
    public time: number,
    private readonly onTimeUp?: () => void,
    private readonly onStep?: (time: number) => void,
  ) {
    super()
    this.setNewTime(time)
    // Once, so that the digits don't jump while the time runs.
    const scale = digitScale(time)
    const x = this.timerBox.x + (this.minute.text.length - 2) * halfDigit * scale
    this.timerBox.set({ x, scaleX: scale, scaleY: scale })
  }

  start(): void {
    if (this.state === 'idle') this.enter('running')
  }

  stop(): void {
    this.enter('idle')
  }

  pause(): void {
    if (this.state === 'running') this.enter('paused')
  }

  resume(): void {
    if (this.state === 'paused') this.enter('running')
  }

  reset(): void {
    this.stop()
    this.setTime(this.resetTime)
  }

  /** A running clock goes on from here. */
  setNewTime(seconds: number): void {
    const now = timers.now()
    // The new time knows what has passed, also while the page slept.
    this.countedTo = now - ((now - this.countedTo) % 1000)
    this.resetTime = seconds
    this.setTime(seconds)
  }

  getRemainingTime = (): number => this.time
  /** Also while it is paused. */
  isRunning = (): boolean => this.state !== 'idle'
  isPaused = (): boolean => this.state === 'paused'

  private enter(state: Clock['state']): void {
    this.state = state
    this.countedTo = timers.now()
    if (state === 'running') timers.loop(1000, this, this.step)
    else timers.clear(this, this.step)
  }

  private setTime(seconds: number): void {
    this.time = seconds
    this.minute.text = twoDigits(Math.floor(seconds / 60))
    this.second.text = twoDigits(seconds % 60)
  }

  /** A second; more when the page has slept or stalled, and none where a late step has counted it already. */
  private step(): void {
    const passed = Math.round((timers.now() - this.countedTo) / 1000)
    if (passed === 0) return
    this.countedTo += 1000 * passed
    if (this.time > 0) {
      this.setTime(Math.max(0, this.time - passed))
      this.onStep?.(this.time)
    } else {
      this.stop()
      this.onTimeUp?.()
    }
  }
}
