import { cookie, tokenCookie } from '#common/cookie'
import { errIsLogout, type FormRequest, isOwnOrigin } from '#common/http'
import { log } from '#common/log'
import type { ApiReply } from '#common/read'
import { withLogin } from '#shared/expiredLogin'
import { insist } from '#shared/insist'
import { accepted, offlineText, receive } from '#shared/serviceClient'
import { utilBasics } from '#shared/utilBasics'
import { GApi } from '../GApi/GApi.ts'
import { getLang } from '../lang.ts'
import { $_configs, debugData } from '../state/address.ts'
import { $_RANK } from '../state/round.ts'
import { page } from '../Util/page.ts'

export interface RequestOptions extends Pick<FormRequest, 'URL' | 'data'> {
  /** The purpose of the call, for the log. */
  keyWord: string
  /** Milliseconds. */
  timeout?: number
  /** The page can't go on without the answer, not even in a running round. */
  isVital?: boolean
  /** Gives one member of the reply in place of the whole. */
  result?: { key: string; default?: unknown }
}

/** What the caller of one call may set anew. */
export type Overrides = Partial<Omit<RequestOptions, 'result'>>

/** All pages of this origin share the login cookie. */
export const loginToken = (): string =>
  cookie.get(tokenCookie) || utilBasics.cookie(tokenCookie, debugData.cookie) || $_configs.token

/** The page's way to the service. A call fails with a text for the user. */
export const SApiCore = {
  errIsLogout,
  logoutHandler: (): void => log.warn('[SApi] 用户未登录'),

  /** Completes a call's options; the caller's own fields stay as they are. */
  assign<Options extends RequestOptions>(options: Options, overrides: Overrides = {}): Options {
    const all = Object.assign(options, overrides)
    const token = loginToken()
    if (token && !isOwnOrigin(all.URL)) all.data = { ...all.data, token }
    all.timeout ??= 20_000
    log.debug('[SApi assign]', all)
    return all
  },

  get: sender('GET'),
  post: sender('POST'),
}

const askSignedIn = withLogin(GApi, token => {
  $_configs.token = token
})

function sender(method: FormRequest['method']) {
  function send(options: RequestOptions & { result?: undefined }, overrides?: Overrides): Promise<ApiReply>
  function send(options: RequestOptions, overrides?: Overrides): Promise<unknown>
  async function send(options: RequestOptions, overrides?: Overrides): Promise<unknown> {
    const { isVital, result } = options
    const ask = () => {
      const { URL, data, keyWord, timeout = 0 } = SApiCore.assign({ ...options }, overrides)
      return receive({ method, URL, data, timeout }).catch(error => {
        log.error(`[SApi] ${keyWord} failed:`, URL, data, error)
        throw getLang(offlineText)
      })
    }
    // In the middle of a live round nobody is asked to sign in while the answers arrive.
    const isBusy = page.exam !== undefined && $_RANK.mode === 'pro'
    const answer = await (isVital ? askSignedIn(() => insist(ask)) : isBusy ? ask() : askSignedIn(ask))
    const reply = accepted(answer, getLang(offlineText), SApiCore.logoutHandler)
    return result ? (reply[result.key] ?? result.default) : reply
  }
  return send
}
