import { timers } from '#stage'
import type { Sound } from '#stage/sound'
import { Game } from '../Game.ts'
import type { ExamHost } from '../model/contract.ts'
import { introOf, introSounds } from '../model/intros.ts'
import { noScene, type Scene } from '../model/scenes.ts'
import { Resource, type SoundKey } from '../Resource.ts'
import { noticeUI } from '../ui/noticeUI.ts'
import { spokenTitle } from './spokenTitle.ts'

/** Covers the screen with the name of the next mode while a voice says it. */
export class Notice extends spokenTitle(noticeUI) {
  private readonly sounds = new Map(introSounds.map(key => [key, Game.sound(key)]))

  constructor(readonly exam?: ExamHost) {
    super()
  }

  /** Done when the voice has ended, or can't be heard; never after `hide`. A scene's pictures come first. */
  async show(id: string, scene: Scene = noScene): Promise<void> {
    const { title, sound } = introOf(id)
    const voice = scene.partAudio ?? sound
    this.showTitle(scene.text ?? title, Boolean(voice))
    for (const [k, skin] of scene.skin.entries()) {
      this.partBG.set({ skin, visible: true })
      await this.say(this.soundOf(scene.audio[k]))
    }
    this.partBG.visible = false
    await this.say(this.soundOf(voice))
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

  private soundOf(name: string | undefined): Sound | undefined {
    if (!name || !Object.hasOwn(Resource.sounds, name)) return undefined
    const key = name as SoundKey
    const sound = this.sounds.get(key) ?? Game.sound(key)
    this.sounds.set(key, sound)
    return sound
  }
}
