import { widthIn } from '#shared/text/measure'
import { Box, Label, type Rect, type Sprite, Text } from '#stage'
import { $_color } from '../../state/theme.ts'
import { radicalWidth, rootSign } from '../frame/rootSign.ts'
import { addSpace, type Place, placeLines, placeStill, type Room, rowBox } from './placing.ts'
import type { QuestionText } from './questionText.ts'

type Mark = NonNullable<QuestionText['mark']>

const fontSize = 100
const exponentSize = (fontSize * 2) / 3
const indexSize = 55
const lineWidth = 3

/** A sum as it is written: its text, what belongs round it, and the line under a column. */
export class WrittenSum extends Box {
  readonly questionRenderingText = this.addChild(new Text())
  /** What its text and signs cover at full size, from its own origin. */
  ink: Rect = { x: 0, y: 0, width: 0, height: 0 }
  /** Something stands beside its text: a power, a root or a sign. */
  hasMark = false
  lineColor = $_color.drawLineColor

  constructor(private readonly onHide?: () => void) {
    super()
    const { digitColor, digitBlod, digitFont } = $_color
    const style = { fontSize, leading: 20, color: digitColor, bold: digitBlod, font: digitFont }
    this.questionRenderingText.set(style)
  }

  override get visible(): boolean {
    return super.visible
  }

  override set visible(value: boolean) {
    super.visible = value
    if (!value) this.onHide?.()
  }

  write({ text, isColumn, mark, sign }: QuestionText): void {
    this.clear()
    const node = this.questionRenderingText.set({ text })
    const { width, height, bold } = node
    if (sign)
      node.addChild(this.newLabel(sign, fontSize).set({ name: 'sign', bold, x: -80, y: height - 110 }))
    if (mark) node.addChild(this.markOf(mark, isColumn))
    this.hasMark = Boolean(mark ?? sign)
    this.ink = this.measuredBounds()
    // Within the ink's height, so that nothing of it stays when the sum has scrolled by.
    const y = height - lineWidth / 2
    const ends = [
      { x: -100, y },
      { x: width + 50, y },
    ]
    if (isColumn) this.draw.lines(ends, this.lineColor, lineWidth)
  }

  place({ x, y, scale }: Place): void {
    this.set({ x, y, scaleX: scale, scaleY: scale })
  }

  /** In the middle of the room. A long row is broken at its signs. */
  standStill(room: Room, isRow: boolean): void {
    const { questionRenderingText: text, ink, hasMark } = this
    const { width } = rowBox(room)
    if (!isRow || hasMark || ink.width <= width) {
      this.place(placeStill(ink, room))
      return
    }
    text.set({ text: addSpace(text.text), align: 'left', wordWrap: true, width })
    this.place(placeLines(text.textWidth, text.textHeight, room))
  }

  clear(): void {
    this.visible = true
    this.questionRenderingText.destroyChildren()
    this.draw.clear()
    const blank = { text: '', width: Number.NaN, align: 'right', wordWrap: false }
    this.questionRenderingText.set(blank)
    this.place({ x: 0, y: 0, scale: 1 })
  }

  private newLabel(text: string, size: number): Label {
    const { color, font } = this.questionRenderingText
    return new Label().set({ text, fontSize: size, color, font, bold: true })
  }

  /** At the first number, which in a column stands at the right. */
  private markOf({ kind, index, number }: Mark, isColumn: boolean): Sprite {
    const { questionRenderingText: text } = this
    const numberWidth = widthIn(text, number)
    const left = isColumn ? text.width - numberWidth : 0
    if (kind === 'power') {
      const exponent = this.newLabel(index, exponentSize)
      return exponent.set({ name: 'ext', x: left + numberWidth, y: -exponent.height / 2 })
    }
    const sample = this.newLabel(number, fontSize)
    const { height } = sample
    sample.destroy()
    const width = radicalWidth(height)
    // In the sign's arm, however many digits it has.
    const small = this.newLabel(index, indexSize)
    small.set({ x: width / 2 - small.width, y: -20 })
    return rootSign(numberWidth, height, small, { y: 3, thickness: 0.09, color: this.lineColor }).set({
      x: left - width,
      y: -10,
    })
  }
}
