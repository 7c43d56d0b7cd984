import { Label, stage } from '#stage'
import { audio } from '#stage/sound'
import { timers } from '#stage/timers'

const text = '请点一下屏幕，声音就会响起'
/** Said once, where there is nothing to hear it with. */
const silence = '没有找到耳机或音箱，听不到声音'
const silenceTime = 4000
/** An output that was only resting sounds again by itself. */
const delay = 300

/** A browser holds all sounds back until its page has been touched, after each reload anew. The student is told so. */
export class TapRequest {
  private label: Label | undefined
  private isSilenceTold = false

  constructor(private readonly translate: (text: string) => string) {}

  /** Shown from now on for as long as nothing can be heard. */
  watch(): void {
    this.stop()
    if (audio.suspended) timers.loop(delay, this, this.update)
    else this.tellSilence()
  }

  stop(): void {
    timers.clear(this, this.update)
    this.label?.destroy()
    this.label = undefined
  }

  private update(): void {
    if (audio.suspended) this.label ??= this.show(text)
    else this.watch()
  }

  private tellSilence(): void {
    if (!audio.isMissing || this.isSilenceTold) return
    this.isSilenceTold = true
    const label = this.show(silence)
    timers.once(silenceTime, label, () => label.destroy())
  }

  private show(said: string): Label {
    return stage.addChild(new Label()).set({
      text: this.translate(said),
      fontSize: 64,
      bold: true,
      color: '#FFD54F',
      stroke: 10,
      strokeColor: '#0a1f34',
      centerX: 0,
      bottom: 120,
      zOrder: 1000,
    })
  }
}
