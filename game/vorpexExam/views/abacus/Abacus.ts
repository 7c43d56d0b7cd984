import { pool, Sprite, Text } from '#stage'
import { game } from '../../Game.ts'
import { $_RANK, hasOwnLook } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'
import { AbacusBead } from './AbacusBead.ts'
import { allLines, boardValue, decimalsOf, digitAfterTap, digitOf, linesOf, markedRods } from './rods.ts'

/** A picture draws only the beads that count, a board all of them, as outlines until they are set. */
const AbacusStyle = {
  Bead: { beadWidth: 196, beadHeight: 105 },
  Empty: { beadWidth: 193, beadHeight: 103 },
}

const lineWidth = 6
/** Between the beam and the beads on both its sides. */
const lineSpace = 13
const columnSpace = 10
const spaces = { spaceLeft: 100, spaceRight: 50 }

const skinOf = (color: string) => `img/bead_${color}.png`

/**
 * A number in beads, or a board on which the student sets them. Widgets come from the pool "abacus" and go back
 * there after `clear`.
 */
export class Abacus extends Sprite {
  /** The text that the picture was made from, or what the beads of the board say, exact at any length. */
  val = ''
  /** The beads of each rod, from the left. */
  beads: AbacusBead[][] = []
  contentWidth = 0
  contentHeight = 0
  /** How far the beam reaches beyond the rods. */
  spaceLeft = spaces.spaceLeft
  spaceRight = spaces.spaceRight
  /** What a view keeps free on the left for a minus sign. */
  readonly spaceLeftIncludeOperator = 180
  /** The height that the views measure their margins by. */
  readonly beadHeight = 65
  /** The right edge of each rod. */
  beadXPoints: number[] = []
  /** Whether taps set beads. */
  isDrawEnabled = false

  private useAbacusStyle = AbacusStyle.Bead
  private decimalLen = 0
  private unitSkin = skinOf('red')
  private beadSkin = skinOf('white')
  private columns: Sprite[] = []
  private operator: Text | undefined

  /** Draws a number. The colours are those of the units' first bead and of the others, joined by "-". */
  init(valueText: string, showMinus = false, beadColor = ''): void {
    this.setColors(beadColor)
    this.val = valueText
    this.decimalLen = decimalsOf(valueText)
    this.build([...valueText.replace(/^-/, '').replace('.', '')].map(linesOf))
    if (showMinus) this.showOperator('-')
  }

  /** Becomes an empty board; the first question text tells how many decimals its rods have. */
  drawingBoard(columns: number, questions: readonly string[] = [], beadColor = ''): void {
    this.setColors(beadColor)
    this.useAbacusStyle = AbacusStyle.Empty
    this.isDrawEnabled = true
    this.val = '0'
    this.decimalLen = decimalsOf(questions[0])
    this.build(Array.from({ length: columns }, () => allLines))
    for (const bead of this.beads.flat()) bead.on('click', this, this.onBeadClick, [bead])
  }

  findBeadsByColumn(power: number): AbacusBead[] {
    return this.beads.at(-1 - power) ?? []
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

  /** To be called before the widget goes back to its pool; the colours stay. */
  clear(): void {
    this.scaleX = this.scaleY = 1
    Object.assign(this, spaces)
    this.columnsRecover()
    this.draw.clear()
    this.isDrawEnabled = false
    this.useAbacusStyle = AbacusStyle.Bead
  }

  private setColors(beadColor: string): void {
    const [unit, others] = beadColor.split('-')
    if (others === undefined) return
    this.unitSkin = skinOf(unit)
    this.beadSkin = skinOf(others)
  }

  /** Makes a rod for each list of bead lines, from the left. */
  private build(rods: readonly (readonly number[])[]): void {
    this.columnsRecover()
    const { beadWidth, beadHeight } = this.useAbacusStyle
    const pitch = beadWidth + columnSpace
    for (const [k, lines] of rods.entries()) {
      const column = this.addChild(pool.take('sprite', () => new Sprite()))
      column.x = k * pitch
      column.visible = true
      this.columns.push(column)
      this.beads.push(lines.map(line => column.addChild(this.createBead(rods.length - 1 - k, line))))
    }
    this.beadXPoints = rods.map((_, k) => k * pitch + beadWidth)
    this.contentWidth = this.beadXPoints.at(-1) ?? 0
    this.contentHeight = 5 * beadHeight + lineWidth + 2 * lineSpace
    this.drawLine()
  }

  private createBead(columnIndex: number, lineIndex: number): AbacusBead {
    const { beadWidth: width, beadHeight: height } = this.useAbacusStyle
    const isUnit = lineIndex === 1 && columnIndex === this.decimalLen
    const bead = pool.take('abacusBead', () => new AbacusBead())
    const place = { width, height, columnIndex, lineIndex }
    if (this.isDrawEnabled) {
      const drewSkin = isUnit ? skinOf('red') : this.beadSkin
      bead.init({ ...place, skin: 'img/bead-empty2.png', drewSkin })
    } else {
      const others = hasOwnLook($_RANK.matchId) ? skinOf('red') : this.beadSkin
      bead.init({ ...place, skin: isUnit ? this.unitSkin : others })
    }
    bead.y = lineIndex === 0 ? 0 : lineWidth + 2 * lineSpace + lineIndex * height
    return bead
  }

  private drawLine(): void {
    const { contentWidth, spaceLeft, spaceRight, decimalLen } = this
    const { beadWidth, beadHeight } = this.useAbacusStyle
    const y = beadHeight + lineSpace
    const ends = [
      { x: -spaceLeft, y },
      { x: contentWidth + spaceRight, y },
    ]
    this.draw.clear().lines(ends, $_color.drawLineColor, lineWidth)
    if (hasOwnLook($_RANK.matchId)) return
    for (const power of markedRods(this.columns.length, decimalLen)) {
      const x = contentWidth - power * (beadWidth + columnSpace) - beadWidth / 2
      this.draw.circle(x, y, 10, '#ff0000', '#ff0000')
    }
  }

  private showOperator(text: string): void {
    this.operator = this.addChild(pool.take('operatorText', () => new Text()))
    const x = 20 - this.spaceLeftIncludeOperator
    const y = (5 * this.beadHeight + lineWidth + 2 * lineSpace) / 2
    this.operator.set({ text, fontSize: 150, color: $_color.drawLineColor, x, y })
  }

  private onBeadClick(bead: AbacusBead): void {
    if (!this.isDrawEnabled) return
    game.clickAudioPlay()
    const rod = this.findBeadsByColumn(bead.columnIndex)
    const set = linesOf(String(digitAfterTap(shownBy(rod), bead.lineIndex)))
    for (const each of rod) {
      if (set.includes(each.lineIndex)) each.drew()
      else each.drewCancel()
    }
    this.val = boardValue(this.beads.map(shownBy), this.decimalLen)
  }

  private columnsRecover(): void {
    for (const bead of this.beads.flat()) pool.give('abacusBead', bead.removeSelf().offAll())
    for (const column of this.columns) pool.give('sprite', column.removeSelf())
    if (this.operator) pool.give('operatorText', this.operator.removeSelf())
    this.beads = []
    this.columns = []
    this.operator = undefined
  }
}

const shownBy = (rod: readonly AbacusBead[]): number =>
  digitOf(rod.filter(({ isDrew }) => isDrew).map(({ lineIndex }) => lineIndex))
