/** A key of the page's address; tests of rules have no address. */
export const query = (key: string): string | undefined =>
  new URLSearchParams(globalThis.location?.search).get(key) ?? undefined

/** As the shell tells it, or else as the browser looks. */
export function getPlatform(): string {
  const told = query('platform')
  if (told !== undefined) return told
  if (navigator.userAgent.includes('Android')) return 'android'
  return /iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'browser'
}
