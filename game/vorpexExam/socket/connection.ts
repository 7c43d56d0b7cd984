import { log } from '#common/log'

/** Why a page has no connection: the next attempt is due, or there will be none. */
export type Trouble = { attempt: number } | 'notInRoom' | 'takenOver' | 'gaveUp'

export interface ConnectionEvents {
  /** Runs before whoever waits for `connect`. */
  opened(): void
  received(text: string): void
  lost(trouble: Trouble): void
  /** A lost connection stands again. */
  restored(): void
}

const maxReconnectAttempts = 5
const notInRoom = '该玩家不在房间'

/**
 * The page's one socket. Whoever wants to connect while an attempt is on its way waits for that one, and what
 * an earlier socket still reports is ignored: a second socket of the same student would push out the first.
 */
export class Connection {
  private socket: WebSocket | undefined
  private opening: Promise<void> | undefined
  private reconnectAttempts = 0
  private retry: ReturnType<typeof setTimeout> | undefined
  private isTakenOver = false

  constructor(
    private readonly address: () => string,
    private readonly events: ConnectionEvents,
    private readonly reconnectInterval: number,
  ) {}

  get isOpen(): boolean {
    return this.socket?.readyState === WebSocket.OPEN
  }

  connect(): Promise<void> {
    if (this.isOpen) return Promise.resolve()
    this.opening ??= this.open().finally(() => {
      this.opening = undefined
    })
    return this.opening
  }

  /** Whether the text is on its way; a closing socket takes none. */
  write(text: string): boolean {
    if (!this.isOpen) return false
    this.socket?.send(text)
    return true
  }

  /** The student has connected from elsewhere: the close that follows is the last. */
  handOver(): void {
    this.isTakenOver = true
  }

  private open(): Promise<void> {
    clearTimeout(this.retry)
    this.isTakenOver = false
    return new Promise((resolve, reject) => {
      const socket = new WebSocket(this.address())
      this.socket = socket
      const whileCurrent =
        <Event>(handle: (event: Event) => void) =>
        (event: Event) => {
          if (socket === this.socket) handle(event)
        }
      socket.onopen = whileCurrent(() => {
        log.info('WebSocket连接成功')
        this.reconnectAttempts = 0
        this.events.opened()
        resolve()
      })
      socket.onmessage = whileCurrent(({ data }: MessageEvent) => this.events.received(String(data)))
      socket.onerror = whileCurrent(() => log.warn('WebSocket连接错误'))
      socket.onclose = whileCurrent(({ code, reason }: CloseEvent) => {
        log.info('WebSocket连接关闭:', code, reason)
        this.socket = undefined
        reject(new Error('WebSocket未连接'))
        this.lose(reason)
      })
    })
  }

  private lose(reason: string): void {
    const trouble = this.troubleAfter(reason)
    if (typeof trouble === 'object') {
      this.reconnectAttempts = trouble.attempt
      this.retry = setTimeout(() => this.reconnect(), this.reconnectInterval)
    }
    this.events.lost(trouble)
  }

  private troubleAfter(reason: string): Trouble {
    if (reason === notInRoom) return 'notInRoom'
    if (this.isTakenOver) return 'takenOver'
    return this.reconnectAttempts < maxReconnectAttempts ? { attempt: this.reconnectAttempts + 1 } : 'gaveUp'
  }

  private reconnect(): void {
    this.connect().then(
      () => this.events.restored(),
      error => log.warn('重连失败:', error),
    )
  }
}
