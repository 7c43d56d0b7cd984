import { type Sprite, stage, timers } from '#stage'
import { audio, Sound } from '#stage/sound'
import { GApi } from './GApi.ts'

/** A contest is over, and its last answers are saved. */
export function handBack(screen: Sprite): void {
  standStill(screen)
  GApi.post('goFinish')
}

/**
 * What the screen shows stays as a picture until the host has left: it takes no taps, and nothing of it moves, sounds or
 * waits any more, whatever the view is. Only the screen's own timers run on, for its last saves.
 */
export function standStill(screen: Sprite): void {
  screen.mouseEnabled = false
  timers.holdOthers(screen)
  // Taps anywhere swing a hammer, and music comes back with the page.
  for (const type of ['click', 'shown', 'hidden']) stage.offAll(type)
  stage.cursor = ''
  // What lies over the screen was there for a moment only: a burst, or the request for a tap.
  for (const node of stage.children) if (node !== screen) node.visible = false
  audio.muted = true
  // The view has still to come back from its last answer, and may play its verdict.
  queueMicrotask(endSounds)
}

/** Whoever waits for the end of one, or for its file, does so in vain. */
function endSounds(): void {
  for (const sound of Sound.all()) {
    sound.stop()
    sound.unload()
  }
}
