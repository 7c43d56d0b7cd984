import { log } from '#common/log'
import { BackgroundMusic, type MusicState } from '#shared/audio/BackgroundMusic'
import { loader } from '#stage'
import { audio, Sound } from '#stage/sound'

/** A function, or a handler that keeps its own arguments. */
type Completion = (() => void) | { run(): void }

const addressOf = (url: string): string => Sound.addressOf(loader.mapped(url))

/** Loop counts of 0 mean without end; a volume of 0 stands for the one that was set for its kind. */
class MusicAndSounds extends BackgroundMusic {
  /** What counts the plays of a sound, so that playing it anew doesn't count twice. */
  private readonly counters = new WeakMap<Sound, () => void>()

  get muted(): boolean {
    return audio.muted
  }

  set muted(value: boolean) {
    audio.muted = value
  }

  get soundMuted(): boolean {
    return this.sounds[0]?.muted ?? false
  }

  set soundMuted(value: boolean) {
    for (const sound of this.sounds) sound.muted = value
  }

  get musicMuted(): boolean {
    return this.track?.muted ?? false
  }

  set musicMuted(value: boolean) {
    if (!this.track) return
    this.track.muted = value
    if (value) this._musicPlaying = false
  }

  get size(): number {
    return Sound.all().length
  }

  /** Only music that is meant to play comes back with the page. */
  _setMusicState(state: MusicState): void {
    const { track, _musicPlaying } = this
    log.debug('[PublicSoundManager _setMusicState] playing, _musicPlaying:', track?.playing(), _musicPlaying)
    if (!track || !_musicPlaying) return
    if (state === 'resume' && !track.playing()) this.fadeIn(track)
    else if (state === 'pause' && track.playing()) this.fadeOut(track)
  }

  playMusic(url: string, loops = 0, complete?: Completion, startTime = 0, volume = 1): Sound {
    this.stopMusic()
    this.track = this._play(url, loops, complete, startTime, volume || this._musicVolume)
    this._musicPlaying = true
    return this.track
  }

  playSound(url: string, loops = 1, complete?: Completion, startTime = 0, volume = 1): Sound {
    return this._play(url, loops, complete, startTime, volume || this._soundVolume)
  }

  readonly play = this.playSound

  /** `startTime` is in seconds. */
  _play(
    url: string,
    loops: number,
    complete: Completion | undefined,
    startTime: number,
    volume: number,
  ): Sound {
    this.init()
    const sound = this.getSound(url) ?? new Sound({ src: [addressOf(url)], volume })
    sound.volume = volume
    sound.loop = loops === 0
    this.count(sound, loops, complete)
    sound.play()
    if (startTime > 0) sound.seek(startTime)
    return sound
  }

  getSound(url: string): Sound | undefined {
    const wanted = addressOf(url)
    return Sound.all().find(({ address }) => address === wanted)
  }

  playing(url?: string): boolean {
    return url ? (this.getSound(url)?.playing() ?? false) : this._musicPlaying
  }

  stopSound(url: string): void {
    this.getSound(url)?.stop()
  }

  stopAll(): void {
    for (const sound of Sound.all()) sound.stop()
    this.track = undefined
  }

  /** The music goes on. */
  stopAllSound(): void {
    for (const sound of this.sounds) sound.stop()
  }

  setSoundVolume(volume: number, url?: string): void {
    for (const sound of url ? [this.getSound(url)] : this.sounds) if (sound) sound.volume = volume
    if (!url) this._soundVolume = volume
  }

  /** All but the music. */
  private get sounds(): Sound[] {
    return Sound.all().filter(({ address }) => address !== this.track?.address)
  }

  private count(sound: Sound, loops: number, complete: Completion | undefined): void {
    const earlier = this.counters.get(sound)
    if (earlier) sound.off('end', earlier)
    if (loops === 0) return
    let left = loops
    const counter = (): void => {
      if (--left > 0) {
        sound.play()
        return
      }
      sound.off('end', counter)
      if (typeof complete === 'function') complete()
      else complete?.run()
    }
    this.counters.set(sound, counter)
    sound.on('end', counter)
  }
}

/** Music and effects by their plain paths, for any page that has a stage. */
export const PublicSoundManager = new MusicAndSounds()

Object.assign(window, { PublicSoundManager })
