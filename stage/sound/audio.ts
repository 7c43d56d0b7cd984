import { Howler } from 'howler'

// Off unless a page asks for it: a suspended output delays the next sound.
Howler.autoSuspend = false

let muted = false

/** The page's one sound output. */
export const audio = {
  /** Sounds made while this is on play through media elements; web audio fails on some old phones. */
  mediaElements: false,

  /** The system holds sounds back: until the first touch, or during a call. */
  get suspended(): boolean {
    const state = Howler.ctx?.state
    return state !== undefined && state !== 'running' && state !== 'closed'
  },

  /** Calls back once sounds can be heard again; at once when nothing holds them back. */
  resume(done: () => void): void {
    if (this.suspended) Howler.ctx.resume().then(done, done)
    else done()
  },

  /** Silences all sounds; they play on unheard. */
  get muted(): boolean {
    return muted
  },
  set muted(on: boolean) {
    muted = on
    Howler.mute(on)
  },

  /** Lets the output rest while nothing plays. */
  get autoSuspend(): boolean {
    return Howler.autoSuspend
  },
  set autoSuspend(on: boolean) {
    Howler.autoSuspend = on
  },
}
