import type { MessageLine } from '#common/bridge/line'
import type { HostMethods } from '#common/bridge/methods'
import { textOf } from '#common/read'
import { effects, Sound } from '#stage/sound'
import { mapped } from '#stage/versionMap'

/** What a page lends its clips. */
export interface AudioPage {
  /** The line to the shell, which has the phone's own players. */
  readonly line: Pick<MessageLine<HostMethods>, 'post'>
  /** Starts a sound and keeps the output awake until `stop` is called. */
  audioResumeKeep(start: (stop: () => void) => void): void
}

/** One way to make a clip heard. A released clip loads again by itself when it is played. */
export interface BackEnd {
  /** What the shell calls the clip. */
  readonly id?: string
  load(): Promise<void>
  /** Calls one of the two, unless it is stopped before. */
  play(ended: () => void, failed: (reason: string) => void): void
  stop(): Promise<unknown>
  release(): Promise<unknown>
  /** Also frees what a release keeps for the next time. */
  drop?(): void
}

/** The audio library: web audio, or a media element on old phones. */
class Library implements BackEnd {
  private readonly sound: Sound
  private stopKeeping = () => {}
  /** Counts plays and stops: a play may have to wait for the output, and be out of date by then. */
  private turn = 0

  constructor(
    url: string,
    private readonly page: AudioPage,
  ) {
    this.sound = new Sound({ src: [mapped(url)] })
  }

  load(): Promise<void> {
    return new Promise((resolve, reject) => this.sound.once('load', resolve).once('loaderror', reject))
  }

  play(ended: () => void, failed: (reason: string) => void): void {
    const turn = ++this.turn
    this.page.audioResumeKeep(stopKeeping => {
      if (turn !== this.turn) return queueMicrotask(stopKeeping)
      this.stopKeeping = stopKeeping
      const fail = (reason: string) => {
        this.rest()
        failed(reason)
      }
      this.sound.off().once('playerror', fail).once('loaderror', fail)
      // With all others of the page.
      this.sound.once('stop', () => this.rest())
      this.sound.once('end', () => {
        this.rest()
        ended()
      })
      this.sound.play()
    })
  }

  async stop(): Promise<void> {
    this.turn++
    this.rest()
    this.sound.stop()
  }

  /** Media elements are few; a decoded clip stays ready. */
  async release(): Promise<void> {
    if (this.sound.mediaElement) this.sound.unload()
  }

  drop(): void {
    this.sound.unload()
  }

  private rest(): void {
    this.stopKeeping()
    this.stopKeeping = () => {}
    this.sound.off()
  }
}

/** The stage's own sound effects: nothing is loaded ahead, and nothing stays. */
class Engine implements BackEnd {
  private channel: Sound | undefined

  constructor(private readonly url: string) {}

  async load(): Promise<void> {}

  play(ended: () => void, failed: (reason: string) => void): void {
    this.channel?.stop()
    this.channel = effects.play(this.url, reason => (reason === undefined ? ended() : failed(reason)))
  }

  async stop(): Promise<void> {
    this.channel?.stop()
  }

  release(): Promise<void> {
    return this.stop()
  }
}

/** The shell says nothing when the phone fails; no clip takes longer than this to load, or to play. */
const loadPatience = 10_000
const playPatience = 30_000

function within<Result>(patience: number, reply: Promise<Result>): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(reject, patience, 'timeout')
    reply.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** The phone's own players, by way of the shell. */
class Shell implements BackEnd {
  /** Empty while the shell holds no player for it. */
  id = ''
  private playback: object | undefined

  constructor(
    private readonly url: string,
    private readonly page: AudioPage,
  ) {}

  async load(): Promise<void> {
    const { line } = this.page
    // The shell's page lies elsewhere.
    const url = new URL(mapped(this.url), globalThis.document?.baseURI).href
    const created = line.post('cordovaAudioCreate', { url }).then(textOf)
    this.id = await within(loadPatience, created).catch(reason => {
      // A player that comes after all would take up one of the phone's few places.
      created.then(id => line.post('cordovaAudioRelease', { id })).catch(() => {})
      throw reason
    })
  }

  async play(ended: () => void, failed: (reason: string) => void): Promise<void> {
    const playback = {}
    this.playback = playback
    try {
      if (!this.id) await this.load()
      if (this.playback !== playback) return void this.release()
      await within(playPatience, this.page.line.post('cordovaAudioPlay', { id: this.id }))
      if (this.playback !== playback) return
      this.playback = undefined
      ended()
    } catch (reason) {
      if (this.playback !== playback) return
      this.release()
      failed(String(reason))
    }
  }

  stop(): Promise<unknown> {
    const stopped = this.id ? this.page.line.post('cordovaAudioStop', { id: this.id }) : Promise.resolve()
    // The shell plays on after a stop; only a release silences it.
    if (this.playback) this.release()
    return stopped
  }

  async release(): Promise<void> {
    const { id } = this
    this.id = ''
    this.playback = undefined
    if (id) await this.page.line.post('cordovaAudioRelease', { id })
  }
}

export const backEnds = { library: Library, engine: Engine, shell: Shell }
export type ClipType = keyof typeof backEnds
