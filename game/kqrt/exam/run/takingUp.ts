/** How a run takes up what its host has given, and what it had stored before a reload. */

import * as v from 'valibot'
import { numeric } from '#common/wire/lenient'
import { onlyPart, type QuestionPlan } from '../../model/plan.ts'
import { type ContestInitParam, contestReply, liveResult, partTally } from '../../model/records.ts'
import { handOver } from '../../state/handOver.ts'
import { login } from '../../state/login.ts'
import type { Run } from './RunState.ts'

export function takeParam(run: Run, { token, examTag, partWaitTime, ...contest }: ContestInitParam): void {
  Object.assign(run, contest satisfies Partial<Run>)
  login.token = token
  run.examTag = run.examTagData.some(({ v: tag }) => tag === examTag) ? examTag : ''
  run.partWaitTime = partWaitTime ? partWaitTime.split(',').map(Number) : []
}

/** The whole plan, or the one part that a practice has chosen; then the run keeps only that part's hearts. */
export function playedPlan(run: Run, whole: QuestionPlan): { plan: QuestionPlan; firstPart: number } {
  const part = run.isPractice ? handOver.practisedPart() : undefined
  if (part === undefined) return { plan: whole, firstPart: 0 }
  run.lifes = run.lifes.slice(part, part + 1)
  return { plan: onlyPart(whole, part), firstPart: part }
}

const count = v.pipe(v.number(), v.integer(), v.minValue(0))

/** Gives the question that was on screen, if any. A practice finds nothing. */
export function restore(run: Run, parts: number): number | undefined {
  const { store } = run
  run.remainingLifes = store.read('remainingLifes', v.array(numeric)) ?? [...run.lifes]
  run.modeIndex = store.read('modeIndex', count) ?? 0
  run.score = store.read('bsScore', numeric) ?? 0
  run.partUseTime = store.read('partUseTime', v.record(v.string(), numeric)) ?? {}
  run.scoreArr = store.read('partScore', v.array(v.nullable(numeric, 0))) ?? []
  run.replyList = store.read('replyList', v.array(contestReply)) ?? []
  run.replies = store.read('replies', v.array(contestReply)) ?? []
  run.result = store.read('rankLiveDataResult', v.array(liveResult)) ?? []
  run.disuse = store.read('drellDisuse', v.array(v.nullable(partTally))) ?? []
  run.qwrong = store.read('queswrong', count) ?? 0
  run.correctAnswerCount = store.read('correctAnswerCount', count) ?? 0
  run.level = store.read('modelevel', count) ?? 0
  for (let part = 0; part < parts; part++) {
    run.partUseTime[part] ??= 0
    run.scoreArr[part] ??= 0
  }
  return store.read('modelevelCurrent', count)
}
