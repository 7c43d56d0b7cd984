import type { LoginFields } from '../../core/api/index.ts'
import { accountName, isPhone, phoneNumber } from '../../widgets/typed.ts'

/** What is typed on the sign-in screen; the student chooses which half counts. */
export interface SignInForm {
  /** None while the ways are offered. */
  way: 'account' | 'phone' | undefined
  account: string
  password: string
  phone: string
  captcha: string
}

/** What the student has to correct before anything is sent. */
export function mistakeIn({ way, account, password, phone, captcha }: SignInForm): string | undefined {
  if (way === 'account') {
    if (!accountName(account)) return '请输入帐号'
    return password ? undefined : '请输入密码'
  }
  if (!isPhone(phoneNumber(phone))) return '手机号输入错误，请更正'
  return /^\d{6}$/.test(captcha) ? undefined : '验证码输入错误，请更正'
}

export type Credentials = Omit<LoginFields, 'identity' | 'version' | 'from' | 'device' | 'deviceUuid'>

export const credentials = ({ way, account, password, phone, captcha }: SignInForm): Credentials =>
  way === 'account'
    ? { name: accountName(account), password }
    : { name: phoneNumber(phone), mobileCode: captcha }
