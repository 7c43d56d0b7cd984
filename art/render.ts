import sharp, { type PngOptions } from 'sharp'
import { drawing } from './draw/svg.ts'
import type { Picture } from './picture.ts'

/** Full colour keeps the plates' gradients smooth; figures and whole grounds do with 256 colours, at a third of the size. */
export const smooth: PngOptions = { compressionLevel: 9 }
export const few: PngOptions = { palette: true, quality: 100, effort: 8 }

/** A picture's file in the format that its name tells. */
export async function render(picture: Picture): Promise<Uint8Array> {
  const text = source(picture)
  if (picture.path.endsWith('.svg')) return Buffer.from(text)
  const image = sharp(Buffer.from(text))
  return picture.path.endsWith('.jpg')
    ? image.flatten().jpeg({ quality: 82, mozjpeg: true }).toBuffer()
    : image.png(picture.width * picture.height > 1_000_000 ? few : smooth).toBuffer()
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
