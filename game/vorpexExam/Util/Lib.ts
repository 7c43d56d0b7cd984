/*
 * Gathers the notices, overlays, movements and rules of the neighbouring modules in one object;
 * only `success` is made here, as a `message` of a fixed kind.
 */
import { message } from '../widgets/AppTip.ts'
import { hideLoadingBox, showLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import { method } from './method.ts'
import { showOnTop } from './overlay.ts'
import { page } from './page.ts'
import { clearTween, tween } from './tween.ts'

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
