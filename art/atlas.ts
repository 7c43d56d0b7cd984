import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs'
import { byLikeColours } from './likeColours.ts'
import type { Picture } from './picture.ts'
import { type Pixels, pixels, png } from './render.ts'

interface Part {
  path: string
  image: Pixels
  /** What is left of the picture after its clear margins are cut off. */
  cut: { x: number; y: number; width: number; height: number }
}

const largest = 2048
/** Every picture's edge is repeated once, so that smoothing never mixes in what lies beside it. */
const edge = 1
/** Atlases of pictures too many for the colours of one sheet, and how many they get. */
const sheetsByColour: Record<string, number> = { img: 4 }

/** Path of an atlas's description below the page's folder; the windows' packages lie in a folder of their own. */
export const atlasPath = (name: string): string => `${isPackage(name) ? '' : 'res/atlas/'}${name}.atlas`

const isPackage = (name: string): boolean => name.startsWith('fui/')

/** Name of a sheet beside its description. */
function sheetName(atlas: string, index: number): string {
  const name = atlas.slice(atlas.lastIndexOf('/') + 1)
  return isPackage(atlas) ? `${name}_atlas0${index ? `_${index}` : ''}.png` : `${name}${index || ''}.png`
}

/** The files of one atlas by name: its description and as many sheets as it needs. */
export async function pack(name: string, pictures: Picture[]): Promise<Map<string, Uint8Array>> {
  const parts = await Promise.all(pictures.map(part))
  const figures = pictures.some(one => one.trim)
  const bins = byLikeColours(parts, sheetsByColour[name] ?? 1).flatMap(group => {
    const packer = new MaxRectsPacker<PartBox>(largest, largest, 1, {
      smart: true,
      pot: false,
      square: false,
    })
    packer.addArray(group.map(boxed))
    return packer.bins
  })
  const frames: Record<string, number[]> = {}
  const files = new Map<string, Uint8Array>()
  const sheets: string[] = []
  for (const [index, { width, height, rects }] of bins.entries()) {
    const sheet = Buffer.alloc(width * height * 4)
    for (const { x, y, data } of rects) {
      const { path, image, cut } = data
      copy(image, cut, sheet, width, x + edge, y + edge)
      frames[path] = [
        index,
        x + edge,
        y + edge,
        cut.width,
        cut.height,
        cut.x,
        cut.y,
        image.width,
        image.height,
      ]
    }
    sheets.push(sheetName(name, index))
    files.set(sheets[index], await png({ data: sheet, width, height }, figures ? 'figures' : 'plates'))
  }
  files.set(
    `${name.slice(name.lastIndexOf('/') + 1)}.atlas`,
    Buffer.from(JSON.stringify({ sheets, frames: sorted(frames) })),
  )
  return files
}

interface PartBox {
  width: number
  height: number
  x: number
  y: number
  data: Part
}

const boxed = (data: Part): PartBox => ({
  x: 0,
  y: 0,
  width: data.cut.width + 2 * edge,
  height: data.cut.height + 2 * edge,
  data,
})

async function part(picture: Picture): Promise<Part> {
  const image = await pixels(picture)
  const whole = { x: 0, y: 0, width: image.width, height: image.height }
  return { path: picture.path, image, cut: picture.trim ? filled(image) : whole }
}

/** The smallest box that holds everything visible. */
function filled({ data, width, height }: Pixels): Part['cut'] {
  let [left, top, right, bottom] = [width, height, -1, -1]
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[(y * width + x) * 4 + 3] === 0) continue
      left = Math.min(left, x)
      right = Math.max(right, x)
      top = Math.min(top, y)
      bottom = y
    }
  }
  if (right < 0) return { x: 0, y: 0, width: 1, height: 1 }
  return { x: left, y: top, width: right - left + 1, height: bottom - top + 1 }
}

function copy(
  image: Pixels,
  cut: Part['cut'],
  sheet: Buffer,
  sheetWidth: number,
  toX: number,
  toY: number,
): void {
  for (let y = -edge; y < cut.height + edge; y++) {
    const fromY = cut.y + Math.min(Math.max(y, 0), cut.height - 1)
    const from = (fromY * image.width + cut.x) * 4
    const to = ((toY + y) * sheetWidth + toX) * 4
    const last = (cut.width - 1) * 4
    sheet.set(image.data.subarray(from, from + cut.width * 4), to)
    sheet.set(image.data.subarray(from, from + 4), to - 4)
    sheet.set(image.data.subarray(from + last, from + last + 4), to + last + 4)
  }
}

function sorted<T>(record: Record<string, T>): Record<string, T> {
  return Object.fromEntries(Object.entries(record).sort(([a], [b]) => (a < b ? -1 : 1)))
}
