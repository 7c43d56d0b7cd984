import type { ClipType } from '#shared/audio/AudioClip'
import { audio, Sound } from '#stage/sound'
import { type SoundKey, soundAddress } from './Resource.ts'
import { $_GET } from './state/address.ts'
import { method } from './Util/method.ts'

/** How often a clip that plays looks whether the system has suspended the page's sound. */
const wakePeriod = 200

/** The page's way to sounds. */
export class Game {
  private static keepAlive: ReturnType<typeof setInterval> | undefined

  /** What plays the speech of questions. */
  examUseAudio: ClipType =
    $_GET.examUseAudio === 'shell' || $_GET.examUseAudio === 'engine' ? $_GET.examUseAudio : 'library'

  private readonly sounds = new Map<SoundKey, Sound>()

  /** Every start of a sound goes through this: the system may have suspended the page's sound. */
  static audioResume(start: () => void): void {
    clearInterval(Game.keepAlive)
    audio.resume(start)
  }

  /** The same for a clip that must not be suspended on its way; it calls `stop` at its end. */
  static audioResumeKeep(start: (stop: () => void) => void): void {
    Game.audioResume(() => {
      start(() => clearInterval(Game.keepAlive))
      Game.keepAlive = setInterval(() => audio.resume(() => {}), wakePeriod)
    })
  }

  get countDownAudio(): Sound {
    return this.sound('countdown')
  }

  /** The click of a button, if the round's settings allow it. */
  clickAudioPlay(): void {
    if (method.checkAllowToPlay('clickSound')) Game.audioResume(() => this.sound('click').play())
  }

  /** One object for each sound that any screen may start again. */
  private sound(key: SoundKey): Sound {
    const sound = this.sounds.get(key) ?? new Sound({ src: [soundAddress(key)] })
    this.sounds.set(key, sound)
    return sound
  }
}

export const game = new Game()
