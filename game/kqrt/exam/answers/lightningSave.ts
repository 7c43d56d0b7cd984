/** In the lightning groups the service has the last word on every answer; the view stays locked until then. */

import * as v from 'valibot'
import { sum } from '#common/numbers'
import { type ApiReply, isRecord } from '#common/read'
import { fields, numeric } from '#common/wire/lenient'
import { timers } from '#stage'
import { handBack } from '../../GApi/handBack.ts'
import { firstOfPart } from '../../model/plan.ts'
import { type AnswerEntry, answerEntry } from '../../model/records.ts'
import { SApi } from '../../SApi/SApi.ts'
import { patience, untilAnswered } from '../../SApi/untilAnswered.ts'
import type { Exam } from '../Exam.ts'

const retryDelay = 2000
const waitText = '等待答题结果...'
const pause = (exam: Exam, ms: number) => new Promise<void>(done => timers.once(ms, exam, done))

/** The answer, its question and part, and where a promotion has led the run. */
const awaitedVerdict = fields({
  entry: answerEntry,
  index: numeric,
  part: numeric,
  current: numeric,
  drellfinished: v.boolean(),
})

/** Tries for as long as it takes, always for the answer's own part. */
export async function _checkResult(
  this: Exam,
  entry: AnswerEntry,
  index: number,
  part = this.modeIndex,
  drellfinished = this.drellfinished,
): Promise<void> {
  const { store, turn, current } = this
  const isLast =
    Math.max(index, current) + 1 >= firstOfPart(this.questionsArr, part + 1) || drellfinished ? 1 : 0
  // The part's time may run out meanwhile.
  const isAwaited = () => turn === this.turn
  store.keep('awaitedVerdict', { entry, index, part, current, drellfinished })
  for (;;) {
    if (isAwaited()) this.showWaitLabel(waitText, 50)
    const reply = await this.checkResult(isLast, part, drellfinished).catch(() => undefined)
    if (reply) {
      // A later answer may wait by now.
      if (store.read('awaitedVerdict', awaitedVerdict)?.index === index) store.remove('awaitedVerdict')
      const payload = isRecord(reply.payload) ? reply.payload : undefined
      if (payload && !payload.saveReply) this.removeResult(index, part)
      if (isAwaited()) goOn(this, entry, index, payload)
      else if (payload?.elimination) this.finishForGood()
      return
    }
    if (isAwaited()) this.waitTips.text = '重试保存答题结果...'
    await pause(this, retryDelay)
  }
}

/** After a reload an answer waits for its verdict again. Tells whether it is that to this question. */
export function resumeVerdict(this: Exam, question: number): boolean {
  const awaited = this.store.read('awaitedVerdict', awaitedVerdict)
  if (!awaited) return false
  const { entry, index, part, current, drellfinished } = awaited
  const isOpen = part === this.modeIndex && index === question
  if (isOpen) {
    this.set({ current, drellfinished, isChangeMode: true })
    this.updateTemplateInfo()
  }
  this._checkResult(entry, index, part, drellfinished)
  // Its part has ended meanwhile, and the run goes on without it.
  if (!isOpen) this.closeQuestion()
  return isOpen
}

/** The host may close the page at the end, so an answer that the line holds up gets some time before, though not for ever. */
export function endSaved(this: Exam, seconds = 60): void {
  this.waitTips.visible = false
  if (seconds > 0 && this.store.read('awaitedVerdict', awaitedVerdict)) {
    this.showWaitLabel(waitText, 50)
    timers.once(1000, this, this.endSaved, [seconds - 1])
  } else handBack(this)
}

export async function checkResult(
  this: Exam,
  isLast: 0 | 1,
  part = this.modeIndex,
  isFinished = false,
): Promise<ApiReply> {
  const reply = await untilAnswered(() =>
    // Later answers may have come between two requests.
    SApi.saveRoomReply(this.buildSaveData(isLast, part, isFinished), { timeout: patience }),
  )
  await pause(this, 50)
  return reply
}

/** With all that the service needs to resume the run on another device. */
export function buildSaveData(
  this: Exam,
  isStageLastQuestion: 0 | 1 = 0,
  part = this.modeIndex,
  isFinished = false,
): object {
  const { store, replies } = this
  const qright = replies.filter(({ r, u, type }) => r === 'T' && (u || type === 'findLollipop')).length
  const qwrong = replies.filter(({ r, u }) => r !== 'T' && u).length
  const usetime = store.read('remainingTime', numeric) ?? 0
  const times = Object.values(store.read('partUseTime', v.record(v.string(), numeric)) ?? {})
  const views = {
    qids: [],
    partUseTime: store.text('partUseTime') ?? '{}',
    modeIndex: this.modeIndex,
    partScore: store.text('partScore') ?? '[]',
    modelevel: store.text('modelevel') ?? '0',
    modelevelCurrent: store.text('modelevelCurrent') ?? '0',
    correctAnswerCount: store.text('correctAnswerCount') ?? '0',
    usetime,
    cacheData: '{}',
    remainingLifes: store.text('remainingLifes'),
    disuse: JSON.stringify(this.disuse),
  }
  const saveData = {
    roomId: this.roomId,
    isStageLastQuestion,
    qcount: qright + qwrong,
    finStage: part,
    stage: part + 1,
    qright,
    qwrong,
    usetime,
    dataFrom: 'kevraApp',
    deviceUuid: '',
    status: isFinished || this.drellfinished ? 'finished' : 'replying',
    results: JSON.stringify(replies),
    groupId: this.groupId,
    bsId: this.bsId,
    score: this.score,
    clientTimestamp: Date.now(),
    views: JSON.stringify(views),
    totalTimes: sum(times),
    finStageTime: sum(times.slice(0, part)),
    playerId: this.playerId,
  }
  this.drellShaoNianBeiSaveData = saveData
  store.keep('drellshaonianbeiSaveData', saveData)
  return saveData
}

function goOn(exam: Exam, entry: AnswerEntry, index: number, payload?: Record<string, unknown>): void {
  exam.waitTips.visible = false
  if (payload?.elimination || payload?.promotion) {
    if (entry.r === 'F' && exam.loveBox.visible) exam.loseHeart()
    exam.setLiveData()
    if (payload.elimination) exam.finishForGood()
    else exam.intermission()
  } else if (payload && exam.drellfinished) exam.intermission()
  else {
    exam.payFor(entry, index)
    exam.confirmDone()
  }
}
