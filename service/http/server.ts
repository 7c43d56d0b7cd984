/*
 * Serves files, calls and room sockets over HTTP on the machine's loopback addresses. A request
 * passes the host check, the ordered outages and the headers for other origins; then a file is
 * sent if one matches, and otherwise an entry answers by method and path. Refusals and unexpected
 * errors in an entry become ordinary answers with an `err`, so the page always reads the same
 * shape. `ServerWorld` carries all shared state, and both listening servers use the same one.
 */
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Duplex } from 'node:stream'
import { gzipSync } from 'node:zlib'
import type { Users } from '../accounts/Users.ts'
import type { Clock } from '../clock.ts'
import type { Journal } from '../Journal.ts'
import { Refused, refusalFor } from '../refused.ts'
import { forbid, type RoomSocket } from '../rooms/socket.ts'
import { type Answer, type Entries, readFields } from './call.ts'
import { type Fault, type Faults, hosts, isControl } from './faults.ts'
import { type StoredFile, sendFile } from './files.ts'

export interface ServerWorld {
  pageOrigins: readonly string[]
  clock: Clock
  users: Users
  journal: Journal
  faults: Faults
  socket: RoomSocket
  entries: Entries
  findFile(path: string): Promise<StoredFile | undefined>
}

const socketPath = '/vorpex/web/socket/msg'

/** Listens on this machine alone, under both kinds of its own address, and tells the port. */
export async function listen(
  port: number,
  world: ServerWorld,
): Promise<{ port: number; close(): Promise<void> }> {
  const first = await open('127.0.0.1', port, world)
  // With port 0 the system picks a free port, so the second server must ask for the one that the
  // first has got.
  const address = first.address() as AddressInfo
  const second = await open('::1', address.port, world).catch(async (error: NodeJS.ErrnoException) => {
    // A machine without IPv6 does with one address; on a taken port the pages would reach a stranger.
    if (error.code !== 'EADDRINUSE') return undefined
    // The first server would otherwise go on listening although the start has failed.
    await shut(first)
    throw error
  })
  return {
    port: address.port,
    async close() {
      await Promise.all([first, second].map(server => server && shut(server)))
    },
  }
}

function open(host: string, port: number, world: ServerWorld): Promise<Server> {
  const server = createServer((request, response) => {
    // Errors outside the call itself, such as one from `findFile`, end here. The headers may
    // already be sent, so the connection is cut instead of answered.
    serve(request, response, world).catch(error => {
      refusalFor(error, world.journal)
      response.destroy()
    })
  })
  server.on('upgrade', (request, stream, head) => {
    // A connection may break before it is a socket.
    stream.on('error', () => stream.destroy())
    // An exception thrown in this event handler would otherwise be uncaught and end the process.
    try {
      upgrade(request, stream, head, world)
    } catch (error) {
      refusalFor(error, world.journal)
      stream.destroy()
    }
  })
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen({ host, port }, () => resolve(server))
  })
}

function upgrade(request: IncomingMessage, stream: Duplex, head: Buffer, world: ServerWorld): void {
  const { pathname, searchParams } = addressOf(request)
  const host = hostOf(request)
  // A wrong host, an ordered outage or another path cuts the connection without a reply; only a
  // foreign origin is told that it is forbidden.
  if (!host || world.faults.down.has(host) || pathname !== socketPath) stream.destroy()
  // Browsers let any site open a socket; only its `Origin` tells which one does.
  else if (isForeign(request, searchParams, world.pageOrigins)) forbid(stream)
  else world.socket.upgrade(request, stream, head, searchParams)
}

function shut(server: Server): Promise<void> {
  return new Promise(resolve => {
    server.close(() => resolve())
    // `close` waits for open connections, and idle ones could hold it up. Upgraded sockets are not
    // ended here, so the rooms' sockets have to end separately.
    server.closeAllConnections()
  })
}

/** Which of the service's hosts is called; under any other name a foreign site has led here. */
function hostOf({ headers }: IncomingMessage): string | undefined {
  // "localhost:8080" becomes "localhost"; the brackets of "[::1]" keep its last digit from being
  // taken for a port.
  const name = (headers.host ?? '').replace(/:\d+$/, '')
  // A proxy's name on this machine.
  if (name.endsWith('.localhost')) return 'main'
  return Object.hasOwn(hosts, name) ? hosts[name] : undefined
}

/** The address under which the service is called, also through a proxy that speaks HTTPS. */
const originOf = ({ headers }: IncomingMessage): string =>
  `${headers['x-forwarded-proto'] === 'https' ? 'https' : 'http'}://${headers.host}`

function addressOf({ url = '/' }: IncomingMessage): URL {
  const base = 'http://service'
  return new URL(URL.canParse(url, base) ? url : '/', base)
}

async function serve(request: IncomingMessage, response: ServerResponse, world: ServerWorld): Promise<void> {
  const { journal, faults } = world
  const host = hostOf(request)
  if (!host) return void response.writeHead(403).end()
  const { pathname, searchParams } = addressOf(request)
  const path = pathname.slice(1)
  // An outage looks like a broken line to the page. The control page is spared, or nobody could
  // end the outage there.
  if (faults.down.has(host) && !isControl(path)) return void request.socket.destroy()

  // Set before any reply below, so that files, refusals and preflights carry these headers too.
  allowPages(request, response, world.pageOrigins)
  if (request.method === 'OPTIONS') return void response.writeHead(204).end()

  const file = request.method === 'GET' || request.method === 'HEAD' ? await world.findFile(path) : undefined
  if (file) return sendFile(request, response, file)

  // Comes after the files, so fetching one neither suffers from a fault nor uses up its count.
  const hits = faults.strike(path)
  let answer: Answer
  try {
    answer = await answerCall(request, path, searchParams, hits, world)
  } catch (error) {
    const { err, message } = refusalFor(error, journal)
    answer = { err, msg: message }
  }
  // Delays do not add up: hits of 300 and 1000 wait 1000 milliseconds. Refusals wait as well.
  const delay = Math.max(0, ...hits.map(hit => hit.delay))
  if (delay) await new Promise<void>(resolve => world.clock.after(delay, resolve))
  sendAnswer(response, { err: 0, msg: '', ...answer }, searchParams.get('jsoncallback'))
}

async function answerCall(
  request: IncomingMessage,
  path: string,
  query: URLSearchParams,
  hits: Fault[],
  { entries, users, journal, pageOrigins }: ServerWorld,
): Promise<Answer> {
  if (isControl(path) && isForeign(request, query, pageOrigins)) throw new Refused('没有权限')
  // The body is read before an ordered refusal, so the page has finished sending when the answer
  // comes.
  const content = await readFields(request, query)
  if (hits.some(({ kind }) => kind === 'signedOut')) throw new Refused('请先登录', -1)
  if (hits.some(({ kind }) => kind === 'fail')) throw new Refused('服务暂时不可用，请稍后重试')

  const name = `${request.method} ${path}`
  if (!Object.hasOwn(entries, name)) {
    journal.note(`Unknown call: ${name}`)
    throw new Refused('没有这个接口', 404)
  }
  // `||` lets an empty `token` field fall back to the header.
  const token = content.fields.token || String(request.headers.token ?? '')
  const user = users.signedIn(token)
  const answer = await entries[name]({ ...content, token, user, origin: originOf(request) })
  return hits.some(({ kind }) => kind === 'silent') ? { ...answer, data: '' } : answer
}

/** Whether another site's page may be behind the call: it must neither read codes nor flip switches. */
function isForeign(request: IncomingMessage, query: URLSearchParams, pages: readonly string[]): boolean {
  const { origin } = request.headers
  // Requests without an `Origin` count as known. A callback never does, because any page can load
  // such a reply as a script, and script requests usually carry no `Origin`.
  const isKnown = !origin || [...pages, originOf(request)].includes(origin)
  return !isKnown || query.has('jsoncallback')
}

function allowPages(request: IncomingMessage, response: ServerResponse, origins: readonly string[]): void {
  response.setHeader('vary', 'origin, accept-encoding')
  const { origin } = request.headers
  // Without these headers the browser keeps the answer from the calling page; the call itself
  // still runs.
  if (!origin || !origins.includes(origin)) return
  response.setHeader('access-control-allow-origin', origin)
  response.setHeader('access-control-allow-headers', 'token, content-type')
  response.setHeader('access-control-max-age', '600')
}

function sendAnswer(response: ServerResponse, answer: Answer, callback: string | null): void {
  const text = JSON.stringify(answer)
  // The name is written into a script, so only word characters, `$` and dots pass: "cb" gives
  // `cb({...});`, while "a(b" gets plain JSON.
  const isCallback = callback !== null && /^[\w$.]+$/.test(callback)
  response.setHeader('cache-control', 'no-store')
  response.setHeader('x-content-type-options', 'nosniff')
  response.setHeader('content-type', `application/${isCallback ? 'javascript' : 'json'}; charset=utf-8`)
  sendText(response, isCallback ? `${callback}(${text});` : text)
}

/** Packed, as a service on a school's line sends it. */
function sendText(response: ServerResponse, text: string): void {
  if (!response.req.headers['accept-encoding']?.includes('gzip')) return void response.end(text)
  response.setHeader('content-encoding', 'gzip')
  response.end(gzipSync(text))
}
