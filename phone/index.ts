import { type PhoneBridge, updateCode } from './contract.ts'
import { device } from './device.ts'
import { geolocation } from './geolocation.ts'
import { createPlayer } from './media.ts'
import { orientation } from './orientation.ts'
import { keepAwake } from './wakeLock.ts'

const nothingToUpdate = JSON.stringify({ error: { code: updateCode.NOTHING_TO_UPDATE, description: '' } })

/** Takes the place of the app package's bridge where there is none: in a browser. */
const bridge: PhoneBridge = {
  version: '1.0.0',
  isReady: true,
  device,
  appVersion: { getVersionNumber: async () => '1.0.0' },
  // A browser minds its own bars.
  statusBar: { hide() {} },
  fullScreen: { immersiveMode() {} },
  keepAwake,
  geolocation,
  app: {
    exit() {
      window.close()
      // Only a window that a script has opened may be closed by one.
      location.replace('about:blank')
    },
  },
  media: { create: createPlayer },
  hotUpdate: {
    checkAppUpdate: async () => 'lastVersion',
    installAppUpdate: async () => 'pauseUpdate',
    fetchUpdate: async () => nothingToUpdate,
    installUpdate: async () => nothingToUpdate,
    configure: async () => {},
    registerPushListener() {},
  },
  orientation,
  browser: { open: address => void window.open(address, '_blank', 'noopener') },
  // A browser can't talk to the WeChat app.
  custom: {
    initWXSDK: async () => {},
    isWXAppInstalled: async () => 'false',
    wechatLogin: () => Promise.reject('请在手机应用中使用微信登录'),
  },
}

globalThis.phone = bridge
document.dispatchEvent(new Event('deviceready'))
