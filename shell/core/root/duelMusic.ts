import { ref } from 'vue'
import { audio, Sound } from '#stage/sound'
import { app } from '../app.ts'
import { useUserUses } from '../store/index.ts'

/** Where a duel may leave what it wants done when the app is put aside, and when it comes back. */
export const PKGlobal: { appPause?(): void; appResume?(): void } = {}

/** Always through web audio, which alone loops without a gap. */
function loopingSound(): Sound {
  const { mediaElements } = audio
  audio.mediaElements = false
  const sound = new Sound({ src: [`${app.static}audio/pkBg.mp3`], loop: true })
  audio.mediaElements = mediaElements
  if (app.platform === 'ios') audio.autoSuspend = true
  return sound
}

/** The background music of team duels; between its start and its end it rests while the app does. */
export function duelMusic() {
  const pkBgAudio = loopingSound()
  const pkBgAudioMuted = ref(false)
  const isWanted = () => !useUserUses().getpkBackgroundAudioMutd

  const pkBgAudioPlaying = (): boolean => pkBgAudio.playing()
  const pkBgAudioPause = (): void => pkBgAudio.pause()
  const pkBgAudioStop = (): void => pkBgAudio.stop()

  function pkBgAudioPlay(): void {
    if (!pkBgAudioPlaying()) pkBgAudio.play()
  }

  function pausePkBgAudioPlay(): void {
    if (pkBgAudioPlaying()) pkBgAudioPause()
    PKGlobal.appPause?.()
  }

  function resumePkBgAudioPlay(): void {
    if (!pkBgAudioMuted.value && isWanted()) pkBgAudioPlay()
    PKGlobal.appResume?.()
  }

  function pkBgAudioStart(): void {
    if (isWanted()) pkBgAudioPlay()
    document.addEventListener('pause', pausePkBgAudioPlay)
    document.addEventListener('resume', resumePkBgAudioPlay)
  }

  function pkBgAudioEnd(): void {
    pkBgAudioStop()
    document.removeEventListener('pause', pausePkBgAudioPlay)
    document.removeEventListener('resume', resumePkBgAudioPlay)
  }

  return {
    pkBgAudio,
    pkBgAudioMuted,
    pkBgAudioStart,
    pkBgAudioEnd,
    pausePkBgAudioPlay,
    resumePkBgAudioPlay,
    pkBgAudioPlay,
    pkBgAudioStop,
    pkBgAudioPause,
    pkBgAudioPlaying,
  }
}
