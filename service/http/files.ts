import type { IncomingMessage, ServerResponse } from 'node:http'

export interface StoredFile {
  bytes: Uint8Array
  type: string
}

/** Sends a file, or the part of it that a media player asks for. */
export function sendFile(
  request: IncomingMessage,
  response: ServerResponse,
  { bytes, type }: StoredFile,
): void {
  response.setHeader('content-type', type)
  response.setHeader('accept-ranges', 'bytes')
  const range = byteRange(request.headers.range, bytes.length)
  if (range === 'unsatisfiable') {
    response.writeHead(416, { 'content-range': `bytes */${bytes.length}` }).end()
    return
  }
  const { first, last } = range ?? { first: 0, last: bytes.length - 1 }
  response.setHeader('content-length', last + 1 - first)
  if (range) response.writeHead(206, { 'content-range': `bytes ${first}-${last}/${bytes.length}` })
  response.end(request.method === 'HEAD' ? undefined : bytes.subarray(first, last + 1))
}

/** One range as the header gives it: "bytes=0-99", "bytes=100-" or "bytes=-50"; anything else asks for all. */
export function byteRange(
  header: string | undefined,
  size: number,
): { first: number; last: number } | 'unsatisfiable' | undefined {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? []
  if (!from && !to) return undefined
  const first = from ? Number(from) : Math.max(0, size - Number(to))
  const last = from && to ? Math.min(Number(to), size - 1) : size - 1
  return first <= last ? { first, last } : 'unsatisfiable'
}
