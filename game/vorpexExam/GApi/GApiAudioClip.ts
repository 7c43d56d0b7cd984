import { log } from '#common/log'
import { Sound } from '#stage/sound'
import { Game } from '../Game.ts'
import { getLang } from '../lang.ts'

/** The screen gets a moment to settle before it tries again. */
const errorDelay = 100

/** One clip of speech. */
export class GApiAudioClip {
  /** The page's sound is kept awake while the clip plays. */
  private stopKeeping = () => {}

  private constructor(private readonly sound: Sound) {}

  /** Done when the clip can be played without delay; fails with a text for the user. */
  static create(url: string): Promise<GApiAudioClip> {
    const sound = new Sound({ src: [url] })
    return new Promise((resolve, reject) => {
      sound.once('load', () => resolve(new GApiAudioClip(sound)))
      sound.once('loaderror', reason =>
        reject(getLang('音频加载失败，请稍后重试（【-x1-】）', { customize: [reason] })),
      )
    })
  }

  /**
   * Done when the clip has come to its end; a stopped one never does. When it can't be played, `onError` takes
   * over, and without one the promise fails.
   */
  play(onError?: (reason: string) => void): Promise<void> {
    return new Promise((resolve, reject) => {
      Game.audioResumeKeep(stopKeeping => {
        this.stopKeeping = stopKeeping
        // What an earlier, stopped play still waits for.
        this.sound.off()
        this.sound.once('playerror', reason => {
          stopKeeping()
          log.error('音频播放异常: ', reason)
          setTimeout(onError ?? reject, errorDelay, reason)
        })
        this.sound.once('end', () => {
          stopKeeping()
          resolve()
        })
        this.sound.play()
      })
    })
  }

  stop(): void {
    this.stopKeeping()
    this.sound.stop()
  }

  /** Frees a media element, of which there are few; other clips stay ready for the next time. */
  release(): void {
    if (this.sound.mediaElement) this.sound.unload()
  }
}
