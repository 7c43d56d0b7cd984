import { log } from '#common/log'
import { pool, Sprite, Text } from '#stage'
import { AbacusBead } from './AbacusBead.ts'
import { allLines, boardValue, decimalsOf, digitAfterTap, digitOf, linesOf, markedRods } from './rods.ts'

/** A picture draws only the beads that count, a board all of them, as outlines until they are set. */
export const AbacusStyle = { Bead: 0, Empty: 1 } as const

type Measure = 'beadWidth' | 'beadHeight' | 'beadSpace' | 'columnSpace' | 'lineWidth' | 'lineSpace'

/** A measure that a style has goes before the widget's own. */
export interface BeadStyle extends Partial<Record<Measure, number>> {
  id: number
  skin: string
  drewSkin?: string
}

export type BeadSkins = Pick<BeadStyle, 'skin' | 'drewSkin'>

const spaces = { spaceLeft: 100, spaceRight: 50 }

/**
 * What the abacus of both pages is: a number in beads, or a board on which the student sets them. Each page gives it
 * its look. Widgets come from the pool "abacus" and go back there after `clear`.
 */
export abstract class BeadFrame extends Sprite {
  /** The beads of each rod, from the left. */
  beads: AbacusBead[][] = []
  columns: Sprite[] = []
  /** The size that the views measure their margins by; the beads have that of the style. */
  beadWidth = 65
  beadHeight = 65
  lineWidth = 6
  /** Between the beam and the beads on both its sides. */
  lineSpace = 13
  columnSpace = 10
  beadSpace = 0
  contentWidth = 0
  contentHeight = 0
  /** How far the beam reaches beyond the rods. */
  spaceLeft = spaces.spaceLeft
  spaceRight = spaces.spaceRight
  /** What a view keeps free on the left for a minus sign. */
  readonly spaceLeftIncludeOperator = 180
  /** The right edge of each rod. */
  beadXPoints: number[] = []
  /** Whether taps set beads. */
  isDrawEnabled = false
  operator: Text | undefined
  /** Decimals of the number, or of each question of a board; the first entry tells where the units are. */
  decimalLen: number[] = []
  /** The questions that a board was made for. */
  drawBeadQ: string[] = []
  readonly styles: readonly BeadStyle[]
  useAbacusStyle: BeadStyle

  constructor(picture: BeadSkins, board: BeadSkins) {
    super()
    this.styles = [
      { id: AbacusStyle.Bead, beadWidth: 196, beadHeight: 105, ...picture },
      { id: AbacusStyle.Empty, beadWidth: 193, beadHeight: 103, ...board },
    ]
    this.useAbacusStyle = this.styles[0]
    this.useStyle(AbacusStyle.Bead)
  }

  /** Of the beam and the sign. */
  abstract readonly lineColor: string
  /** Draws the beam and what goes with it. */
  abstract drawLine(): void
  /** The skins of a bead in the present style; the unit bead is the first lower one on the rod of the units. */
  protected abstract skinsOf(isUnit: boolean): BeadSkins
  /** A tap has made the board show this number. */
  protected abstract onBoardChange(value: string): void

  readonly getBeadWidth = (): number => this.measure('beadWidth')
  readonly getBeadHeight = (): number => this.measure('beadHeight')
  readonly getBeadSpace = (): number => this.measure('beadSpace')
  readonly getColumnSpace = (): number => this.measure('columnSpace')
  readonly getLineWidth = (): number => this.measure('lineWidth')
  readonly getLineSpace = (): number => this.measure('lineSpace')

  findBeadsByColumn(power: number): AbacusBead[] {
    return this.beads.at(-1 - power) ?? []
  }

  useStyle(id: number): boolean {
    const style = this.styles.find(each => each.id === id)
    if (!style) return false
    this.useAbacusStyle = style
    this.contentHeight = this.beadY(4) + this.getBeadHeight()
    return true
  }

  setScale(sx: number, sy = sx): void {
    if (this.destroyed) return
    this.scaleX = sx
    this.scaleY = sy
    this.contentWidth *= sx
    this.contentHeight *= sy
    this.spaceLeft *= sx
    this.spaceRight *= sx
    this.beadXPoints = this.beadXPoints.map(x => x * sx)
  }

  showOperator(text: string): void {
    const sign = this.operator ?? this.addChild(pool.take('operatorText', () => new Text()))
    this.operator = sign
    sign.text = text
    sign.fontSize = 150
    sign.color = this.lineColor
    sign.x = 20 - this.spaceLeftIncludeOperator
    sign.y = (5 * this.beadHeight + this.lineWidth + 2 * this.lineSpace) / 2
    sign.visible = true
  }

  onBeadClick(bead: AbacusBead): void {
    if (!this.isDrawEnabled) {
      log.debug('[Abacus onBeadClick] this is no board')
      return
    }
    const rod = this.findBeadsByColumn(bead.columnIndex)
    const set = linesOf(String(digitAfterTap(shownBy(rod), bead.lineIndex)))
    for (const each of rod) if (set.includes(each.lineIndex) !== each.isDrew) each.drewToggle()
    this.onBoardChange(boardValue(this.digits, this.decimals))
  }

  createColumn(): Sprite {
    const column = pool.take('sprite', () => new Sprite())
    column.visible = true
    return column
  }

  createBead(weight: number, columnIndex: number, lineIndex: number): AbacusBead {
    const bead = pool.take('abacusBead', () => new AbacusBead())
    const { skin, drewSkin } = this.skinsOf(lineIndex === 1 && columnIndex === this.decimals)
    const size = { width: this.getBeadWidth(), height: this.getBeadHeight() }
    bead.init({ ...size, skin, drewSkin, weight, columnIndex, lineIndex })
    bead.visible = true
    return bead
  }

  columnsRecover(): void {
    for (const bead of this.beads.flat()) {
      bead.visible = bead.isDrew = false
      pool.give('abacusBead', bead.removeSelf().offAll())
    }
    for (const column of this.columns) {
      column.visible = false
      pool.give('sprite', column.removeSelf())
    }
    this.beads = []
    this.columns = []
  }

  /** To be called before the widget goes back to its pool. */
  clear(): void {
    this.scaleX = this.scaleY = 1
    this.set<BeadFrame>(spaces)
    this.empty()
    this.draw.clear()
    this.isDrawEnabled = false
    this.useStyle(AbacusStyle.Bead)
    this.drawBeadQ = []
    this.decimalLen = []
  }

  /** What each rod of a board shows, from the left. */
  protected get digits(): number[] {
    return this.beads.map(shownBy)
  }

  protected get beamY(): number {
    return this.getBeadHeight() + this.getLineSpace()
  }

  /** The middle of a rod, counted from the right. */
  protected rodX(power: number): number {
    return (this.columns.length - 1 - power) * this.pitch + this.getBeadWidth() / 2
  }

  protected drawPicture(valueText: string, showMinus: boolean): void {
    this.decimalLen = [decimalsOf(valueText)]
    this.build([...valueText.replace(/^-/, '').replace('.', '')].map(linesOf))
    if (showMinus) this.showOperator('-')
  }

  protected drawBoard(columns: number, questions: readonly string[]): void {
    this.drawBeadQ = [...questions]
    this.decimalLen = questions.map(decimalsOf)
    this.isDrawEnabled = true
    this.useStyle(AbacusStyle.Empty)
    this.build(Array.from({ length: columns }, () => allLines))
    for (const bead of this.beads.flat()) bead.on('click', this, this.onBeadClick, [bead])
  }

  protected drawBeam(thickness: number): void {
    const right = this.rodX(0) + this.getBeadWidth() / 2 + this.spaceRight
    const ends = [-this.spaceLeft, right].map(x => ({ x, y: this.beamY }))
    this.draw.lines(ends, this.lineColor, thickness)
  }

  protected drawDots(outline: string): void {
    for (const power of markedRods(this.columns.length, this.decimals)) {
      this.draw.circle(this.rodX(power), this.beamY, 10, '#ff0000', outline)
    }
  }

  private get decimals(): number {
    return this.decimalLen[0] ?? 0
  }

  private get pitch(): number {
    return this.getBeadWidth() + this.getColumnSpace()
  }

  private measure(name: Measure): number {
    return this.useAbacusStyle[name] || this[name]
  }

  private beadY(line: number): number {
    if (line === 0) return 0
    const first = this.beamY + this.getLineWidth() + this.getLineSpace()
    return first + (line - 1) * (this.getBeadHeight() + this.getBeadSpace())
  }

  private empty(): void {
    this.columnsRecover()
    if (this.operator) pool.give('operatorText', this.operator.removeSelf())
    this.operator = undefined
  }

  /** Makes a rod for each list of bead lines, from the left. */
  private build(rods: readonly (readonly number[])[]): void {
    this.empty()
    for (const [k, lines] of rods.entries()) {
      const power = rods.length - 1 - k
      const column = this.addChild(this.createColumn())
      column.x = k * this.pitch
      const beads = lines.map(line => this.createBead((line === 0 ? 5 : 1) * 10 ** power, power, line))
      for (const bead of beads) column.addChild(bead).y = this.beadY(bead.lineIndex)
      this.columns.push(column)
      this.beads.push(beads)
    }
    this.beadXPoints = this.columns.map(({ x }) => x + this.getBeadWidth())
    this.contentWidth = this.beadXPoints.at(-1) ?? 0
    this.useStyle(this.useAbacusStyle.id)
    this.draw.clear()
    this.drawLine()
  }
}

const shownBy = (rod: readonly AbacusBead[]): number =>
  digitOf(rod.filter(({ isDrew }) => isDrew).map(({ lineIndex }) => lineIndex))
