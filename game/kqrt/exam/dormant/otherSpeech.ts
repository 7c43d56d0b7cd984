/** Earlier ways to speech, which nothing takes. */

import { numberOf } from '#common/read'
import { persistentData } from '#common/storage'
import { loader } from '#stage'
import type { QuestionAudio } from '../../model/speech.ts'
import { SApi } from '../../SApi/SApi.ts'
import { Util } from '../../Util/Util.ts'
import type { Exam } from '../Exam.ts'
import { speechLoader } from '../speech/speechLoader.ts'

const paces = ['x-fast', 'fast', 'medium', 'slow']

/** As audio elements of the page, one after the other. */
export function loopLoadAudio(
  this: Exam,
  resolve: () => void,
  reject: (reason: string) => void,
  record: QuestionAudio,
  from = 0,
): void {
  speechLoader(this).loadElements(record, from).then(resolve, reject)
}

/** Moves the records from this place in their list on to the next host. */
export function replaceAudioUrl(this: Exam, position: number): void {
  speechLoader(this).replaceAudioUrl(position)
}

/** Has each record spoken in turn, or only that of one question. */
export async function questionTextToSpeech(
  this: Exam,
  records = this.questionAudios,
  index = -1,
): Promise<void> {
  const pace = paces[numberOf(persistentData.get('txsSpeed') ?? 1)]
  for (const record of records.filter(each => index === -1 || each.index === index)) {
    const text = this.questions[record.index].q
    const reply = await SApi.onlineTts({
      text,
      ver: '2.0',
      spd: this.templateSettings[record.index].speed ?? pace,
    })
    if (!reply) {
      Util.tipError(`合成音频错误，返回数据为空，text_put：${text}`)
      continue
    }
    const addresses = reply.split('|')
    for (const [k, clip] of record.list.entries()) clip.url = addresses[k]
    record.generated = true
    await questionAudioPreload(record)
  }
}

export async function questionAudioPreload(record: QuestionAudio): Promise<void> {
  await loader.load(record.list.flatMap(({ url }) => (url ? ({ url, type: 'sound' } as const) : [])))
}
