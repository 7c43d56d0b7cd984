import { cookie, tokenCookie } from '#common/cookie'
import { type CallPurpose, errIsLogout, type FormRequest, isOwnOrigin } from '#common/http'
import { log } from '#common/log'
import type { ApiReply } from '#common/read'
import { withLogin } from '#shared/expiredLogin'
import { insist } from '#shared/insist'
import { accepted, offlineText, receive } from '#shared/serviceClient'
import { utilBasics } from '#shared/utilBasics'
import { GApi } from '../GApi/GApi.ts'
import { getLang } from '../lang.ts'
import { $_configs, debugData } from '../state/address.ts'

export interface RequestOptions extends Pick<FormRequest, 'URL' | 'data'>, CallPurpose {
  /** Milliseconds. */
  timeout?: number
  /** On a silent line it is asked again every few seconds. */
  isInsistent?: boolean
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
    const { isQuiet, isInsistent, result } = { ...options, ...overrides }
    const ask = () => {
      const { URL, data, keyWord, timeout = 0 } = SApiCore.assign({ ...options }, overrides)
      return receive({ method, URL, data, timeout }).catch(error => {
        log.error(`[SApi] ${keyWord} failed:`, URL, data, error)
        throw getLang(offlineText)
      })
    }
    const answer = await askSignedIn(isInsistent ? () => insist(ask) : ask, isQuiet)
    const reply = accepted(answer, getLang(offlineText), SApiCore.logoutHandler)
    return result ? (reply[result.key] ?? result.default) : reply
  }
  return send
}
