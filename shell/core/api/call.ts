import { type ApiReply, isRecord } from '#common/read'
import { core } from '../http/core.ts'
import type { ApiRequestOptions, Fields, RequestKind } from '../http/options.ts'

/** What a caller may change of a request. */
export type Overrides = Partial<ApiRequestOptions>

/** For a call without fields. */
export type NoFields = Record<string, never> | undefined

/** One request. Who asks for a single member of the reply gets it unread. */
export interface Call<Sent, Reply> {
  (fields: Sent, options: Overrides & Required<Pick<Overrides, 'result'>>): Promise<unknown>
  (...given: undefined extends Sent ? [Sent?, Overrides?] : [Sent, Overrides?]): Promise<Reply>
}

interface Extras<Read> {
  isQuiet?: boolean
  withHeaderToken?: boolean
  /** Fields for a caller that leaves them out. */
  defaults?: Fields
  /** The members that callers rely on, checked. */
  read?(reply: ApiReply): Read
}

/** Describes a call of the service; an address that is a function follows the node in force. */
export function call<Sent extends object | undefined, Read = unknown>(
  kind: RequestKind,
  address: string | (() => string),
  keyWord: string,
  { defaults, read, ...more }: Extras<Read> = {},
): Call<Sent, ApiReply & Read> {
  const ask = async (fields?: Fields | FormData, options?: Overrides) => {
    const URL = typeof address === 'string' ? address : address()
    // In this order on the wire: the caller's fields, then the defaults.
    const data = defaults ? { ...fields, ...defaults, ...fields } : fields
    const reply = await core[kind](core.assign({ URL, data, keyWord, ...more }, options))
    return isRecord(reply) && !options?.result ? { ...reply, ...read?.(reply) } : reply
  }
  return ask as Call<Sent, ApiReply & Read>
}
