import { log } from '#common/log'
import { getPlatform, query } from '#shared/address'
import type { ClipType } from '#shared/audio/AudioClip'
import { audioResume, audioResumeKeep } from '#shared/audioResume'
import { loadPage } from '#shared/pageStart'
import { Sound } from '#stage/sound'
import { GApi } from './GApi/GApi.ts'
import { getLang } from './lang.ts'
import { preloadList, Resource, type SoundKey, soundAddress, staticPath } from './Resource.ts'
import { $_configs, $_GAME, $_GET, debugData, isDebug, runEnv } from './state/address.ts'
import { $_color } from './state/theme.ts'
import { method } from './Util/method.ts'

/** The page itself: where it runs, how it loads, and its way to sounds. */
export class Game {
  static readonly staticPath = staticPath
  static readonly audioResume = audioResume
  static readonly audioResumeKeep = audioResumeKeep

  readonly runEnv = runEnv
  readonly isDebug = isDebug
  readonly debugData = debugData
  readonly platformVersion = query('platformVersion')

  /** What plays the speech of questions. */
  examUseAudio: ClipType =
    $_GET.examUseAudio === 'shell' || $_GET.examUseAudio === 'engine' ? $_GET.examUseAudio : 'library'

  private readonly sounds = new Map<SoundKey, Sound>()

  get platform(): string {
    return getPlatform()
  }

  get clickAudio(): Sound {
    return this.sound('click')
  }

  get countDownAudio(): Sound {
    return this.sound('countdown')
  }

  /** Before the start of a relay race. */
  get countDownAudio2(): Sound {
    return this.sound('countdown2')
  }

  /** Starts the stage, and loads all that the room and the exam show and play: a student may land in either. */
  async beginLoad(): Promise<void> {
    const { isTestingInLocal } = $_configs
    Resource.initialize()
    await loadPage({
      translate: getLang,
      builtNames: () => import('virtual:file-names/vorpexExam'),
      lists: [preloadList()],
      startsCalmly: true,
      stage: {
        background: $_color.bgColor,
        stats: isTestingInLocal,
        renderScale: isTestingInLocal ? $_GAME.renderQuality.resolutionScale : 1,
      },
    })
    this.onLoaded()
  }

  onLoaded(): void {
    try {
      for (const key of ['click', 'countdown', 'countdown2'] as const) this.sound(key)
    } catch (error) {
      log.error('[Game] 音频加载失败', error)
    }
    GApi.post('loaded')
    // No shell will start a page that a developer opens by itself.
    if (this.isDebug) GApi.post('init')
  }

  /** The click of a button, if the round's settings allow it. */
  clickAudioPlay(): void {
    if (method.checkAllowToPlay('clickSound')) Game.audioResume(() => this.clickAudio.play())
  }

  /** One object for each sound that any screen may start again. */
  private sound(key: SoundKey): Sound {
    const sound = this.sounds.get(key) ?? new Sound({ src: [soundAddress(key)] })
    this.sounds.set(key, sound)
    return sound
  }
}

export const game = new Game()
