import type { RouteLocationNormalized } from 'vue-router'
import { log } from '#common/log'
import { app } from './app.ts'
import { describeDevice, deviceUuid } from './native/device.ts'
import { router } from './router.ts'
import type { VersionEvent, VersionInfo } from './start/versionInfo.ts'

type Place = Pick<RouteLocationNormalized, 'path' | 'query'>

/** What the app notes of its use. The service takes no such records yet: they stay in the log. */
function recordAccess(
  gameName: string,
  params: Record<string, unknown>,
  more?: { deviceInfo: string },
): void {
  log.debug('[recordAccess]', {
    gameName,
    gameVersion: app.release,
    gameParams: JSON.stringify(params),
    timestamp: Date.now(),
    deviceUuid: deviceUuid(),
    ...more,
  })
}

const here = (): Place => {
  const { path, query } = router.original.currentRoute.value
  return { path, query }
}

export function accessRecordGuard(accessName: string, { path, query }: Place): void {
  recordAccess(accessName, { path, query, event: router.recordEvent })
}

export function recordStart(version: VersionInfo, change?: VersionEvent): void {
  if (change) recordAccess('vorpex', { event: change, version })
  recordAccess('vorpex', { event: 'start', version }, { deviceInfo: describeDevice() })
}

export function recordPause(event: 'pause' | 'resume', version: VersionInfo): void {
  recordAccess('vorpex', { event, version, router: here() })
}

/** Leaves the app: what the back key does on the outermost screens. */
export function exitApp(): void {
  recordAccess('vorpex', { event: 'exit', router: here() })
  globalThis.phone?.app?.exit()
}
