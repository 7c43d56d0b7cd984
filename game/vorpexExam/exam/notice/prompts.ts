import { log } from '#common/log'
import { Sound } from '#stage/sound'
import { Game } from '../../Game.ts'
import type { PromptKey } from '../../model/kinds.ts'
import { Resource, soundAddress } from '../../Resource.ts'
import { $_langAudio } from '../../state/round.ts'
import { method } from '../../Util/method.ts'

const odd = 'noticeListenBeadToDigit'
type PromptField = `${Exclude<PromptKey, typeof odd>}Audio` | typeof odd

export const fieldOf = (key: PromptKey): PromptField => (key === odd ? key : `${key}Audio`)

/** The recorded names of the kinds of questions, each a field. A round needs few: each is made when it is first read. */
export const RecordedPrompts = class {} as new () => Readonly<Record<PromptField, Sound>>

for (const key of Object.keys(Resource.sounds).filter((key): key is PromptKey => key.startsWith('notice'))) {
  Object.defineProperty(RecordedPrompts.prototype, fieldOf(key), {
    get(this: object): Sound {
      const value = new Sound({ src: [soundAddress(key)] })
      Object.defineProperty(this, fieldOf(key), { value })
      return value
    },
  })
}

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
