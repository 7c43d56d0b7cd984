import { Box, type Rect, Text } from '#stage'
import { $_color } from '../../state/theme.ts'
import { addSpace, type Place, placeLines, placeStill, type Room, rowBox } from './placing.ts'
import type { QuestionText } from './questionText.ts'
import { htmlHideScroll, htmlInitScrollArea, htmlStartScroll } from './shellLines.ts'

const fontSize = 100
const exponentSize = (fontSize * 2) / 3
const indexSize = 55
const lineWidth = 3

/** A sum as it is written: its text, what belongs round it, and the line under a column. */
export class WrittenSum extends Box {
  readonly questionRenderingText = this.addChild(new Text())
  /** What its text and signs cover at full size, from its own origin. */
  ink: Rect = { x: 0, y: 0, width: 0, height: 0 }
  /** It has a power or a root, which only this page can draw. */
  hasMark = false
  /** The shell draws the lines in place of this node. */
  isAtShell = false

  constructor() {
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
    if (!value) this.takeBack()
  }

  write({ text, isColumn, mark, sign }: QuestionText): void {
    this.clear()
    this.questionRenderingText.text = text
    const { width, height } = this.questionRenderingText
    if (sign) this.add(sign, fontSize, -80, height - 110)
    if (mark) {
      const numberWidth = this.widthOf(mark.number)
      // The first number of a column stands at its right.
      const left = isColumn ? width - numberWidth : 0
      if (mark.kind === 'power') this.addPower(mark.index, left + numberWidth)
      else this.addRoot(mark.index, left, numberWidth)
    }
    this.hasMark = mark !== undefined
    this.ink = this.bounds()
    // Within the ink's height, so that nothing of it stays when the sum has scrolled by.
    const y = height - lineWidth / 2
    const ends = [
      { x: -100, y },
      { x: width + 50, y },
    ]
    if (isColumn) this.draw.lines(ends, $_color.drawLineColor, lineWidth)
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
    this.takeBack()
    while (this.children.length > 1) this.children[1].destroy()
    this.draw.clear()
    const blank = { text: '', width: Number.NaN, align: 'right', wordWrap: false }
    this.questionRenderingText.set(blank)
    this.place({ x: 0, y: 0, scale: 1 })
  }

  /** Has the shell scroll the lines over an area of the page, in as many milliseconds. */
  giveToShell(area: Rect, time: number): void {
    this.isAtShell = true
    this.alpha = 0
    htmlInitScrollArea(area)
    htmlStartScroll(this.questionRenderingText, { time, scale: this.scaleX, init: true })
  }

  changePaceAtShell(time: number): void {
    htmlStartScroll(this.questionRenderingText, { time, scale: this.scaleX, init: false })
  }

  takeBack(): void {
    if (!this.isAtShell) return
    this.isAtShell = false
    this.alpha = 1
    htmlHideScroll()
  }

  private add(text: string, size: number, x: number, y: number): Text {
    const { color, font, bold } = this.questionRenderingText
    return this.addChild(new Text().set({ text, fontSize: size, x, y, color, font, bold }))
  }

  private widthOf(number: string): number {
    const sample = this.add(number, fontSize, 0, 0)
    const { width } = sample
    sample.destroy()
    return width
  }

  private addPower(exponent: string, x: number): void {
    const label = this.add(exponent, exponentSize, x, 0)
    label.bold = true
    label.y = -label.height / 2
  }

  /** A root sign over a number, with the index in its arm. */
  private addRoot(index: string, left: number, numberWidth: number): void {
    const corners = [-70, 62, -56, 52, -34, 104, -8, -4, numberWidth + 10, -4]
    const points = corners.flatMap((x, i) => (i % 2 === 0 ? { x: left + x, y: corners[i + 1] } : []))
    this.draw.lines(points, $_color.drawLineColor, 8)
    const label = this.add(index, indexSize, 0, 0)
    label.bold = true
    label.x = left - 36 - label.width
    label.y = -18
  }
}
