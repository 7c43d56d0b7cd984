/*
 * Carries the workbench's requests to the local service. Both ask and order pass their request
 * through replyOf, which turns a refusal into a thrown Error, so callers see accepted replies
 * alone. signIn comes first where a call needs an account, because it writes the token cookie that
 * ask reads afresh for each request.
 */
import { cookie, tokenCookie } from '#common/cookie'
import { isRecord, textOf } from '#common/read'
import { settings } from '#common/settings'
import { encoded, stringify } from '#common/url'
import { accounts, usualDemoPassword } from '../../service/data/people.ts'
import type { Query } from '../entry.ts'

async function replyOf(request: Promise<Response>): Promise<Record<string, unknown>> {
  const reply: unknown = await (await request).json()
  if (!isRecord(reply)) throw new Error('The local service sent no reply')
  // Success means the number 0: a missing err or the text "0" also throws.
  if (reply.err !== 0) throw new Error(textOf(reply.msg))
  return reply
}

/** Asks the local service, as whoever is signed in. */
export const ask = (path: string, query: Query = {}) =>
  replyOf(fetch(stringify(settings.service.main + path, { ...query, token: cookie.get(tokenCookie) })))

/** What a button of the service's control page does. */
export const order = (what: string, fields: Query = {}) =>
  replyOf(
    fetch(`${settings.service.main}demo/${what}`, {
      method: 'POST',
      headers: { 'content-type': 'application/x-www-form-urlencoded' },
      body: encoded(fields),
    }),
  )

const passwordKey = 'workbenchPassword'

/** Signs in to a demo account, for all pages of this origin. */
export async function signIn(name: string): Promise<{ userId: number; token: string }> {
  const login = (password: string) => ask('login', { name, password })
  // Any failure leads here, a lost connection too. Cancelling the prompt rethrows the first
  // failure; a typed password is kept for the tab before its one retry.
  const reply = await login(sessionStorage.getItem(passwordKey) ?? usualDemoPassword).catch(failure => {
    const password = prompt('The password of the demo accounts')
    if (!password) throw failure
    sessionStorage.setItem(passwordKey, password)
    return login(password)
  })
  const token = textOf(reply.token)
  cookie.set(tokenCookie, token)
  // An account missing from the list gets userId 0, though its token is valid.
  return { userId: accounts.find(account => account.name === name)?.id ?? 0, token }
}
