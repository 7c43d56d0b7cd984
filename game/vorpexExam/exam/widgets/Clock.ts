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
  private isRunning = false

  constructor(public time: number) {
    super()
    this.setNewTime(time)
    // Once, so that the digits don't jump while the time runs.
    const scale = digitScale(time)
    const x = this.timerBox.x + (this.minute.text.length - 2) * halfDigit * scale
    this.timerBox.set({ x, scaleX: scale, scaleY: scale })
  }

  start(): void {
    if (this.isRunning) return
    this.isRunning = true
    timers.loop(1000, this, this.step)
  }

  /** A running clock goes on from here. */
  setNewTime(seconds: number): void {
    this.time = seconds
    this.minute.text = twoDigits(Math.floor(seconds / 60))
    this.second.text = twoDigits(seconds % 60)
  }

  private step(): void {
    if (this.time > 0) this.setNewTime(this.time - 1)
    else {
      this.isRunning = false
      timers.clear(this, this.step)
    }
  }
}

const twoDigits = (value: number): string => String(value).padStart(2, '0')
