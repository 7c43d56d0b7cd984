import { type ApiReply, isRecord } from './read.ts'
import { encoded, stringify } from './url.ts'

export interface FormRequest {
  method: 'GET' | 'POST'
  URL: string
  /** The query of a GET, the body of a POST. */
  data?: Readonly<Record<string, unknown>>
  headers?: Readonly<Record<string, string>>
  mode?: RequestMode
  credentials?: RequestCredentials
  /** Milliseconds after which a request that the service leaves hanging fails, its body included. */
  timeout: number
  /** For a caller that may give up earlier. */
  abort?: AbortController
}

/** What the callers on every page say of a request. */
export interface CallPurpose {
  /** In Chinese, for the log; in the shell it is part of every failure text. */
  keyWord: string
  /** Not worth a disturbance: when the login has expired, nobody is asked to sign in for this. */
  isQuiet?: boolean
}

/** The `err` of a reply to somebody who isn't logged in. */
export const errIsLogout = -1

/** What browsers say of a request that got no answer. The last two are older ones' words for one that waited too long. */
const silences = [
  'Failed to fetch',
  'Load failed',
  'NetworkError when attempting to fetch resource.',
  'The user aborted a request.',
  'Fetch is aborted',
]
/** And of a script that comes with its first use. */
const missingScript =
  /^(Failed to fetch dynamically|Importing a module script failed|error loading dynamically imported)/

export const isSilence = (message: string): boolean =>
  silences.includes(message) || missingScript.test(message)

const formType = 'application/x-www-form-urlencoded;charset=utf-8'

/** The login token goes to other origins among the fields, and never to the page's own. */
export const isOwnOrigin = (address: string): boolean =>
  new URL(address, location.href).origin === location.origin

/** How every page asks the service; what the answer means is for each to judge. */
export function sendForm(request: FormRequest): Promise<Response> {
  const { method, URL, data, mode, credentials, timeout, abort = new AbortController() } = request
  setTimeout(() => abort.abort(new TypeError(silences[0])), timeout)
  const options: RequestInit = {
    headers: { 'content-type': formType, ...request.headers },
    // Else the browser lets a question wait for an earlier one of the same address, even for one that hangs.
    cache: 'no-store',
    mode,
    credentials,
    signal: abort.signal,
  }
  return method === 'GET'
    ? fetch(stringify(URL, data), options)
    : fetch(URL, { ...options, method, body: encoded(data ?? {}) })
}

/** Nothing when the answer holds no JSON record. */
export async function replyOf(answer: Response): Promise<ApiReply | undefined> {
  const reply: unknown = await answer.json().catch(() => undefined)
  return isRecord(reply) ? reply : undefined
}
