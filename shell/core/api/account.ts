import { textOf } from '#common/read'
import { app } from '../app.ts'
import { Urls } from '../endpoints.ts'
import { core } from '../http/core.ts'
import type { AccountRecord } from '../store/index.ts'
import { readAccount } from './records.ts'

/** What a text-message code is for. */
export type CaptchaType =
  'register-login' | 'update-user' | 'update-mobile' | 'check-mobile' | 'account-cancellation'

/** Fields that every sign-in sends about the app and the device. */
export interface Visitor {
  from: string
  device: string
  deviceUuid: string
}

export interface LoginFields extends Visitor {
  name: string
  password?: string
  mobileCode?: string
  type?: 'register-login'
  identity: 'S'
  version: string
  /** JSON text of the profile, when registering. */
  regParams?: string
}

/** `err` 0 brings a token; 1 asks to complete the account first, perhaps with a code that replaces the text message's. */
export interface LoginReply {
  err: unknown
  msg: string
  token: string
  code: string
}

export const Common = {
  commonGet: (address: string) => core.get({ URL: address, data: {}, keyWord: '自定义请求' }),

  /** Keeps a setting of the user in the cloud, for good. */
  setData: (entry: { key: string; val: string | number }) =>
    core.post({
      URL: Urls.SET_DATA(),
      data: { ...entry, dataFrom: app.name, expire: -1 },
      keyWord: '保存云数据',
    }),

  /** `val` is absent when the setting was never written. */
  async getData(entry: { key: string }): Promise<{ val: string | undefined }> {
    const { val } = await core.get({ URL: Urls.GET_DATA(), data: entry, keyWord: '读取云数据' })
    return { val: val == null ? undefined : textOf(val) }
  },

  addComplaint: (complaint: { content: string; title: string; mobile: string; realname: string }) =>
    core.post({ URL: Urls.ADD_COMPLAINT(), data: { ...complaint, source: app.name }, keyWord: '举报与建议' }),

  /** The form holds `avatar`, `token` and `min`; the reply's `min` is the address of the reduced picture. */
  async uploadAvatar(form: FormData): Promise<{ err: unknown; msg: string; min: string }> {
    const { err, msg, min } = await core.postFile({ URL: Urls.UPLOAD_AVATAR(), keyWord: '上传头像' }, form)
    return { err, msg: textOf(msg), min: textOf(min) }
  },
}

export const User = {
  async login(fields: LoginFields): Promise<LoginReply> {
    const reply = await core.untreatedJsonp({ URL: Urls.LOGIN, data: { ...fields }, keyWord: '登录' })
    const msg = textOf(reply.msg) || '登录失败，请稍后重试或联系管理员'
    return { err: reply.err, msg, token: textOf(reply.token), code: textOf(reply.code) }
  },

  async userInfo(fields: { deviceUuid?: string; from: string }): Promise<{ ssoAuth: AccountRecord }> {
    const reply = await core.jsonp({ URL: Urls.USER_INFO, data: fields, keyWord: '获取用户信息' })
    return { ssoAuth: readAccount(reply.ssoAuth) }
  },

  async userCheck(fields: { token?: string; deviceUuid?: string; from: string }): Promise<{ token: string }> {
    const reply = await core.jsonp({ URL: Urls.USER_CHECK, data: fields, keyWord: '获取用户登录状态' })
    return { token: textOf(reply.token) }
  },

  logout: () => core.jsonp({ URL: Urls.USER_LOGOUT, keyWord: '退出登录' }),

  getCaptcha: (fields: Visitor & { mobile: string; type: CaptchaType }) =>
    core.post({ URL: Urls.GET_CAPTCHA(), data: { ...fields }, keyWord: '发送验证码' }),

  updateInfo: (fields: Partial<Pick<AccountRecord, 'realname' | 'sex' | 'birthday' | 'avatarUrl'>>) =>
    core.post({ URL: Urls.USER_UPDATE_INFO(), data: fields, keyWord: '更新用户信息' }),

  updatePhone: (fields: { newMobile: string; code: string; type: 'update-mobile' }) =>
    core.post({ URL: Urls.USER_UPDATE_PHONE(), data: fields, keyWord: '更新手机号码' }),

  updatePwd: (fields: { oldPassword: string; newPassword: string }) =>
    core.post({ URL: Urls.USER_UPDATE_PWD(), data: fields, keyWord: '修改密码' }),

  accountCancellation: (fields: { mobile: string; reqFrom: string }) =>
    core.post({ URL: Urls.USER_ACCOUNT_CANCELLATION(), data: fields, keyWord: '注销帐号' }),

  checkCaptcha: (fields: { mobile: string; code: string; type: CaptchaType }) =>
    core.post({ URL: Urls.CHECK_CAPTCHA(), data: fields, keyWord: '验证码校验' }),

  verifyUser: (fields: { mobile: string; type: 'check-mobile'; code: string }) =>
    core.post({ URL: Urls.VERIFY_USER, data: fields, keyWord: '验证码校验' }),
}
