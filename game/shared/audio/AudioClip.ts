import { log } from '#common/log'
import { type AudioPage, type BackEnd, backEnds, type ClipType } from './backEnds.ts'

export type { ClipType }

export interface ClipPage extends AudioPage {
  /** The back end of the next clip. */
  examUseAudio(): ClipType
  /** What the user is told when a clip doesn't load. */
  failureText(reason: string): string
}

/** The screen gets a moment to settle before it tries again. */
const errorDelay = 100

/** One clip of speech. */
export class AudioClip {
  private errorTimer: ReturnType<typeof setTimeout> | undefined

  constructor(
    readonly type: ClipType,
    readonly url: string,
    private readonly backEnd: BackEnd,
  ) {}

  /** The shell's name for it, when it plays there. */
  get id(): string {
    return this.backEnd.id ?? ''
  }

  /**
   * Done when the clip has come to its end; a stopped one never does. When it can't be played, `onError` takes
   * over, and without one the promise fails.
   */
  play(_onStart?: unknown, onError?: (reason: string) => void): Promise<void> {
    return new Promise((resolve, reject) => {
      this.backEnd.play(resolve, reason => {
        log.error('音频播放异常: ', reason)
        this.errorTimer = setTimeout(onError ?? reject, errorDelay, reason)
      })
    })
  }

  /** Don't wait for a native one: it settles with the host's reply, and the shell gives none. */
  async stop(): Promise<void> {
    clearTimeout(this.errorTimer)
    await this.backEnd.stop()
  }

  /** Frees its player. It loads again when it is played again. */
  async release(): Promise<void> {
    await this.backEnd.release()
  }

  /** Nobody will play it any more. */
  destroy(): void {
    this.stop()
    this.release()
    this.backEnd.drop?.()
  }
}

export interface AudioClips {
  /** Done when the clip can be played without delay; fails with a text for the user. */
  create(url: string): Promise<AudioClip>
}

/** A page's maker of clips. */
export const audioClips = (page: ClipPage): AudioClips => ({
  async create(url) {
    const type = page.examUseAudio()
    const backEnd = new backEnds[type](url, page)
    await backEnd.load().catch(reason => Promise.reject(page.failureText(String(reason))))
    return new AudioClip(type, url, backEnd)
  },
})
