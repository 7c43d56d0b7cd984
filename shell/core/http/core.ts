import { errIsLogout, isOwnOrigin, replyOf, sendForm } from '#common/http'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { type ApiReply, isRecord, parseJson, textOf } from '#common/read'
import { router } from '../router.ts'
import { signedInAgain, signInAgain } from '../signInAgain.ts'
import { useUser, useUserUses } from '../store/index.ts'
import { loadJsonp, patience } from './jsonp.ts'
import type { ApiRequestOptions, Fields } from './options.ts'

/** How a kind of request treats a reply: "full" fails for every `err` but 0, "login" only when the user isn't logged in. */
type Judging = 'full' | 'login' | 'none'

/** What the user reads when a call fails; the placeholder is the purpose of the call. */
const texts = {
  network: '网络错误，请确认手机已打开网络，并允许“QuorraAPP”访问网络后重试。（【-x1-】失败）',
  noLine: '网络不通，请返回重试！（【-x1-】失败）',
  upload: '网络错误，请确认手机已打开网络后重试。（【-x1-】失败）',
  unreadable: '数据解析错误，【-x1-】失败，请稍后重试或联系管理员',
  refused: '【-x1-】失败，请稍后重试或联系管理员',
}

export function failure(kind: keyof typeof texts, keyWord: string): string {
  const language = useUserUses().getLangType
  return getLang(language, texts[kind], { customize: [getLang(language, keyWord)] })
}

const fieldsOf = ({ data }: ApiRequestOptions): Fields | undefined =>
  data instanceof FormData ? undefined : data

/** A kind of request: how it asks, how it judges, and what it says when no answer comes. */
const kind =
  (ask: (options: ApiRequestOptions) => Promise<unknown>, judging: Judging, silence: keyof typeof texts) =>
  async (options: ApiRequestOptions): Promise<unknown> => {
    const { keyWord, result } = options
    const { token } = useUser()
    const reply = await ask(options).catch(error => {
      log.debug(`[core] ${keyWord} failed:`, error)
      throw failure(silence, keyWord)
    })
    if (!isRecord(reply)) {
      log.debug(`[core] ${keyWord}: the answer can't be read`)
      throw failure('unreadable', keyWord)
    }
    if (judging !== 'none') judge(reply, judging, options, token)
    return result?.key ? (reply[result.key] ?? result.default) : reply
  }

/** The HTTP status says nothing here: whatever decodes is judged by its `err`. */
const byForm = (method: 'GET' | 'POST') => (options: ApiRequestOptions) => {
  if (method === 'POST') log.debug('[api core.post] opts:', options)
  const { URL, mode, credentials, withHeaderToken } = options
  const { token } = useUser()
  const headers = withHeaderToken && token ? { token } : undefined
  const request = { method, URL, data: fieldsOf(options), headers, mode, credentials, timeout: patience }
  return sendForm(request).then(replyOf)
}

/** A photo may take long on a phone's line, but not for ever. */
const uploadPatience = 120_000

/** The form carries the token itself. */
function byFile({ URL, data, mode }: ApiRequestOptions) {
  const abort = new AbortController()
  setTimeout(() => abort.abort(), uploadPatience)
  const body = data instanceof FormData ? data : undefined
  return fetch(URL, { method: 'POST', mode, body, signal: abort.signal }).then(replyOf)
}

async function byScript(options: ApiRequestOptions): Promise<unknown> {
  log.debug('[api core.jsonp] opts:', options)
  const answer = await loadJsonp(options.URL, fieldsOf(options))
  return parseJson(answer) ?? answer
}

/** The shell's way to the service. A call fails with a text for the user, or with the reply that says "not logged in". */
export const core = {
  errIsLogout,

  /** Completes a request in place. Other origins get the user's token among the fields, the page's own never does. */
  assign(base: ApiRequestOptions, overrides?: Partial<ApiRequestOptions>): ApiRequestOptions {
    const options = Object.assign(base, overrides)
    if (!options.mode) {
      options.mode = isOwnOrigin(options.URL) ? 'no-cors' : 'cors'
      const { token } = useUser()
      const isTokenDue = options.mode === 'cors' && token && !(options.data instanceof FormData)
      if (isTokenDue) options.data = { ...options.data, token }
    }
    options.credentials ??= 'same-origin'
    log.debug('[core.assign] opts:', options)
    return options
  },

  get: kind(byForm('GET'), 'full', 'network'),
  getV2: kind(byForm('GET'), 'login', 'network'),
  untreatedGet: kind(byForm('GET'), 'none', 'network'),
  post: kind(byForm('POST'), 'full', 'network'),
  postV2: kind(byForm('POST'), 'login', 'network'),
  postV3: kind(byForm('POST'), 'login', 'noLine'),
  postFile: kind(byFile, 'login', 'upload'),
  jsonp: kind(byScript, 'full', 'network'),

  /** Hands the answer over as it came: its caller tells apart more than success and failure. */
  untreatedJsonp(options: ApiRequestOptions): Promise<unknown> {
    log.debug('[api core.untreatedJsonp] opts:', options)
    return loadJsonp(options.URL, fieldsOf(options)).catch(error => {
      log.error(`[core] ${options.keyWord} failed:`, error)
      throw failure('network', options.keyWord)
    })
  },

  /** Sends the user to the login screen; who is already there keeps the first place to return to. */
  logoutHandler(): void {
    const { name, fullPath, query } = router.original.currentRoute.value
    log.debug('[Core] logoutHandler, route:', name)
    if (name === 'splashscreen')
      log.debug('[Core] @logoutHandler 在启动屏页（Splashscreen），屏蔽跳转到登录页')
    // A game that is open stays so, or all that it hasn't handed in yet would be lost.
    else if (router.isInGame && (useUser().userId || signedInAgain.value)) void signInAgain()
    else router.replace({ path: '/login/', query: { redirect: query.redirect ?? fullPath } })
  },
}

/** For hosts that aren't the service's: their answers follow no convention, and their failures are the browser's. */
export async function plainGet(options: ApiRequestOptions): Promise<unknown> {
  const { URL, mode, credentials } = options
  const data = fieldsOf(options)
  return (await sendForm({ method: 'GET', URL, data, mode, credentials, timeout: patience })).json()
}

/** `token` is the one at the time of the question: an answer to an earlier session doesn't end the present one. */
function judge(
  reply: ApiReply,
  judging: Judging,
  { keyWord, isQuiet }: ApiRequestOptions,
  token: string,
): void {
  if (reply.err === core.errIsLogout) {
    if (token === useUser().token && !isQuiet) core.logoutHandler()
    throw reply
  }
  if (judging === 'full' && reply.err !== 0) {
    log.debug(`[core] ${keyWord} refused:`, reply.msg)
    throw textOf(reply.msg) || failure('refused', keyWord)
  }
}
