import { createHash, randomBytes } from 'node:crypto'
import type { Entries } from '../http/call.ts'
import { Refused } from '../refused.ts'

/** One WeChat account: whose it is here, and the telephone that it has proven on the way there. */
export interface WechatAccount {
  userId?: number
  mobile?: string
}

const keptTokens = 200

const openidOf = (code: string): string => createHash('sha256').update(code).digest('hex').slice(0, 28)

/** Plays WeChat: each authorisation code stands for an account of its own, and "demo" for the one linked to `demo`. */
export class Wechat {
  private readonly accounts = new Map<string, WechatAccount>([[openidOf('demo'), { userId: 2001 }]])
  private readonly openidByToken = new Map<string, string>()

  /** The account that a sign-in's token proves. */
  account(openid: string, accessToken: string): WechatAccount {
    if (this.openidByToken.get(accessToken) !== openid) throw new Refused('微信授权无效，请重试')
    const account = this.accounts.get(openid) ?? {}
    this.accounts.set(openid, account)
    return account
  }

  entries(): Entries {
    return {
      'GET sns/oauth2/access_token': ({ fields: { code } }) => {
        if (!code) return { errcode: 40029, errmsg: 'invalid code' }
        const token = randomBytes(16).toString('hex')
        this.openidByToken.set(token, openidOf(code))
        for (const oldest of [...this.openidByToken.keys()].slice(0, -keptTokens))
          this.openidByToken.delete(oldest)
        return { access_token: token, openid: openidOf(code) }
      },

      'GET sns/userinfo': ({ fields: { openid = '', access_token = '' } }) =>
        this.openidByToken.get(access_token) === openid
          ? { openid, unionid: `u${openid}`, nickname: '微信用户' }
          : { errcode: 40001, errmsg: 'invalid credential' },
    }
  }
}
