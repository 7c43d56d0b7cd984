import { timers } from '#stage/timers'
import { AudioClip } from '../audio/AudioClip.ts'
import { type SpeechClip, stopClip } from './clipList.ts'
import { TapRequest } from './TapRequest.ts'

export interface PlayerPage {
  /** The status line; texts come in Chinese. */
  showTips(text: string): void
  hideTips(): void
  submitErrLog(failure: unknown, note: string): void
}

/** Plays loaded clips, one at a time and each to its end, however often it has to be started. */
export class ClipPlayer {
  private playback:
    | { clip: SpeechClip; done: () => void; failed?: () => void; hasFailed: boolean }
    | undefined
  private readonly tapRequest: TapRequest

  /**
   * `translate` gives a text in the student's language. `retryPause` goes by before a clip that didn't start is tried
   * again.
   */
  constructor(
    private readonly page: PlayerPage,
    translate: (text: string) => string,
    private readonly retryPause = 1000,
  ) {
    this.tapRequest = new TapRequest(translate)
  }

  /**
   * `done` comes at the clip's end, `failed` when it doesn't start at the first try; neither after `stop` or
   * another `play`.
   */
  play(clip: SpeechClip, done: () => void, failed?: () => void): void {
    this.stop()
    this.playback = { clip, done, failed, hasFailed: false }
    this.start()
  }

  stop(): void {
    const { playback } = this
    this.playback = undefined
    timers.clear(this, this.start)
    this.tapRequest.stop()
    if (playback) stopClip(playback.clip)
    if (playback?.hasFailed) this.page.hideTips()
  }

  private start(): void {
    const { playback, page } = this
    if (!playback) return
    const { audio } = playback.clip
    // A phone's own players need no touch.
    if (!(audio instanceof AudioClip && audio.type === 'shell')) this.tapRequest.watch()
    const ended = () => {
      if (this.playback !== playback) return
      this.playback = undefined
      this.tapRequest.stop()
      page.hideTips()
      playback.done()
    }
    const failed = (note: string) => (failure: unknown) => {
      if (this.playback !== playback) return
      const isFirst = !playback.hasFailed
      playback.hasFailed = true
      page.showTips('音频播放异常，正在重新播放...')
      timers.once(this.retryPause, this, this.start)
      if (!isFirst) return
      page.submitErrLog(failure, note)
      playback.failed?.()
    }
    if (audio instanceof AudioClip) audio.play().then(ended, failed('默认音频播放'))
    else if (audio) {
      if (playback.hasFailed) audio.load()
      audio.onended = ended
      audio.currentTime = 0
      audio.play().catch(failed('H5音频播放'))
    } else failed('默认音频播放')('音频资源不存在')
  }
}
