import { log } from '../log.ts'
import { getRandomId } from '../numbers.ts'
import { isRecord } from '../read.ts'

/** The one record that crosses between the shell and a game page. A reply repeats the id, and has no method. */
export interface GameApiMessage {
  method: string
  param?: unknown
  id: string
}

export const isPostMessage = (data: unknown): data is GameApiMessage =>
  isRecord(data) && typeof data.id === 'string' && typeof data.method === 'string'

/** One end of the line between the shell and the game page that it shows; both pages have the same origin. */
export abstract class MessageLine {
  /** The page at the other end; without one nothing is sent and nothing is heard. */
  otherWindow: Window | null = null
  /** Requests that wait for their replies. */
  private readonly messageQueue = new Map<string, (param: unknown) => void>()

  init(): void {
    window.addEventListener('message', event => this.receiveMessage(event))
  }

  /** Resolves with the reply's param, whenever that comes. */
  post(method: string, param?: unknown): Promise<unknown> {
    if (!this.otherWindow) {
      log.error('[MessageLine post] 未指定通讯对象otherWindow', method)
      return Promise.reject('')
    }
    const id = getRandomId()
    return new Promise(resolve => {
      this.messageQueue.set(id, resolve)
      this.send({ method, param, id })
    })
  }

  /** Answers a request. */
  postDone(id: string, param?: unknown): void {
    this.send({ method: '', param, id })
  }

  protected abstract handle(request: GameApiMessage): void

  private receiveMessage({ source, origin, data }: MessageEvent): void {
    const isPartner =
      this.otherWindow !== null && source === this.otherWindow && origin === window.location.origin
    if (!isPartner || !isPostMessage(data)) return
    const settle = this.messageQueue.get(data.id)
    this.messageQueue.delete(data.id)
    if (settle) settle(data.param)
    else if (data.method) this.handle(data)
  }

  private send(message: GameApiMessage): void {
    this.otherWindow?.postMessage(message, window.location.origin)
  }
}
