import { log } from '#common/log'
import { type MediaPlayer, MediaStatus } from '../../../phone/contract.ts'

interface Request {
  url: string
  promiser: { resolve(audio: NativeAudio): void; reject(reason: unknown): void }
}

/** Old phones can't make more players than this. */
const most = 30

/** A sound that plays through the phone's own media stack. */
export class NativeAudio {
  /** The live ones, oldest first. */
  static readonly all: NativeAudio[] = []
  static preloadAudioQueue: Request[] = []

  isLoaded = false
  volume = 1
  readonly audio: MediaPlayer | undefined
  // Of what is under way: the silent first run, or a playback.
  private mediaResolve: ((isPaused: boolean) => void) | undefined
  private mediaReject: ((reason: unknown) => void) | undefined
  private mediaStatusCore = this.whilePreloading

  /** A sound that starts without delay; while too many live, it comes when another one is released. */
  static create(url: string): Promise<NativeAudio> {
    return new Promise((resolve, reject) => {
      NativeAudio.preloadAudioQueue.push({ url, promiser: { resolve, reject } })
      NativeAudio.serve()
    })
  }

  /** Those who wait for a place are never answered. */
  static clearCreateQueue(): void {
    NativeAudio.preloadAudioQueue = []
  }

  /** Drops the waiting ones, and releases the others from the newest to the oldest. */
  static allRelease(): void {
    NativeAudio.clearCreateQueue()
    for (const audio of [...NativeAudio.all].reverse()) audio.release()
  }

  private static serve(): void {
    while (NativeAudio.all.length < most) {
      const next = NativeAudio.preloadAudioQueue.shift()
      if (!next) return
      const audio = new NativeAudio(next.url)
      audio.preload().then(() => next.promiser.resolve(audio), next.promiser.reject)
    }
  }

  constructor(url: string) {
    NativeAudio.all.push(this)
    if (NativeAudio.all.length > most) log.warn('[NativeAudio] too many players, some must be released first')
    this.audio = globalThis.phone?.media?.create(url, {
      status: status => this.mediaStatusCore(status),
      error: reason => {
        log.error('[NativeAudio]', url, reason)
        this.fail(reason)
      },
    })
  }

  /** Resolves with true when the phone has paused it, with false at its end. */
  play(): Promise<boolean> {
    return this.start(this.volume, this.whilePlaying)
  }

  stop(): void {
    this.audio?.stop()
  }

  pause(): void {
    this.audio?.pause()
  }

  /** To a position in milliseconds. */
  seekTo(position: number): void {
    this.audio?.seekTo(position)
  }

  release(): void {
    const index = NativeAudio.all.indexOf(this)
    if (index < 0) return
    NativeAudio.all.splice(index, 1)
    this.audio?.release()
    NativeAudio.serve()
  }

  /** Plays without a sound until the player runs, so that the first playback comes at once. */
  async preload(): Promise<void> {
    if (!this.isLoaded) await this.start(0, this.whilePreloading)
  }

  private whilePreloading(status: MediaStatus): void {
    if (status === MediaStatus.Running || status === MediaStatus.Stopped) this.isLoaded = true
    if (status === MediaStatus.Running) this.audio?.stop()
    if (status === MediaStatus.Stopped) this.mediaResolve?.(false)
  }

  private whilePlaying(status: MediaStatus): void {
    if (status === MediaStatus.Paused) this.mediaResolve?.(true)
    if (status === MediaStatus.Stopped) this.mediaResolve?.(false)
  }

  private start(volume: number, onStatus: (status: MediaStatus) => void): Promise<boolean> {
    // A playback that is started anew ends the one before.
    this.mediaStatusCore(MediaStatus.Paused)
    this.mediaStatusCore = onStatus
    return new Promise((resolve, reject) => {
      this.mediaResolve = resolve
      this.mediaReject = reject
      try {
        if (!this.audio) throw new Error('无法播放声音')
        this.audio.setVolume(volume)
        this.audio.play()
      } catch (reason) {
        log.error('[NativeAudio start]', reason)
        this.fail(reason)
      }
    })
  }

  /** A broken sound gives its place to the next in line. */
  private fail(reason: unknown): void {
    this.mediaReject?.(reason)
    this.release()
  }
}
