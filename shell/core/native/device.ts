import { log } from '#common/log'
import { persistentData } from '#common/storage'
import { onPhoneReady } from './phone.ts'

/** The device, once the user has agreed to the terms: before that nothing is told of it. */
const told = () => (persistentData.get('termsAgreed') === 'true' ? globalThis.phone?.device : undefined)

export const deviceUuid = (): string => told()?.uuid ?? ''

/** "key:value" pairs for the service's records. */
export function describeDevice(): string {
  const device = told()
  if (!device) return ''
  const { model, platform, version, manufacturer, isVirtual, serial } = device
  const pairs = {
    phone: globalThis.phone?.version,
    model,
    platform,
    version,
    manufacturer,
    isVirtual,
    serial,
  }
  return Object.entries(pairs)
    .map(([key, value]) => `${key}:${value}`)
    .join(';')
}

/** Some phones tell their identifier only when asked. */
export function getUuid(): void {
  onPhoneReady(async () => {
    const device = told()
    if (!device || device.uuid) return
    try {
      device.uuid = await device.getUuid()
    } catch (error) {
      log.warn('[App] getUuid 获取uuid失败:', error)
    }
  })
}
