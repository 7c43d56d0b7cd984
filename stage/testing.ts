import { clock } from '#common/clock'
import { snapshot } from './snapshot.ts'
import { stage } from './stage.ts'
import { timers } from './timers.ts'

const canvas = () => document.querySelector('canvas') as HTMLCanvasElement

/** Acts on the page the way a finger or the mouse does; the place is in stage units. */
export function point(type: string, x: number, y: number, pointerId = 1): void {
  const page = canvas().getBoundingClientRect()
  const clientX = page.left + (x * page.width) / stage.width
  const clientY = page.top + (y * page.height) / stage.height
  canvas().dispatchEvent(new PointerEvent(type, { pointerId, clientX, clientY, button: 0 }))
}

export function tap(x: number, y: number): void {
  point('pointerdown', x, y)
  point('pointerup', x, y)
}

/** The stage's colours at some places in its next frame. */
export async function colorsAt(...places: readonly (readonly [x: number, y: number])[]): Promise<string[]> {
  const shown = await snapshot()
  return places.map(([x, y]) => shown.color(x, y))
}

/**
 * Takes the stage's time out of the machine's hands: from now on it only passes when the returned function is called.
 * Frames are still drawn, but none of them is waited for.
 */
export function holdTime(): (ms: number) => Promise<void> {
  const step = 50
  const tick = timers.tick.bind(timers)
  let now = timers.time
  const started = clock.now() - now
  Object.defineProperty(timers, 'time', { get: () => now })
  clock.now = () => Math.floor(started + now)
  timers.tick = () => {}
  return async ms => {
    for (const end = now + ms; now < end; ) {
      now = Math.min(now + step, end)
      tick(now)
      // What waits for a promise goes on before the next step.
      await new Promise(done => setTimeout(done))
    }
  }
}
