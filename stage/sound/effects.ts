import { readBytes } from '../request.ts'
import { mapped } from '../versionMap.ts'
import { audio } from './audio.ts'
import { Sound } from './sound.ts'

/** Sounds loaded ahead by their plain paths. They keep the decoded file for all sounds of its address. */
const kept = new Map<string, Sound>()

/** Loads a sound ahead, so that it plays without delay; rejects when there is none. */
export async function keepSound(path: string): Promise<void> {
  const address = mapped(path)
  // Media elements are few: loading the file ahead is all that can be done for them.
  if (audio.mediaElements) await readBytes(address)
  else if (!kept.has(path)) kept.set(path, await loadedSound(address))
}

export function dropSound(path: string): void {
  kept.get(path)?.unload()
  kept.delete(path)
}

function loadedSound(address: string): Promise<Sound> {
  return new Promise((resolve, reject) => {
    const sound = new Sound({ src: [address] })
    sound.once('load', () => resolve(sound))
    sound.once('loaderror', reason => reject(new Error(`${address}: ${reason}`)))
  })
}

const running = new Set<Sound>()

/** Short sounds by plain path, each played once. */
export const effects = {
  /**
   * `done` runs at the end, and also, with the reason, when the sound can't be heard, so that nobody waits in vain.
   * The returned sound can be stopped; then it does not run.
   */
  play(path: string, done?: (reason?: string) => void): Sound {
    const sound = new Sound({ src: [mapped(path)] })
    const finish = (): void => {
      running.delete(sound)
      sound.off().unload()
    }
    const end = (reason?: string): void => {
      finish()
      done?.(reason)
    }
    running.add(sound)
    sound.on('stop', finish).on('end', end).on('loaderror', end).on('playerror', end)
    sound.play()
    return sound
  },

  /** The music goes on. */
  stopAll(): void {
    for (const sound of running) sound.stop()
  },
}

let playing: Sound | undefined

/** One piece at a time, over and over. */
export const music = {
  play(path: string): void {
    this.stop()
    playing = new Sound({ src: [mapped(path)], loop: true })
    playing.play()
  },

  stop(): void {
    playing?.unload()
    playing = undefined
  },
}
