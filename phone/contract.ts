/**
 * What the app package offers the pages as `globalThis.phone`. Any plugin may be missing.
 * The bridge reports on the document: `deviceready` once its plugins can be called, then `pause`, `resume`
 * and `backbutton`, and the hot update's own events.
 */
export interface PhoneBridge {
  readonly version: string
  /** True from `deviceready` on, for those who ask later. */
  readonly isReady: boolean
  readonly device?: Device
  readonly appVersion?: { getVersionNumber(): Promise<string> }
  readonly statusBar?: { hide(): void }
  readonly fullScreen?: { immersiveMode(): void }
  readonly keepAwake?: { keepAwake(): void; allowSleepAgain(): void }
  readonly geolocation?: Pick<Geolocation, 'getCurrentPosition'>
  readonly app?: { exit(): void }
  readonly media?: { create(address: string, listener: MediaListener): MediaPlayer }
  readonly hotUpdate?: HotUpdate
  /** `type` as the browser names it, such as "landscape-primary"; `lock` also takes "landscape" and "portrait". */
  readonly orientation?: { readonly type: string; lock(orientation: string): void }
  /** Opens an address outside of the app. */
  readonly browser?: { open(address: string): void }
  readonly custom?: Custom
}

/** The app's own plugin, for WeChat. */
export interface Custom {
  /** Needed once before the others, except on iOS. */
  initWXSDK(): Promise<void>
  /** "true", or any other text. */
  isWXAppInstalled(): Promise<string>
  /** Has the user agree in WeChat; answers with `{ code, state? }` or its JSON text, and fails with a text. */
  wechatLogin(request: { state: string }): Promise<unknown>
}

export interface Device {
  /** Empty on phones that tell it only through `getUuid`. */
  uuid: string
  readonly model: string
  readonly platform: string
  readonly version: string
  readonly manufacturer: string
  readonly isVirtual: boolean
  readonly serial: string
  getUuid(): Promise<string>
}

export const MediaStatus = { None: 0, Starting: 1, Running: 2, Paused: 3, Stopped: 4 } as const
export type MediaStatus = (typeof MediaStatus)[keyof typeof MediaStatus]

export interface MediaListener {
  status(status: MediaStatus): void
  error(reason: unknown): void
}

export interface MediaPlayer {
  play(): void
  pause(): void
  /** Ends the playback; the status `Stopped` follows, as it does at the end of the sound. */
  stop(): void
  /** To a position in milliseconds. */
  seekTo(position: number): void
  setVolume(volume: number): void
  release(): void
}

/** A positive code: nothing to do. 0: a download has started. Negative: under way, or an error. */
export interface UpdateReport {
  code: number
  description: string
}

export const updateCode = {
  NOTHING_TO_UPDATE: 2,
  STARTED: 0,
  DOWNLOAD_ALREADY_IN_PROGRESS: -1,
  ASSETS_FOLDER_NOT_INSTALLED: -2,
  WAITING: -16,
} as const

export interface FetchOptions {
  /** The address of the file that says what is published. */
  'config-file': string
}

export interface HotUpdate {
  /** Android: 'waitUpdate', 'lastVersion', 'downloadUpdate', 'newVersion', or an error text. */
  checkAppUpdate(): Promise<string>
  /** Android: 'nowUpdate' (the app restarts), 'pauseUpdate', or another text. */
  installAppUpdate(): Promise<string>
  /** Looks for new web content. No answer: its download has started; else JSON text `{ error: UpdateReport }`. */
  fetchUpdate(options: FetchOptions): Promise<string | undefined>
  /** JSON text `{ error?: UpdateReport, data? }`. */
  installUpdate(): Promise<string>
  configure(options: { 'auto-install': boolean }): Promise<void>
  /** Tells "nowUpdate" whenever the plugin begins to install by itself, or else an error text. */
  registerPushListener(told: (text: string) => void, failed: (reason: unknown) => void): void
}

type UpdateEvent = Event & { details?: { error?: UpdateReport } }

declare global {
  var phone: PhoneBridge | undefined
  interface DocumentEventMap {
    deviceready: Event
    resume: Event
    backbutton: Event
    updateReady: UpdateEvent
    updateInstalling: UpdateEvent
    updateInstalled: UpdateEvent
    updateFailed: UpdateEvent
  }
}
