import { Box, type Rect, Text } from '#stage'
import { $_color } from '../../state/theme.ts'
import { type Place, placeStill, type Room, spaced } from './placing.ts'
import type { QuestionText } from './questionText.ts'
import { shellLines } from './shellLines.ts'

const fontSize = 100
const exponentSize = (fontSize * 2) / 3
const indexSize = 45
const lineWidth = 5

/** A sum as it is written: its text, what belongs round it, and the line under a column. */
export class WrittenSum extends Box {
  readonly line = this.addChild(new Text())
  /** What it covers at full size, from its own origin. */
  ink: Rect = { x: 0, y: 0, width: 0, height: 0 }
  /** It has a power or a root, which only this page can draw. */
  hasMark = false
  /** The shell draws the lines in place of this node. */
  isAtShell = false

  constructor() {
    super()
    const { digitColor, digitBlod, digitFont } = $_color
    Object.assign(this.line, { fontSize, leading: 20, color: digitColor, bold: digitBlod, font: digitFont })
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
    this.line.text = text
    const { width, height } = this.line
    const { drawLineColor } = $_color
    if (sign) this.add(sign, fontSize, -80, height - 110)
    if (mark) {
      const numberWidth = this.widthOf(mark.number)
      // The first number of a column stands at its right.
      const left = isColumn ? width - numberWidth : 0
      if (mark.kind === 'power') this.add(mark.index, exponentSize, left + numberWidth, -exponentSize / 2)
      else this.addRoot(mark.index, left, numberWidth)
    }
    const ends = [
      { x: -100, y: height },
      { x: width + 50, y: height },
    ]
    if (isColumn) this.draw.lines(ends, drawLineColor, lineWidth)
    this.hasMark = mark !== undefined
    this.ink = this.bounds()
  }

  place({ x, y, scale }: Place): void {
    Object.assign(this, { x, y, scaleX: scale, scaleY: scale })
  }

  /** In the middle of the room. A long row is broken at its signs. */
  standStill(room: Room): void {
    const { line, ink, hasMark } = this
    if (hasMark || line.text.includes('\n') || ink.width <= room.width) {
      this.place(placeStill(ink, room))
      return
    }
    Object.assign(line, { text: spaced(line.text), align: 'left', wordWrap: true, width: room.width })
    const { textWidth: width, textHeight: height } = line
    this.place(placeStill({ x: 0, y: 0, width, height }, room))
  }

  clear(): void {
    this.visible = true
    this.takeBack()
    while (this.children.length > 1) this.children[1].destroy()
    this.draw.clear()
    Object.assign(this.line, { text: '', width: Number.NaN, align: 'right', wordWrap: false })
    this.place({ x: 0, y: 0, scale: 1 })
  }

  /** Has the shell scroll the lines over an area of the page, in as many milliseconds. */
  giveToShell(area: Rect, time: number): void {
    this.isAtShell = true
    this.alpha = 0
    shellLines.place(area)
    shellLines.scroll(this.line, { time, scale: this.scaleX, init: true })
  }

  changePaceAtShell(time: number): void {
    shellLines.scroll(this.line, { time, scale: this.scaleX, init: false })
  }

  takeBack(): void {
    if (!this.isAtShell) return
    this.isAtShell = false
    this.alpha = 1
    shellLines.hide()
  }

  private add(text: string, size: number, x: number, y: number): Text {
    const { color, font, bold } = this.line
    return this.addChild(Object.assign(new Text(), { text, fontSize: size, x, y, color, font, bold }))
  }

  private widthOf(number: string): number {
    const sample = this.add(number, fontSize, 0, 0)
    const { width } = sample
    sample.destroy()
    return width
  }

  /** A root sign over a number, with the index in its arm. */
  private addRoot(index: string, left: number, numberWidth: number): void {
    const corners = [-70, 62, -56, 52, -34, 104, -8, -4, numberWidth + 10, -4]
    const points = corners.flatMap((x, i) => (i % 2 === 0 ? { x: left + x, y: corners[i + 1] } : []))
    this.draw.lines(points, $_color.drawLineColor, 8)
    const label = this.add(index, indexSize, 0, 0)
    label.x = left - 36 - label.width
    label.y = 0
  }
}
