import { log } from '#common/log'
import { Sound } from '#stage/sound'
import { Game } from '../../Game.ts'
import { type SoundKey, soundAddress } from '../../Resource.ts'
import { $_langAudio } from '../../state/round.ts'
import { method } from '../../Util/method.ts'

export const recordedPrompt = (key: SoundKey): Sound => new Sound({ src: [soundAddress(key)] })

/** A name as the service speaks it; nothing while its clips haven't come. */
export function spokenPrompt(name: string): Sound | undefined {
  const spoken = $_langAudio.find(({ key }) => key === name)
  return spoken && new Sound({ src: [spoken.url[0]] })
}

/** A prompt that fails is left out; the notice goes on without it. */
export function playPrompt(prompt: Sound, isWanted: () => boolean): void {
  if (!method.checkAllowToPlay('noticeSound')) return
  prompt.once('loaderror', error => log.error('Audio loading error:', error))
  prompt.once('playerror', error => log.error('Audio play error:', error))
  Game.audioResume(() => isWanted() && prompt.play())
}

export function dropPrompt(prompt: Sound): void {
  prompt.off().unload()
}
