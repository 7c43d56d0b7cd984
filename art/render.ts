import sharp, { type PngOptions } from 'sharp'
import { drawing } from './draw/svg.ts'
import type { Picture } from './picture.ts'

/** Flat colours pack well in full colour, and their gradients stay smooth. */
export const small: PngOptions = { compressionLevel: 9, adaptiveFiltering: true }

/** A picture's file in the format that its name tells. */
export async function render(picture: Picture): Promise<Uint8Array> {
  const text = source(picture)
  if (picture.path.endsWith('.svg')) return Buffer.from(text)
  const image = sharp(Buffer.from(text))
  return picture.path.endsWith('.jpg')
    ? image.flatten().jpeg({ quality: 82, mozjpeg: true }).toBuffer()
    : image.png(small).toBuffer()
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
