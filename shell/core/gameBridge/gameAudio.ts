import type { Handler } from '#common/bridge/methods'
import { log } from '#common/log'
import { getRandomId } from '#common/numbers'
import { isRecord, textOf } from '#common/read'
import { NativeAudio } from '../native/nativeAudio.ts'

/** The phone's sounds that the game has made, by the id that it knows them by. */
const nativeAudios = new Map<string, NativeAudio>()

const field = (param: unknown, name: string): string => textOf(isRecord(param) ? param[name] : undefined)

/** Answers with the sound's id once it can start without delay. */
export const createAudio: Handler<string> = async (param, reply) => {
  const audio = await NativeAudio.create(field(param, 'url'))
  const id = getRandomId()
  nativeAudios.set(id, audio)
  reply(id)
}

/** Answers when the playback has ended or was paused. */
export const playAudio: Handler = (param, reply) =>
  find(param)
    ?.play()
    .then(() => reply())

export const releaseAudio: Handler = (param, reply) => {
  const audio = find(param)
  if (!audio) return
  audio.release()
  nativeAudios.delete(field(param, 'id'))
  reply()
}

function find(param: unknown): NativeAudio | undefined {
  const id = field(param, 'id')
  const audio = nativeAudios.get(id)
  if (!audio) log.warn('[GameApi] 未发现对应的音频:', id)
  return audio
}
