import { ease, stage, timers } from '#stage'
import { showOnTop } from '../Util/overlay.ts'
import { clearTween, tween } from '../Util/tween.ts'
import { AppTipUI } from '../ui/AppTipUI.ts'

export type TipType = 'success' | 'error' | 'info' | 'warning'

const looks: Readonly<Record<TipType, { color: string; bgColor: string; borderColor: string }>> = {
  success: { color: '#67c23a', bgColor: '#f0f9eb', borderColor: '#e1f3d8' },
  error: { color: '#f56c6c', bgColor: '#fef0f0', borderColor: '#fde2e2' },
  info: { color: '#909399', bgColor: '#edf2fc', borderColor: '#ebeef5' },
  warning: { color: '#e6a23c', bgColor: '#fdf6ec', borderColor: '#faecd8' },
}

const top = 50
/** How far above its place a toast comes from and goes to, and how long that takes. */
const rise = 120
const slide = 300

export class AppTip extends AppTipUI {
  private isMoving = false

  constructor(text: string, type: TipType, duration: number) {
    super()
    this.tipLabel.text = text
    this.shape.height = this.tipLabel.height
    this.tipLabel.set(looks[type])
    this.icon.skin = `img/icon_${type}.png`
    this.closeBtn.on('click', this, this.closeTip)
    this.x = (stage.width - this.tipLabel.width) / 2
    this.y = top - rise
    this.alpha = 0
    this.move(top, 1, ease.quintOut, () => {
      if (duration) timers.once(duration - slide, this, this.closeTip)
    })
  }

  /** A toast on its way in or out can't be closed. */
  private closeTip(): void {
    if (this.isMoving) return
    clearTween(this)
    this.move(top - rise, 0, ease.quintIn, () => this.destroy())
  }

  private move(y: number, alpha: number, way: typeof ease.quintIn, done: () => void): void {
    this.isMoving = true
    tween<AppTip>(this, { y, alpha }, slide, way, () => {
      this.isMoving = false
      done()
    })
  }
}

/** Shows a toast. Without a duration it stays until it is closed by hand. */
export function message(text: string, type: TipType = 'success', duration = 3000): void {
  showOnTop(new AppTip(text, type, duration))
}
