import type { Handler } from '#common/bridge/methods'
import { log } from '#common/log'
import { getRandomId } from '#common/numbers'
import { isRecord, textOf } from '#common/read'
import { catchError } from '../lib/failures.ts'
import { NativeAudio } from '../native/NativeAudio.ts'

/** The phone's sounds that the game has made, by the id that it knows them by. */
export const nativeAudios: { id: string; audio: NativeAudio }[] = []

const field = (param: unknown, name: string): string => textOf(isRecord(param) ? param[name] : undefined)

/** Answers with the sound's id once it can start without delay. */
export const createAudio: Handler<string> = (param, reply) =>
  NativeAudio.create(field(param, 'url')).then(audio => {
    const id = getRandomId()
    nativeAudios.push({ id, audio })
    reply(id)
  }, catchError)

/** Answers when the playback has ended or was paused. */
export const playAudio: Handler = (param, reply) =>
  find(param)
    ?.audio.play()
    .then(() => reply(), catchError)

export const releaseAudio: Handler = (param, reply) => {
  const entry = find(param)
  if (!entry) return
  entry.audio.release()
  nativeAudios.splice(nativeAudios.indexOf(entry), 1)
  reply()
}

function find(param: unknown) {
  if (!param) return undefined
  const id = field(param, 'id')
  const entry = nativeAudios.find(known => known.id === id)
  if (!entry) log.warn('[BrisolGameApi receiveMessage] 未发现对应的音频: receive!.param.id:', id)
  return entry
}
