import { Image, stage, timers } from '#stage'
import type { Sound } from '#stage/sound'
import { Game } from '../Game.ts'
import type { ExamHost } from '../model/contract.ts'
import { introOf, introSounds } from '../model/intros.ts'
import { noScene, type Scene } from '../model/scenes.ts'
import { Resource, type SoundKey } from '../Resource.ts'
import { noticeUI } from '../ui/noticeUI.ts'
import { pageColor } from '../ui/questionNodes.ts'

/** How long a title without a voice stays. */
const silentTime = 500
/** A browser holds sounds back until the first touch, as after a reload; the title doesn't wait for that. */
const heldBackTime = 1500

/** Covers the screen with the name of the next mode while a voice says it. */
export class Notice extends noticeUI {
  private readonly sounds = new Map(introSounds.map(key => [key, Game.sound(key)]))
  private readonly beads = [-1, 0, 1].map(place =>
    this.addChild(new Image()).set({
      ...{ skin: place ? 'img/bead.png' : 'img/bead-red.png', width: 112, height: 60 },
      centerX: 130 * place,
    }),
  )
  /** The voice that is heard, or on its way. */
  private voice: Sound | undefined

  constructor(readonly exam?: ExamHost) {
    super()
    const { width, height } = stage
    this.partBG.set({ x: 0, y: 0, width, height, visible: false, zOrder: 1 })
    this.set({ width, zOrder: 305, bgColor: pageColor, visible: false, mouseEnabled: true })
    this.countDownNode.color = '#FFFFFF'
  }

  /** Done when the voice has ended, or can't be heard; never after `hide`. A scene's pictures come first. */
  async show(id: string, scene: Scene = noScene): Promise<void> {
    const { title, sound } = introOf(id)
    const voice = scene.partAudio ?? sound
    this.modeNameNode.set({ text: scene.text ?? title, color: '#FFFFFF' })
    if (voice) this.countDownNode.text = ''
    this.visible = true
    timers.everyTick(this, this.hop)
    for (const [k, skin] of scene.skin.entries()) {
      this.partBG.set({ skin, visible: true })
      await this.say(scene.audio[k])
    }
    this.partBG.visible = false
    await this.say(voice)
  }

  hide(): void {
    this.visible = false
    timers.clearAll(this)
    this.voice?.off().stop()
    this.voice = undefined
  }

  /** Shows the seconds down to 1, and is done a second after that. */
  countDown(seconds: number): Promise<void> {
    this.countDownNode.text = String(seconds)
    return new Promise(resolve => timers.once(1000, this, this.countOn, [seconds, resolve]))
  }

  private countOn(shown: number, done: () => void): void {
    if (shown <= 1) {
      done()
      return
    }
    this.countDownNode.text = String(shown - 1)
    timers.chain(1000, this, this.countOn, [shown - 1, done])
  }

  private say(key: string | undefined): Promise<void> {
    const voice = key && Object.hasOwn(Resource.sounds, key) ? this.soundOf(key as SoundKey) : undefined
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

  private soundOf(key: SoundKey): Sound {
    const sound = this.sounds.get(key) ?? Game.sound(key)
    this.sounds.set(key, sound)
    return sound
  }

  /** A sign of life: the beads hop one after the other. */
  private hop(): void {
    for (const [k, bead] of this.beads.entries())
      bead.y = 700 - 40 * Math.max(0, Math.sin(timers.time / 180 - k))
  }
}
