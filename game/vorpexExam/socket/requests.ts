import { log } from '#common/log'
import type { Connection } from './connection.ts'

/** What the service sends: news of the room, or the reply to the request with the same `msgNo`. */
export interface RoomSocketEvent {
  event: string
  data?: unknown
  msgNo?: unknown
  success?: unknown
  msg?: unknown
  /** The service's clock. */
  times?: unknown
}

interface Pending {
  done(reply: RoomSocketEvent): void
  fail(reason: string): void
  timer: ReturnType<typeof setTimeout>
}

/** Fails a request that was made without a connection; it is sent once there is one. */
export const notConnected = 'WebSocket未连接'

/** A service may leave these without a reply: its silence then says nothing about the line. */
const unanswered = ['FORCE_START_PK', 'DESTORY_ROUND', 'GAME_START']

/** The events that end the request with their `msgNo`. Any other may carry the number of a classmate's request. */
export const replies = [
  ...['CREATE_ROUND', 'MUSIC_SETTING', 'PLAYER_READY', 'PLAYER_CANCEL_READY', 'START_ROUND', 'SAVE_ANSWER'],
  ...['GAME_SELECT_ROLE', 'GAME_STUDENT_ACTION', 'GAME_ENTITY_HIT'],
].map(request => `${request}_RESP`)

/** News that are replies as well, once the page has taken them in. */
export const settlingNews = [
  'SERVER_CREATE_QUESTIONS_SUCCESS',
  'SERVER_CONNECTION_IS_OCCUPIED',
  'SERVER_GAME_START',
  'SERVER_GAME_SELECT_ROLE',
]

/** Requests of this page, numbered through its whole life, and the replies they wait for. */
export class Requests {
  msgNoCounter = 0
  readonly pendingResponses = new Map<string, Pending>()
  readonly messageQueue: string[] = []

  constructor(
    private readonly connection: Connection,
    /** Milliseconds that a reply may take. */
    private readonly timeout: number,
  ) {}

  /** Resolves with the reply; fails with the service's reason, when none comes in time, and while not connected. */
  async send(userId: number | '', event: string, payload: object): Promise<RoomSocketEvent> {
    const { connection } = this
    const { socket } = connection
    const msgNo = String(++this.msgNoCounter)
    this.write({ userId, msgNo, event, ...payload })
    return new Promise((done, fail) => {
      const timer = setTimeout(() => {
        this.pendingResponses.delete(msgNo)
        fail(`WebSocket请求超时: ${event}`)
        if (!unanswered.includes(event)) connection.abandon(socket)
      }, this.timeout)
      this.pendingResponses.set(msgNo, { done, fail, timer })
    })
  }

  /** Sends what has waited for a connection, oldest first. */
  flush(): void {
    const { messageQueue, connection } = this
    while (messageQueue.length > 0 && connection.write(messageQueue[0])) messageQueue.shift()
  }

  /** Ends the request that an event replies to, if any. */
  handleResponse(reply: RoomSocketEvent): void {
    const { msgNo, success, msg } = reply
    const request = typeof msgNo === 'string' ? this.pendingResponses.get(msgNo) : undefined
    if (typeof msgNo !== 'string' || !request) return
    clearTimeout(request.timer)
    this.pendingResponses.delete(msgNo)
    if (success === true) request.done(reply)
    else request.fail(typeof msg === 'string' && msg ? msg : '请求失败')
  }

  /** A request that can't go out now waits for the next connection, and fails. */
  private write(request: object): void {
    const text = JSON.stringify(request)
    try {
      if (!this.connection.write(text)) throw notConnected
      log.debug('发送WebSocket消息:', request)
    } catch (error) {
      if (error === notConnected) log.warn('WebSocket未连接，消息已加入队列:', request)
      else log.error('发送WebSocket消息失败:', error)
      this.messageQueue.push(text)
      throw error
    }
  }
}
