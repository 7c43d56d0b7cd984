/*
 * Packs two drawings, one solid red and one mostly clear with a blue box inside, then reads the
 * description and the sheets back. Each frame's `slice(3)` leaves out the sheet's index and the
 * position, which the packer is free to choose.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { pack } from './atlas.ts'
import { rect } from './draw/svg.ts'
import { picture } from './picture.ts'

test('an atlas gives back each picture, its margins cut and its edge repeated', async () => {
  const full = picture('img/full.png', 40, 20, rect(0, 0, 40, 20, 0, '#ff0000'))
  const figure = { ...picture('img/figure.png', 50, 60, rect(10, 20, 30, 15, 0, '#0000ff')), trim: true }
  const files = await pack('img', [full, figure])
  const { sheets, frames } = JSON.parse(Buffer.from(files.get('img.atlas') ?? '').toString())
  expect(frames['img/full.png'].slice(3)).toEqual([40, 20, 0, 0, 40, 20])
  expect(frames['img/figure.png'].slice(3)).toEqual([30, 15, 10, 20, 50, 60])

  // Takes three samples: the pixel diagonally before the frame, its first pixel, and the one
  // diagonally past its end. The outer two lie in the repeated edge.
  const corners = async ([index, x, y, w, h]: number[]): Promise<number[][]> => {
    const sheet = sharp(files.get(sheets[index])).ensureAlpha().raw()
    const { data, info } = await sheet.toBuffer({ resolveWithObject: true })
    const colour = (left: number, top: number) => [
      ...data.subarray((top * info.width + left) * 4).slice(0, 4),
    ]
    return [colour(x - 1, y - 1), colour(x, y), colour(x + w, y + h)]
  }
  expect(await corners(frames['img/full.png'])).toEqual(Array(3).fill([255, 0, 0, 255]))
  expect(await corners(frames['img/figure.png'])).toEqual(Array(3).fill([0, 0, 255, 255]))
})
