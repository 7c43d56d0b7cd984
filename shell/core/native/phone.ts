import { log } from '#common/log'
import { app } from '../app.ts'

/** Brings the phone's bridge: the one of the app package, or its stand-in where there is none. */
export async function loadPhone(): Promise<void> {
  if (!globalThis.phone && app.platform !== 'browser') {
    await loadScript(`${app.static}phone/${app.platform}/1.0.0/bridge.js`)
  }
  if (!globalThis.phone) await import('../../../phone/index.ts')
}

/** Runs once the phone's plugins can be called, be it now or later. */
export function onPhoneReady(run: () => void): void {
  if (globalThis.phone?.isReady) run()
  else document.addEventListener('deviceready', run, { once: true })
}

function loadScript(address: string): Promise<void> {
  return new Promise(resolve => {
    const script = document.createElement('script')
    script.onload = () => resolve()
    script.onerror = () => {
      log.warn('[loadPhone] not part of this package:', address)
      resolve()
    }
    script.src = address
    document.head.append(script)
  })
}
