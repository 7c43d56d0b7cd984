import type { IncomingMessage } from 'node:http'
import type { User } from '../accounts/Users.ts'
import { Refused } from '../refused.ts'

/** A request's fields by name; every value arrives as text. */
export type Fields = Readonly<Partial<Record<string, string>>>

export interface Call {
  fields: Fields
  file?: File
  token: string
  /** The token's user. */
  user?: User
  /** The address under which the page has called the service, without a slash at its end. */
  origin: string
}

/** What a page gets: `err` 0 unless the answer says otherwise, and the members that it reads. */
export type Answer = { err?: number; msg?: string } & Record<string, unknown>

export type Entry = (call: Call) => Answer | Promise<Answer>

/** Answers by method and path, such as "POST base/upd_user". */
export type Entries = Record<string, Entry>

/** An entry for people who are signed in. The user is the token's, whatever the fields say. */
export function signedIn(answer: (call: Call, user: User) => Answer | Promise<Answer>): Entry {
  return call => {
    if (!call.user) throw new Refused('请先登录', -1)
    const { userId } = call.fields
    if (userId && Number(userId) !== call.user.id) throw new Refused('没有权限')
    return answer(call, call.user)
  }
}

const mebibyte = 2 ** 20
const mostBytes = { form: mebibyte, multipart: 8 * mebibyte, endured: 64 * mebibyte }

/** Reads the fields of query and body, which hold a file when a picture is uploaded. */
export async function readFields(
  request: IncomingMessage,
  query: URLSearchParams,
): Promise<Pick<Call, 'fields' | 'file'>> {
  const fields: Partial<Record<string, string>> = Object.create(null)
  const isCallback = query.has('jsoncallback')
  for (const [name, value] of query) fields[decoded(name, isCallback)] = decoded(value, isCallback)
  if (request.method !== 'POST') return { fields }

  const type = request.headers['content-type'] ?? ''
  const isMultipart = type.startsWith('multipart/form-data')
  const body = await readBody(request, isMultipart ? mostBytes.multipart : mostBytes.form)
  if (!isMultipart) {
    for (const [name, value] of new URLSearchParams(body.toString())) fields[name] = value
    return { fields }
  }

  let file: File | undefined
  for (const [name, value] of await parseMultipart(body, type)) {
    if (typeof value === 'string') fields[name] = value
    else file = value
  }
  return { fields, file }
}

/** Calls with a callback encode names and values twice; the query parser has undone the first time. */
function decoded(text: string, twice: boolean): string {
  if (!twice) return text
  try {
    return decodeURIComponent(text)
  } catch {
    throw new Refused('请求格式错误')
  }
}

async function parseMultipart(body: Buffer, type: string): Promise<FormData> {
  try {
    return await new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData()
  } catch {
    throw new Refused('请求格式错误')
  }
}

/** A body that is too long is read to its end all the same, so that the page gets an answer. */
async function readBody(request: IncomingMessage, most: number): Promise<Buffer> {
  const chunks: Buffer[] = []
  let size = 0
  try {
    for await (const chunk of request) {
      size += chunk.length
      if (size > mostBytes.endured) request.destroy()
      if (size <= most) chunks.push(chunk)
    }
  } catch {
    throw new Refused('请求中断')
  }
  if (size > most) throw new Refused('内容太大')
  return Buffer.concat(chunks)
}
