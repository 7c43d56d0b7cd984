/** A phone or a WeChat account that the service doesn't know yet goes through these. */
export type Step = 'phone-account' | 'phone-perfect' | 'wechat-phone' | 'wechat-account' | 'wechat-perfect'

/** Where "back" leads; from the others it leads out of the panel. */
export const stepBefore: Partial<Record<Step, Step>> = {
  'phone-perfect': 'phone-account',
  'wechat-account': 'wechat-phone',
  'wechat-perfect': 'wechat-account',
}

/** What a step hands to the sign-in screen, which asks the service. */
export interface Submission {
  name?: string
  mobileCode?: string
  type?: 'register-login'
  regParams: object
}
