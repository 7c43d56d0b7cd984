import type { ClipType } from '#shared/audio/AudioClip'
import { audioResume, audioResumeKeep } from '#shared/audioResume'
import { Sound } from '#stage/sound'
import { type SoundKey, soundAddress } from './Resource.ts'
import { $_GET } from './state/address.ts'
import { method } from './Util/method.ts'

/** The page's way to sounds. */
export class Game {
  static readonly audioResume = audioResume
  static readonly audioResumeKeep = audioResumeKeep

  /** What plays the speech of questions. */
  examUseAudio: ClipType =
    $_GET.examUseAudio === 'shell' || $_GET.examUseAudio === 'engine' ? $_GET.examUseAudio : 'library'

  private readonly sounds = new Map<SoundKey, Sound>()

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
