import { isRecord, textOf } from '#common/read'

export interface Versions {
  /** The native app. */
  app: string
  /** The stamp of the web content. */
  web: string
}

export interface VersionInfo extends Versions {
  /** Those before the last upgrade. */
  previous?: Versions
}

export type VersionEvent = 'install' | 'upgrade-app' | 'upgrade-web'

/** Compares this start with the last one; a new app counts before new web content. */
export function compareVersions(
  last: VersionInfo | undefined,
  { app, web }: Versions,
): { info: VersionInfo; event?: VersionEvent } {
  if (!last) return { info: { app, web }, event: 'install' }
  if (last.app === app && last.web === web) return { info: last }
  const info = { app, web, previous: { app: last.app, web: last.web } }
  return { info, event: last.app === app ? 'upgrade-web' : 'upgrade-app' }
}

export function readVersionInfo(value: unknown): VersionInfo | undefined {
  if (!isRecord(value)) return undefined
  const versions = (from: Record<string, unknown>) => ({ app: textOf(from.app), web: textOf(from.web) })
  return { ...versions(value), ...(isRecord(value.previous) && { previous: versions(value.previous) }) }
}
