import { clock } from '#common/clock'
import { log } from '#common/log'
import { sessionData } from '#common/storage'

/** Why a page has no connection: the next attempt is due, or there will be none. */
export type Trouble = { attempt: number } | 'notInRoom' | 'takenOver' | 'gaveUp'

export interface ConnectionEvents {
  /** Runs before whoever waits for `connect`. */
  opened(): void
  received(text: string): void
  lost(trouble: Trouble): void
  /** A lost connection stands again. */
  restored(): void
  /** The room has the student connected, while this page isn't. */
  isElsewhere(): Promise<boolean>
}

/** In milliseconds. */
export interface Patience {
  /** From a loss to the next attempt. */
  reconnectInterval: number
  /** The same once the page has given up: it goes on without a word, as the line may come back at any time. */
  quietInterval: number
  /** After which an attempt or a request has failed. */
  timeout: number
}

export const maxReconnectAttempts = 5
/** So long after a loss the service has noticed it, even on a line that went silent. */
const noticedAfter = 70_000
const notInRoom = '该玩家不在房间'

/**
 * The page's one socket. Whoever wants to connect while an attempt is on its way waits for that one, and what
 * an earlier socket still reports is ignored: a second socket of the same student would push out the first.
 */
export class Connection {
  socket: WebSocket | undefined
  /** Of the last attempt. */
  url = ''
  reconnectAttempts = 0
  /** The student has connected from elsewhere: no close is followed by an attempt any more. */
  isTakenOver = false
  /** The attempts are used up, and the student has been told. */
  hasGivenUp = false
  /** The time of the loss, until the connection stands again. */
  private lostAt: number | undefined
  /** Signs of life since the service was heard last. */
  private unanswered = 0
  /** Not every service answers them: only one that has done so before, perhaps to an earlier page, is missed. */
  private isAnswering = sessionData.get('roomAnswers') === 'true'
  private opening: Promise<void> | undefined
  /** Ends the attempt that is on its way. */
  private failOpening: (() => void) | undefined
  /** The next attempt, or the end of the present one. */
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly address: () => string,
    private readonly events: ConnectionEvents,
    private readonly patience: Patience,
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

  /** Lets the socket go, and tries no other. */
  disconnect(): void {
    const { socket } = this
    this.socket = undefined
    clearTimeout(this.timer)
    this.failOpening?.()
    socket?.close()
  }

  /** Counts a socket as lost unless another has taken its place: on a silent line no close would ever come. */
  abandon(socket: WebSocket | undefined): void {
    if (socket && socket === this.socket) this.lose('')
  }

  /** A line that goes silent never closes: nothing else would tell a student who only waits. */
  beat(): void {
    if (this.isAnswering && this.unanswered >= 2) this.abandon(this.socket)
    else if (this.write('PING')) this.unanswered++
  }

  /** The device has its network back: whoever has given up needn't wait for the next attempt. */
  networkIsBack(): void {
    void this.comeBack()
  }

  private open(): Promise<void> {
    return new Promise((resolve, reject) => {
      const socket = this.newSocket()
      this.socket = socket
      this.unanswered = 0
      this.failOpening = () => reject(new Error('WebSocket未连接'))
      clearTimeout(this.timer)
      this.timer = setTimeout(() => this.abandon(socket), this.patience.timeout)
      const whileCurrent =
        <Event>(handle: (event: Event) => void) =>
        (event: Event) => {
          if (socket === this.socket) handle(event)
        }
      socket.onopen = whileCurrent(() => {
        log.info('WebSocket连接成功')
        clearTimeout(this.timer)
        this.reconnectAttempts = 0
        this.hasGivenUp = false
        this.lostAt = undefined
        this.events.opened()
        resolve()
      })
      socket.onmessage = whileCurrent(({ data }: MessageEvent) => {
        this.unanswered = 0
        if (data === 'PONG') this.noteAnswer()
        else this.events.received(String(data))
      })
      socket.onerror = whileCurrent(({ type }: Event) => log.warn('WebSocket连接错误:', type))
      socket.onclose = whileCurrent(({ code, reason }: CloseEvent) => {
        log.info('WebSocket连接关闭:', code, reason)
        this.lose(reason)
      })
    })
  }

  private noteAnswer(): void {
    if (!this.isAnswering) sessionData.set('roomAnswers', 'true')
    this.isAnswering = true
  }

  private newSocket(): WebSocket {
    try {
      this.url = this.address()
      return new WebSocket(this.url)
    } catch (error) {
      // The browser's message repeats the address with its token.
      log.error('创建WebSocket连接失败:', String(error))
      throw new Error('WebSocket未连接')
    }
  }

  private lose(reason: string): void {
    this.disconnect()
    this.lostAt ??= clock.now()
    const trouble = this.troubleAfter(reason)
    if (typeof trouble === 'object') {
      this.reconnectAttempts = trouble.attempt
      log.info(`尝试重连 (${trouble.attempt}/${maxReconnectAttempts})...`)
      this.timer = setTimeout(() => this.reconnect(), this.patience.reconnectInterval)
    }
    if (trouble === 'gaveUp') {
      this.timer = setTimeout(() => this.comeBack(), this.patience.quietInterval)
      if (this.hasGivenUp) return
      this.hasGivenUp = true
      log.error('达到最大重连次数，停止重连')
    }
    this.events.lost(trouble)
  }

  /** Whoever has gone on on another device meanwhile would be pushed out there by this one. */
  private async comeBack(): Promise<void> {
    const isLongGone = clock.now() - (this.lostAt ?? clock.now()) > noticedAfter
    const isElsewhere = isLongGone && (await this.events.isElsewhere().catch(() => false))
    if (!this.hasGivenUp || this.opening) return
    if (!isElsewhere) return this.reconnect()
    this.isTakenOver = true
    this.hasGivenUp = false
    this.lose('')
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
