/** Asks the service again and again where a contest stands. The exam and the stage's poller take these as their own. */

import { read } from '#common/wire/lenient'
import { insist } from '#shared/insist'
import { timers } from '#stage'
import {
  mostQuestions,
  offsetAfter,
  patienceAfter,
  pauseOf,
  type SyncQuestionStatus,
  syncQuestionStatus,
} from '../model/syncStatus.ts'
import { SApi } from './SApi.ts'
import { SApiCore } from './SApiCore.ts'

export interface Polling {
  readonly groupId: number
  readonly playerId: number
  /** From a reply, or a failure, to the next request. */
  readonly pollInterval: number
  /** How long the next request is waited for. */
  patience: number
  isPolling: boolean
  pollTimer: ReturnType<typeof setTimeout> | undefined
  /** The last status that has arrived, and how old it was by then. */
  responseData: SyncQuestionStatus | undefined
  differenceNum: number
  /** The last request has failed. */
  isCutOff: boolean
  pollServer(): Promise<void>
  fetchServerStatus(): Promise<SyncQuestionStatus>
  handleError(failure: unknown): void
  /** Sends the answer that the service may not have got. */
  resumeSave(): void
}

/** After a failure the last status stays in force. */
export async function pollServer(this: Polling): Promise<void> {
  if (!this.isPolling) return
  const { patience } = this
  const asked = timers.now()
  try {
    this.responseData = await askUntilAnswered(this, pauseOf(patience))
    if (this.isCutOff) this.resumeSave()
    this.isCutOff = false
  } catch (failure) {
    this.isCutOff = true
    SApiCore.giveUpOlder(patience)
    this.handleError(failure)
  }
  this.patience = patienceAfter(Math.min(timers.now() - asked, patience))
  // One chain only, also after a stop and a start while a request was under way.
  clearTimeout(this.pollTimer)
  if (this.isPolling) this.pollTimer = setTimeout(() => this.pollServer(), this.pollInterval)
}

/** An answer that overtakes the first question shows that the line has swallowed what was sent by then: saves go out again. */
async function askUntilAnswered(poller: Polling, pause: number): Promise<SyncQuestionStatus> {
  let questions = 0
  const { status, question } = await insist(async () => {
    const question = ++questions
    // While the student signs in again, the first ones wait for that.
    if (question > mostQuestions) return new Promise<never>(() => {})
    return { status: await poller.fetchServerStatus(), question }
  }, pause)
  if (question > 1) SApiCore.giveUpOlder(pause)
  return status
}

export async function fetchServerStatus(this: Polling): Promise<SyncQuestionStatus> {
  const asked = timers.now()
  const { groupId, playerId, patience } = this
  const { payload } = await SApi.getPKQuestion({ groupId, playerId }, { timeout: patience })
  const status = read(syncQuestionStatus, payload)
  if (!status) throw new Error('The reply holds no status')
  this.differenceNum = offsetAfter(this.differenceNum, timers.now() - asked)
  return status
}

export function stopPolling(this: Polling): void {
  this.isPolling = false
  clearTimeout(this.pollTimer)
}
