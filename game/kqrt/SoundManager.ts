import { log } from '#common/log'
import { BackgroundMusic, type MusicState } from '#shared/audio/BackgroundMusic'
import { audio, Sound } from '#stage/sound'
import { Game } from './Game.ts'

class GameMusic extends BackgroundMusic {
  set muted(value: boolean) {
    audio.muted = value
  }

  /** The page that comes back plays the track, whoever has paused it. */
  _setMusicState(state: MusicState): void {
    const { track, _musicPlaying } = this
    const isToPlay = state === 'resume'
    if (_musicPlaying) log.debug('[SoundManager _setMusicState] _musicPlaying:', _musicPlaying)
    if (!track || isToPlay === _musicPlaying) return
    if (isToPlay) this.fadeIn(track)
    else this.fadeOut(track)
    this._musicPlaying = isToPlay
  }

  /** A volume of 0 stands for that of the music so far. */
  playMusic(url: string, loop = true, _complete?: unknown, _startTime?: number, volume = 1): Sound {
    this.init()
    this.stopMusic()
    this.track = new Sound({ src: [Game.staticPath + url], loop, volume: volume || this._musicVolume })
    this.track.play()
    this._musicPlaying = true
    return this.track
  }
}

/** The background music of the games. */
export const SoundManager = new GameMusic()
