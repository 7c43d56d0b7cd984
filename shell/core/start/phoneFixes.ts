import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { audio } from '#stage/sound'
import { app } from '../app.ts'
import { reloadClickAudio } from '../lib/clickAudio.ts'

/** A quarter of a second of nothing: twelve MP3 frames of 96 bytes, each its head and then zeros. */
const silence = `data:audio/mpeg;base64,${'//sUwAAA'.padEnd(128, 'A').repeat(12)}`

/** What single phones need before the first screen shows. */
export function fixPhone(): void {
  if (app.platform === 'ios') soundInSilentMode()
  if (app.platform !== 'android' || !app.platformVersion) return
  if (app.platformVersion.startsWith('6.0')) playThroughMediaElements()
  if (versionLess(app.platformVersion, '5.0')) document.documentElement.classList.add('android-less-5')
}

/** Web audio crackles on this system. */
function playThroughMediaElements(): void {
  audio.mediaElements = true
  reloadClickAudio()
}

/** With the switch at the phone's side on silent, web audio is heard only while a media element plays. */
function soundInSilentMode(): void {
  log.info('[Main] ready 苹果静音模式处理 20201130')
  audio.autoSuspend = true
  const player = new Audio(silence)
  player.loop = true
  // Not every touch is allowed to start it: the end of a scroll isn't.
  const start = () => {
    if (player.paused) player.play().catch(() => {})
  }
  start()
  onTouch(start)
}

/** Also when only a game is touched, as after a reload in a round. */
function onTouch(run: () => void): void {
  const listen = (page: Document | null) => page?.addEventListener('touchend', run)
  listen(document)
  // The loading of a frame doesn't bubble.
  document.addEventListener(
    'load',
    ({ target }) => target instanceof HTMLIFrameElement && listen(target.contentDocument),
    { capture: true },
  )
}
