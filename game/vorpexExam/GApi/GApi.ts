import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { ClassroomMethods, Handlers, HostMethods } from '#common/bridge/methods'

/** The page's end of the line to the shell that shows it. A page opened by itself is its own partner: its requests come back at once. */
class ClassroomBridge extends MessageLine<HostMethods> {
  override otherWindow = globalThis.window?.parent ?? null
  private methods: Partial<Handlers<ClassroomMethods>> = {}

  /** Listens from now on, and does what these methods can. */
  start(methods: Handlers<ClassroomMethods>): void {
    this.methods = methods
    this.init()
  }

  receiveMessageCore(request: GameApiMessage): void {
    this.dispatch(this.methods, request)
  }
}

export const GApi = new ClassroomBridge()
