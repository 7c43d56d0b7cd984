import { AudioClip } from '#shared/audio/AudioClip'
import { ClipPlayer } from '#shared/speech/ClipPlayer'
import type { SpeechEntry } from '#shared/speech/clipList'
import { retryPause, stillLoading } from '#shared/speech/SpeechLoader'
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import type { ExamSpeech } from '../../model/speech.ts'

export interface Telling {
  /** At most so many clips. */
  count?: number
  /** Milliseconds after each clip, also after the last. */
  pause?: number
  /** A clip begins. */
  onClip?(index: number): void
  /** A clip doesn't play. It is tried again for as long as it takes. */
  onFailure?(): void
  done(): void
}

/** Speaks the exam's current question. After `stop` nothing of it sounds or calls back. */
export class Narration {
  /** The clip that is heard; -1 before the first. */
  current = -1
  private readonly player: ClipPlayer
  /** Counts the waits for clips; only the last one's outcome matters. */
  private turn = 0
  /** From `load` until its clips are there. */
  private isWaiting = false
  /** From `play` until `stop`. */
  private telling: Telling | undefined

  constructor(private readonly exam: ExamSpeech) {
    this.player = new ClipPlayer(exam, getLang)
  }

  get audios(): SpeechEntry | undefined {
    return this.exam.findAudios()
  }

  /**
   * One try; `ready` comes at once when the clips are there. A slow line counts as a failure after a while, so that
   * the student gets to know, but a clip that comes after all is `ready` still.
   */
  load(ready: () => void, failed: (reason: string) => void): void {
    this.stop()
    const { turn } = this
    if (this.audios?.loaded) ready()
    else {
      this.isWaiting = true
      timers.once(retryPause, this, () => failed(stillLoading))
      this.exam.loadQuestionSpeech(this.exam.current).then(
        () => turn === this.turn && ready(),
        reason => turn === this.turn && failed(String(reason)),
      )
    }
  }

  /** The question's addresses or clips are on their way: asked for anew, they would be lost. */
  get isComing(): boolean {
    const { audios } = this
    return audios !== undefined && (!audios.generated || audios.isLoading)
  }

  /** After a pause; a later call replaces this one. A slow load has had its pause. */
  retry(again: () => void, pause = this.audios?.isLoading ? 0 : retryPause): void {
    timers.clearAll(this)
    timers.once(pause, this, again)
  }

  /** From the first clip on. */
  play(telling: Telling): void {
    this.stop()
    this.current = -1
    this.telling = telling
    this.renderingAutoNext()
  }

  /** True when it was still waiting for its clips. */
  stop(): boolean {
    const { isWaiting } = this
    this.isWaiting = false
    this.telling = undefined
    this.turn++
    timers.clearAll(this)
    this.player.stop()
    return isWaiting
  }

  renderingAutoNext(): void {
    const next = this.current + 1
    const clips = this.audios?.list.length ?? 0
    if (next < Math.min(clips, this.telling?.count ?? clips)) this.rendering(next)
    else this.telling?.done()
  }

  /** Plays one clip, and goes on from there. */
  rendering(index: number): void {
    const { telling } = this
    const clip = this.audios?.list[index]
    if (!telling || !clip) return
    this.current = index
    telling.onClip?.(index)
    const ended = (): void => {
      // A phone has only a few players.
      if (clip.audio instanceof AudioClip) clip.audio.release()
      timers.once(telling.pause, this, this.renderingAutoNext)
    }
    this.player.play(clip, ended, () => telling.onFailure?.())
  }
}
