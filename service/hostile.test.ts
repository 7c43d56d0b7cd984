/*
 * Sends malformed frames, handshakes and raw HTTP requests to a running site and expects both of
 * its servers to survive them. One site and one token of `demo` serve all tests; after each test
 * the token is checked at the service and a file is fetched from the page server, so damage shows
 * at the test that caused it.
 */
import { once } from 'node:events'
import { connect } from 'node:net'
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { type Site, startSite } from '../tests/site.ts'

let site: Site
let token: string

beforeAll(async () => {
  site = await startSite()
  ;({ token } = await (await fetch(`${site.service}login?name=demo&password=${site.demoPassword}`)).json())
})
afterAll(() => site.close())

// An exception that nobody catches fails the run by itself.
afterEach(async () => {
  expect(await (await fetch(`${site.service}check?token=${token}`)).json()).toMatchObject({ err: 0 })
  expect((await fetch(`${site.address}settings.js`)).status).toBe(200)
})

const socketPath = () => `vorpex/web/socket/msg?userId=2001&role=student&roomId=1021&token=${token}`
const openSocket = (origin?: string) =>
  new WebSocket(site.service.replace('http', 'ws') + socketPath(), { origin })

/**
 * 30,000 brackets deep: valid JSON, but enough to exhaust the stack of code that walks it
 * recursively.
 */
const nested = `${'['.repeat(30_000)}${']'.repeat(30_000)}`
/**
 * Once parsed, neither member can be called, so turning the object into a text or a number throws
 * a TypeError.
 */
const unprintable = '{"toString":0,"valueOf":0}'

test.each([
  ['an event that is no text', `{"event":${unprintable}}`],
  ['a number nested without end', `{"event":"PLAYER_READY","userId":2001,"msgNo":${nested}}`],
  ['a user who is no number', `{"event":"PLAYER_READY","userId":${unprintable}}`],
  ['a round that is no number', `{"event":"PLAYER_READY","userId":2001,"round":${unprintable}}`],
  [
    'an action nested without end',
    `{"event":"GAME_STUDENT_ACTION","userId":2001,"originData":{"a":${nested}}}`,
  ],
  ['a member of every object as the event', '{"event":"__proto__","userId":2001}'],
])('%s fails, and the socket stays open', async (_, frame) => {
  const socket = openSocket()
  const heard: string[] = []
  socket.on('message', data => heard.push(String(data)))
  await once(socket, 'open')
  // Frames arrive in order, so the PONG proves that the three before it have been received. Just
  // one of those may be answered with a failure.
  for (const text of ['{', 'null', frame, 'PING']) socket.send(text)
  await expect.poll(() => heard).toContain('PONG')
  expect(heard.filter(text => text.includes('"success":false'))).toHaveLength(1)
  socket.close()
})

test('only the pages may open a socket', async () => {
  // The client rejects with the status of the refused handshake, which `forbid` answers for an
  // unknown `Origin`.
  await expect(once(openSocket('http://evil.example'), 'open')).rejects.toThrow('403')
  const own = openSocket(new URL(site.address).origin)
  await once(own, 'open')
  own.close()
})

/** Writes a request as it stands, and waits until the other end is done with it. */
async function sendRaw(address: string, line: string, header: string): Promise<void> {
  const { host, port } = new URL(address)
  // The server may reset the connection; without a listener that error would fail the run. `close`
  // follows either way.
  const socket = connect(Number(port), '127.0.0.1').on('error', () => {})
  // Written by hand, because `fetch` would tidy up or reject such lines. `resume` discards the
  // reply, since unread data would hold back `close`.
  socket.resume().end(`${line} HTTP/1.1\r\nHost: ${host}\r\n${header}\r\n\r\n`)
  await new Promise(done => socket.on('close', done))
}

// In `byteRange`, 400 nines become Infinity and are cut to the last byte, while `1e999` does not
// match the digits and asks for the whole file.
test.each([
  ['GET /index.html', 'Range: bytes=5-2'],
  ['GET /index.html', 'Range: bytes=1e999-'],
  ['GET /legal/terms.html', `Range: bytes=0-${'9'.repeat(400)}`],
  ['GET /%00%E0%A4%A', 'Accept: */*'],
  ['GET //', 'Accept: */*'],
  ['GET http://[', 'Accept: */*'],
  ['POST /upload/img', 'Content-Type: multipart/form-data\r\nContent-Length: 9'],
  ['GET /vorpex/web/socket/msg?roomId=%', 'Connection: Upgrade\r\nUpgrade: websocket'],
])('%s with %j leaves both servers running', async (line, header) => {
  for (const address of [site.address, site.service]) await sendRaw(address, line, header)
})
