import { log } from '#common/log'
import { getRandomId } from '#common/numbers'
import { isRecord, textOf } from '#common/read'
import { NativeAudio } from '../native/nativeAudio.ts'

/** A request that gets no answer. */
export const noReply = Symbol('no reply')

/** The phone's sounds that the game has made, by the id that it knows them by. */
const nativeAudios = new Map<string, NativeAudio>()

const field = (param: unknown, name: string): string => textOf(isRecord(param) ? param[name] : undefined)

/** Answers with the sound's id once it can start without delay. */
export async function createAudio(param: unknown): Promise<string> {
  const audio = await NativeAudio.create(field(param, 'url'))
  const id = getRandomId()
  nativeAudios.set(id, audio)
  return id
}

/** Answers when the playback has ended or was paused. */
export async function playAudio(param: unknown): Promise<unknown> {
  const audio = find(param)
  if (!audio) return noReply
  await audio.play()
  return undefined
}

export function releaseAudio(param: unknown): unknown {
  const audio = find(param)
  if (!audio) return noReply
  audio.release()
  nativeAudios.delete(field(param, 'id'))
  return undefined
}

function find(param: unknown): NativeAudio | undefined {
  const id = field(param, 'id')
  const audio = nativeAudios.get(id)
  if (!audio) log.warn('[GameApi] 未发现对应的音频:', id)
  return audio
}
