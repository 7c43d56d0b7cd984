import type { CallPurpose } from '#common/http'

export type Fields = Readonly<Record<string, unknown>>

export interface ApiRequestOptions extends CallPurpose {
  URL: string
  /** A form only for `postFile`. */
  data?: Fields | FormData
  /** Who names the mode decides about the token too: none is added. */
  mode?: RequestMode
  credentials?: RequestCredentials
  /** Also send the token as a header. */
  withHeaderToken?: boolean
  /** Resolve with this one member of the reply. */
  result?: { key: string; default?: unknown }
}

export type RequestKind =
  'get' | 'getV2' | 'untreatedGet' | 'post' | 'postV2' | 'postV3' | 'postFile' | 'jsonp' | 'untreatedJsonp'
