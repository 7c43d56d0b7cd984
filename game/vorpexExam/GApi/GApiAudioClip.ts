/*
 * Sets up the shared clip maker with this page's bridge, settings and wording.
 */
import { audioClips } from '#shared/audio/AudioClip'
import { Game, game } from '../Game.ts'
import { getLang } from '../lang.ts'
import { GApi } from './GApi.ts'

/** Makes this page's clips of speech. */
export const GApiAudioClip = audioClips({
  line: GApi,
  // Read at each call, since the field can change.
  examUseAudio: () => game.examUseAudio,
  audioResumeKeep: start => Game.audioResumeKeep(start),
  failureText: reason => getLang('音频加载失败，请稍后重试（【-x1-】）', { customize: [reason] }),
})
