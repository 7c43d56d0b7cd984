import { computed, onScopeDispose, type Ref, ref, shallowRef } from 'vue'
import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import { persistentData, sessionData } from '#common/storage'
import { app } from '../../core/app.ts'
import { goOn } from '../../core/goOn.ts'
import { closeMessages, toast } from '../../core/lib/dialogs.ts'
import { catchError, catchErrorMessage, failureText } from '../../core/lib/failures.ts'
import { recordGeolocation } from '../../core/lib/position.ts'
import { showLoading } from '../../core/loading.ts'
import { reopen, underCover } from '../../core/reopen.ts'
import { router } from '../../core/router.ts'
import { session } from '../../core/store/session.ts'
import type { Panel, Step, Submission } from '../../widgets/profile/steps.ts'
import { phoneLogin, signIn } from './signIn.ts'
import { credentials, mistakeIn, type SignInForm } from './signInForm.ts'
import type { WechatUser } from './wechat.ts'

const checkPeriod = 3000
const stepAfter: Partial<Record<Step, Step>> = {
  'wechat-phone': 'wechat-account',
  'wechat-account': 'wechat-perfect',
}
/** Comes with its first use. */
const wechat = () => underCover(import('./wechat.ts'))

/** Every way in: a session that is there already, account, phone and WeChat, and the registration in `panel`. */
export function useSignIn(
  form: SignInForm,
  termsAgreed: Ref<boolean>,
  panel: Readonly<Ref<Panel | null>>,
  /** Leads the same student on. */
  proceed: () => unknown = () => goOn('/login/'),
) {
  const loginIsLoading = ref(false)
  const showPerfect = ref(false)
  const perfectStep = ref<Step>()
  /** The service's one-time code for a registration. */
  const autoCaptcha = ref('')
  const wechatUserInfo = shallowRef<WechatUser>()
  const accessToken = computed(() => wechatUserInfo.value?.accessToken ?? '')
  /** Where the address leads is that student's place: any other begins at home. */
  const last = sessionData.get('student')
  let hasLeft = false

  /** The student may already be signed in, or be signed in elsewhere on this device. */
  const checkRemote = () =>
    session.check().then(loginSuccess, error => log.warn('[Login checkRemote]', error))

  async function loginSuccess(): Promise<void> {
    if (hasLeft) return
    // What went wrong before is no news any more.
    closeMessages()
    const isSame = !last || last === sessionData.get('student')
    await (isSame ? proceed() : router.replace('/'))
  }

  function hasAgreed(): boolean {
    const message = '请阅读下方《用户服务协议》及《隐私政策》，选择同意后 注册/登录'
    if (!termsAgreed.value) toast({ message, type: 'error', duration: 9000, showClose: true })
    return termsAgreed.value
  }

  /** One sign-in at a time, under a sign of life. */
  async function whileLoading(task: () => Promise<void>, onFailure: (error: unknown) => void): Promise<void> {
    if (loginIsLoading.value) return
    loginIsLoading.value = true
    // What was said of the last attempt.
    closeMessages()
    const done = showLoading('登录中……')
    await task().catch(onFailure)
    loginIsLoading.value = false
    done()
  }

  function login(): void {
    if (!form.way || !hasAgreed()) return
    persistentData.set('termsAgreed', 'true')
    const mistake = mistakeIn(form)
    if (mistake) return void toast({ message: mistake, type: 'error' })
    void whileLoading(async () => {
      await signIn(credentials(form))
      recordGeolocation().catch(log.debug)
      await loginSuccess()
    }, loginFailed)
  }

  function loginFailed(error: unknown): void {
    const { way, phone, captcha } = form
    if (way === 'phone' && isRecord(error) && error.err === 1) {
      // Without a code of the service's own, that of the text message is the only proof.
      autoCaptcha.value = textOf(error.code) || captcha
      panel.value?.perfectSetData({ phone, captcha, autoCaptcha: autoCaptcha.value })
      openPanel('phone-account')
    } else if (app.platform === 'ios') catchError(error)
    else catchErrorMessage(`${failureText(error)} `, 16000)
  }

  const wxLogin = () => void (hasAgreed() && wechatLogin().catch(reopen))

  async function wechatLogin(): Promise<void> {
    const { authorise, askWechat } = await wechat()
    // Nothing covers the screen meanwhile: a student may come back from WeChat without any answer.
    const code = await authorise()
    if (!code) return
    await whileLoading(async () => {
      wechatUserInfo.value = await askWechat(code)
      const { err } = await wechatSmartLogin()
      if (err === 0) await loginSuccess()
      else openPanel('wechat-phone')
    }, catchErrorMessage)
  }

  const wechatSmartLogin = async ({ regParams, ...given }: Partial<WechatUser & Submission> = {}) =>
    (await wechat()).signInByWechat({ ...wechatUserInfo.value, ...given }, regParams)

  function openPanel(step: Step): void {
    // That a code was sent is no news any more, and would hide the next title on a phone.
    closeMessages()
    perfectStep.value = step
    showPerfect.value = true
  }

  async function perfectSubmit(submission: Submission): Promise<void> {
    const step = perfectStep.value
    try {
      const reply = await (step?.startsWith('phone-') ? phoneLogin : wechatSmartLogin)(submission)
      if (reply.err === 0) await loginSuccess()
      else if (step === perfectStep.value) openPanel(step ? (stepAfter[step] ?? step) : 'wechat-phone')
      panel.value?.perfectSubmitFinish(reply)
    } catch (error) {
      panel.value?.perfectSubmitFinish(error)
    }
  }

  void checkRemote()
  const checkRemoteTimer = setInterval(checkRemote, checkPeriod)
  onScopeDispose(() => {
    hasLeft = true
    clearInterval(checkRemoteTimer)
  })

  return {
    loginIsLoading,
    showPerfect,
    perfectStep,
    autoCaptcha,
    wechatUserInfo,
    accessToken,
    checkRemote,
    checkRemoteTimer,
    login,
    loginSuccess,
    phoneLogin,
    perfectSubmit,
    wxLogin,
    wechatLogin,
    wechatSmartLogin,
  }
}
