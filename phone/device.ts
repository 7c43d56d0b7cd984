import { persistentData } from '#common/storage'
import type { Device } from './contract.ts'

const key = 'phone.uuid'

/** The browser as a device: it gets an identifier only when somebody asks for one. */
export const device: Device = {
  uuid: persistentData.get(key) ?? '',
  model: 'browser',
  platform: 'browser',
  version: systemVersion(navigator.userAgent),
  manufacturer: '',
  isVirtual: false,
  serial: '',
  async getUuid() {
    const uuid = persistentData.get(key) ?? randomId()
    persistentData.set(key, uuid)
    return uuid
  },
}

/** 32 hexadecimal digits; `crypto.randomUUID` is missing on pages without HTTPS. */
function randomId(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(16)), byte =>
    byte.toString(16).padStart(2, '0'),
  ).join('')
}

function systemVersion(userAgent: string): string {
  return /(?:Android |OS |Version\/)(\d[\d._]*)/.exec(userAgent)?.[1].replaceAll('_', '.') ?? ''
}
