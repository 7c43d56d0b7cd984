import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { type WebSocket, WebSocketServer } from 'ws'
import { isRecord, numberOf, parseJson, textOf } from '#common/read'
import type { Users } from '../accounts/Users.ts'
import type { Clock } from '../clock.ts'
import type { Journal } from '../Journal.ts'
import { Refused, refusalFor } from '../refused.ts'
import type { Line } from './Lines.ts'
import type { Room } from './Room.ts'
import type { Rooms } from './Rooms.ts'
import { requests } from './requests.ts'

const longestMessage = 64 * 1024
/** The pages write every 20 s; one that has been silent for so long is gone. */
const longestSilence = 60_000
/** No page nests its requests deeper; what does might not be written out again. */
const deepestMessage = 16
const notInRoom = { code: 4001, reason: '该玩家不在房间' }

/** Replies that the pages know under another name than the request's. */
const replyNames = new Map([
  ['FORCE_START_PK', 'START_ROUND_RESP'],
  ['DESTORY_ROUND', 'START_ROUND_RESP'],
])

/** Refuses a connection before it becomes a socket. */
export const forbid = (stream: Duplex): void =>
  void stream.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n')

export interface SocketWorld {
  users: Users
  rooms: Rooms
  clock: Clock
  journal: Journal
}

/** The pages' live connections to their rooms, one for each user. */
export class RoomSocket {
  private readonly server = new WebSocketServer({ noServer: true, maxPayload: longestMessage })
  private readonly lines = new Map<number, { socket: WebSocket; tell(event: string): void }>()

  constructor(private readonly world: SocketWorld) {}

  /** Takes over a connection, or refuses it before it becomes a socket. */
  upgrade(request: IncomingMessage, stream: Duplex, head: Buffer, query: URLSearchParams): void {
    const user = this.world.users.signedIn(query.get('token') ?? '')
    const isTeacher = query.get('role') === 'teacher'
    const room = this.world.rooms.find(Number(query.get('roomId')))
    const isAllowed =
      user && Number(query.get('userId')) === user.id && (!isTeacher || room?.plan.teacherId === user.id)
    if (!isAllowed) {
      forbid(stream)
      return
    }
    this.server.handleUpgrade(request, stream, head, socket => {
      // A broken frame closes the connection; the close is all that matters.
      socket.on('error', () => {})
      if (room && (isTeacher || room.plan.members.includes(user.id))) {
        this.connect(socket, room, user.id, isTeacher ? 'teacher' : 'student')
      } else socket.close(notInRoom.code, notInRoom.reason)
    })
  }

  /** Cuts the connections of one user, or of all, as a bad network does. */
  drop(userId?: number): void {
    for (const [id, { socket }] of this.lines) if (userId === undefined || userId === id) socket.terminate()
  }

  private connect(socket: WebSocket, room: Room, userId: number, role: Line['role']): void {
    const { clock } = this.world
    const send = (message: object) => socket.send(JSON.stringify(message))
    /** The events that a request causes; they follow its reply. */
    let held: object[] | undefined
    const line: Line = { userId, role, send: event => (held ? held.push(event) : send(event)) }

    const older = this.lines.get(userId)
    this.lines.set(userId, { socket, tell: event => send({ event, times: clock.now() }) })
    room.enter(line)
    older?.tell('SERVER_CONNECTION_IS_OCCUPIED')
    older?.socket.close()

    let cancelSilence = () => {}
    const listen = () => {
      cancelSilence()
      cancelSilence = clock.after(longestSilence, () => socket.terminate())
    }
    listen()
    socket.on('message', data => {
      listen()
      const text = String(data)
      if (text === 'PING') return socket.send('PONG')
      held = []
      const reply = this.answer(text, room, line)
      if (reply) send(reply)
      held.forEach(send)
      held = undefined
    })
    socket.on('close', () => {
      cancelSilence()
      if (this.lines.get(userId)?.socket === socket) this.lines.delete(userId)
      room.leave(line)
    })
  }

  private answer(text: string, room: Room, line: Line): object | undefined {
    const { clock, journal } = this.world
    const request = parseJson(text)
    if (!isRecord(request)) return undefined
    const event = textOf(request.event)
    const { msgNo } = request
    const reply = {
      event: replyNames.get(event) ?? `${event}_RESP`,
      msgNo: typeof msgNo === 'object' ? undefined : msgNo,
      times: clock.now(),
    }
    try {
      if (isDeeperThan(deepestMessage, request)) throw new Refused('请求格式错误')
      if (!Object.hasOwn(requests, event)) throw new Refused('没有这种请求')
      if (numberOf(request.userId) !== line.userId) throw new Refused('没有权限')
      requests[event](room, line, request)
      return { ...reply, success: true, msg: '' }
    } catch (error) {
      return { ...reply, success: false, msg: refusalFor(error, journal).message }
    }
  }
}

function isDeeperThan(levels: number, value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return false
  return levels === 0 || Object.values(value).some(member => isDeeperThan(levels - 1, member))
}
