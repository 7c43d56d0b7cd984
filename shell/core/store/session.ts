import { cookie } from '#common/cookie'
import { log } from '#common/log'
import type { LoginFields, LoginReply } from '../api/account.ts'
import { Api } from '../api/index.ts'
import { app } from '../app.ts'
import { catchErrorMessage } from '../lib/failures.ts'
import { deviceUuid } from '../native/device.ts'
import { speak } from '../speak.ts'
import { type ClassRecord, type ClassStudent, useUser } from './user.ts'
import { useUserUses } from './userUses.ts'

/** The game pages read the token from this cookie. */
const tokenCookie = '_tv_token'

const optional = <Key extends string>(key: Key, value: string) => (value ? { [key]: value } : {})

/** The student's session: from the sign-in to the sign-out. */
export const session = {
  /** Signs in; a refusal fails with the service's reply and leaves an earlier session alone. */
  async login(fields: LoginFields): Promise<void> {
    const reply = await Api.User.login(fields).catch(clearAndThrow)
    if (reply.err !== 0) throw reply
    await session.enter(reply)
  },

  /** Takes over the token of a successful sign-in. */
  async enter({ token }: Pick<LoginReply, 'token'>): Promise<void> {
    keepToken(token)
    await session.info().catch(clearAndThrow)
  },

  /** Confirms the session that the cookie or the store knows; a failure leaves everything as it is. */
  async check(): Promise<void> {
    const known = cookie.get(tokenCookie)
    if (known) {
      useUser().token = known
    } else {
      const fields = {
        ...optional('token', useUser().token),
        ...optional('deviceUuid', deviceUuid()),
        from: app.name,
      }
      keepToken((await Api.User.userCheck(fields)).token)
    }
    await session.info()
  },

  /** Loads what the service knows of the student. */
  async info(): Promise<void> {
    const { ssoAuth } = await Api.User.userInfo({ ...optional('deviceUuid', deviceUuid()), from: app.name })
    // The texts come first: once the student is known, the screens show them.
    const { langType = 'CN' } = useUserUses().getUserUseByUserId(ssoAuth.userId) ?? {}
    await speak(langType).catch(log.warn)
    useUser().$patch(ssoAuth)
  },

  async logout(): Promise<void> {
    await Api.User.logout()
    session.clear()
  },

  /** Forgets the student; preferences stay for the next time. */
  clear(): void {
    useUser().$reset()
    cookie.remove(tokenCookie)
    log.debug('[session clear] remove cookie')
  },

  /** Loads the student's classes; the credit is that of the first one. */
  async getVorpexClassAndPersonalInfo(): Promise<{
    classInfo: ClassRecord | undefined
    personalInfo: ClassStudent | undefined
    allClasses: ClassRecord[]
  }> {
    const user = useUser()
    try {
      const { payload: allClasses } = await Api.Vorpex.getStudentClass({ userId: user.userId })
      const classInfo = allClasses.at(0)
      const personalInfo = classInfo?.vxStudents.find(({ uuserId }) => uuserId === Number(user.userId))
      user.vorpexCredit = personalInfo?.score ?? 0
      if (classInfo) user.vxClass = allClasses
      return { classInfo, personalInfo, allClasses }
    } catch (error) {
      catchErrorMessage(error)
      throw error
    }
  },
}

function clearAndThrow(error: unknown): never {
  session.clear()
  throw error
}

function keepToken(token: string): void {
  useUser().token = token
  cookie.set(tokenCookie, token)
}
