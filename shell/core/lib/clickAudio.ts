import { Sound } from '#stage/sound'
import { app } from '../app.ts'

const load = (): Sound => new Sound({ src: [`${app.static}audio/click.mp3`] })

/** The sound of a tap. */
export let clickAudio = load()

/** For a sound that plays in another way from now on. */
export function reloadClickAudio(): void {
  clickAudio.unload()
  clickAudio = load()
}
