import { type MediaListener, type MediaPlayer, MediaStatus } from './contract.ts'

/** A native player over the browser's own audio element. */
export function createPlayer(address: string, listener: MediaListener): MediaPlayer {
  const audio = new Audio(address)
  let stopping = false

  audio.addEventListener('playing', () => listener.status(MediaStatus.Running))
  audio.addEventListener('ended', () => listener.status(MediaStatus.Stopped))
  audio.addEventListener('pause', () => {
    // The event comes late: by then it may have been started again.
    if (!stopping && audio.paused && !audio.ended) listener.status(MediaStatus.Paused)
  })

  return {
    play() {
      stopping = false
      listener.status(MediaStatus.Starting)
      audio.play().catch((reason: unknown) => {
        // A sound that is stopped before it begins is no failure.
        if (!stopping) listener.error(reason)
      })
    },
    pause: () => audio.pause(),
    stop() {
      stopping = true
      audio.pause()
      audio.currentTime = 0
      listener.status(MediaStatus.Stopped)
    },
    seekTo(position) {
      audio.currentTime = position / 1000
    },
    setVolume(volume) {
      audio.volume = volume
    },
    release() {
      stopping = true
      audio.pause()
      audio.removeAttribute('src')
      audio.load()
    },
  }
}
