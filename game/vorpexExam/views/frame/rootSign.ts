import { ColorFilter, Image, type Label, Sprite } from '#stage'
import { isLightTheme } from '../../state/theme.ts'

/** The picture of the root sign is white, and two thirds as wide as high. */
const black = new ColorFilter([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0])
export const radicalWidth = (height: number): number => (height * 2) / 3

/** The line over the number; its thickness is a share of the sign's height. */
interface Bar {
  y: number
  thickness: number
  color: string
}

/** A root sign with its index, for a number of this size right behind it. */
export function rootSign(
  numberWidth: number,
  height: number,
  index: Label,
  { y, thickness, color }: Bar,
): Sprite {
  const width = radicalWidth(height)
  const root = new Sprite().set({ name: 'ext' })
  const filters = isLightTheme() ? [black] : []
  root.addChild(new Image().set({ name: 'radical', skin: 'img/radical2.png', width, height, filters }))
  root.addChild(index.set({ name: 'smallSqrt' }))
  const ends = [width - 3, width + numberWidth + 10].map(x => ({ x, y }))
  root.draw.lines(ends, color, thickness * height)
  return root
}
