/*
 * Announces a run of questions and lets the caller wait for the countdown. `show` fills in name,
 * signs and voice, then `count` sets a timer for itself each second until it resolves the promise.
 * The panel stays visible at zero, so the caller has to call `hide`. Hiding earlier clears the
 * timer that holds `done`, and that promise then stays pending.
 */
import { ease, Image, stage, timers, tweens } from '#stage'
import { Sound } from '#stage/sound'
import { Game } from '../../Game.ts'
import { FONT_TYPE } from '../../lang.ts'
import { type SoundKey, soundAddress } from '../../Resource.ts'
import { $_color } from '../../state/theme.ts'
import { method } from '../../Util/method.ts'
import { noticeUI } from '../../ui/hud.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import { nameOf } from '../flow/titles.ts'
import { announcementOf } from './announcements.ts'

/**
 * Must not exceed the number of `discColors`, which `count` indexes by the seconds left.
 */
const seconds = 3
const signPitch = 190
/** As traffic lights: the last one says that it's about to begin. */
const discColors = ['#3fae5a', '#ffb52e', '#e2504d']

/** Announces a run of questions by name, pictures and voice, and counts three seconds down. */
export class Notice extends noticeUI {
  private prompt: Sound | undefined

  constructor() {
    super()
    this.width = stage.width
    this.signBox.x = this.countBox.x = stage.width / 2
    this.modeNameNode.color = $_color.textColor
    this.hide()
  }

  /** Done when the questions may begin; at once, and unseen, if `isSkipped`. */
  show(kind: string, isSkipped: boolean): Promise<void> {
    if (isSkipped) return Promise.resolve()
    const { signs, prompt } = announcementOf(kind)
    this.modeNameNode.text = nameOf(kind)
    quicklyAdaptfontSize(this.modeNameNode)
    this.showSigns(signs)
    // The recorded voice speaks Chinese.
    if (prompt && FONT_TYPE === 'CN') this.playNoticeSound(prompt)
    this.visible = true
    return new Promise(done => this.count(seconds, done))
  }

  hide(): void {
    this.visible = false
    timers.clear(this, this.count)
    this.hush()
  }

  override destroy(): void {
    this.hush()
    super.destroy()
  }

  private count(left: number, done: () => void): void {
    if (left === 0) {
      this.hush()
      done()
      return
    }
    const { countBox, countDownNode } = this
    countDownNode.text = String(left)
    // The colours are read from the end: 3 seconds left take index 2, 1 second left takes index 0.
    countBox.draw.clear().circle(0, 0, 110, discColors[left - 1])
    countBox.set({ scaleX: 0.5, scaleY: 0.5 })
    tweens.to(countBox, { scaleX: 1, scaleY: 1 }, 300, { ease: ease.backOut })
    timers.once(1000, this, this.count, [left - 1, done])
  }

  private showSigns(signs: readonly string[]): void {
    const { signBox } = this
    signBox.destroyChildren()
    for (const [i, sign] of signs.entries()) {
      // Centres the signs around x = 0: two stand at -95 and 95, three at -190, 0 and 190.
      const x = (i - (signs.length - 1) / 2) * signPitch
      const image = new Image().set({
        skin: `img/notice/${sign}.png`,
        anchorX: 0.5,
        anchorY: 0.5,
        x,
      })
      signBox.addChild(image.set({ scaleX: 0, scaleY: 0 }))
      tweens.to<Image>(image, { scaleX: 1, scaleY: 1 }, 400, { ease: ease.backOut, delay: 150 * i })
    }
  }

  private playNoticeSound(key: SoundKey): void {
    if (!method.checkAllowToPlay('noticeSound')) return
    const prompt = new Sound({ src: [soundAddress(key)] })
    this.prompt = prompt
    // The callback may run after `hush` or after a newer prompt; the comparison keeps an unloaded
    // sound from being played.
    Game.audioResume(() => this.prompt === prompt && prompt.play())
  }

  private hush(): void {
    this.prompt?.unload()
    this.prompt = undefined
  }
}
