import { type LoginReply, readLoginReply } from '../../core/api/account.ts'
import { Api } from '../../core/api/index.ts'
import { app } from '../../core/app.ts'
import { session } from '../../core/store/session.ts'
import { visitor } from '../../core/visitor.ts'
import type { Submission } from '../../widgets/profile/steps.ts'
import type { Credentials } from './signInForm.ts'

/** What every sign-in tells of the app and the device; none is made without consent. */
export const student = () => ({ ...visitor(true), identity: 'S', version: app.version }) as const

/** Fails with the service's reply when it refuses; `err` 1 then asks for a registration. */
export const signIn = (fields: Credentials) => session.login({ ...fields, ...student() })

/** One step of a registration: resolves with `err` 0 once signed in, and with `err` 1 while more is needed. */
export async function register(asked: Promise<unknown>, what: string): Promise<LoginReply> {
  const answer = await asked.catch(() => Promise.reject(`网络错误，${what}失败，请确认网络正常后重试`))
  const reply = readLoginReply(answer)
  if (!reply) throw `数据出错了，${what}失败，请稍后重试或联系管理员`
  if (reply.err === 0) await session.enter(reply)
  else if (reply.err !== 1) throw reply
  return reply
}

export const phoneLogin = ({ name = '', regParams, ...fields }: Submission): Promise<LoginReply> =>
  register(Api.User.login({ name, ...fields, ...student(), regParams: JSON.stringify(regParams) }), '登录')
