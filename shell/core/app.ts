import type { Platform } from './start/platform.ts'

/** The settings record of the shell page. */
export interface AppSettings {
  /** Base path of the packaged files. */
  static: string
  /** Stamp of this build of the web content: yyMMddHHmmss. */
  release: string
  /** Sent to the service as the origin of requests. */
  readonly name: string
  platform: Platform
  /** The app's own version; empty when the phone did not tell it. */
  version: string
  /** The operating system's version. */
  platformVersion: string
  runEnv: 'production' | 'dev'
  /** A downloaded update installs itself, and reloads the page, only while this is true. */
  allowInstall: boolean
}

/** Filled by the page's start with what it finds out. */
export const app: AppSettings = {
  static: './',
  release: '000000000000',
  name: 'vxstudent-app',
  platform: 'browser',
  version: '1.0.0',
  platformVersion: '',
  runEnv: 'production',
  allowInstall: true,
}
