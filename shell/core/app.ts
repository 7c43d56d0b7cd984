import type { Platform } from '#common/platform'
import { settings } from '#common/settings'

/** The settings record of the shell page. */
export interface AppSettings {
  /** Base path of the packaged files. */
  static: string
  /** Stamp of this build of the web content: yyMMddHHmmss. */
  release: string
  supports: { hotWebUpdate: boolean; wechatLogin: boolean }
  /** Sent to the service as the origin of requests. */
  readonly name: string
  platform: Platform
  /** The app's own version; empty when the phone did not tell it. */
  version: string
  /** The operating system's version. */
  platformVersion: string
  runEnv: 'production' | 'dev'
  /** "standard" in a window narrower than 3 to 2. */
  aspectration: 'widescreen' | 'standard'
  /** A downloaded update installs itself, and reloads the page, only while this is true. */
  allowInstall: boolean
  /** The phone's plugins can be called. */
  deviceready: boolean
}

/** Filled by the page's start with what it finds out; the start also adds `upgrade`, the update manager. */
export const app: AppSettings = {
  static: './',
  release: '000000000000',
  supports: { hotWebUpdate: true, wechatLogin: settings.wechatLogin },
  name: 'vxstudent-app',
  platform: 'browser',
  version: '1.0.0',
  platformVersion: '',
  runEnv: 'production',
  aspectration: 'widescreen',
  allowInstall: true,
  deviceready: false,
}

/** What rooms compare with the lowest version that they admit. */
export const roomVersion = '1.0.7'

/** App and web content together, as the service is told them. */
export const appVer = (): string => `${app.version}.${app.release}`

/** Nothing is updated or limited on a developer's machine. */
export const isDevelopmentHost = (): boolean => settings.devHostnames.includes(globalThis.location?.hostname)
