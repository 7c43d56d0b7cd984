import { Label, stage } from '#stage'
import { audio } from '#stage/sound'
import { timers } from '#stage/timers'

const text = '请点一下屏幕，声音就会响起'
/** What the tap has shown, where there is nothing to hear it with. */
const silence = '没有找到耳机或音箱，听不到声音'
const silenceTime = 4000
/** An output that was only resting sounds again by itself. */
const delay = 300

/** A browser holds all sounds back until its page has been touched, after each reload anew. The student is told so. */
export class TapRequest {
  private label: Label | undefined

  constructor(private readonly translate: (text: string) => string) {}

  /** Shown from now on for as long as nothing can be heard. */
  watch(): void {
    this.stop()
    if (audio.suspended) timers.loop(delay, this, this.update)
  }

  stop(): void {
    timers.clear(this, this.update)
    const { label } = this
    this.label = undefined
    if (label && audio.isMissing) {
      label.text = this.translate(silence)
      timers.once(silenceTime, label, () => label.destroy())
    } else label?.destroy()
  }

  private update(): void {
    if (!audio.suspended) this.stop()
    else
      this.label ??= stage.addChild(new Label()).set({
        text: this.translate(text),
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
