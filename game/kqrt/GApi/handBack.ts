import type { Sprite } from '#stage'
import { audio } from '#stage/sound'
import { GApi } from './GApi.ts'

/** A contest is over. What its screen shows stays until the host has left, and takes and plays nothing any more. */
export function handBack(screen: Sprite): void {
  screen.mouseEnabled = false
  audio.muted = true
  GApi.post('goFinish')
}
