import { Label, timers } from '#stage'
import { $_color } from '../../state/theme.ts'

/** Counts the seconds of a round down. */
export class Clock extends Label {
  private isRunning = false

  constructor(public time: number) {
    super()
    Object.assign(this, { fontSize: 38, bold: true, color: $_color.baseLabelColor })
    this.setNewTime(time)
  }

  start(): void {
    if (this.isRunning) return
    this.isRunning = true
    timers.loop(1000, this, this.step)
  }

  setNewTime(seconds: number): void {
    this.time = seconds
    const parts = [Math.floor(seconds / 60), seconds % 60]
    this.text = parts.map(part => String(part).padStart(2, '0')).join(':')
  }

  private step(): void {
    if (this.time > 0) this.setNewTime(this.time - 1)
  }
}
