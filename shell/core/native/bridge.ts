import { log } from '#common/log'
import type { FetchOptions } from '../../../phone/contract.ts'
import { app } from '../app.ts'
import * as update from '../update/updateVersion.ts'
import { NativeAudio } from './NativeAudio.ts'

type Settle = (outcome: unknown) => void

const patience = 8000

/** The shell's own uses of the phone. */
export class NativeBridge {
  /** The app's version; empty until the phone has told it. */
  version = ''
  isReady = false
  isInitWXSDK = false
  readonly Audio = NativeAudio
  readonly readyResolve: (() => void)[] = []
  private _isWXAppInstalled: boolean | undefined

  /**
   * Resolves once the phone's plugins can be called and the app has told its version,
   * or without them when that takes too long: the pages work without a phone too.
   */
  ready(): Promise<void> {
    if (this.isReady) return Promise.resolve()
    setTimeout(() => {
      if (!this.isReady) log.error('[NativeBridge ready] the phone has not reported within', patience)
      this.loadDone()
    }, patience)
    return new Promise(resolve => this.readyResolve.push(resolve))
  }

  async onDeviceReady(): Promise<void> {
    log.info('[NativeBridge onDeviceReady] the device is ready')
    this.debug()
    this.version = (await globalThis.phone?.appVersion?.getVersionNumber().catch(log.warn)) ?? ''
    this.loadDone()
  }

  /** A browser has no app whose version could be asked. */
  debug(): void {
    const plugin = globalThis.phone?.appVersion
    if (plugin && app.platform === 'browser') plugin.getVersionNumber = async () => '1.0.0'
  }

  loadDone(): void {
    this.isReady = true
    for (const resolve of this.readyResolve.splice(0)) resolve()
  }

  /** The phone is asked once. An SDK that doesn't start is as good as no WeChat. */
  async isWXAppInstalled(): Promise<boolean> {
    if (this._isWXAppInstalled !== undefined) return this._isWXAppInstalled
    if (!this.isInitWXSDK && app.platform !== 'ios' && !(await this.initWXSDK())) return false
    return new Promise((resolve, reject) => this.isWXAppBackCall(resolve, reject))
  }

  async initWXSDK(): Promise<boolean> {
    const started = globalThis.phone?.custom?.initWXSDK().then(() => true, log.warn)
    this.isInitWXSDK = (await started) === true
    return this.isInitWXSDK
  }

  isWXAppBackCall(resolve: (isInstalled: boolean) => void, reject: Settle): void {
    Promise.resolve(globalThis.phone?.custom?.isWXAppInstalled()).then(answer => {
      this._isWXAppInstalled = answer === 'true'
      resolve(this._isWXAppInstalled)
    }, reject)
  }

  // The steps of an update, for callers that bring callbacks.

  updateVersion(resolve: Settle, reject: Settle, isLoop = false): void {
    update.updateVersion(isLoop).then(resolve, reject)
  }

  updateVersionIOS(options: FetchOptions, resolve: Settle, reject: Settle): void {
    update.updateVersionIOS(options).then(resolve, reject)
  }

  installUpdate(resolve: Settle, reject: Settle, isLoop = false): void {
    update.installUpdate(isLoop).then(resolve, reject)
  }

  installUpdateIOS(callback: (error: unknown, data?: unknown) => void): void {
    update.installUpdateIOS().then(data => callback(null, data), callback)
  }

  readonly updateTips = update.updateTips
  readonly processMessageFromNative = update.processMessageFromNative
  readonly registerPushListener = update.registerPushListener
}

export const nativeBridge = new NativeBridge()
