import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import { log } from '#common/log'

/** Does what the shell asks for, and replies when it is due; some requests get no reply. */
export type Method = (param: unknown, reply: (result?: unknown) => void) => void

/** The page's end of the line to the shell that shows it. A page opened by itself is its own partner: its requests come back at once. */
class ClassroomBridge extends MessageLine {
  override otherWindow = globalThis.window?.parent ?? null
  private methods: Readonly<Record<string, Method>> = {}

  /** Listens from now on, and does what these methods can. */
  start(methods: Readonly<Record<string, Method>>): void {
    this.methods = methods
    this.init()
  }

  protected handle({ method, param, id }: GameApiMessage): void {
    if (Object.hasOwn(this.methods, method)) this.methods[method](param, result => this.postDone(id, result))
    else log.warn('[GApi] unknown method:', method)
  }
}

export const GApi = new ClassroomBridge()
