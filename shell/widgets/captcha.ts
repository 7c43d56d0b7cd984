import { reactive } from 'vue'
import { Api, type CaptchaType } from '../core/api/index.ts'
import { Lib } from '../core/lib/index.ts'
import { visitor } from '../core/visitor.ts'
import { isPhone } from './isPhone.ts'

const pause = 60

/** Seconds until the next text message may be asked for; they run on when the student leaves the screen. */
export const captchaInterval = reactive<Partial<Record<CaptchaType, number>>>({})

/** Asks the service to send a code by text message, and says how that went. The settings don't describe the device. */
export async function getCaptcha(
  mobile: string,
  type: CaptchaType,
  { langType = 'CN', withoutDevice = false } = {},
): Promise<void> {
  const say = (text: string) => Lib.language.getLang(langType, text)
  if (!isPhone(mobile)) {
    Lib.message({ message: say('手机号输入错误，请更正'), type: 'error' })
    return
  }
  if (captchaInterval[type]) return
  captchaInterval[type] = pause
  try {
    await Api.User.getCaptcha({ mobile, type, ...visitor(), ...(withoutDevice && { device: undefined }) })
  } catch (error) {
    Lib.log.warn('[Set] getCaptcha err:', error)
    captchaInterval[type] = 0
    Lib.catchErrorMessage(error)
    return
  }
  Lib.message({
    message: say('验证码短信已发送，请注意查收'),
    type: 'success',
    duration: 20000,
    showClose: true,
  })
  countDown(type)
}

function countDown(type: CaptchaType): void {
  const timer = setInterval(() => {
    const left = (captchaInterval[type] ?? 0) - 1
    captchaInterval[type] = left
    if (left <= 0) clearInterval(timer)
  }, 1000)
}
