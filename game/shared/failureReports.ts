import type { MessageLine } from '#common/bridge/line'
import type { HostMethods } from '#common/bridge/methods'
import { log } from '#common/log'
import { isRecord } from '#common/read'

export const isError = (value: unknown): value is Error =>
  isRecord(value) && Boolean(value.name) && Boolean(value.message)

/** What a failure says: the message of an exception, or the value itself. */
const reason = (failure: unknown): unknown => (isError(failure) ? failure.message : failure)

/** The param of the bridge's "message": an error toast that can be closed. */
export const errorToast = (message: unknown, duration: number): string =>
  JSON.stringify({ type: 'error', message, duration, showClose: true })

/** How a game page has its shell tell the student of a failure. */
export const failureReports = (bridge: MessageLine<HostMethods>) => ({
  /** Shows a text in a box; the log may say more. */
  tipError(text: string, logText: unknown = text, ...more: unknown[]): void {
    log.error(logText, ...more)
    bridge.post('alert', text)
  },

  /** Shows a failure in a box. */
  catchError(failure: unknown): void {
    log.error('[Util catchError]', failure)
    bridge.post('alert', reason(failure))
  },

  /** Shows a failure as a toast. */
  catchErrorMessage(failure: unknown): void {
    log.error('[Util catchErrorMessage]', failure)
    bridge.post('message', errorToast(reason(failure), 8000))
  },
})
