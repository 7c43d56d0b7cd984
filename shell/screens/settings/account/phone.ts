/*
 * Runs the two flows that need a code sent by text message: cancelling the account and moving it
 * to another number. Each flow has its own captcha countdown, but both submit through one `send`,
 * so a second submission is dropped while the first is under way. The reactive object that is
 * returned carries the fields, the dialog flags and the handlers together. Questions are bound to
 * the scope of the screen through one abort signal.
 */
import { onScopeDispose, reactive } from 'vue'
import { Api } from '../../../core/api/index.ts'
import { app } from '../../../core/app.ts'
import { confirmBox, toast } from '../../../core/lib/dialogs.ts'
import { deviceUuid } from '../../../core/native/device.ts'
import { useUser } from '../../../core/store/index.ts'
import { session } from '../../../core/store/session.ts'
import { useCaptcha } from '../../../widgets/captcha.ts'
import { phoneNumber } from '../../../widgets/typed.ts'
import { getLang } from '../lang.ts'
import { useSending } from '../useSending.ts'

/**
 * Gives back undefined, so that a handler can refuse and return in one statement.
 */
const refuse = (message: string) => void toast({ message: getLang(message), type: 'error' })

/** What a phone has to prove first: the cancellation of the account, and its move to another number. */
export function usePhoneProofs() {
  const user = useUser()
  const { isSending, send } = useSending()
  // The number comes as a function because it is read anew for each request. It couldn't be read
  // here anyway: `phone` is declared only further down.
  const codeTo = (mobile: () => string) =>
    useCaptcha(() => ({ mobile: mobile(), deviceUuid: deviceUuid(), from: app.name }))
  // The number of the account wins; what was typed counts only when the account has none.
  const ownMobile = (): string => user.mobile || phoneNumber(phone.accountCancellationMobile)
  const cancelling = codeTo(ownMobile)
  const moving = codeTo((): string => phoneNumber(phone.newMobile))

  const phone = reactive({
    /** The dialog of further settings is open, and shows its page for the cancellation. */
    moreSet: false,
    accountCancellation: false,
    accountCancellationMobile: '',
    cancellationCode: '',
    modifyMobile: false,
    newMobile: '',
    newMobileCode: '',
    captchaInterval: {
      'account-cancellation': cancelling.captchaInterval,
      'update-mobile': moving.captchaInterval,
    },
    captchaTimer: { 'account-cancellation': cancelling.captchaTimer, 'update-mobile': moving.captchaTimer },
    isSending,
    getCaptcha,
    closeMoreSet,
    accountCancellationOk,
    changePhone,
    updatePhone,
  })

  // A question must not outlive the screen that has asked it.
  const left = new AbortController()
  const { signal } = left
  onScopeDispose(() => left.abort())

  /** In the screen's language, buttons and all. */
  function ask(question: string, type?: 'warning'): Promise<boolean> {
    const [title, confirmButtonText, cancelButtonText] = getLang(['提示', '确定', '取消'])
    return confirmBox(question, title, { type, signal, confirmButtonText, cancelButtonText })
  }

  function getCaptcha(type: 'account-cancellation' | 'update-mobile'): Promise<void> {
    return (type === 'update-mobile' ? moving : cancelling).getCaptcha(type)
  }

  function closeMoreSet(): void {
    phone.moreSet = phone.accountCancellation = false
  }

  async function accountCancellationOk(): Promise<void> {
    // Taken once, before anything is awaited, so that the code is checked and the cancellation
    // asked for with the same number even if the field changes meanwhile.
    const mobile = ownMobile()
    if (!mobile) return refuse('请输入您的手机号')
    if (!phone.cancellationCode) return refuse('请输入验证码')
    await send(async () => {
      await Api.User.checkCaptcha({ mobile, code: phone.cancellationCode, type: 'account-cancellation' })
      // The check takes time, and the screen may have been left or the dialog closed by then;
      // nothing is asked or cancelled in that case.
      if (signal.aborted || !phone.accountCancellation) return
      const question = getLang('注销账号（删除账号）将永久无法使用，且无法恢复，确定要注销！')
      if (await ask(question)) {
        await Api.User.accountCancellation({ mobile, reqFrom: app.name })
        const message = getLang('您的注销账号申请已提交，我们将在15个工作日内处理好')
        toast({ message, type: 'success', duration: 0, showClose: true })
      }
      // Reached after a yes and after a no. When a request fails, `send` catches the error before
      // this line, and the dialog stays open for another try.
      closeMoreSet()
    })
  }

  async function changePhone(): Promise<void> {
    const warning = getLang(
      '您在Tavro的其他帐号（课堂、出题、作业管理、教务管理）也将改用新手机号，确定要修改吗？',
    )
    phone.modifyMobile = await ask(warning, 'warning')
  }

  async function updatePhone(): Promise<void> {
    const newMobile = phoneNumber(phone.newMobile)
    const { newMobileCode: code } = phone
    if (!newMobile) return refuse('请输入新手机号')
    if (!code) return refuse('请输入新手机号收到的验证码')
    await send(async () => {
      await Api.User.updatePhone({ newMobile, code, type: 'update-mobile' })
      toast({ message: getLang('修改成功'), type: 'success' })
      // Closed before the session is checked: the number has been changed by now, so a failing
      // check is reported without bringing the form back.
      phone.modifyMobile = false
      await session.check()
    })
  }

  return phone
}

export type PhoneProofs = ReturnType<typeof usePhoneProofs>
