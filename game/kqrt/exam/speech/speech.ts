/** The clips of the questions that are heard. Their addresses are fetched a few questions ahead. */

import { newEntry, setAddresses, unloadEntry } from '#shared/speech/clipList'
import { timers } from '#stage'
import type { ContestQuestion } from '../../model/records.ts'
import type { QuestionAudio } from '../../model/speech.ts'
import { SApi } from '../../SApi/SApi.ts'
import type { Exam } from '../Exam.ts'
import type { ExamState } from '../ExamState.ts'
import { ownerOf, speechLoader } from './speechLoader.ts'

/** Between the requests for two questions, and how long a reply is waited for. */
const spacing = 2000
const patience = 10_000

/** These never ask for their clips to be loaded: they only look whether they are. */
const waitingViews = ['listenDrawBead', 'listenPluckBead']

/** Requests without a good reply yet: chains that meet wait together, and so don't pile up on a bad line. */
const asked = new WeakMap<QuestionAudio, Promise<void>>()

export function questionAudioInit(this: Exam, questions: readonly ContestQuestion[] = this.questions): void {
  for (const record of this.questionAudios) unloadEntry(record)
  this.questionAudios = questions.flatMap(({ id, qa }, index) =>
    ['listen', ...waitingViews].includes(this.templateSettings[index]?.group)
      ? { ...newEntry(index, qa), qId: Number(id) }
      : [],
  )
  if (this.questionAudios.length > 0) this.loadAllQuestionAudio(0, this.listenPreloadNum)
}

export function findAudios(this: ExamState, index = this.current): QuestionAudio | undefined {
  return this.questionAudios.find(record => record.index === index)
}

/** The place of a question's record in their list, or -1. */
export function getQusetionAudioIdx(this: ExamState, index: number): number {
  return this.questionAudios.findIndex(record => record.index === index)
}

export async function loadAllQuestionAudio(this: Exam, index = 0, ahead = 0): Promise<void> {
  const record = this.findAudios(index)
  const isMissing = record !== undefined && !record.generated
  if (isMissing) {
    const request = asked.get(record) ?? fetchAddresses(this, record)
    asked.set(record, request)
    await request
  }
  if (ahead <= 0 || index + 1 >= this.questions.length) return
  timers.once(isMissing ? spacing : 0, ownerOf(this), () => this.loadAllQuestionAudio(index + 1, ahead - 1))
}

export function loadQuestionSpeech(this: Exam, index: number): Promise<void> {
  return this.quesAudioPreload(index)
}

export function quesAudioPreload(this: Exam, index: number, asElements = false): Promise<void> {
  const record = this.findAudios(index)
  if (record && !record.generated) this.loadAllQuestionAudio(index)
  return speechLoader(this).load(record, { asElements, ifEmpty: '正在重新获取题目音频...' })
}

async function fetchAddresses(exam: Exam, record: QuestionAudio): Promise<void> {
  const { index, list } = record
  const data = { text_put: exam.questions[index].q, ver: '2.0', spd: exam.templateSettings[index].speed }
  let waited: { detach(): void } | undefined
  const ask = async () => {
    waited?.detach()
    // Disturbs nobody unless the question on screen waits to be heard.
    const isQuiet = exam.findAudios()?.generated !== false
    const reply = await SApi.onlineTtsV2(data, outgoing => (waited = outgoing), { isQuiet })
    waited = undefined
    // With a number left out the sum would be another.
    return reply.split('|').filter(Boolean).length < list.length ? '' : reply
  }
  setAddresses(record, await speechLoader(exam).addresses(ask, patience), Date.now())
  asked.delete(record)
  // Its view asks again, and is told of a failure then.
  if (index === 0 || waitingViews.includes(exam.templateSettings[index].group))
    exam.loadQuestionSpeech(index).catch(() => {})
}
