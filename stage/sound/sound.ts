import { Howl } from 'howler'
import { isOwnOrigin } from '#common/http'
import { Dispatcher } from '../events.ts'
import { silence } from '../request.ts'
import { audio } from './audio.ts'
import { type SoundFile, takeFile } from './files.ts'

export interface SoundOptions {
  src: readonly [address: string]
  loop?: boolean
  /** 0 to 1. */
  volume?: number
}

export type SoundState = 'unloaded' | 'loading' | 'loaded'

/** Errors come with their reason. */
interface SoundEvents {
  load: undefined
  loaderror: string
  playerror: string
  end: undefined
  stop: undefined
}

type SoundHandler<Type extends keyof SoundEvents> = SoundEvents[Type] extends string
  ? (reason: string) => void
  : () => void

const held = new Set<Sound>()

/** Milliseconds after which a sound that hasn't come isn't heard any more: what it belonged to is over. */
const latest = 3000
/** Milliseconds for a media element that loads by itself: it may never tell what has become of it. */
const elementPatience = 10_000

/** One sound file. It loads at once, and again when it is played after `unload` or a failed load. */
export class Sound {
  /** Plays through a media element, not through web audio. */
  readonly mediaElement = audio.mediaElements
  /** The whole address, as `addressOf` spells it. */
  readonly address: string
  private readonly events = new Dispatcher()
  /** There while it is loaded or loading. */
  protected file: SoundFile | undefined
  private howl: Howl | undefined
  private loaded = false
  private playsOnLoad = false
  private lateTimer = 0
  /** Playbacks whose end is still to be reported. */
  protected readonly playbacks = new Set<number>()
  private readonly settings: { loop: boolean; volume: number; mute: boolean }
  /** What was asked of it while the file was on its way. */
  private waiting: ((howl: Howl) => void)[] = []

  constructor({ src, loop = false, volume = 1 }: SoundOptions) {
    this.address = Sound.addressOf(src[0])
    this.settings = { loop, volume, mute: false }
    this.load()
  }

  /** One spelling for each file, since decoded sounds are shared by address. */
  static addressOf(path: string): string {
    return new URL(path, document.baseURI).href
  }

  /** The sounds that are loaded or loading, the oldest first. */
  static all(): Sound[] {
    return [...held]
  }

  get volume(): number {
    return this.settings.volume
  }

  set volume(value: number) {
    this.settings.volume = value
    this.whenLoaded(howl => howl.volume(value))
  }

  get muted(): boolean {
    return this.settings.mute
  }

  set muted(value: boolean) {
    this.settings.mute = value
    this.whenLoaded(howl => howl.mute(value))
  }

  get loop(): boolean {
    return this.settings.loop
  }

  set loop(value: boolean) {
    this.settings.loop = value
    this.howl?.loop(value)
  }

  /** In seconds; 0 until it is loaded. */
  get duration(): number {
    return this.howl?.duration() ?? 0
  }

  /** Leads the volume from one value to another. */
  fade(from: number, to: number, ms: number): void {
    this.settings.volume = to
    this.whenLoaded(howl => howl.fade(from, to, ms))
  }

  seek(seconds: number): void {
    this.whenLoaded(howl => howl.seek(seconds))
  }

  /** From the start, or on from where it was paused; waits for the file if need be. */
  play(): void {
    if (!this.file) this.load()
    if (!this.loaded || !this.howl) this.awaitFile()
    else if (audio.isMissing && !this.mediaElement && !this.loop) this.passOver()
    else this.playbacks.add(this.howl.play())
  }

  pause(): void {
    this.playsOnLoad = false
    if (this.loaded) this.howl?.pause()
  }

  /** Reports `stop`, never `end`: an end handler waits for the next play. */
  stop(): void {
    this.playsOnLoad = false
    this.playbacks.clear()
    if (this.loaded) this.howl?.stop()
    this.events.event('stop')
  }

  unload(): void {
    this.playsOnLoad = this.loaded = false
    this.playbacks.clear()
    this.waiting = []
    held.delete(this)
    this.howl?.unload()
    this.file?.letGo()
    this.howl = this.file = undefined
  }

  /** Whether it can be heard now. */
  playing(): boolean {
    return this.howl?.playing() ?? false
  }

  state(): SoundState {
    if (this.loaded) return 'loaded'
    return this.file ? 'loading' : 'unloaded'
  }

  on<Type extends keyof SoundEvents>(type: Type, handler: SoundHandler<Type>): this {
    this.events.on(type, this, handler)
    return this
  }

  once<Type extends keyof SoundEvents>(type: Type, handler: SoundHandler<Type>): this {
    this.events.once(type, this, handler)
    return this
  }

  /** Removes one handler, or all of the event, or all there are. */
  off<Type extends keyof SoundEvents>(type?: Type, handler?: SoundHandler<Type>): this {
    if (type && handler) this.events.off(type, this, handler)
    else this.events.offAll(type)
    return this
  }

  private load(): void {
    const file = takeFile(this.address)
    this.file = file
    held.add(this)
    file.place.then(
      place => this.open(file, place, this.mediaElement),
      (error: Error) => {
        if (error.cause === silence || isOwnOrigin(this.address)) this.failed(file, error.message)
        else this.openFromAfar(file)
      },
    )
  }

  /** A host that lets no page read its clips may still have them played. */
  private openFromAfar(file: SoundFile): void {
    this.open(file, this.address, true)
    setTimeout(() => this.loaded || this.failed(file, silence), elementPatience)
  }

  private open(file: SoundFile, place: string, html5: boolean): void {
    if (file !== this.file) return
    this.howl = new Howl({
      src: [place],
      // An address in memory has no ending, and would else be refused.
      format: ['mp3'],
      html5,
      ...this.settings,
      onload: () => this.arrived(file),
      onloaderror: (_, reason) => this.failed(file, String(reason)),
      onplayerror: (playback, reason) => this.refused(playback, String(reason)),
      onend: playback => this.ended(playback),
    })
  }

  /** Who waits for the end of a sound that doesn't come goes on. Music may start at any time. */
  private awaitFile(): void {
    this.playsOnLoad = true
    clearTimeout(this.lateTimer)
    if (this.loop) return
    this.lateTimer = window.setTimeout(() => {
      if (!this.playsOnLoad) return
      this.playsOnLoad = false
      this.events.event('playerror', silence)
    }, latest)
  }

  private whenLoaded(action: (howl: Howl) => void): void {
    if (this.loaded && this.howl) action(this.howl)
    else this.waiting.push(action)
  }

  private arrived(file: SoundFile): void {
    const { howl } = this
    if (file !== this.file || !howl) return
    this.loaded = true
    if (this.playsOnLoad) this.play()
    this.playsOnLoad = false
    for (const action of this.waiting.splice(0)) action(howl)
    this.events.event('load')
  }

  private failed(file: SoundFile, reason: string): void {
    if (file !== this.file) return
    this.unload()
    this.events.event('loaderror', reason)
  }

  /** Its end will never come. */
  private refused(playback: number, reason: string): void {
    this.playbacks.delete(playback)
    this.events.event('playerror', reason)
  }

  /** Nobody can hear it, but whoever waits for its end goes on. */
  private passOver(): void {
    const timer = window.setTimeout(() => this.ended(-timer))
    this.playbacks.add(-timer)
  }

  private ended(playback: number): void {
    if (!this.playbacks.has(playback)) return
    if (!this.loop) this.playbacks.delete(playback)
    this.events.event('end')
  }
}
