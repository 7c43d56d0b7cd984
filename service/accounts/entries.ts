/*
 * Builds the table of request handlers for signing in and for the signed-in user's own record,
 * settings and feedback. The three ways of signing in each end in a `User` or `undefined`; `GET
 * login` turns the first into a session token and the second into a request for more details.
 * Handlers wrapped in `signedIn` get the user as second argument and change that shared record in
 * place. One-time codes are checked with `fits` and, where they have done their work, removed with
 * `drop`, which is a separate step. Refusals are thrown as `Refused`.
 */
import { type Call, type Entries, type Fields, signedIn } from '../http/call.ts'
import type { Journal } from '../Journal.ts'
import { Refused } from '../refused.ts'
import type { Avatars } from './Avatars.ts'
import { type Codes, codeTypes } from './codes.ts'
import type { Preferences } from './Preferences.ts'
import { profileFrom, registrationFrom, textsOf } from './profile.ts'
import type { User, Users } from './Users.ts'
import { Wechat } from './Wechat.ts'

export interface AccountWorld {
  users: Users
  codes: Codes
  preferences: Preferences
  avatars: Avatars
  journal: Journal
}

/** The one-time code that a new student's registration carries in place of the text message's code. */
const registration = 'registration'

const leastMobileLength = 8

export function accountEntries({ users, codes, preferences, avatars, journal }: AccountWorld): Entries {
  const wechat = new Wechat()
  const wrongCode = () => new Refused('验证码错误，请更正')
  const wrongPassword = () => new Refused('帐号或密码错误')

  async function signInByPassword({ name = '', password = '' }: Fields): Promise<User> {
    const user = await users.identify(name, password)
    if (!user) throw wrongPassword()
    return user
  }

  /** The student with this telephone; a new one first ties it to an account or brings a name. */
  async function signInByCode({ name: mobile = '', mobileCode = '', regParams }: Fields) {
    // Either code will do: the one sent to the telephone, or the one that `GET login` handed out
    // when it asked for more details.
    const isRight = ['register-login', registration].some(type => codes.fits(mobile, type, mobileCode))
    if (!isRight) throw wrongCode()
    const known = users.byMobile(mobile)
    // A known telephone wins over `regParams`, so repeating a registration signs in the same
    // student and makes no second one. Undefined means that details are still needed.
    return known || !regParams ? known : register(mobile, regParams)
  }

  /** A linked account's student; one that isn't linked yet first proves a telephone, and goes on like that telephone. */
  async function signInByWechat({ openid = '', accessToken = '', regParams }: Fields) {
    const account = wechat.account(openid, accessToken)
    if (account.userId) return users.get(account.userId)
    if (!regParams) return undefined
    const { mobile, code = '' } = textsOf(regParams)
    // Proving a telephone and registering may take two requests. The first brings `mobile` and its
    // code, which is used up here, and the number is remembered on the WeChat account. The next
    // may then leave `mobile` out and bring only a name or an account.
    if (mobile !== undefined) {
      if (!codes.fits(mobile, 'update-user', code)) throw wrongCode()
      codes.drop(mobile, 'update-user')
      account.mobile = mobile
    }
    if (!account.mobile) throw new Refused('请先验证手机号')
    // An unknown number that was proven in this very request gives undefined, so that the page
    // asks for the rest. Without `mobile` in the request, the remembered number is registered.
    const user =
      users.byMobile(account.mobile) ?? (mobile ? undefined : await register(account.mobile, regParams))
    account.userId = user?.id
    return user
  }

  async function register(mobile: string, regParams: string): Promise<User> {
    const { account, profile } = registrationFrom(regParams)
    // Without an account name this is a new student, who gets the starting preferences. Otherwise
    // the telephone moves to an existing account, but only after that account's password has
    // proven right.
    if (!account) {
      const user = users.register(mobile, profile.realname ?? '')
      preferences.start(user.id)
      return Object.assign(user, profile)
    }
    const owner = await signInByPassword(account)
    proveMobile(owner, mobile)
    return owner
  }

  function proveMobile(user: User, mobile: string): void {
    user.mobile = mobile
    // Only 2 waits for a telephone. 1 and 3 concern the name, so they must outlast this.
    if (user.verify === 2) user.verify = 0
  }

  return {
    ...wechat.entries(),

    async 'GET login'({ fields }) {
      if (fields.type === 'weixin') {
        const linked = await signInByWechat(fields)
        return linked ? { token: users.signIn(linked) } : { err: 1, msg: '请完善帐号信息' }
      }
      const byCode = fields.mobileCode !== undefined
      const user = byCode ? await signInByCode(fields) : await signInByPassword(fields)
      const { name = '' } = fields
      // The registration code goes back in the answer itself. The code from the text message isn't
      // dropped on this path.
      if (!user) return { err: 1, msg: '请完善帐号信息', code: codes.send(name, registration) }
      // Codes are dropped only once a user has been found. When registration throws, for example
      // over a bad name, the same code still fits on the next try.
      if (byCode) for (const type of ['register-login', registration]) codes.drop(name, type)
      return { token: users.signIn(user) }
    },

    'GET check': signedIn(({ token }) => ({ token })),

    'GET getauth': signedIn((_, { id, ...record }) => ({ ssoAuth: { userId: id, ...record } })),

    'GET exit': signedIn(({ token }) => {
      users.signOut(token)
      return {}
    }),

    'POST commons/send_mobile_code'({ fields: { mobile = '', type = '' } }) {
      if (mobile.length < leastMobileLength || mobile.length > 30) throw new Refused('手机号输入错误，请更正')
      if (!codeTypes.includes(type)) throw new Refused('验证码类型错误')
      codes.send(mobile, type)
      return {}
    },

    'POST commons/check_mobile_code': signedIn(({ fields: { mobile = '', type = '', code = '' } }) => {
      // Checks without using the code up, so a later request can still present it.
      if (!codes.fits(mobile, type, code)) throw wrongCode()
      return {}
    }),

    'POST verify': signedIn(({ fields: { mobile = '', code = '' } }, user) => {
      if (mobile !== user.mobile || !codes.fits(mobile, 'check-mobile', code)) throw wrongCode()
      codes.drop(mobile, 'check-mobile')
      user.verify = 0
      return {}
    }),

    'POST base/upd_mobile': signedIn(({ fields: { newMobile = '', code = '' } }, user) => {
      if (!codes.fits(newMobile, 'update-mobile', code)) throw wrongCode()
      const owner = users.byMobile(newMobile)
      // The user's own number passes, which allows confirming it again. The code is checked before
      // this, so the answer that a number is taken goes only to someone who has proven it.
      if (owner && owner !== user) throw new Refused('该手机号已绑定其他帐号')
      codes.drop(newMobile, 'update-mobile')
      user.mobile = newMobile
      user.verify = 0
      return {}
    }),

    'POST base/upd_user': signedIn(({ fields }, user) => {
      Object.assign(user, profileFrom(fields))
      // A name doesn't settle state 2, which stands for an unproven telephone.
      if (user.realname && user.verify !== 2) user.verify = 0
      return {}
    }),

    'POST base/reset_password': signedIn(async ({ fields: { oldPassword = '', newPassword = '' } }, user) => {
      if (!(await users.knows(user, oldPassword))) throw new Refused('当前密码错误')
      if (!newPassword) throw new Refused('请先输入新密码')
      await users.setPassword(user, newPassword)
      return {}
    }),

    'POST base/account_cancellation': signedIn((_, user) => {
      journal.note(`${user.name} asks to have the account deleted`)
      return {}
    }),

    'POST upload/avatar': signedIn(async ({ file, origin }: Call) => {
      if (!file) throw new Refused('请选择图片')
      // Stores the picture and tells its address. The user's `avatarUrl` stays as it was until
      // `POST base/upd_user` brings a new one.
      return { min: `${origin}/${await avatars.add(file)}` }
    }),

    'POST mini/common/add_complaint': signedIn(({ fields: { title, content, realname, mobile } }) => {
      journal.note(`Feedback from ${realname} (${mobile}): ${title}: ${content}`)
      return {}
    }),

    'POST commons/add_user_location': () => ({}),

    'POST commons/set_shared_val': signedIn(({ fields: { key = '', val = '' } }, user) => {
      preferences.set(user.id, key, val)
      return {}
    }),

    'GET commons/get_shared_val': signedIn(({ fields: { key = '' } }, user) => ({
      val: preferences.get(user.id, key),
    })),
  }
}
