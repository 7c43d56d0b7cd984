import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { sessionData } from '#common/storage'
import { app } from '../app.ts'
import { isError } from '../lib/values.ts'
import { getPlatform, getVersion, loadScript, urlQuery } from './platform.ts'

/** The first step of the start: where the page runs, and the bridge to that phone. */
export const Base = {
  init(): void {
    app.platform = getPlatform()
    log.info('[Base init] app.platform:', app.platform)
    app.version = getVersion()
    loadPhone().catch(Base.catchError)
    sessionData.set('appPlatform', app.platform)
    sessionData.set('appVersion', app.version)
  },

  getPlatform,
  getVersion,
  loadScript,
  urlQuery,
  versionLess,
  isError,

  /** In the browser's own box, since nothing else is there yet. */
  catchError(failure: unknown): void {
    log.error('[Base catchError]', failure)
    window.alert(isError(failure) ? failure.message : failure)
  },
}

/** A release holds the browser's stand-in under the phones' addresses too; an app answers with its own bridge there. */
async function loadPhone(): Promise<void> {
  if (globalThis.phone) return
  if (app.platform === 'browser') await import('../../../phone/index.ts')
  else await loadScript(`${app.static}phone/${app.platform}/1.0.0/bridge.js`)
}
