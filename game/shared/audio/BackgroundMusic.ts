import { stage } from '#stage'
import type { Sound } from '#stage/sound'

export type MusicState = 'pause' | 'resume'

/** How long music takes to come back with the page. */
export const fadeTime = 2000

/** What the sound managers share: one track at a time, which rests while the page is hidden. */
export abstract class BackgroundMusic {
  _musicVolume = 1
  _soundVolume = 1
  /** Whether the music is meant to play. */
  _musicPlaying = false
  /** The page's visibility isn't watched yet. */
  _init = true
  protected track: Sound | undefined

  abstract _setMusicState(state: MusicState): void

  init(): void {
    if (!this._init) return
    this._init = false
    stage.on('shown', this, this.visibilityResume).on('hidden', this, this.visibilityPause)
  }

  visibilityPause(): void {
    this._setMusicState('pause')
  }

  visibilityResume(): void {
    this._setMusicState('resume')
  }

  stopMusic(): void {
    this.track?.stop()
    this.track?.unload()
    this.track = undefined
  }

  setMusicVolume(volume: number): void {
    if (this.track) this.track.volume = volume
    this._musicVolume = volume
  }

  pauseMusic(): void {
    this.track?.pause()
    this._musicPlaying = false
  }

  resumeMusic(): void {
    if (this.track && !this.track.playing()) this.track.play()
    this._musicPlaying = true
  }

  protected fadeIn(track: Sound): void {
    track.volume = 0
    track.play()
    track.fade(0, this._musicVolume, fadeTime)
  }

  /** The pause cuts the fade short; the volume is put back, or music resumed by a button would be silent. */
  protected fadeOut(track: Sound): void {
    const { volume } = track
    track.fade(this._musicVolume, 0, fadeTime)
    track.pause()
    track.volume = volume
  }
}
