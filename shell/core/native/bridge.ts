import { log } from '#common/log'
import { app } from '../app.ts'
import { onPhoneReady } from './phone.ts'

const patience = 8000

export const nativeBridge = {
  /**
   * Resolves once the phone's plugins can be called and the app has told its version,
   * or without them when that takes too long: the pages work without a phone too.
   */
  async ready(): Promise<void> {
    let late: ReturnType<typeof setTimeout> | undefined
    const guard = new Promise<string>(resolve => {
      late = setTimeout(() => {
        log.error('[NativeBridge ready] the phone has not reported within', patience)
        resolve('')
      }, patience)
    })
    app.version = await Promise.race([appVersion(), guard])
    clearTimeout(late)
  },
}

const appVersion = (): Promise<string> =>
  new Promise(resolve => {
    onPhoneReady(async () => {
      const version = globalThis.phone?.appVersion?.getVersionNumber()
      resolve((await version?.catch(log.warn)) ?? '')
    })
  })
