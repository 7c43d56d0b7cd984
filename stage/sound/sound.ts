import { Howl } from 'howler'
import { Dispatcher } from '../events.ts'
import { audio } from './audio.ts'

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

/** One sound file. It loads at once, and again when it is played after `unload` or a failed load. */
export class Sound {
  /** Plays through a media element, not through web audio. */
  readonly mediaElement = audio.mediaElements
  /** The whole address, as `addressOf` spells it. */
  readonly address: string
  private readonly events = new Dispatcher()
  private howl: Howl | undefined
  private loaded = false
  private playsOnLoad = false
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
    if (!this.howl) this.load()
    if (!this.loaded || !this.howl) this.playsOnLoad = true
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
    this.howl = undefined
  }

  /** Whether it can be heard now. */
  playing(): boolean {
    return this.howl?.playing() ?? false
  }

  state(): SoundState {
    if (this.loaded) return 'loaded'
    return this.howl ? 'loading' : 'unloaded'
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
    const howl = new Howl({
      src: [this.address],
      // Speech comes from addresses without an ending, which would else be refused.
      format: ['mp3'],
      html5: this.mediaElement,
      ...this.settings,
      onload: () => this.arrived(howl),
      onloaderror: (_, reason) => this.failed(howl, String(reason)),
      onplayerror: (playback, reason) => this.refused(playback, String(reason)),
      onend: playback => this.ended(playback),
    })
    this.howl = howl
    held.add(this)
  }

  private whenLoaded(action: (howl: Howl) => void): void {
    if (this.loaded && this.howl) action(this.howl)
    else this.waiting.push(action)
  }

  private arrived(howl: Howl): void {
    if (howl !== this.howl) return
    this.loaded = true
    if (this.playsOnLoad) this.play()
    this.playsOnLoad = false
    for (const action of this.waiting.splice(0)) action(howl)
    this.events.event('load')
  }

  private failed(howl: Howl, reason: string): void {
    if (howl !== this.howl) return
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
