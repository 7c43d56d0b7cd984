import { cookie } from '#common/cookie'
import { type FormRequest, isOwnOrigin } from '#common/http'
import { log } from '#common/log'
import type { ApiReply } from '#common/read'
import { accepted, offlineText, receive } from '#shared/serviceClient'
import { getLang } from '../lang.ts'
import { $_configs } from '../state/address.ts'

interface Request extends Pick<FormRequest, 'URL' | 'data'> {
  /** The purpose of the call, for the log. */
  keyWord: string
}

const timeout = 20_000

/** All pages of this origin share the login cookie. */
export const loginToken = (): string => cookie.get('_tv_token') || $_configs.token

/** The page's way to the service. A call fails with a text for the user. */
export const SApiCore = {
  get: (request: Request): Promise<ApiReply> => send('GET', request),
  post: (request: Request): Promise<ApiReply> => send('POST', request),
}

async function send(method: FormRequest['method'], { URL, data = {}, keyWord }: Request): Promise<ApiReply> {
  const token = loginToken()
  const fields = token && !isOwnOrigin(URL) ? { ...data, token } : data
  log.debug(`[SApi] ${keyWord} ${method} ${URL}`, fields)
  const reply = await receive({ method, URL, data: fields, timeout }).catch(error => {
    log.error(`[SApi] ${keyWord} failed:`, error)
    throw getLang(offlineText)
  })
  return accepted(reply, getLang(offlineText))
}
