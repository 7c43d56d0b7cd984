import { pick } from '#common/random'
import { handFont } from '#shared/text/handFont'
import { Label, stage, timers } from '#stage'

const signs = '▶ ▷ ◀ ◁ ☀ ☁ ☂ ☃ ☄ ★ ☆ ☇ ☈ ⊙ ☊ ☋ ☌ ☍ⓛⓞⓥⓔ'
const steps = 15

/** Writes in the handwriting font beside the screen for a while, so that it is ready for the first flashed number. */
export class FontWarmUp extends Label {
  private count = 0

  constructor() {
    super()
    this.set<Label>({ name: 'prepareTtf', text: '⊙', font: handFont(), fontSize: 10, color: '#ffffff' })
    timers.loop(200, this, this.step)
  }

  private step(): void {
    if (!this.parent) stage.addChild(this).x = stage.width + 50
    if (this.count++ < steps) {
      this.text = pick([...signs])
      return
    }
    this.text = '123,456,789.0'
    this.removeSelf()
    timers.clearAll(this)
  }
}
