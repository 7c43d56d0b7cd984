import { anyDigit } from '#shared/flash/flicker'
import { Sprite } from '#stage'
import { DigitGrid } from './DigitGrid.ts'
import { cellsFor } from './paths.ts'

const grid = { width: 145, height: 152, fontSize: 125, top: 70, period: 100 }
const mostChanges = 46
/** How far the frame lies above its cells. */
const lift = 40

/** Hides a number among changing digits: it alone stands still, yellow in a green frame. */
export class ObstacleView extends DigitGrid {
  static instance: ObstacleView | undefined
  readonly line = this.addChild(new Sprite()).set({ visible: false })

  static show(parent?: Sprite): void {
    ObstacleView.instance = DigitGrid.inside(parent, ObstacleView, { name: 'ObstacleView', y: 70 })
    ObstacleView.instance.run()
  }

  /** Its number stays for the next time. */
  static hide(): void {
    ObstacleView.instance?.pause()
  }

  /** Tells whether the grid could take it. */
  static showNumber(text: string): boolean {
    return ObstacleView.instance?.showNumber0(text) ?? false
  }

  constructor(width?: number, height?: number) {
    super(grid, width, height)
    // Drawn anew for each number, apart from the digits.
    this.line.display.isRenderGroup = true
    for (const cell of this.narray) cell.set({ color: '#fff', padding: '-23,0,23,0' })
  }

  onTimerLoop(): void {
    for (const cell of this.dueCells(mostChanges)) cell.text = anyDigit()
  }

  showNumber0(text: string): boolean {
    const digits = text.replaceAll(',', '')
    const cells = cellsFor(digits, this.xlen, this.ylen).map(({ x, y }) => this.nlabels[y][x])
    const [first, last = first] = [cells[0], cells.at(-1)]
    if (!first) return false
    for (const cell of this.narray) if (cell.fixed) cell.set({ color: '#fff', fixed: false })
    for (const [k, cell] of cells.entries()) cell.set({ text: digits[k], color: '#fff000', fixed: true })
    const [width, height] = [last.x + last.width - first.x, last.y + last.height - first.y]
    this.line.draw.clear().rect(first.x, first.y - lift, width, height, undefined, '#2CFF00', 3)
    this.line.visible = true
    return true
  }
}
