import { cookie } from '#common/cookie'
import { log } from '#common/log'
import { type ApiReply, isRecord, textOf } from '#common/read'
import { encoded, stringify } from '#common/url'
import { getLang } from '../lang.ts'
import { $_configs } from '../state/address.ts'

interface Request {
  URL: string
  data?: Readonly<Record<string, unknown>>
  /** The purpose of the call, for the log. */
  keyWord: string
}

const patience = 20_000
const errIsLogout = -1
const headers = { 'content-type': 'application/x-www-form-urlencoded;charset=utf-8' }

/** All pages of this origin share the login cookie. */
export const loginToken = (): string => cookie.get('_tv_token') || $_configs.token

/** The page's way to the service. A call fails with a text for the user. */
export const SApiCore = {
  get({ URL, data, keyWord }: Request): Promise<ApiReply> {
    const fields = withToken(URL, data)
    log.debug(`[SApi] ${keyWord} GET ${URL}`, fields)
    return send(keyWord, stringify(URL, fields), { headers })
  },

  post({ URL, data, keyWord }: Request): Promise<ApiReply> {
    const fields = withToken(URL, data)
    log.debug(`[SApi] ${keyWord} POST ${URL}`, fields)
    return send(keyWord, URL, { method: 'POST', headers, body: encoded(fields) })
  },
}

/** Other origins get the user's token among the fields, the page's own never does. */
function withToken(address: string, data: Request['data'] = {}): Readonly<Record<string, unknown>> {
  const token = loginToken()
  const isOwn = new URL(address, location.href).origin === location.origin
  return token && !isOwn ? { ...data, token } : data
}

async function send(keyWord: string, address: string, options: RequestInit): Promise<ApiReply> {
  const reply = await ask(address, options).catch(error => {
    log.error(`[SApi] ${keyWord} failed:`, error)
    throw getLang('网络出错了，请稍后重试或联系管理员')
  })
  if (reply.err === errIsLogout) log.warn('[SApi] 用户未登录')
  if (reply.err !== 0) throw textOf(reply.msg) || getLang('网络出错了，请稍后重试或联系管理员')
  return reply
}

async function ask(address: string, options: RequestInit): Promise<ApiReply> {
  const abort = new AbortController()
  const timer = setTimeout(() => abort.abort(), patience)
  try {
    const answer = await fetch(address, { ...options, signal: abort.signal })
    if (answer.status !== 200) throw new Error(`Status ${answer.status}`)
    const reply: unknown = await answer.json()
    if (isRecord(reply)) return reply
    throw new Error('The answer is no reply')
  } finally {
    clearTimeout(timer)
  }
}
