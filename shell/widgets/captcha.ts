import { onScopeDispose, ref, shallowRef } from 'vue'
import { log } from '#common/log'
import { Api, type CaptchaType, type Visitor } from '../core/api/index.ts'
import { closeMessages, toast } from '../core/lib/dialogs.ts'
import { catchErrorMessage } from '../core/lib/failures.ts'
import { isPhone } from './typed.ts'

const pause = 60

let notice: { close(): void } | undefined

/** That a code was sent is no news any more once its field is gone. */
export const closeCodeNotice = (): void => notice?.close()

/** Has a code sent by text message, at most once a minute. `request` tells the phone and who asks. */
export function useCaptcha(request: () => Partial<Visitor> & { mobile: string }) {
  /** Seconds until the next one may be asked for. */
  const captchaInterval = ref(0)
  const captchaTimer = shallowRef<ReturnType<typeof setInterval>>()

  async function getCaptcha(type: CaptchaType = 'default'): Promise<void> {
    const fields = { ...request(), type }
    if (!isPhone(fields.mobile)) return void toast({ message: '手机号输入错误，请更正', type: 'error' })
    if (captchaInterval.value) return
    captchaInterval.value = pause
    // What was said of the last attempt.
    closeMessages()
    try {
      await Api.User.getCaptcha(fields)
    } catch (error) {
      log.warn('[Set] getCaptcha err:', error)
      captchaInterval.value = 0
      return catchErrorMessage(error)
    }
    notice = toast({
      message: '验证码短信已发送，请注意查收',
      type: 'success',
      duration: 20000,
      showClose: true,
    })
    captchaTimer.value = setInterval(() => --captchaInterval.value <= 0 && stop(), 1000)
  }

  const stop = () => clearInterval(captchaTimer.value)
  onScopeDispose(stop)

  return { captchaInterval, captchaTimer, getCaptcha }
}
