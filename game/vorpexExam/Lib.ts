import { method } from './Util/method.ts'
import { showOnTop } from './Util/overlay.ts'
import { page } from './Util/page.ts'
import { clearTween, tween } from './Util/tween.ts'
import { message } from './widgets/AppTip.ts'
import { hideLoadingBox, showLoadingBox } from './widgets/LoadingBoxDialog.ts'

/** What the screens share of notices, movements and rules. */
export const Lib = {
  page,
  method,
  showOnTop,
  showLoadingBox,
  hideLoadingBox,
  message,
  success: (text: string, duration?: number) => message(text, 'success', duration),
  tween,
  clearTween,
}
