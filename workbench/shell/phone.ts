import { settings } from '#common/settings'
import type { PhoneBridge } from '../../phone/contract.ts'

/** The browser's stand-in for a phone, with some of its plugins replaced. */
export async function bringPhone(plugins: Partial<PhoneBridge>): Promise<void> {
  await import('../../phone/index.ts')
  Object.assign(globalThis.phone ?? {}, plugins)
}

/** A phone with WeChat, whose user agrees at once; the local service knows the account of the code "demo". */
export function bringWechat(code: string): Promise<void> {
  settings.wechatLogin = true
  return bringPhone({
    custom: {
      initWXSDK: async () => {},
      isWXAppInstalled: async () => 'true',
      wechatLogin: async ({ state }) => ({ code, state }),
    },
  })
}
