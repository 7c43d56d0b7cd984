import { type Handler, runHandler } from './handlers.ts'

export interface Registration {
  readonly owner: object
  readonly handler: Handler
  readonly args: readonly unknown[]
  readonly once: boolean
  gone: boolean
}

/** What a handler is given: its bound arguments, then the payload. Events not listed may carry anything. */
type Given<Events, Type, Bound extends unknown[]> = Type extends keyof Events
  ? Events[Type] extends undefined
    ? Bound
    : [...Bound, event: Events[Type]]
  : never

type Listener<Events, Type, Owner, Bound extends unknown[]> = (
  this: Owner,
  ...args: Given<Events, Type, Bound>
) => void

/** Any name, where no events are listed at all. */
type AnyName<Events> = keyof Events extends never ? string : never

const nobody: readonly Registration[] = []

/** Named events with registrations of (event, owner, handler). `Events` lists the payloads of known events. */
export class Dispatcher<Events extends object = object> {
  // Lists are replaced, never changed, so that a running dispatch keeps the one it started with.
  private registrations: Map<string, readonly Registration[]> | undefined = undefined

  /** Handlers run with `this` = owner; the same event, owner and handler again replaces the earlier registration. */
  on<Type extends string, Owner extends object, Bound extends unknown[] = []>(
    type: Type | (keyof Events & string),
    owner: Owner,
    handler: NoInfer<Listener<Events, Type, Owner, Bound>>,
    args?: [...Bound],
  ): this
  on(type: AnyName<Events>, owner: object, handler: Handler, args?: readonly unknown[]): this
  on(type: string, owner: object, handler: Handler, args: readonly unknown[] = []): this {
    return this.register(type, { owner, handler, args, once: false, gone: false })
  }

  once<Type extends string, Owner extends object, Bound extends unknown[] = []>(
    type: Type | (keyof Events & string),
    owner: Owner,
    handler: NoInfer<Listener<Events, Type, Owner, Bound>>,
    args?: [...Bound],
  ): this
  once(type: AnyName<Events>, owner: object, handler: Handler, args?: readonly unknown[]): this
  once(type: string, owner: object, handler: Handler, args: readonly unknown[] = []): this {
    return this.register(type, { owner, handler, args, once: true, gone: false })
  }

  off(type: string, owner: object, handler: Handler): this {
    this.drop(type, entry => entry.owner === owner && entry.handler === handler)
    return this
  }

  /** Removes every registration of one event, or of all. */
  offAll(type?: string): this {
    if (type !== undefined) this.drop(type, () => true)
    else for (const each of this.registrations?.keys() ?? []) this.drop(each, () => true)
    return this
  }

  /** Runs the handlers and tells whether there were any. A payload of `null` or `undefined` is left out. */
  event(type: string, payload?: unknown): boolean {
    const entries = this.registrations?.get(type)
    if (entries === undefined) return false
    for (const entry of entries) {
      if (entry.gone) continue
      if (entry.once) this.drop(type, other => other === entry)
      const args = payload === undefined || payload === null ? entry.args : [...entry.args, payload]
      runHandler(entry.owner, entry.handler, args)
    }
    return true
  }

  hasListener(type: string): boolean {
    return this.registrations?.has(type) ?? false
  }

  protected register(type: string, entry: Registration): this {
    this.drop(type, other => other.owner === entry.owner && other.handler === entry.handler)
    this.registrations ??= new Map()
    this.registrations.set(type, [...(this.registrations.get(type) ?? nobody), entry])
    return this
  }

  private drop(type: string, matches: (entry: Registration) => boolean): void {
    const entries = this.registrations?.get(type)
    if (entries === undefined) return
    const kept = entries.filter(entry => {
      if (!matches(entry)) return true
      entry.gone = true
      return false
    })
    if (kept.length === entries.length) return
    if (kept.length > 0) this.registrations?.set(type, kept)
    else this.registrations?.delete(type)
  }
}
