import type { ComponentPublicInstance } from 'vue'
import { isSilence } from '#common/http'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { useUserUses } from '../store/index.ts'
import { alert, toast } from './dialogs.ts'
import { isApiStatusError, isError } from './values.ts'

/** There is nothing to show a failure on before the root view is mounted. */
export const screen: { rootView: ComponentPublicInstance | undefined } = { rootView: undefined }

const offline = '网络错误，请稍后重试或联系管理员'

/** What the user reads of a failure: an exception, a refusing reply of the service, or a text. */
export function failureText(failure: unknown): string {
  if (!isError(failure) && isApiStatusError(failure)) return String(failure.msg)
  const text = isError(failure) ? failure.message : failure
  if (typeof text !== 'string') return ''
  return isSilence(text) ? getLang(useUserUses().getLangType, offline) : text
}

/** Shows a failure in a box that the user closes. */
export function catchError(failure: unknown): void {
  log.error('[Lib catchError]', failure)
  const text = failureText(failure)
  if (text && screen.rootView) void alert(text)
}

/** Shows a failure as a toast. */
export function catchErrorMessage(failure: unknown, duration = 8000): void {
  log.error('[Lib catchErrorMessage]', failure)
  if (screen.rootView) toast({ message: failureText(failure), type: 'error', duration, showClose: true })
}
