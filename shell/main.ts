import { log } from '#common/log'
import { settingsFault, unknownSettings } from '#common/settings'
import { keepSettings } from './core/start/keepSettings.ts'
import { start } from './core/start.ts'
import './style/index.css'

/** The page's splash says that the start has failed, and why. */
declare function startFailed(reason?: string): void

keepSettings().catch(log.warn)
for (const name of unknownSettings(globalThis.pageSettings)) log.warn('[settings.js] unknown name:', name)
const fault = settingsFault(globalThis.pageSettings, window.location.origin)
if (fault) {
  startFailed(`settings.js ${fault}`)
} else {
  start().catch(error => {
    console.error(error)
    startFailed()
  })
}
