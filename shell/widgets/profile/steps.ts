import { accountName, phoneNumber, plain } from '../typed.ts'

/** A phone or a WeChat account that the service doesn't know yet goes through these. */
export type Step = 'phone-account' | 'phone-perfect' | 'wechat-phone' | 'wechat-account' | 'wechat-perfect'

/** Where "back" leads; from the others it leads out of the panel. */
export const stepBefore: Partial<Record<Step, Step>> = {
  'phone-perfect': 'phone-account',
  'wechat-account': 'wechat-phone',
  'wechat-perfect': 'wechat-account',
}

/** How many times "back" leads out of the panel. */
export const stepsOut = (step?: Step): number => (step ? 1 + stepsOut(stepBefore[step]) : 0)

/** What a step hands to the sign-in screen, which asks the service. */
export interface Submission {
  name?: string
  mobileCode?: string
  type?: 'register-login'
  regParams: object
}

/** What is typed in any of the steps. */
export type ProfileInput = Record<
  'realname' | 'sex' | 'birthday' | 'name' | 'password' | 'phone' | 'captcha',
  string
>

/** What the service knows already, and isn't asked for again. */
export type Known = Record<'realname' | 'sex' | 'birthday' | 'phone', boolean>

/** How the sign-in screen talks to its panel. */
export interface Panel {
  perfectSetData(data: { phone?: string; captcha?: string; autoCaptcha?: string }): void
  /** With the service's reply to a submission, or the failure. */
  perfectSubmitFinish(outcome: unknown): void
}

export const isAccountStep = (step?: Step): boolean => step?.endsWith('-account') ?? false

/** What the student has to correct before a step is sent. */
export function mistakeIn({ name, password, realname }: ProfileInput, exist: Known, step?: Step) {
  if (!isAccountStep(step)) return exist.realname || realname ? undefined : '请输入姓名'
  if (plain(name).length < 2) return '帐号错误，请更正'
  return password ? undefined : '密码不能为空，请更正'
}

/** A missing name always goes along; sex and birthday only when they were chosen. */
export const profileFields = ({ realname, sex, birthday }: ProfileInput, exist: Known) => ({
  ...(!exist.realname && { realname }),
  ...(!exist.sex && sex && { sex }),
  ...(!exist.birthday && birthday && { birthday }),
})

/** `code` is the service's one-time code that proves the phone. */
export function submissionOf(step: Step, input: ProfileInput, exist: Known, code: string): Submission {
  const { password, captcha } = input
  const name = accountName(input.name)
  const phone = phoneNumber(input.phone)
  const profile = profileFields(input, exist)
  const byPhone = { name: phone, mobileCode: code }
  if (step === 'wechat-phone') return { regParams: { mobile: phone, code: captcha } }
  if (step === 'wechat-perfect') return { regParams: profile }
  if (step === 'phone-perfect') return { ...byPhone, type: 'register-login', regParams: profile }
  return { ...byPhone, regParams: { ...profile, name, password, code } }
}
