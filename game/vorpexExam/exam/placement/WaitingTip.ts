import { type Label, timers } from '#stage'
import { getLang } from '../../lang.ts'

const period = 500

type Whole = WaitingTip & { readonly loadingTip01: Label; readonly destroyed: boolean }

/** Says that the next question is being looked for. */
export class WaitingTip {
  loadingTipTextArr = [2, 4, 6, 8].map(dots => getLang('正在智能匹配合适的题目') + '.'.repeat(dots))
  /** Ticks so far. */
  loadingTipTime = 0
  /** What runs on each tick of the present wait. */
  loadingTipTimer: (() => void) | undefined

  /** Goes on at once if `isReady`, else as soon as a tick finds it so. */
  waitWithTip(this: Whole, isReady: () => boolean, goOn: () => void): void {
    this.hideAiLoading()
    if (isReady()) {
      goOn()
      return
    }
    this.tickTip(() => {
      this.loadingTipTime++
      this.showTipText()
      if (!isReady()) return
      this.hideAiLoading()
      goOn()
    })
  }

  showAiLoading(this: Whole): void {
    this.hideAiLoading()
    this.loadingTip01.visible = true
    this.tickTip(this.aiLoading)
  }

  aiLoading(this: Whole): void {
    this.showTipText()
    this.loadingTipTime++
  }

  hideAiLoading(this: Whole): void {
    if (this.loadingTipTimer) timers.clear(this, this.loadingTipTimer)
    this.loadingTipTimer = undefined
    this.loadingTip01.visible = false
  }

  private tickTip(this: Whole, tick: () => void): void {
    this.loadingTipTime = 0
    this.loadingTipTimer = tick
    timers.loop(period, this, tick)
  }

  private showTipText(this: Whole): void {
    const { loadingTipTextArr: texts, loadingTipTime } = this
    this.loadingTip01.set({ visible: true, text: texts[loadingTipTime % texts.length] })
  }
}
