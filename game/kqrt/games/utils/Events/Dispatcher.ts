import { Dispatcher as Hub } from '#stage/events'
import type { Handler } from '#stage/handlers'

const hub = new Hub()

/** The page-wide hub of the mini-games' events. Handlers get their bound arguments, then the payload. */
export const Dispatcher = {
  addEventListener(type: string, owner: object, handler: Handler, args?: readonly unknown[] | null): void {
    hub.on(type, owner, handler, args ?? [])
  },

  /** The hub has no once-only registrations, so asking for those alone removes nothing. */
  removeEventListener(type: string, owner: object, handler: Handler, onceOnly = false): void {
    if (!onceOnly) hub.off(type, owner, handler)
  },

  /** Tells whether anyone listened. */
  dispatchEvent: (type: string, payload: unknown = null): boolean => hub.event(type, payload),

  hasEventListener: (type: string): boolean => hub.hasListener(type),
}
