import { log } from '#common/log'
import { parseJson, recordOf, textOf } from '#common/read'
import { settings } from '#common/settings'
import { Api, type LoginReply } from '../../core/api/index.ts'
import { catchError } from '../../core/lib/failures.ts'
import { register, student } from './signIn.ts'

/** Who WeChat says the student is, and the token that proves it to the service. */
export interface WechatUser {
  openid: string
  unionid: string
  nickname: string
  accessToken: string
}

/** Lets the student agree in the WeChat app; nothing, and a box that says why, when that fails. */
export async function authorise(): Promise<string | undefined> {
  const state = crypto.getRandomValues(new Uint32Array(4)).join('')
  try {
    const given = await globalThis.phone?.custom?.wechatLogin({ state })
    const answer = recordOf(parseJson(given) ?? given)
    // An answer to somebody else's question would sign the student in to that one's account.
    if (!answer.code || (answer.state ?? state) !== state) throw '微信授权无效，请重试'
    return textOf(answer.code)
  } catch (error) {
    log.warn('[Login wechatLogin] the phone has refused')
    catchError(error)
    return undefined
  }
}

function accepted(answer: unknown): Record<string, unknown> {
  const reply = recordOf(answer)
  if (reply.errcode || reply.errmsg) throw textOf(reply.errmsg) || `微信登录失败（${reply.errcode}）`
  return reply
}

export async function askWechat(code: string): Promise<WechatUser> {
  const { wechatAppId: appid, wechatAppSecret: secret } = settings
  const granted = accepted(
    await Api.Wechat.accessToken({ appid, secret, code, grant_type: 'authorization_code' }),
  )
  const accessToken = textOf(granted.access_token)
  const user = accepted(
    await Api.Wechat.userinfo({ openid: textOf(granted.openid), access_token: accessToken }),
  )
  return {
    openid: textOf(user.openid),
    unionid: textOf(user.unionid),
    nickname: textOf(user.nickname),
    accessToken,
  }
}

/** Signs in a linked account; `regParams` are what the panel has found out of one that isn't linked yet. */
export function signInByWechat(user: Partial<WechatUser>, regParams?: object): Promise<LoginReply> {
  const { openid = '', accessToken = '', unionid = '' } = user
  const fields = { ...student(), type: 'weixin', openid, accessToken, unionid } as const
  return register(Api.User.wechatLogin({ ...fields, regParams: JSON.stringify(regParams) }), '微信登录')
}
