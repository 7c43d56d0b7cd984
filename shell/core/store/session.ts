import { cookie, tokenCookie } from '#common/cookie'
import { errIsLogout } from '#common/http'
import { log } from '#common/log'
import { type ApiReply, isRecord, textOf } from '#common/read'
import { persistentData, sessionData } from '#common/storage'
import { type LoginFields, type LoginReply, readLoginReply } from '../api/account.ts'
import { Api } from '../api/index.ts'
import { app, appVer } from '../app.ts'
import { vorpexBsInfo } from '../catalogue.ts'
import { failure } from '../http/core.ts'
import { catchErrorMessage } from '../lib/failures.ts'
import { deviceUuid } from '../native/device.ts'
import { type ClassRecord, type ClassStudent, useUser } from './user.ts'

const optional = <Key extends string>(key: Key, value: string) => (value ? { [key]: value } : {})

/** The student's session, from the sign-in to the sign-out; what loads the account resolves with its reply. */
export const session = {
  /** Signs in; a refusal fails with the service's reply and leaves an earlier session alone. */
  async login(fields: LoginFields): Promise<ApiReply> {
    const reply = readLoginReply(await Api.User.login(fields).catch(clearAndThrow))
    if (!reply) clearAndThrow(failure('unreadable', '登录'))
    if (reply.err !== 0) throw reply
    return session.enter(reply)
  },

  /** Takes over the token of a successful sign-in. */
  enter({ token }: Pick<LoginReply, 'token'>): Promise<ApiReply> {
    keepToken(token)
    return session.info().catch(clearAndThrow)
  },

  /** Confirms the session that the cookie or the store knows; a failure leaves everything as it is. */
  async check(): Promise<ApiReply> {
    try {
      const known = cookie.get(tokenCookie)
      if (known) {
        useUser().set({ token: known })
      } else {
        const fields = { ...optional('token', useUser().token), ...optional('deviceUuid', deviceUuid()) }
        keepToken((await Api.User.userCheck({ ...fields, from: app.name })).token)
      }
      return await session.info()
    } catch (error) {
      log.debug('[store user.check] dispatchInfo reject: 不清空user数据, 包括cookie')
      throw error
    }
  },

  /** Loads what the service knows of the student. */
  async info(): Promise<ApiReply> {
    const reply = await Api.User.userInfo({ ...optional('deviceUuid', deviceUuid()), from: app.name })
    welcome(reply.ssoAuth.userId)
    useUser().set(reply.ssoAuth)
    return reply
  },

  /** A session that has run out is as good as ended. */
  async logout(): Promise<ApiReply> {
    const reply = await Api.User.logout().catch((error: unknown) => {
      if (isRecord(error) && error.err === errIsLogout) return error
      throw error
    })
    useUser().clear()
    return reply
  },

  /** Whether this version of the app offers grade examinations. */
  async checkJDOpen(): Promise<unknown> {
    useUser().set({ showLevel: '' })
    const { show } = await Api.User.checkJDOpen({ appVer: appVer() })
    useUser().set({ showLevel: textOf(show) })
    return show
  },

  /** Whether it offers contests, and what else the service has switched off. */
  async checkMatchOpen(): Promise<unknown> {
    useUser().set({ showMatch: '', jiangXin: '', yanJi: '', disableNote: '', disableFn: [] })
    const { show, show2, show3, disableFn, disableNote } = await Api.User.checkOpen({ appVer: appVer() })
    useUser().set({
      showMatch: textOf(show),
      jiangXin: textOf(show2),
      yanJi: textOf(show3),
      disableFn: disableFn ? textOf(disableFn).split(',') : [],
      disableNote: textOf(disableNote),
    })
    return show
  },

  /** Loads the student's classes; the credit is that of the first one. A failure is shown unless `isQuiet`. */
  async getVorpexClassAndPersonalInfo({ isQuiet = false } = {}): Promise<{
    classInfo: ClassRecord | undefined
    personalInfo: ClassStudent | undefined
    allClasses: ClassRecord[]
  }> {
    const user = useUser()
    const { userId } = user
    try {
      const { payload: allClasses } = await Api.Vorpex.getStudentClass({ userId })
      const classInfo = allClasses.at(0)
      const personalInfo = classInfo?.vxStudents.find(({ uuserId }) => uuserId === Number(userId))
      // Another may have signed in meanwhile.
      if (userId === user.userId)
        user.set({ vorpexCredit: personalInfo?.score ?? 0, ...(classInfo && { vxClass: allClasses }) })
      return { classInfo, personalInfo, allClasses }
    } catch (error) {
      if (!isQuiet) catchErrorMessage(error)
      throw error
    }
  },
}

function clearAndThrow(error: unknown): never {
  useUser().clear()
  throw error
}

/** On a shared device the next student must not find what the last one has left. */
function welcome(userId: number | string): void {
  const student = String(userId)
  // The speeds stay when the page is closed, and so does whose they are.
  if (persistentData.get('speedsOf') !== student) {
    persistentData.set('speedsOf', student)
    persistentData.remove('speedConfig')
    for (const { matchId } of vorpexBsInfo) persistentData.remove(`speedConfig-${matchId}`)
  }
  const last = sessionData.get('student') ?? String(useUser().userId)
  if (last === student) return
  sessionData.set('student', student)
  sessionData.remove('fromRankList')
  sessionData.remove('vorpexGameParam')
  sessionData.remove('demonstrateSettlePayload')
  useUser().set({ vorpexCredit: 0, vxClass: [] })
}

function keepToken(token: string): void {
  useUser().set({ token })
  cookie.set(tokenCookie, token)
}
