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

/** The stage's colours at some places, as "rrggbb", in the frame drawn next. */
export async function colorsAt(...places: readonly (readonly [x: number, y: number])[]): Promise<string[]> {
  const { background } = stage
  stage.background = background
  // The stage draws first in each frame, and its picture can be read until the frame ends.
  await new Promise(requestAnimationFrame)
  const copy = document.createElement('canvas')
  copy.width = stage.width
  copy.height = stage.height
  const context = copy.getContext('2d', { willReadFrequently: true })
  context?.drawImage(canvas(), 0, 0, copy.width, copy.height)
  return places.map(([x, y]) => {
    const [red, green, blue] = context?.getImageData(x, y, 1, 1).data ?? []
    return [red, green, blue].map(part => part.toString(16).padStart(2, '0')).join('')
  })
}
