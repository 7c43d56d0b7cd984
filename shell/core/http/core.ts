import { errIsLogout, isOwnOrigin, replyOf, sendForm } from '#common/http'
import { getLang } from '#common/lang/index'
import { log } from '#common/log'
import { type ApiReply, isRecord, textOf } from '#common/read'
import { router } from '../router.ts'
import { useUser, useUserUses } from '../store/index.ts'
import { loadJsonp, patience } from './jsonp.ts'

export interface ApiRequestOptions {
  URL: string
  data?: Readonly<Record<string, unknown>>
  /** The purpose of the call, in Chinese: part of every failure text. */
  keyWord: string
  /** Also send the token as a header. */
  withHeaderToken?: boolean
}

/** How a kind of request treats a reply: "full" fails for every `err` but 0, "login" only when the user isn't logged in. */
type Judging = 'full' | 'login'

/** What the user reads when a call fails; the placeholder is the purpose of the call. */
const texts = {
  network: '网络错误，请确认手机已打开网络，并允许“QuorraAPP”访问网络后重试。（【-x1-】失败）',
  upload: '网络错误，请确认手机已打开网络后重试。（【-x1-】失败）',
  unreadable: '数据解析错误，【-x1-】失败，请稍后重试或联系管理员',
  refused: '【-x1-】失败，请稍后重试或联系管理员',
}

function failure(kind: keyof typeof texts, keyWord: string): string {
  const language = useUserUses().getLangType
  return getLang(language, texts[kind], { customize: [getLang(language, keyWord)] })
}

/** The shell's way to the service. A call fails with a text for the user, or with the reply that says "not logged in". */
export const core = {
  errIsLogout,

  get: (options: ApiRequestOptions): Promise<ApiReply> => send(options, 'GET', 'full'),
  getV2: (options: ApiRequestOptions): Promise<ApiReply> => send(options, 'GET', 'login'),
  post: (options: ApiRequestOptions): Promise<ApiReply> => send(options, 'POST', 'full'),
  postV2: (options: ApiRequestOptions): Promise<ApiReply> => send(options, 'POST', 'login'),

  /** The form carries the token itself. */
  async postFile({ URL, keyWord }: ApiRequestOptions, form: FormData): Promise<ApiReply> {
    const { token } = useUser()
    log.debug(`[core] POST ${URL}`, form)
    const answer = await ask(keyWord, 'upload', () => fetch(URL, { method: 'POST', body: form }))
    return judge(await decode(answer, keyWord), 'login', keyWord, token)
  },

  async jsonp(options: ApiRequestOptions): Promise<ApiReply> {
    const { token } = useUser()
    return judge(await core.untreatedJsonp(withToken(options)), 'full', options.keyWord, token)
  },

  /** Sends no token, and hands the reply over as it came: its caller tells apart more than success and failure. */
  async untreatedJsonp({ URL, data, keyWord }: ApiRequestOptions): Promise<ApiReply> {
    log.debug(`[core] JSONP ${URL}`, data)
    const reply = await ask(keyWord, 'network', () => loadJsonp(URL, data))
    if (!isRecord(reply)) throw failure('unreadable', keyWord)
    return reply
  },

  /** Sends the user to the login screen; who is already there keeps the first place to return to. */
  logoutHandler(): void {
    const { fullPath, query } = router.original.currentRoute.value
    router.replace({ path: '/login/', query: { redirect: query.redirect ?? fullPath } })
  },
}

/** Other origins get the user's token among the fields, the page's own never does. */
function withToken(options: ApiRequestOptions): ApiRequestOptions {
  const { token } = useUser()
  return token && !isOwnOrigin(options.URL) ? { ...options, data: { ...options.data, token } } : options
}

async function send(options: ApiRequestOptions, method: 'GET' | 'POST', judging: Judging): Promise<ApiReply> {
  const { URL, data, keyWord, withHeaderToken } = withToken(options)
  log.debug(`[core] ${method} ${URL}`, data)
  const { token } = useUser()
  const headers = withHeaderToken && token ? { token } : undefined
  const answer = await ask(keyWord, 'network', () =>
    sendForm({ method, URL, data, headers, timeout: patience }),
  )
  return judge(await decode(answer, keyWord), judging, keyWord, token)
}

async function ask<Answer>(
  keyWord: string,
  kind: 'network' | 'upload',
  request: () => Promise<Answer>,
): Promise<Answer> {
  try {
    return await request()
  } catch (error) {
    log.debug(`[core] ${keyWord} failed:`, error)
    throw failure(kind, keyWord)
  }
}

/** The HTTP status says nothing here: whatever decodes is judged by its `err`. */
async function decode(answer: Response, keyWord: string): Promise<ApiReply> {
  const reply = await replyOf(answer)
  if (reply) return reply
  log.debug(`[core] ${keyWord}: the answer is no reply, status`, answer.status)
  throw failure('unreadable', keyWord)
}

/** `token` is the one at the time of the question: an answer to an earlier session doesn't end the present one. */
function judge(reply: ApiReply, judging: Judging, keyWord: string, token: string): ApiReply {
  if (reply.err === core.errIsLogout) {
    if (token === useUser().token) core.logoutHandler()
    throw reply
  }
  if (judging === 'full' && reply.err !== 0) {
    log.debug(`[core] ${keyWord} refused:`, reply.msg)
    throw textOf(reply.msg) || failure('refused', keyWord)
  }
  return reply
}
