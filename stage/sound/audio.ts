import { Howler } from 'howler'

// Off unless a page asks for it: a suspended output delays the next sound.
Howler.autoSuspend = false

let muted = false

/** An output that doesn't wake within so many looks after a touch isn't there: a PC without loudspeakers. */
const lookPeriod = 500
const mostLooks = 10

let isTouched = false
// On an iPad a drag lets no sound through, only a tap does.
for (const touch of ['click', 'keydown'])
  globalThis.addEventListener?.(touch, () => (isTouched = true), { capture: true, passive: true })

let hasGivenUp = false
const waiting: (() => void)[] = []
let watch: ReturnType<typeof setInterval> | undefined

function goOn(): void {
  clearInterval(watch)
  watch = undefined
  for (const done of waiting.splice(0)) done()
}

/** Some browsers never answer whether an output wakes. Looks are counted, not time: a tablet may sleep meanwhile. */
function watchOutput(): void {
  let looks = 0
  watch ??= setInterval(() => {
    // Before the first touch, and during a call, the system itself holds sounds back.
    if (!isTouched || document.hidden || Howler.ctx.state !== 'suspended' || ++looks < mostLooks) return
    hasGivenUp = true
    goOn()
  }, lookPeriod)
}

/** The page's one sound output. */
export const audio = {
  /** Sounds made while this is on play through media elements; web audio fails on some old phones. */
  mediaElements: false,

  /** The device has no output: sounds end as soon as they are played. One that is plugged in later is used. */
  get isMissing(): boolean {
    hasGivenUp &&= Howler.ctx.state === 'suspended'
    return hasGivenUp
  },

  /** The system holds sounds back: until the first touch, or during a call. */
  get suspended(): boolean {
    const state = Howler.ctx?.state
    return state !== undefined && state !== 'running' && state !== 'closed' && !this.isMissing
  },

  /** Calls back once sounds can be heard again, or never will be; at once when nothing holds them back. */
  resume(done: () => void): void {
    if (this.suspended) {
      waiting.push(done)
      Howler.ctx.resume().then(goOn, goOn)
      watchOutput()
    } else done()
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
