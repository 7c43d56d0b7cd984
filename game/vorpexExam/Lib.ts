import { isSilence } from '#common/http'
import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import { isError } from '#shared/failureReports'
import { stage } from '#stage'
import { getLang } from './lang.ts'
import { method } from './Util/method.ts'
import { overlayOrder, showOnTop } from './Util/overlay.ts'
import { page } from './Util/page.ts'
import { clearTween, tween } from './Util/tween.ts'
import { message } from './widgets/AppTip.ts'
import type { ConfirmOptions, InputConfirmOptions } from './widgets/dialogs.ts'
import { hideLoadingBox, showLoadingBox } from './widgets/LoadingBoxDialog.ts'
import { risingTip } from './widgets/risingTip.ts'

/** What `Lib.log` was given, for whoever looks into the running page. */
export const TestLog: { msg: unknown; type?: string }[] = []

/** A reply of the service that tells of a failure. */
const isApiStatusError = (value: unknown): value is { msg?: unknown } =>
  isRecord(value) && 'err' in value && value.err !== 0

function reasonOf(failure: unknown): string {
  const reason = isError(failure)
    ? failure.message
    : textOf(isApiStatusError(failure) ? failure.msg : failure)
  return isSilence(reason) ? getLang('网络错误，请稍后重试或联系管理员') : reason
}

/** No screen asks with a dialog, so they load when one is wanted. */
const dialogs = () => import('./widgets/dialogs.ts')

/** What the screens share of notices, movements and rules. */
export const Lib = {
  page,
  method,
  tween,
  clearTween,
  isError,
  isApiStatusError,
  log: (msg: unknown, type?: string): void => void TestLog.push({ msg, type }),

  get zOrder(): number {
    return overlayOrder()
  },
  showLoadingBox,
  hideLoadingBox,
  confirm: async (options?: ConfirmOptions) => showOnTop(new (await dialogs()).ConfirmDialog(options)),
  inputConfirm: async (options?: InputConfirmOptions) =>
    showOnTop(new (await dialogs()).InputConfirmDialog(options)),

  message,
  success: (text: string, duration?: number): void => message(text, 'success', duration),
  info: (text: string, duration?: number): void => message(text, 'info', duration),
  warning: (text: string, duration?: number): void => message(text, 'warning', duration),
  error(text: string, duration?: number): void {
    log.error('[Lib error]', text)
    message(text, 'error', duration)
  },
  catchErrorMessage: (failure: unknown): void => Lib.error(reasonOf(failure), 8000),

  /** A text that rises and fades at the lower right. */
  aniTip(text: string, color = '#00FF00'): void {
    const corner = { x: stage.width - 40, y: stage.height - 100 }
    showOnTop(risingTip(text, color, corner)).anchorX = 1
  },
}
