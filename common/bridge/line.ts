import { log } from '../log.ts'
import { getRandomId } from '../numbers.ts'
import { isRecord } from '../read.ts'
import { type Handler, notices, type ParamOf, type ReplyOf } from './methods.ts'

/** The one record that crosses between the shell and a game page. A reply repeats the id, and has no method. */
export interface GameApiMessage {
  method: string
  param?: unknown
  id: string
}

export const isPostMessage = (data: unknown): data is GameApiMessage =>
  isRecord(data) && typeof data.id === 'string' && typeof data.method === 'string'

export interface PostOptions {
  /** In place of a new one. */
  id?: string
}

type PostArguments<Method> =
  ParamOf<Method> extends [infer Param]
    ? [param: Param, options?: PostOptions]
    : [param?: undefined, options?: PostOptions]

interface PendingRequest {
  id: string
  promiser: { resolve(param: unknown): void; reject(reason: unknown): void }
  /** It has come back to the page that sent it, which now owes the reply. */
  isHandled?: boolean
}

/** Pages of an app package that are opened as files have no origin: it arrives as "null", and can't be addressed. */
const isFile = (): boolean => window.location.protocol === 'file:'

/**
 * One end of the line between the shell and the game page that it shows; both pages have the same origin.
 * `Asked` is the table of what the other end does.
 */
export abstract class MessageLine<Asked> {
  /** The page at the other end; without one nothing is sent and nothing is heard. */
  otherWindow: Window | null = null
  /** Requests that wait for their replies, in the order of sending. */
  readonly messageQueue: PendingRequest[] = []
  readonly isPostMessage = isPostMessage
  /** A page that a developer opens by itself is its own partner, and handles its own requests. */
  protected answersItself = false

  init(): void {
    window.addEventListener('message', event => this.receiveMessage(event))
  }

  /** Resolves with the reply's param, whenever that comes. */
  post<Name extends keyof Asked & string>(
    method: Name,
    ...[param, options]: PostArguments<Asked[Name]>
  ): Promise<ReplyOf<Asked[Name]>> {
    return this.request(method, param, options) as Promise<ReplyOf<Asked[Name]>>
  }

  /** Answers a request. */
  postDone(id: string, param?: unknown): void {
    this.send({ method: '', param, id })
  }

  receiveMessage({ source, origin, data }: MessageEvent): void {
    const isPartner = this.otherWindow !== null && source === this.otherWindow
    const isOwnOrigin = origin === window.location.origin || isFile()
    if (!isPartner || !isOwnOrigin || !isPostMessage(data)) {
      log.debug('[MessageLine receiveMessage] 不是有效message事件')
      return
    }
    const pending = this.messageQueue.find(({ id }) => id === data.id)
    if (pending && (pending.isHandled || !this.answersItself)) {
      this.messageQueue.splice(this.messageQueue.indexOf(pending), 1)
      pending.promiser.resolve(data.param)
      return
    }
    if (pending) pending.isHandled = true
    if (data.method) this.receiveMessageCore(data)
  }

  /** Does what the other end asks for. */
  abstract receiveMessageCore(request: GameApiMessage): void

  /** Hands a request to its handler; one without a handler gets no reply. */
  protected dispatch(handlers: object, { method, param, id }: GameApiMessage): unknown {
    if (!Object.hasOwn(handlers, method)) return log.debug('[MessageLine dispatch] unknown method:', method)
    const handler: Handler<unknown> = Reflect.get(handlers, method)
    return handler(param, result => this.postDone(id, result))
  }

  /** For a method whose name is known only at run time. */
  protected request(method: string, param?: unknown, options: PostOptions = {}): Promise<unknown> {
    if (!this.otherWindow) {
      log.error('[MessageLine post] 未指定通讯对象otherWindow', method, param, options)
      return Promise.reject('')
    }
    const { id = getRandomId() } = options
    return new Promise((resolve, reject) => {
      if (!notices.includes(method)) this.messageQueue.push({ id, promiser: { resolve, reject } })
      this.send({ method, param, id })
    })
  }

  private send(message: GameApiMessage): void {
    this.otherWindow?.postMessage(message, isFile() ? '*' : window.location.origin)
  }
}
