import { widthIn } from '#shared/text/measure'
import { ColorFilter, Image, Label, Sprite } from '#stage'
import type { ExamQuestion } from '../../model/contract.ts'
import { $_color, isLightTheme } from '../../state/theme.ts'

/** The picture of the root sign is white, and two thirds as wide as high. */
const black = new ColorFilter([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0])
const radicalShape = 2 / 3

/** Puts the exponent or the root sign of a question at the label's number, in the look of a sample; gives the sign's width. */
export function addExt(
  label: Label,
  { t = '', ext = '' }: ExamQuestion,
  radicand: string,
  { font, bold, color }: Label,
): number {
  const small = (share: number) =>
    new Label().set({ text: String(ext), fontSize: label.fontSize * share, font, bold, color })
  if (t.startsWith('pf_')) {
    const exponent = label.addChild(small(2 / 3))
    exponent.set({ name: 'ext', x: label.width, y: -exponent.height / 2 })
  }
  if (!t.startsWith('kf_')) return 0
  const { height } = label
  const [width, numberWidth] = [height * radicalShape, widthIn(label, radicand)]
  const root = label.addChild(new Sprite().set({ name: 'ext', x: label.width - numberWidth - width, y: -30 }))
  const filters = isLightTheme() ? [black] : []
  root.addChild(new Image().set({ name: 'radical', skin: 'img/radical2.png', width, height, filters }))
  root.addChild(small(1 / 2).set({ name: 'smallSqrt', x: 60, y: -40 }))
  const bar = [width - 3, width + numberWidth + 10].map(x => ({ x, y: 5 }))
  root.draw.lines(bar, $_color.drawLineColor, 0.07 * height)
  return width
}
