import { ease, stage, timers } from '#stage'
import { showOnTop } from '../Util/overlay.ts'
import { tween } from '../Util/tween.ts'
import { AppTipUI } from '../ui/AppTipUI.ts'

export type TipType = 'success' | 'error' | 'info' | 'warning'

export interface AppTipOptions {
  message: string
  type?: TipType | ''
  /** Milliseconds; 0: it stays until it is closed by hand. */
  duration?: number
  showClose?: boolean
  /** Called on `scope`, or else on the toast, when it has gone. */
  onClose?(): void
  scope?: object
}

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
/** The label has no padding below its text; the toast is that much higher instead. */
const footroom = 20

export class AppTip extends AppTipUI {
  private isMoving = false

  constructor(private readonly options: AppTipOptions) {
    super()
    const { message, type, duration = 3000, showClose = false } = options
    const { tipLabel, closeBtn } = this
    tipLabel.set({ padding: showClose ? '20,45,0,60' : '20,20,0,60', text: message })
    tipLabel.set({ valign: 'top', height: tipLabel.height + footroom })
    this.setTypeStyle(type || 'success')
    closeBtn.visible = showClose
    closeBtn.on('click', this, this.closeTip)
    this.set({ x: (stage.width - tipLabel.width) / 2, y: top - rise, alpha: 0 })
    this.playEnterAnimation()
    // A shorter time would be over while it can't be closed yet.
    if (duration) timers.once(Math.max(duration, slide), this, this.closeTip)
  }

  /** An unknown type changes nothing. */
  setTypeStyle(type: TipType): void {
    if (!Object.hasOwn(looks, type)) return
    this.tipLabel.set(looks[type])
    this.icon.skin = `img/icon_${type}.png`
  }

  playEnterAnimation(): void {
    this.move(top, 1, ease.quintOut)
  }

  playExitAnimation(then?: () => void): void {
    this.move(top - rise, 0, ease.quintIn, then)
  }

  /** A toast on its way in or out can't be closed. */
  closeTip(): void {
    if (this.isMoving) return
    const { onClose, scope = this } = this.options
    timers.clear(this, this.closeTip)
    this.playExitAnimation(() => {
      onClose?.call(scope)
      this.destroy()
    })
  }

  private move(y: number, alpha: number, way: typeof ease.quintIn, done?: () => void): void {
    this.isMoving = true
    tween<AppTip>(this, { y, alpha }, slide, way, () => {
      this.isMoving = false
      done?.()
    })
  }
}

/** Shows a toast. Without a duration it stays until it is closed by hand. */
export function message(text: string, type: TipType = 'success', duration = 3000): void {
  showOnTop(new AppTip({ message: text, type, duration, showClose: true }))
}
