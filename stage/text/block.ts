import { type Edges, noEdges, readEdges } from '../edges.ts'
import { type Line, splitLines, wrapLines } from './lines.ts'
import { textWidth } from './measure.ts'
import { fontOf, lineShare, plainStyle, type TextStyle } from './style.ts'

export interface PlacedLine extends Line {
  x: number
  y: number
}

/** A text with its style: how large it is and where its lines stand in a box. Measures anew only after a change. */
export class TextBlock {
  readonly style: TextStyle = { ...plainStyle }
  private words = ''
  private edges: Edges = noEdges
  private natural: readonly Line[] | undefined
  private wrapped: readonly Line[] = []
  private wrappedAt: number | undefined

  get text(): string {
    return this.words
  }

  set text(value: string) {
    this.words = value
    this.remeasure()
  }

  restyle<K extends keyof TextStyle>(key: K, value: TextStyle[K]): void {
    this.style[key] = value
    if (key === 'padding') this.edges = readEdges(this.style.padding)
    this.remeasure()
  }

  remeasure(): void {
    this.natural = undefined
    this.wrappedAt = undefined
  }

  /** The unwrapped text's width with its padding. */
  get width(): number {
    return widest(this.naturalLines) + this.edges.left + this.edges.right
  }

  /** The height with its padding in a box of the given width. */
  heightAt(width: number): number {
    return this.heightOf(this.linesAt(width)) + this.edges.top + this.edges.bottom
  }

  textWidthAt(width: number): number {
    return widest(this.linesAt(width))
  }

  textHeightAt(width: number): number {
    return this.heightOf(this.linesAt(width))
  }

  /** Each line with its left end and its upper edge. */
  arrange(width: number, height: number): PlacedLine[] {
    const { edges, style } = this
    const lines = this.linesAt(width)
    const roomX = width - edges.left - edges.right
    const roomY = height - edges.top - edges.bottom
    const top = edges.top + (roomY - this.heightOf(lines)) * shares[style.valign]
    return lines.map((line, i) => ({
      ...line,
      x: edges.left + (roomX - line.width) * shares[style.align],
      y: top + i * this.lineStep,
    }))
  }

  private get lineStep(): number {
    return this.style.fontSize * lineShare + this.style.leading
  }

  private get naturalLines(): readonly Line[] {
    this.natural ??= splitLines(this.words, this.measure())
    return this.natural
  }

  private linesAt(width: number): readonly Line[] {
    if (!this.style.wordWrap) return this.naturalLines
    const room = width - this.edges.left - this.edges.right
    if (this.wrappedAt !== room) this.wrapped = wrapLines(this.naturalLines, room, this.measure())
    this.wrappedAt = room
    return this.wrapped
  }

  private heightOf(lines: readonly Line[]): number {
    return this.words === '' ? 0 : lines.length * this.lineStep - this.style.leading
  }

  private measure(): (text: string) => number {
    const font = fontOf(this.style)
    return text => textWidth(text, font)
  }
}

/** How much of the free room lies before the text. */
const shares = { left: 0, center: 0.5, right: 1, top: 0, middle: 0.5, bottom: 1 }

function widest(lines: readonly Line[]): number {
  return lines.reduce((width, line) => Math.max(width, line.width), 0)
}
