import { log } from '#common/log'
import { isRecord, numberOf } from '#common/read'
import type { RoleChoice, StudentAction } from '#common/wire/castle'
import type { SaveAnswerPayload } from '#common/wire/room'
import type { MusicSettings } from '#common/wire/settings'
import { getLang } from '../lang.ts'
import { $_RANK } from '../state/round.ts'
import { TimeCalibration } from '../state/serverTime.ts'
import { page } from '../Util/page.ts'
import { replaceGameInfo } from './castle.ts'
import { Connection, maxReconnectAttempts, type Patience, type Trouble } from './connection.ts'
import { Requests, type RoomSocketEvent, replies, settlingNews } from './requests.ts'
import { handleReconnect } from './roomEvents.ts'
import { type EventHandler, serverEvents } from './serverEvents.ts'

export interface SocketOptions extends Partial<Patience> {
  /** Milliseconds between two signs of life. */
  heartbeat?: number
  /** Where to connect; asked anew for each attempt. */
  address(userId: number | ''): string
  /** Covers the page with a text, which is the last word unless the page is busy connecting, or uncovers it. */
  showState(text: string, isBusy: boolean): void
  hideState(): void
  /** Whoever needn't wait any longer gets a way out, until the round goes on after all. */
  offerExit(isOffered: boolean): void
  /** Whether the room has the student connected, while this page isn't. */
  isElsewhere(): Promise<boolean>
  /** The service refuses connections, perhaps because the login has expired. */
  checkLogin(): void
}

/** The page's live line to its room. */
export class WebSocketManager {
  readonly maxReconnectAttempts = maxReconnectAttempts
  readonly reconnectInterval: number
  /** The one handler of each event. */
  readonly eventHandlers = new Map<string, EventHandler>()
  userId: number | '' = ''
  /** From a loss of the connection until it stands again: the page is covered with the reason. */
  isLost = false
  private isExitOffered = false
  private readonly connection: Connection
  private readonly requests: Requests

  constructor(private readonly options: SocketOptions) {
    const { address, hideState, reconnectInterval = 3000, timeout = 10_000 } = options
    const { quietInterval = 10_000 } = options
    const events = {
      opened: () => {
        replaceGameInfo({})
        this.isLost = false
        hideState()
        this.requests.flush()
      },
      received: (text: string) => this.receive(text),
      lost: (trouble: Trouble) => this.explain(trouble),
      isElsewhere: options.isElsewhere,
      restored: () => {
        if (page.exam && this.isExitOffered) options.offerExit(false)
        this.isExitOffered = false
        page.exam?.webSocketHandle(handleReconnect)
        page.readyRoom?.webSocketHandle(handleReconnect)
      },
    }
    this.reconnectInterval = reconnectInterval
    const patience = { reconnectInterval, quietInterval, timeout }
    this.connection = new Connection(() => address(this.userId), events, patience)
    this.requests = new Requests(this.connection, timeout)
    this.init()
  }

  private init(): void {
    this.setupDefaultEventHandlers()
    setInterval(() => this.connection.beat(), this.options.heartbeat ?? 20_000)
  }

  private setupDefaultEventHandlers(): void {
    for (const [name, handler] of Object.entries(serverEvents)) this.on(name, handler)
    for (const name of replies) this.on(name, (_, reply) => this.handleResponse(reply))
    this.on('SERVER_CONNECTION_IS_OCCUPIED', () => {
      this.connection.isTakenOver = true
    })
  }

  get ws(): WebSocket | undefined {
    return this.connection.socket
  }

  get url(): string {
    return this.connection.url
  }

  get msgNoCounter(): number {
    return this.requests.msgNoCounter
  }

  get messageQueue(): Requests['messageQueue'] {
    return this.requests.messageQueue
  }

  get pendingResponses(): Requests['pendingResponses'] {
    return this.requests.pendingResponses
  }

  get reconnectAttempts(): number {
    return this.connection.reconnectAttempts
  }

  /** The student has connected from elsewhere. */
  get isNTR(): boolean {
    return this.connection.isTakenOver
  }

  get isConnected(): boolean {
    return this.connection.isOpen
  }

  /** Done when the page is connected, at once when it is already. A lost connection comes back by itself. */
  connect(userId: number): Promise<void> {
    this.userId = userId
    return this.connection.connect()
  }

  disconnect = (): void => this.connection.disconnect()
  networkIsBack = (): void => this.connection.networkIsBack()
  getConnectionStatus = (): boolean => this.isConnected
  getUserId = (): number | '' => this.userId

  /** In place of the handler that the event had. */
  on = (event: string, handler: EventHandler): void => void this.eventHandlers.set(event, handler)
  off = (event: string): void => void this.eventHandlers.delete(event)

  createRound = (roomId: number) => this.send('CREATE_ROUND', { roomId })
  playerReady = (roomId: number, round: number) => this.send('PLAYER_READY', { roomId, round })
  playerCancelReady = (roomId: number, round: number) => this.send('PLAYER_CANCEL_READY', { roomId, round })
  startRound = () => this.send('FORCE_START_PK', { pkRoundId: $_RANK.roundId })
  terminateRound = (userId: number, round = $_RANK.round) =>
    this.send('DESTORY_ROUND', { userId, round, pkRound: round })
  musicSetting = (roomId: number, musicSettings: MusicSettings) =>
    this.send('MUSIC_SETTING', { roomId, musicSettings })

  saveAnswer = (report: SaveAnswerPayload) => this.send('SAVE_ANSWER', report)

  gameStart = (game: object = {}) =>
    this.send('GAME_START', { roomId: $_RANK.roomId, round: $_RANK.round, ...game })
  /** Completes the caller's own record. */
  gameSelectRole = (choice: RoleChoice & { roomId?: number; round?: number }) => {
    choice.roomId ??= $_RANK.roomId
    choice.round ??= $_RANK.round
    return this.send('GAME_SELECT_ROLE', choice)
  }
  gameStudentAction = (originData: StudentAction) => this.send('GAME_STUDENT_ACTION', { originData })
  gameEntityHit = (hits: object) =>
    this.send('GAME_ENTITY_HIT', { roomId: $_RANK.roomId, pkRoundId: $_RANK.roundId, ...hits })

  /** Resolves with the service's reply, and fails with a text. */
  send(event: string, payload: object = {}): Promise<RoomSocketEvent> {
    return this.requests.send(this.userId, event, payload)
  }

  /** Ends the request that an event replies to, if any. */
  handleResponse(reply: RoomSocketEvent): void {
    this.requests.handleResponse(reply)
  }

  private receive(text: string): void {
    if (!text.includes('{')) return
    try {
      const event: unknown = JSON.parse(text)
      if (isRecord(event) && typeof event.event === 'string') this.take({ ...event, event: event.event })
    } catch (error) {
      log.error('解析WebSocket消息失败:', text, error)
    }
  }

  private take(event: RoomSocketEvent): void {
    const { event: name, data, times } = event
    if (times) TimeCalibration.calibrateServerTime(numberOf(times))
    const handler = this.eventHandlers.get(name)
    if (handler) handler(data, event)
    else log.warn('未处理的事件:', name)
    if (settlingNews.includes(name)) this.handleResponse(event)
  }

  private explain(trouble: Trouble): void {
    const { showState, offerExit } = this.options
    this.isLost = true
    if (typeof trouble === 'object') {
      const customize = [trouble.attempt]
      // The first one follows a lost connection; each other follows an attempt that has failed.
      if (trouble.attempt > 1) this.options.checkLogin()
      showState(getLang('链接断开，正在尝试第【-x1-】次重连...', { customize }), true)
      return
    }
    const texts = {
      notInRoom: '不在房间内',
      takenOver: '账号在其他地方登录',
      gaveUp: '网络链接异常，请退出重试',
    }
    showState(getLang(texts[trouble]), false)
    // The waiting room has its way out already.
    if (trouble === 'notInRoom' && !page.exam) return
    this.isExitOffered = true
    offerExit(true)
  }
}
