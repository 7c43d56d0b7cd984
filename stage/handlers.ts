/** Any function at all, whatever it takes. */
export type Handler = (this: never, ...args: never) => void

/** Nodes keep a `destroyed` flag; nothing of a destroyed owner runs any more. */
export function isDestroyed(owner: { destroyed?: unknown }): boolean {
  return owner.destroyed === true
}

/** Runs one of many handlers: its failure is reported to the page, and the others still run. */
export function runHandler(owner: object, handler: Handler, args: readonly unknown[]): void {
  try {
    Reflect.apply(handler, owner, args)
  } catch (error) {
    queueMicrotask(() => {
      throw error
    })
  }
}
