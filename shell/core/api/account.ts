import { isRecord, parseJson, textOf } from '#common/read'
import { app } from '../app.ts'
import { core, plainGet } from '../http/core.ts'
import type { Fields } from '../http/options.ts'
import type { AccountRecord } from '../store/index.ts'
import { call, type NoFields, type Overrides } from './call.ts'
import { declaredCalls } from './declaredCalls.ts'
import { readAccount } from './records.ts'
import { Urls } from './urls/index.ts'

/** What a text-message code is for. */
export type CaptchaType =
  'default' | 'register-login' | 'update-user' | 'update-mobile' | 'check-mobile' | 'account-cancellation'

/** Fields that every sign-in sends about the app and the device. */
export interface Visitor {
  from: string
  device: string
  deviceUuid: string
}

interface SignIn extends Visitor {
  identity: 'S'
  version: string
  /** JSON text of what a new student tells. */
  regParams?: string
}

export interface LoginFields extends SignIn {
  name: string
  password?: string
  mobileCode?: string
  type?: 'register-login'
}

export interface WechatLoginFields extends SignIn {
  type: 'weixin'
  openid: string
  accessToken: string
  unionid: string
}

/** `err` 0 brings a token; 1 asks to complete the account first, perhaps with a code that replaces the text message's. */
export interface LoginReply {
  err: unknown
  msg: string
  token: string
  code: string
}

/** Nothing for an answer that is no reply. */
export function readLoginReply(answer: unknown): LoginReply | undefined {
  const reply = parseJson(answer) ?? answer
  if (!isRecord(reply)) return undefined
  const msg = textOf(reply.msg) || '登录失败，请稍后重试或联系管理员'
  return { err: reply.err, msg, token: textOf(reply.token), code: textOf(reply.code) }
}

interface CloudEntry {
  key: string
  val: string | number
  dataFrom?: string
  /** -1: for good. */
  expire?: number
}

interface Complaint {
  content: string
  title: string
  mobile: string
  realname: string
  source?: string
}

export const Common = {
  ...declaredCalls('Common'),

  commonGet: (address: string, fields: Fields = {}, options?: Overrides) =>
    call<Fields>('get', address, '自定义请求')(fields, options),

  /** Keeps a setting of the user in the cloud. */
  setData: call<CloudEntry>('post', Urls.SET_DATA, '保存云数据', {
    defaults: { dataFrom: app.name, expire: -1 },
  }),

  /** `val` is absent when the setting was never written. */
  getData: call<{ key: string }, { val: string | undefined }>('get', Urls.GET_DATA, '读取云数据', {
    read: ({ val }) => ({ val: val == null ? undefined : textOf(val) }),
  }),

  addComplaint: call<Complaint>('post', Urls.ADD_COMPLAINT, '举报与建议', { defaults: { source: app.name } }),

  /** The form holds `avatar`, `token` and `min`; the reply's `min` is the address of the reduced picture. */
  uploadAvatar: call<FormData, { min: string }>('postFile', Urls.UPLOAD_AVATAR, '上传头像', {
    read: ({ min }) => ({ min: textOf(min) }),
  }),
}

/** Never sends a token, and leaves the answer to `readLoginReply`. */
const signIn =
  <Sent extends SignIn>(keyWord: string) =>
  (fields: Sent, options?: Overrides) =>
    core.untreatedJsonp({ URL: Urls.LOGIN, data: { ...fields } as Fields, keyWord, ...options })

type Device = { deviceUuid?: string; from: string }
type Profile = Partial<Pick<AccountRecord, 'realname' | 'sex' | 'birthday' | 'avatarUrl'>>
type Code = { mobile: string; code: string; type: CaptchaType }
type NewPhone = { newMobile: string; code: string; type: 'update-mobile' }

export const User = {
  ...declaredCalls('User'),

  login: signIn<LoginFields>('登录'),
  wechatLogin: signIn<WechatLoginFields>('微信登录'),
  userInfo: call<Device, { ssoAuth: AccountRecord }>('jsonp', Urls.USER_INFO, '获取用户信息', {
    read: ({ ssoAuth }) => ({ ssoAuth: readAccount(ssoAuth) }),
  }),
  userCheck: call<Device & { token?: string }, { token: string }>(
    'jsonp',
    Urls.USER_CHECK,
    '获取用户登录状态',
    {
      read: ({ token }) => ({ token: textOf(token) }),
    },
  ),
  logout: call<NoFields>('jsonp', Urls.USER_LOGOUT, '退出登录'),

  getCaptcha: call<Partial<Visitor> & Omit<Code, 'code'>>('post', Urls.GET_CAPTCHA, '发送验证码'),
  checkCaptcha: call<Code>('post', Urls.CHECK_CAPTCHA, '验证码校验'),
  verifyUser: call<Code>('post', Urls.VERIFY_USER, '验证码校验'),
  updateInfo: call<Profile>('post', Urls.USER_UPDATE_INFO, '更新用户信息'),
  updatePhone: call<NewPhone>('post', Urls.USER_UPDATE_PHONE, '更新手机号码'),
  updatePwd: call<{ oldPassword: string; newPassword: string }>('post', Urls.USER_UPDATE_PWD, '修改密码'),
  accountCancellation: call<{ mobile: string; reqFrom: string }>(
    'post',
    Urls.USER_ACCOUNT_CANCELLATION,
    '注销帐号',
  ),
}

/** Naming the mode keeps the student's token from leaving the service's own hosts. */
const askWechat =
  <Sent extends Fields>(URL: string, keyWord: string) =>
  (data: Sent, options?: Overrides) =>
    plainGet(core.assign({ URL, data, keyWord }, { ...options, mode: options?.mode ?? 'cors' }))

type Authorisation = { appid: string; secret: string; code: string; grant_type: 'authorization_code' }

/** An answer with `errcode` or `errmsg` has failed. */
export const Wechat = {
  accessToken: askWechat<Authorisation>(Urls.WECHAT_ACCESS_TOKEN, '获取微信登录信息'),
  userinfo: askWechat<{ openid: string; access_token: string }>(Urls.WECHAT_USERINFO, '获取微信信息'),
}
