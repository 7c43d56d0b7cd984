import { log } from '#common/log'
import type { TemplateSetting } from '#common/wire/questions'
import { newEntry, type SpeechEntry } from '#shared/speech/clipList'
import { SApi } from '../../SApi/SApi.ts'
import { $_questing_cache, type PreparedQuestion, $_mathod_cache as test } from './cache.ts'
import { kindOfTest } from './kinds.ts'
import type { TestKind } from './testKind.ts'

/** The exam, as far as a listening question needs it. */
export interface SpeechList {
  readonly questionAudios: SpeechEntry[]
  readonly destroyed?: boolean
  quesAudioPreload(index: number): Promise<void>
}

/** The view that shows the test's questions. */
function familyOfTest(): 'watch' | 'listen' | 'light' {
  const [name] = test.mode.split('_')
  return name === 'listen' || name === 'light' ? name : 'watch'
}

export const method__get_param = (target = 1000): ReturnType<TestKind['plan']> => kindOfTest().plan(target)

/** Fetches a question for a score and puts it into the queue; the empty text when the service has none. */
export async function method__get_ques(target = 1000, exam?: SpeechList): Promise<PreparedQuestion | ''> {
  const { param, n, p, tn, t, speed, time } = method__get_param(target)
  const [question] = (await SApi.get_questions(param)).questions
  // Late for a test that was left, it would open the next one.
  if (!question || exam?.destroyed) return ''
  const qa = (question.q ?? '').split(',')
  const showAgainTime = Number(test.mode.includes('_'))
  const family = familyOfTest()
  const showing = {
    watch: { tn, t },
    light: { p, interval: 1, time: 2000, showAgainTime },
    listen: { p, speed: speed ?? 'medium', time: time ?? 1000, showAgainTime },
  }[family]
  if (family === 'listen' && exam) await prepareSpeech(exam, qa, speed)
  if (exam?.destroyed) return ''
  const prepared = { questions: { ...question, qa }, score: target, n, ...showing }
  $_questing_cache.push(prepared)
  return prepared
}

/** Gives the clips of an entry the addresses of the speech service's reply. */
export function fillEntry(entry: SpeechEntry, reply: string): void {
  const addresses = reply.split('|').filter(Boolean)
  if (addresses.length < entry.list.length) throw new Error('The speech service has too few clips')
  for (const [k, clip] of entry.list.entries()) clip.url = addresses[k]
  entry.generated = true
}

/** The entry is added when it is whole, so that a failed request leaves no gap between entries and questions. */
async function prepareSpeech(exam: SpeechList, items: string[], spd: string | undefined): Promise<void> {
  const reply = await SApi.onlineTts({ text_put: items.join(), ver: '2.0', ...(spd && { spd }) })
  if (exam.destroyed) return
  const entry = newEntry(test.onlineTtsLoadTime, items)
  fillEntry(entry, reply)
  test.onlineTtsLoadTime++
  exam.questionAudios.push(entry)
  // The view asks again, and says so, if they aren't there in time.
  exam.quesAudioPreload(entry.index).catch(reason => log.warn('[method__get_ques] preload', reason))
}

/** Its `id` names no kind: the test keeps the time of its questions itself. */
export function settingOf({
  speed,
  time,
  interval,
  t = 0,
  showAgainTime = 0,
}: PreparedQuestion): TemplateSetting {
  const group = familyOfTest()
  const own = {
    watch: { speed: -1, time: -1, readTimes: 1000 * t, writeTimes: test.writeTimes },
    listen: { speed, time },
    light: { time, interval },
  }[group]
  const kind = { group, ids: group, id: '' }
  return { ...kind, ...own, showAgainTime }
}
