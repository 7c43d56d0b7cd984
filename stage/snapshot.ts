import { stage } from './stage.ts'
import { timers } from './timers.ts'

/** For tests: the stage's next frame, one pixel a unit. */
export async function snapshot(): Promise<Snapshot> {
  const canvas = document.querySelector('canvas')
  const copy = document.createElement('canvas')
  copy.width = stage.width
  copy.height = stage.height
  const pen = copy.getContext('2d')
  if (!canvas || !pen) throw new Error('The stage has not been started')
  // Writing the background has even a still screen drawn; its picture can be read until the frame is over.
  stage.background = `${stage.background}`
  await drawn()
  pen.drawImage(canvas, 0, 0, copy.width, copy.height)
  return new Snapshot(pen.getImageData(0, 0, copy.width, copy.height))
}

/** Done within the next frame that the stage draws; it leaves out those that come too early. */
async function drawn(): Promise<void> {
  let isDrawn = false
  timers.later({}, () => {
    isDrawn = true
  })
  while (!isDrawn) await new Promise(requestAnimationFrame)
}

export class Snapshot {
  constructor(private readonly picture: ImageData) {}

  /** "#rrggbb" */
  color(x: number, y: number): string {
    const { data, width } = this.picture
    const at = (Math.floor(y) * width + Math.floor(x)) * 4
    return `#${[...data.slice(at, at + 3)].map(part => part.toString(16).padStart(2, '0')).join('')}`
  }

  /** The first and last column in which anything bright shows, between two heights. */
  extent(top: number, bottom: number): [left: number, right: number] {
    const { data, width } = this.picture
    let left = width
    let right = 0
    for (let y = top; y < bottom; y++) {
      for (let x = 0; x < width; x++) {
        if (data[(y * width + x) * 4 + 1] < 100) continue
        left = Math.min(left, x)
        right = Math.max(right, x)
      }
    }
    return [left, right]
  }
}
