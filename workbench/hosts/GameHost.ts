import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { GameMethods } from '#common/bridge/methods'
import { cookie, tokenCookie } from '#common/cookie'
import type { Bench } from '../frame/Bench.ts'

declare global {
  interface Window {
    /** All that the page in the workbench's frame has told its host; tests read it. */
    told?: GameApiMessage[]
  }
}

/** Stands in for whoever shows a game page: a teacher's app, a contest platform. It answers every message. */
export class GameHost extends MessageLine<GameMethods> {
  private readonly told: GameApiMessage[] = []
  private readonly waiting = new Map<string, (param: unknown) => void>()

  constructor(private readonly bench: Bench) {
    super()
    window.told = this.told
    this.otherWindow = bench.frame.contentWindow
    this.init()
  }

  /** The param of the page's next message with this method. */
  hears(method: string): Promise<unknown> {
    return new Promise(resolve => this.waiting.set(method, resolve))
  }

  receiveMessageCore(message: GameApiMessage): void {
    const { method, param, id } = message
    this.told.push(message)
    this.bench.note(`${method} ${JSON.stringify(param) ?? ''}`)
    this.postDone(id, method === 'getToken' ? cookie.get(tokenCookie) : undefined)
    this.waiting.get(method)?.(param)
  }
}
