import { errIsLogout, type FormRequest, replyOf, sendForm } from '#common/http'
import { log } from '#common/log'
import { type ApiReply, textOf } from '#common/read'

export const offlineText = '网络出错了，请稍后重试或联系管理员'

/** How the service's speech names a page's language; Chinese goes without a name. */
export const speechLanguages: Readonly<Record<string, string>> = { EN: 'en', KOR: 'ko', RUS: 'ru', JA: 'ja' }

/** The reply of the service, whatever its `err`; fails when there is none. */
export async function receive(request: FormRequest): Promise<ApiReply> {
  const answer = await sendForm(request)
  if (answer.status !== 200) throw new Error(`Status ${answer.status}`)
  const reply = await replyOf(answer)
  if (reply) return reply
  throw new Error('The answer is no reply')
}

/** Lets a successful reply through; any other fails with its reason, or with the text for one that gives none. */
export function accepted(
  reply: ApiReply,
  otherwise: string,
  onLogout = (): void => log.warn('[SApi] 用户未登录'),
): ApiReply {
  if (reply.err === errIsLogout) onLogout()
  if (reply.err !== 0) throw textOf(reply.msg) || otherwise
  return reply
}
