import { Image, stage, timers } from '#stage'
import type { Sound } from '#stage/sound'
import { Game } from '../Game.ts'
import type { noticeUI } from '../ui/noticeUI.ts'
import { pageColor } from '../ui/questionNodes.ts'

/** How long a title without a voice stays. */
const silentTime = 500
/** A browser holds sounds back until the first touch, as after a reload; the title doesn't wait for that. */
const heldBackTime = 1500

/** Covers the screen with a title while a voice says it. */
export const spokenTitle = (Layout: typeof noticeUI) =>
  class extends Layout {
    private readonly beads = [-1, 0, 1].map(place =>
      this.addChild(new Image()).set({
        skin: place ? 'img/bead.png' : 'img/bead-red.png',
        width: 112,
        height: 60,
        centerX: 130 * place,
      }),
    )
    /** The voice that is heard, or on its way. */
    private voice: Sound | undefined

    constructor() {
      super()
      const { width, height } = stage
      this.partBG.set({ x: 0, y: 0, width, height, visible: false, zOrder: 1 })
      this.set({ width, zOrder: 305, bgColor: pageColor, visible: false, mouseEnabled: true })
      this.countDownNode.color = '#FFFFFF'
    }

    hide(): void {
      this.visible = false
      timers.clearAll(this)
      this.voice?.off().stop()
      this.voice = undefined
    }

    protected showTitle(text: string, hasVoice: boolean): void {
      this.modeNameNode.set({ text, color: '#FFFFFF' })
      if (hasVoice) this.countDownNode.text = ''
      this.visible = true
      this.hop()
      timers.everyTick(this, this.hop)
    }

    /** Done when the voice has ended, or can't be heard; never after `hide`. */
    protected say(voice: Sound | undefined): Promise<void> {
      this.voice = voice
      return new Promise(resolve => {
        const done = () => {
          timers.clear(this, done)
          voice?.off()
          this.voice = undefined
          resolve()
        }
        timers.once(voice ? heldBackTime : silentTime, this, done)
        if (!voice) return
        voice.once('end', done).once('loaderror', done).once('playerror', done)
        Game.audioResume(() => {
          if (this.voice !== voice) return
          timers.clear(this, done)
          if (voice.state() === 'unloaded') done()
          else voice.play()
        })
      })
    }

    /** A sign of life: the beads hop one after the other. */
    private hop(): void {
      for (const [k, bead] of this.beads.entries())
        bead.y = 700 - 40 * Math.max(0, Math.sin(timers.time / 180 - k))
    }
  }
