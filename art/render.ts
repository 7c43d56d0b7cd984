import sharp, { type PngOptions } from 'sharp'
import { drawing } from './draw/svg.ts'
import type { Picture } from './picture.ts'

const full: PngOptions = { compressionLevel: 9 }
const few: PngOptions = { palette: true, effort: 10, dither: 0.5 }

/** Figures and whole grounds do with 256 colours; plates have gradients, in which bands might show. */
type Kind = 'figures' | 'ground' | 'plates'

/** A picture's file in the format that its name tells. */
export async function render(picture: Picture): Promise<Uint8Array> {
  const text = source(picture)
  if (picture.path.endsWith('.svg')) return Buffer.from(text)
  if (!picture.path.endsWith('.jpg')) {
    return png(await pixels(picture), picture.width * picture.height > 1_000_000 ? 'ground' : 'plates')
  }
  return sharp(Buffer.from(text)).flatten().jpeg({ quality: 68, mozjpeg: true }).toBuffer()
}

/** With 256 colours, at a third of the size, wherever nobody can see it. */
export async function png(picture: Pixels, kind: Kind): Promise<Uint8Array> {
  const { data, width, height } = picture
  const written = (options: PngOptions) =>
    sharp(data, { raw: { width, height, channels: 4 } })
      .png(options)
      .toBuffer()
  const small = await written({ ...few, quality: kind === 'figures' ? 90 : 100 })
  const whole = await written(full)
  if (small.length >= whole.length) return whole
  if (kind !== 'plates') return small
  return showsBands(picture, await sharp(small).ensureAlpha().raw().toBuffer()) ? whole : small
}

/** By so many of 255 steps, on average, smooth parts of a picture may differ before anybody sees bands in them. */
const unseen = 1.2

/** Whether the copy differs visibly where the picture is smooth; elsewhere its own details hide more than that. */
function showsBands({ data, width }: Pixels, copy: Uint8Array): boolean {
  /** The largest among red, green, blue and opacity. */
  const distance = (a: number, other: Uint8Array, b: number): number => {
    const [opacity, otherOpacity] = [data[a + 3], other[b + 3]]
    let largest = Math.abs(opacity - otherOpacity)
    for (let i = 0; i < 3; i++) {
      const difference = (data[a + i] * opacity) / 255 - (other[b + i] * otherOpacity) / 255
      largest = Math.max(largest, Math.abs(difference))
    }
    return largest
  }
  let [sum, visible] = [0, 0]
  for (let at = 0; at < data.length; at += 4) {
    if (data[at + 3] === 0) continue
    visible++
    const error = distance(at, copy, at)
    if (error === 0) continue
    const neighbours = [at - 4, at + 4, at - width * 4, at + width * 4]
    const isSmooth = neighbours.every(
      next => next < 0 || next >= data.length || distance(at, data, next) <= 2,
    )
    if (isSmooth) sum += error ** 2
  }
  return Math.sqrt(sum / Math.max(1, visible)) > unseen
}

export const source = ({ width, height, body }: Picture): string => drawing(width, height, body)

export interface Pixels {
  data: Uint8Array
  width: number
  height: number
}

export async function pixels(picture: Picture): Promise<Pixels> {
  const { data, info } = await sharp(Buffer.from(source(picture)))
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true })
  return { data, width: info.width, height: info.height }
}
