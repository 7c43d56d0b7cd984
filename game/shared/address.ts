import { findSystem } from '#common/platform'

/** A key of the page's address; tests of rules have no address. */
export const query = (key: string): string | undefined =>
  new URLSearchParams(globalThis.location?.search).get(key) ?? undefined

/** As the shell tells it, or else as the browser looks. */
export const getPlatform = (): string => query('platform') ?? findSystem(navigator)
