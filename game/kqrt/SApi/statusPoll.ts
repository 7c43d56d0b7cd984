/** Asks the service again and again where a contest stands. The exam and the stage's poller take these as their own. */

import { read } from '#common/wire/lenient'
import { timers } from '#stage'
import { offsetAfter, type SyncQuestionStatus, syncQuestionStatus } from '../model/syncStatus.ts'
import { SApi } from './SApi.ts'
import { patience, untilAnswered } from './untilAnswered.ts'

export interface Polling {
  readonly groupId: number
  readonly playerId: number
  /** From a reply, or a failure, to the next request. */
  readonly pollInterval: number
  isPolling: boolean
  pollTimer: ReturnType<typeof setTimeout> | undefined
  /** The last status that has arrived, and how old it was by then. */
  responseData: SyncQuestionStatus | undefined
  differenceNum: number
  /** When that one was asked for. */
  statusAsked: number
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
  try {
    await untilAnswered(async () => {
      const asked = timers.now()
      const status = await this.fetchServerStatus()
      // On a slow line the answer to a later request is news, also when it comes second.
      if (asked < this.statusAsked) return
      this.statusAsked = asked
      this.responseData = status
    })
    if (this.isCutOff) this.resumeSave()
    this.isCutOff = false
  } catch (failure) {
    this.isCutOff = true
    this.handleError(failure)
  }
  // One chain only, also after a stop and a start while a request was under way.
  clearTimeout(this.pollTimer)
  if (this.isPolling) this.pollTimer = setTimeout(() => this.pollServer(), this.pollInterval)
}

export async function fetchServerStatus(this: Polling): Promise<SyncQuestionStatus> {
  const asked = timers.now()
  const { groupId, playerId } = this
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
