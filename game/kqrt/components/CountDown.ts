import { timers } from '#stage'
import { CountDownUI } from '../ui/stageLayouts.ts'

/** The pie is open at the bottom. */
const pie = { radius: 125, from: 120, sweep: 300, color: '#fece50' }

/** The seconds that are left for a question, in a pie that shrinks with them. */
export class CountDown extends CountDownUI {
  /** A timer of the page: it runs on while the page is hidden, as the service's clock does. */
  loopTimer: ReturnType<typeof setTimeout> | undefined

  constructor() {
    super()
    this.visible = false
    this.timeNum.text = ''
    this.switchMode()
  }

  /** 1 is the timer alone; any other mode has a score on each side of it. */
  switchMode(mode = 1): void {
    const hasScores = mode !== 1
    this.leftScoreItem.visible = this.rightScoreItem.visible = hasScores
    this.timePieBox.x = hasScores ? 400 : 0
    this.timeText.x = this.timePieBox.x + 50
    this.set({ width: hasScores ? 1100 : 300, height: 300 })
  }

  scaleSize(factor: number): void {
    this.set({ scaleX: factor, scaleY: factor })
  }

  setPoint(x: number, y: number): void {
    this.set({ x, y })
  }

  getWidthAndHeight(): { w: number; h: number } {
    return { w: this.displayWidth, h: this.displayHeight }
  }

  /** Nothing counts. */
  setText(text: string): void {
    this.halt()
    this.timeNum.text = text
    this.countdownBox.visible = true
  }

  /** Shows every number down to 0 for a second, and then calls back. A count under way is dropped. */
  startCountTime(seconds: number, callback: () => void): void {
    const begin = timers.now()
    const step = (count: number, share: number) => {
      this.setText(String(count))
      const { radius, from, sweep, color } = pie
      const draw = this.timePie.draw.clear()
      if (share > 0) draw.pie(radius, radius, radius, from, from + share * sweep, color)
      const next = () => (count > 0 ? step(count - 1, (count - 1) / seconds) : end())
      this.loopTimer = setTimeout(next, begin + 1000 * (seconds - count + 1) - timers.now())
    }
    const end = () => {
      this.hide()
      callback()
    }
    this.show()
    step(seconds, 1)
  }

  show(): void {
    this.visible = true
  }

  /** The callback is not called. */
  hide(): void {
    this.halt()
    this.visible = false
  }

  override destroy(): void {
    this.halt()
    super.destroy()
  }

  private halt(): void {
    clearTimeout(this.loopTimer)
    this.loopTimer = undefined
  }
}
