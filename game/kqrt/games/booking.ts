import * as v from 'valibot'
import type { GameCacheKey } from '#common/storage'
import type { Schema } from '#common/wire/lenient'
import { timers } from '#stage'
import type { CacheOwner, ExamHost } from '../model/contract.ts'
import { ResumeStore } from '../state/ResumeStore.ts'

/** What the games have in common towards the exam: their times, and the progress that outlives a reload. */

/** The milliseconds since the last booking, which are added to the part's time; the next ones count from now. */
export function bookTime(exam: ExamHost): number {
  const now = timers.now()
  const ms = now - exam.quesStartTime
  exam.quesStartTime = now
  exam.countPartUseTime(exam.modeIndex, ms)
  return ms
}

/** What the game had stored before a reload; a practice resumes nothing. */
export const storedProgress = <Value>(exam: ExamHost, key: GameCacheKey, schema: Schema<Value>) =>
  new ResumeStore(exam.isPractice).read(key, schema)

export const storedNumbers = (exam: ExamHost, key: GameCacheKey): number[] =>
  storedProgress(exam, key, v.array(v.number())) ?? []

export function storeProgress(
  exam: ExamHost,
  owner: CacheOwner,
  values: Partial<Record<GameCacheKey, object>>,
): void {
  if (exam.isPractice) return
  const texts = Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)])
  exam.setTemplateCacheData(owner, Object.fromEntries(texts))
}

/** Whatever a block has solved, the next one must not take it for its own. */
export function dropProgress(exam: ExamHost): void {
  exam.setTemplateCacheData('', {})
}

/** Moves the exam past a block of so many items. */
export function endBlock(exam: ExamHost, totalNum: number): void {
  exam.nextQuestion(totalNum)
  dropProgress(exam)
}

export interface BlockItem {
  /** Its index in the exam. */
  idx: number
  q: string
}

export function blockItems({ current, questions }: ExamHost, totalNum: number): BlockItem[] {
  return questions.slice(current, current + totalNum).map(({ q }, k) => ({ idx: current + k, q }))
}

export function stopFeedback({ writeAnswerAudio, fairyHappy, fairySad }: ExamHost): void {
  writeAnswerAudio.stop()
  fairyHappy.stop()
  fairySad.stop()
}
