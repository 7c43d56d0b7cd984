import { widthIn } from '#shared/text/measure'
import { Label } from '#stage'
import type { ExamQuestion } from '../../model/contract.ts'
import { radicalWidth, rootSign } from '../frame/rootSign.ts'

interface Look {
  /** A sample of the small figures. */
  smallSqrt: Label
  drawLineColor: string
}

/** Puts the exponent or the root sign of a question at the label's number; gives the width of either. */
export function addExt(
  label: Label,
  { t = '', ext = '' }: ExamQuestion,
  radicand: string,
  { smallSqrt: { font, bold, color }, drawLineColor }: Look,
): { power?: number; root?: number } {
  const small = (share: number) =>
    new Label().set({ text: String(ext), fontSize: label.fontSize * share, font, bold, color })
  if (t.startsWith('pf_')) {
    const exponent = label.addChild(small(2 / 3))
    exponent.set({ name: 'ext', x: label.width, y: -exponent.height / 2 })
    return { power: exponent.width }
  }
  if (!t.startsWith('kf_')) return {}
  const { height } = label
  const [width, numberWidth] = [radicalWidth(height), widthIn(label, radicand)]
  const root = rootSign(numberWidth, height, small(1 / 2).set({ x: 60, y: -40 }), {
    y: 5,
    thickness: 0.07,
    color: drawLineColor,
  })
  label.addChild(root.set({ x: label.width - numberWidth - width, y: -30 }))
  return { root: width }
}
