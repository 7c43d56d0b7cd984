/*
 * Runs the page's WebSocketManager against a real service in the same process, and checks what the
 * student is shown, what the waiting room hears and what is written to the sockets. The global
 * WebSocket is replaced by a recording one, so each test can count connections and read messages.
 * openPage logs a student in and builds a manager with short retry intervals; BadLine stands
 * between page and service where the line has to fail. Tests that wait for timeouts fake the
 * timers only after connecting, so that the connection itself is made in real time.
 */
import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { WebSocket, WebSocketServer } from 'ws'
import { clock } from '#common/clock'
import { sessionData } from '#common/storage'
import { type Service, startService } from '../../../service/main.ts'
import { BadLine } from '../../../tests/badLine.ts'
import { $_RANK } from '../state/round.ts'
import { page } from '../Util/page.ts'
import { notConnected } from './requests.ts'
import { handleReconnect } from './roomEvents.ts'
import { type SocketOptions, WebSocketManager } from './WebSocketManager.ts'

/** Every socket that the page has opened, with what it wrote. */
const sockets: CountedSocket[] = []
class CountedSocket extends WebSocket {
  readonly written: string[] = []

  constructor(address: string) {
    super(address)
    sockets.push(this)
  }

  /**
   * Noted before it is sent, so a message counts as written even if it never arrives.
   */
  override send(text: string): void {
    this.written.push(text)
    super.send(text)
  }
}

let service: Service
beforeAll(async () => {
  // The stub must stand before any manager connects, or its sockets would not be recorded.
  vi.stubGlobal('WebSocket', CountedSocket)
  // Port 0 lets the system choose a free port, which the tests then read from service.port.
  service = await startService({ port: 0, pageOrigins: [], demoPassword: 'abacus' })
})
afterAll(() => service.close())

const managers: WebSocketManager[] = []
afterEach(() => {
  // splice empties the list while handing it over, so no manager is disconnected again after a
  // later test.
  for (const manager of managers.splice(0)) manager.disconnect()
})

/** What the room has told the waiting room. */
let heard: unknown[][]
beforeEach(() => {
  sockets.length = 0
  heard = []
  // One test below leaves this entry behind on purpose; without the removal, later tests would
  // start with it.
  sessionData.remove('roomAnswers')
  // Only a waiting room is put in place, so a reconnection is heard here as a call with
  // handleReconnect.
  page.readyRoom = { webSocketHandle: (...event) => heard.push(event) }
})

const get = async (path: string) => (await fetch(`http://127.0.0.1:${service.port}/${path}`)).json()
const control = (path: string, fields: Record<string, string>) =>
  fetch(`http://127.0.0.1:${service.port}/demo/${path}`, {
    method: 'POST',
    body: new URLSearchParams(fields),
  })

/** In this room only the test creates rounds. */
const roomId = 1021

/**
 * Returns the number of the new round, which playerReady has to name, or 0 if the service doesn't
 * list the room.
 */
async function createRound(): Promise<number> {
  await control('round', { roomId: String(roomId), action: 'create' })
  const { rooms }: { rooms: { id: number; round: number }[] } = await get('demo/state')
  return rooms.find(({ id }) => id === roomId)?.round ?? 0
}

/** Opens a page of the student, with all that it shows of its connection. */
async function openPage({
  name = 'demo',
  id = 2001,
  port = service.port,
  ...patience
}: Partial<SocketOptions> & { name?: string; id?: number; port?: number } = {}) {
  const { token } = await get(`login?name=${name}&password=abacus`)
  const query = `userId=${id}&role=student&roomId=${roomId}&token=${token}`
  const shown: string[] = []
  // The timeout of a minute is far longer than a test runs, so requests time out only where the
  // timers are faked or a test passes its own. The options of a test come last and replace these
  // defaults.
  const manager = new WebSocketManager({
    address: () => `ws://127.0.0.1:${port}/vorpex/web/socket/msg?${query}`,
    showState: text => shown.push(text),
    hideState: () => shown.push('connected'),
    offerExit: () => shown.push('exit'),
    isElsewhere: async () => false,
    checkLogin() {},
    reconnectInterval: 10,
    timeout: 60_000,
    ...patience,
  })
  managers.push(manager)
  return { manager, shown, connect: () => manager.connect(id) }
}

test('however often the line is cut, the page ends connected, once, and never pushes itself out', async () => {
  const { manager, shown, connect } = await openPage()
  await connect()
  for (let cut = 1; cut <= 20; cut++) {
    // Every third time a second drop, which names no user, runs at the same moment as the first.
    const cuts = [control('drop', { userId: '2001' })]
    if (cut % 3 === 0) cuts.push(control('drop', {}))
    await Promise.all(cuts)
    // A waiting room that is built anew meanwhile wants a connection too.
    if (cut % 2 === 0) await Promise.all([connect(), connect()].map(wish => wish.catch(() => {})))
    await expect.poll(() => manager.isConnected).toBe(true)
  }
  // Creating a round after the last cut proves that the connection left over still hears the room,
  // and is not merely open.
  await createRound()
  await expect.poll(() => heard).toContainEqual(['handleRoundCreated'])
  expect(sockets.filter(({ readyState }) => readyState === WebSocket.OPEN)).toHaveLength(1)
  expect(heard).toContainEqual([handleReconnect])
  expect(shown).toContain('链接断开，正在尝试第1次重连...')
  expect(shown).not.toContain('账号在其他地方登录')
})

test('a request made while the line is down goes out once, before later ones', async () => {
  const { manager, connect } = await openPage()
  await connect()
  const round = await createRound()
  // The wait is set up before the drop is asked for, so the close can't be missed.
  const cut = once(sockets[0], 'close')
  control('drop', {})
  await cut
  expect(manager.isConnected).toBe(false)
  // The caller is told at once that there is no connection, yet the message stays queued and goes
  // out when the line is back. That is why the room still reports the player ready below.
  await expect(manager.playerReady(roomId, round)).rejects.toBe(notConnected)
  await expect.poll(() => heard).toContainEqual(['handlePlayerReady', 2001, true])
  await expect(manager.playerCancelReady(roomId, round)).resolves.toMatchObject({ success: true })
  await expect(manager.playerReady(roomId, 99)).rejects.toBe('这一轮已经结束')
  const written = sockets.flatMap(socket => socket.written).map(text => JSON.parse(text))
  // Taken over all sockets together: a message sent again after the reconnection would show up as
  // a repeated number.
  expect(written.map(({ event, msgNo }) => [event, msgNo])).toEqual([
    ['PLAYER_READY', '1'],
    ['PLAYER_CANCEL_READY', '2'],
    ['PLAYER_READY', '3'],
  ])
  // Page and service share one machine's clock, so the offset learnt from the service's messages
  // must be close to zero.
  expect(Math.abs($_RANK.timeOffset)).toBeLessThan(1000)
})

test('the student opens the room elsewhere: the first page says so and stays away', async () => {
  const [first, second] = [await openPage(), await openPage()]
  await first.connect()
  await second.connect()
  await expect.poll(() => first.shown).toEqual(['connected', '账号在其他地方登录', 'exit'])
  // 50 ms is five times the reconnect interval, enough for a page that wrongly tried again to push
  // the second one out.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect([first.manager.isConnected, second.manager.isConnected]).toEqual([false, true])
})

test.each([
  [
    'a service that is down is tried six times',
    { port: 1 },
    [
      ...[1, 2, 3, 4, 5].map(attempt => `链接断开，正在尝试第${attempt}次重连...`),
      '网络链接异常，请退出重试',
      'exit',
    ],
  ],
  [
    'a student who is no member is told so, and not tried again',
    { name: 'empty', id: 2007 },
    ['connected', '不在房间内'],
  ],
])('%s', async (_, options, states) => {
  // A failed connect is swallowed, since the texts are what counts. The first attempt shows none,
  // so five retry texts mean six attempts. The student who is no member gets no exit, because the
  // waiting room has its own.
  const { shown, connect } = await openPage(options)
  await connect().catch(() => {})
  await expect.poll(() => shown).toEqual(states)
})

test.each([
  ['by itself', { quietInterval: 10 }, false],
  ['as soon as the device has its network back', { quietInterval: 60_000 }, true],
])('who has been told to leave comes back with the line, %s', async (_, patience, isTold) => {
  const line = await BadLine.to(service.port)
  const { manager, shown, connect } = await openPage({ port: line.port, ...patience })
  await connect()
  line.cut()
  await expect.poll(() => shown.at(-1)).toBe('exit')
  const attempts = sockets.length
  // With a quiet interval of 10 ms the page goes on trying after it has given up aloud. In the
  // other row the interval is a minute, so only networkIsBack can bring the line back in time.
  if (!isTold) await expect.poll(() => sockets.length).toBeGreaterThan(attempts + 2)
  line.heal()
  if (isTold) manager.networkIsBack()
  await expect.poll(() => manager.isConnected).toBe(true)
  // The quiet attempts in between must add no text: 'connected' follows the exit directly.
  expect(shown.slice(-3)).toEqual(['网络链接异常，请退出重试', 'exit', 'connected'])
  await expect.poll(() => heard).toContainEqual([handleReconnect])
  line.close()
})

test('who goes on on another device while this one has no line is not pushed out there', async () => {
  const line = await BadLine.to(service.port)
  const first = await openPage({ port: line.port, isElsewhere: async () => true })
  await first.connect()
  line.cut()
  await expect.poll(() => first.shown.at(-1)).toBe('exit')
  const second = await openPage()
  await second.connect()
  line.heal()
  // From here until mockRestore, clock.now gives one fixed moment 80 seconds ahead.
  const later = vi.spyOn(clock, 'now').mockReturnValue(clock.now() + 80_000)
  first.manager.networkIsBack()
  await expect.poll(() => first.shown.slice(-2)).toEqual(['账号在其他地方登录', 'exit'])
  later.mockRestore()
  expect([first.manager.isConnected, second.manager.isConnected]).toEqual([false, true])
  line.close()
})

test('a service that never answers a sign of life is not taken for a silent line', async () => {
  const server = new WebSocketServer({ port: 0 })
  const heartbeats: string[] = []
  server.on('connection', socket => socket.on('message', text => heartbeats.push(String(text))))
  await once(server, 'listening')
  const { shown, connect } = await openPage({
    port: (server.address() as AddressInfo).port,
    heartbeat: 5,
  })
  await connect()
  // More than five heartbeats go unanswered, and still the page must show nothing but its first
  // 'connected'.
  await expect.poll(() => heartbeats.length).toBeGreaterThan(5)
  expect(shown).toEqual(['connected'])
  server.close()
})

/** Runs the page's own timers, without waiting for them. */
const passTimeout = () => vi.advanceTimersByTime(60_000)

describe('on a line that goes silent', () => {
  let line: BadLine
  beforeEach(async () => {
    line = await BadLine.to(service.port)
  })
  afterEach(() => {
    vi.useRealTimers()
    line.close()
  })
  // Only timeouts are faked. The heartbeat runs on setInterval and keeps real time, as do timeouts
  // set before this call.
  const holdTimers = () => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })

  test('a request that times out brings a new socket, which older requests leave alone', async () => {
    const { manager, shown, connect } = await openPage({ port: line.port })
    await connect()
    line.goSilent()
    holdTimers()
    // Turning each failure into text at once keeps it from being an unhandled rejection while the
    // clock is moved.
    const [unanswered, first] = [manager.startRound(), manager.playerReady(roomId, 1)].map(sent =>
      sent.catch(String),
    )
    vi.advanceTimersByTime(59_999)
    const late = manager.playerCancelReady(roomId, 1).catch(String)
    line.heal()
    // The clock goes from 59,999 to 60,010: the first two requests time out at 60,000, and the
    // reconnect interval of 10 has passed as well.
    vi.advanceTimersByTime(11)
    expect([await unanswered, await first]).toEqual([
      'WebSocket请求超时: FORCE_START_PK',
      'WebSocket请求超时: PLAYER_READY',
    ])
    await once(sockets[1], 'open')
    // The late request was made at 59,999, so its own timeout falls at 119,999, after the new
    // socket has opened. The count of two sockets shows that it didn't cost the page this one.
    passTimeout()
    await late
    expect([shown, sockets.length]).toEqual([['connected', '链接断开，正在尝试第1次重连...', 'connected'], 2])
  })

  test.each([
    ['after a while', 4],
    ['at once, in a later page', 0],
  ])('a student who only waits finds out %s, and comes back', async (_, answered) => {
    const options = { port: line.port, heartbeat: 100, reconnectInterval: 200 }
    // An earlier page gets its heartbeat answered, which leaves 'roomAnswers' in the session's
    // storage, and is then disconnected so that it doesn't compete with the page under test.
    if (answered === 0) {
      await (await openPage(options)).connect()
      await expect.poll(() => sessionData.get('roomAnswers')).toBe('true')
      managers.pop()?.disconnect()
    }
    const { shown, connect } = await openPage(options)
    await connect()
    const socket = sockets.at(-1)
    // The first row waits for four messages before the silence; in the second, 0 is reached at
    // once.
    await expect.poll(() => socket?.written.length).toBeGreaterThanOrEqual(answered)
    expect(shown).toEqual(['connected'])
    line.goSilent()
    await expect.poll(() => shown).toContain('链接断开，正在尝试第1次重连...')
    line.heal()
    await expect.poll(() => heard).toContainEqual([handleReconnect])
    expect(shown).toEqual(['connected', '链接断开，正在尝试第1次重连...', 'connected'])
  })

  test('a request that may get no reply says nothing about the line', async () => {
    const { manager, connect } = await openPage({ port: line.port })
    await connect()
    line.goSilent()
    holdTimers()
    // Both requests run into their timeout, yet the connection must stay, unlike after an
    // unanswered playerReady above.
    const sent = [manager.startRound(), manager.terminateRound(2001)]
    passTimeout()
    await Promise.allSettled(sent)
    expect(manager.isConnected).toBe(true)
  })

  test.each([
    [{ event: 'SAVE_ANSWER_RESP', msgNo: '1', success: true }, 'done'],
    [{ event: 'SERVER_GAME_START', msgNo: '1', success: true }, 'done'],
    [{ event: 'PLAYER_READY_RESP', msgNo: '1', success: false }, '请求失败'],
    [{ event: 'PLAYER_READY_RESP', msgNo: 1, success: true }, 'WebSocket请求超时: FORCE_START_PK'],
    [{ event: 'SERVER_PLAYER_READY', msgNo: '1', success: true }, 'WebSocket请求超时: FORCE_START_PK'],
  ])('after %j the first request ends with %s', async (event, outcome) => {
    const { manager, connect } = await openPage({ port: line.port })
    await connect()
    line.goSilent()
    holdTimers()
    const sent = manager.startRound().then(() => 'done', String)
    // Handed to the page's socket as if it had arrived, with false marking it as text. The rows
    // show that the number decides, not the name: SAVE_ANSWER_RESP ends a FORCE_START_PK, but a
    // msgNo of 1 in place of '1' ends nothing.
    sockets[0].emit('message', Buffer.from(JSON.stringify(event)), false)
    passTimeout()
    expect(await sent).toBe(outcome)
  })

  test('an attempt that hangs counts as failed, and the next one gets through', async () => {
    const { shown, connect } = await openPage({ port: line.port })
    line.goSilent()
    holdTimers()
    const hanging = connect()
    await line.nextCall()
    line.heal()
    passTimeout()
    await expect(hanging).rejects.toThrow(notConnected)
    // The hanging attempt has failed by now, and 10 ms is the interval before the next one.
    vi.advanceTimersByTime(10)
    await once(sockets[1], 'open')
    expect(shown).toEqual(['链接断开，正在尝试第1次重连...', 'connected'])
  })
})
