import { log } from '#common/log'
import { persistentData } from '#common/storage'
import { onPhoneReady } from './phone.ts'

export const hasAgreed = (): boolean => persistentData.get('termsAgreed') !== null

/** The device, once the user has agreed to the terms: before that nothing is told of it. */
const told = (isAgreed = hasAgreed()) => (isAgreed ? globalThis.phone?.device : undefined)

/** `isAgreed`, here and below: for the sign-in screen, which knows of a consent before it is stored. */
export const deviceUuid = (isAgreed?: boolean): string => told(isAgreed)?.uuid ?? ''

/** "key:value" pairs for the service's records. */
export function describeDevice(isAgreed?: boolean): string {
  const device = told(isAgreed)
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
export function getUuid(isAgreed?: boolean): void {
  onPhoneReady(async () => {
    const device = told(isAgreed)
    if (!device || device.uuid) return
    try {
      device.uuid = await device.getUuid()
    } catch (error) {
      log.warn('[App] getUuid 获取uuid失败:', error)
    }
  })
}
