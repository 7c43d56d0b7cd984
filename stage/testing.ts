import { snapshot } from './snapshot.ts'
import { stage } from './stage.ts'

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
