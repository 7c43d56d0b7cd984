import { clock } from '#common/clock'
import { tokenCookie } from '#common/cookie'
import { type CallPurpose, errIsLogout, type FormRequest, isOwnOrigin } from '#common/http'
import { log } from '#common/log'
import type { ApiReply } from '#common/read'
import { withLogin } from '#shared/expiredLogin'
import { accepted, offlineText, receive } from '#shared/serviceClient'
import { GApi } from '../GApi/GApi.ts'
import { game } from '../Game.ts'
import { login } from '../state/login.ts'
import { Util } from '../Util/Util.ts'

export interface ApiRequest extends Pick<FormRequest, 'URL' | 'data' | 'timeout'>, CallPurpose {
  /** One member of the reply in place of the whole, and what stands in for a missing one. */
  result?: { key: string; default: unknown }
  /** The reply is too long and comes too often to be copied into the log. */
  isBulky?: boolean
}

export type ApiOptions = Partial<ApiRequest>

/** Sees a request just before it goes out. After `detach` nothing more is heard of it. */
export type RequestHook = (outgoing: { detach(): void }) => void

const usualTimeout = 60_000

/** When each request went out that has no answer yet. */
const underWay = new Map<AbortController, number>()

const loginToken = (): string =>
  login.token || (game.isDebug && Util.cookie(tokenCookie, game.debugData.cookie)) || ''

/** The page's way to the service. A call fails with a text for the user, and is not tried again here. */
export const SApiCore = {
  errIsLogout,

  assign(defaults: Omit<ApiRequest, 'timeout'> & ApiOptions, options: ApiOptions = {}): ApiRequest {
    const timeout = options.timeout || defaults.timeout || usualTimeout
    const request = { ...defaults, ...options, timeout }
    const token = isOwnOrigin(request.URL) ? '' : loginToken()
    return token && !request.data?.token ? { ...request, data: { ...request.data, token } } : request
  },

  get: (request: ApiRequest): Promise<unknown> => send('GET', request),
  post: (request: ApiRequest): Promise<unknown> => send('POST', request),
  postV2: (request: ApiRequest, hook: RequestHook): Promise<unknown> => send('POST', request, hook),

  completeHandler(reply: ApiReply, { result, isBulky }: ApiRequest): unknown {
    log.debug('[SApiCore completeHandler] reply:', isBulky ? reply.err : reply)
    accepted(reply, offlineText, SApiCore.logoutHandler)
    return result ? (reply[result.key] ?? result.default) : reply
  },

  errorHandler(error: unknown, request: ApiRequest): never {
    log.error('[SApiCore errorHandler]', request, error)
    throw offlineText
  },

  /**
   * Fails the requests that have waited longer than this. On a dead line they would hang for a minute, and a browser
   * that has six of them to one server sends no other when the line is back.
   */
  giveUpOlder(ms: number): void {
    for (const [abort, begin] of underWay) if (clock.now() - begin >= ms) abort.abort()
  },

  logoutHandler(): void {
    log.error('[SApiCore logoutHandler] 用户未登录')
  },
}

const askSignedIn = withLogin(GApi, token => {
  login.token = token
})

function send(method: FormRequest['method'], request: ApiRequest, hook?: RequestHook): Promise<unknown> {
  let abort: AbortController | undefined
  let isDetached = false
  hook?.({
    detach() {
      isDetached = true
      abort?.abort()
    },
  })
  const never = new Promise<never>(() => {})
  const { token, ...data } = request.data ?? {}
  const hasOwnToken = token !== undefined && token !== login.token
  const ask = () => {
    if (isDetached) return never
    const sent = new AbortController()
    abort = sent
    underWay.set(sent, clock.now())
    // After a sign-in with the new token.
    const signed = hasOwnToken ? request : SApiCore.assign({ ...request, data: request.data && data })
    return receive({ ...signed, method, abort }).finally(() => underWay.delete(sent))
  }
  return askSignedIn(ask, request.isQuiet).then(
    reply => (isDetached ? never : SApiCore.completeHandler(reply, request)),
    error => (isDetached ? never : SApiCore.errorHandler(error, request)),
  )
}
