/*
 * Gives the game's windows one shared sound for clicks.
 */
import { effects } from '#stage/sound'

export function playClick(): void {
  effects.play('sounds/click_btn.mp3')
}
