import { log } from '#common/log'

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

const patience = 10_000

/** Requests of this page, numbered through its whole life, and the replies they wait for. */
export class Requests {
  private msgNoCounter = 0
  private readonly pendingResponses = new Map<string, Pending>()
  private readonly messageQueue: string[] = []

  /** `write` tells whether the text went out. */
  constructor(private readonly write: (text: string) => boolean) {}

  /** Resolves with the reply; fails with the service's reason, when none comes in time, and while not connected. */
  send(userId: number | '', event: string, payload: object = {}): Promise<RoomSocketEvent> {
    const msgNo = String(++this.msgNoCounter)
    const text = JSON.stringify({ userId, msgNo, event, ...payload })
    if (!this.write(text)) {
      log.warn('WebSocket未连接，消息已加入队列:', event, msgNo)
      this.messageQueue.push(text)
      return Promise.reject(notConnected)
    }
    log.debug('发送WebSocket消息:', event, msgNo)
    return new Promise((done, fail) => {
      const timer = setTimeout(() => {
        this.pendingResponses.delete(msgNo)
        fail(`WebSocket请求超时: ${event}`)
      }, patience)
      this.pendingResponses.set(msgNo, { done, fail, timer })
    })
  }

  /** Sends what has waited for a connection, oldest first. */
  flush(): void {
    while (this.messageQueue.length > 0 && this.write(this.messageQueue[0])) this.messageQueue.shift()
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
}
