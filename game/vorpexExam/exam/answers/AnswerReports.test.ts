/*
 * Checks that answers reach the room once and in order although the connection breaks. Two tests
 * drive AnswerReports with a hand-made line, where replies and losses happen on command. The last
 * runs it against the actual service with a WebSocketManager between them, cuts the line
 * repeatedly and compares the room's books with what was given.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { type Answer, readResults, type SaveAnswerPayload } from '#common/wire/room'
import { type Service, startService } from '../../../../service/main.ts'
import { GApi } from '../../GApi/GApi.ts'
import { handleReconnect } from '../../socket/roomEvents.ts'
import { WebSocketManager } from '../../socket/WebSocketManager.ts'
import { page } from '../../Util/page.ts'
import { AnswerReports } from './AnswerReports.ts'

const report = (i: number): SaveAnswerPayload => ({
  pkRoomId: 1,
  pkRound: 1,
  pkRoundId: 1,
  a: 'T',
  i,
  u: String(i),
  t: 0,
})
const booked = (...indexes: number[]): Answer[] => indexes.map(i => ({ i, a: 'T', u: '', t: 0 }))

/** A line that can be cut; it books nothing and replies to nothing by itself. */
function openLine() {
  // sent notes each attempt, also repeated ones. reply collects a function per attempt, and until
  // a test calls it the report counts as unanswered.
  const line = { isConnected: true, sent: [] as number[], reply: [] as (() => void)[] }
  const saveAnswer = ({ i }: SaveAnswerPayload) => {
    line.sent.push(i)
    return new Promise<void>(done => line.reply.push(done))
  }
  return Object.assign(line, { saveAnswer })
}

test('after a loss only what the room lacks is sent again, before anything new', async () => {
  const line = openLine()
  // Holds the function that ends the latest look; each call of the booked callback overwrites it.
  let answer = (_: Answer[]) => {}
  const reports = new AnswerReports(line, () => new Promise(done => (answer = done)))
  for (const i of [0, 1, 2]) reports.add(report(i))
  line.reply[0]()
  line.isConnected = false
  // Added while the line is down, so it is only queued. Report 0 has its reply by now; 1 and 2 are
  // sent but open.
  reports.add(report(3))
  line.isConnected = true
  // The array is filled from left to right: reconnected asks for the books at once, so answer is
  // already the function of this first look when it is read.
  const outdated = [reports.reconnected(), answer] as const
  const done = reports.reconnected()
  // The line stands, but a look is under way, so 4 waits behind the older reports.
  reports.add(report(4))
  answer(booked(0, 1))
  await done
  // The overtaken look now claims that nothing is booked. If it still counted, 2, 3 and 4 would be
  // sent once more.
  outdated[1](booked())
  await outdated[0]
  // 0, 1 and 2 went out before the loss. The room has 0 and 1, so 2 is repeated, and 3 and 4
  // follow for the first time.
  expect(line.sent).toEqual([0, 1, 2, 2, 3, 4])
})

test('a room that does not answer is asked until it does', async () => {
  const line = openLine()
  line.isConnected = false
  const look = vi.fn().mockRejectedValueOnce('网络出错了').mockResolvedValue([])
  const reports = new AnswerReports(line, look, 1)
  reports.add(report(0))
  line.isConnected = true
  await reports.reconnected()
  // The failed look sends nothing, since it is unknown what the room has. The retry comes after 1
  // ms, the delay passed above.
  expect(line.sent).toEqual([])
  await vi.waitFor(() => expect(line.sent).toEqual([0]))
})

let service: Service
beforeAll(async () => {
  // The manager creates its connections from the global WebSocket, so the one of the ws package is
  // put there.
  vi.stubGlobal('WebSocket', WebSocket)
  vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
  const pace = { gather: 0, ready: 10, warning: 10, ranking: 0, notice: 0, thinking: 60_000 }
  // Port 0 lets the system choose a free one, which the test reads from service.port.
  service = await startService({ port: 0, pageOrigins: [], demoPassword: 'abacus', pace })
})
afterAll(() => service.close())

test('the connection is cut again and again: the room has every answer once, and ranks by them', async () => {
  const base = `http://127.0.0.1:${service.port}`
  const { token } = await (await fetch(`${base}/login?name=demo&password=abacus`)).json()
  const detail = async () =>
    (await (await fetch(`${base}/vorpex/pkRoom/getPkRoomDetail?id=1021&token=${token}`)).json()).payload
  const own = async () =>
    (await detail()).pkRoundPlayerVOList.find(({ uuserId }: { uuserId: number }) => uuserId === 2001)
  const control = (path: string, fields: Record<string, string>) =>
    fetch(`${base}/demo/${path}`, { method: 'POST', body: new URLSearchParams(fields) })

  const query = `userId=2001&role=student&roomId=1021&token=${token}`
  const address = () => `${base.replace('http', 'ws')}/vorpex/web/socket/msg?${query}`
  const manager = new WebSocketManager({
    address,
    showState() {},
    hideState() {},
    offerExit() {},
    reconnectInterval: 5,
    isElsewhere: async () => false,
    checkLogin() {},
  })
  await manager.connect(2001)
  // The room may have a round already; creating one is needed only without it.
  if (!(await detail()).pkRoundId) await control('round', { roomId: '1021', action: 'create' })
  await control('round', { roomId: '1021', action: 'start' })
  const { pkRoundId, pkRound, questions } = await detail()

  const reports = new AnswerReports(manager, async () => readResults((await own()).results), 5)
  // The manager announces a new connection through page.exam, so this small page passes just that
  // message on to the reports.
  page.exam = {
    onBtnPrevNodeClick() {},
    onBtnNextNodeClick() {},
    webSocketHandle(...[name]) {
      if (name === handleReconnect) void reports.reconnected()
    },
  }
  const count = JSON.parse(questions).flatMap((block: { questions: unknown[] }) => block.questions).length
  for (let i = 0; i < count; i++) {
    // Every third answer is wrong, beginning with 0. Round numbers come from the room in place of
    // the fixed ones in report, and isEnd goes with the last answer alone.
    reports.add({
      ...report(i),
      a: i % 3 ? 'T' : 'F',
      pkRound,
      pkRoundId,
      ...(i === count - 1 && { isEnd: 'T' }),
    })
    // Cuts the line right after answers 1, 3, 5 and so on, when the report may or may not have
    // arrived. The wait for a new connection follows only 3, 7, 11, so answers are also added
    // while the line may still be down.
    if (i % 2) await control('drop', { userId: '2001' })
    if (i % 4 === 3) await expect.poll(() => manager.isConnected).toBe(true)
  }
  await expect.poll(async () => (await own()).qtotal).toBe(count)

  const { results, qright, qwrong } = await own()
  // Comparing the full list of indexes shows gaps, doubles and a wrong order alike.
  expect(readResults(results).map(({ i }) => i)).toEqual(Array.from({ length: count }, (_, i) => i))
  // With 10 answers, 0, 3, 6 and 9 are wrong: 10 / 3 rounded up gives 4, and 6 are right.
  expect([qright, qwrong]).toEqual([count - Math.ceil(count / 3), Math.ceil(count / 3)])

  // Whoever opens the room elsewhere ends this page's attempts to connect.
  const elsewhere = new WebSocket(address())
  await expect.poll(() => manager.isConnected).toBe(false)
  elsewhere.close()
})
