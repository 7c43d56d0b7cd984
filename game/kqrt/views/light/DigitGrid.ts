import { randomArray } from '#common/numbers'
import { anyDigit } from '#shared/flash/flicker'
import { Label, type Sprite, stage, timers, View } from '#stage'

export class DigitCell extends Label {
  /** When it took its present look, by the timers' clock. */
  changedAt = Number.NEGATIVE_INFINITY
  /** It holds a digit of the number that is looked for. */
  fixed = false
}

interface Grid {
  /** Of a cell. */
  width: number
  height: number
  fontSize: number
  /** Above the first row. */
  top: number
  /** Milliseconds from tick to tick. */
  period: number
}

/** A cell stays as it is for so long; a little less, since ticks fall on frames. */
const rest = 200 - 17

/** A screen full of digits that keep changing. */
export abstract class DigitGrid extends View {
  readonly xlen: number
  readonly ylen: number
  /** The cells row by row, as one list and as a list of rows. */
  readonly narray: DigitCell[]
  readonly nlabels: DigitCell[][]
  /** The order in which the cells get their turn. */
  readonly ns: number[]
  _paused = true
  readonly randomArray = randomArray

  /** The grid of this name in a parent, made there if need be; without a parent it lies on the stage. */
  protected static inside<Kind extends DigitGrid>(
    parent: Sprite | undefined,
    Kind: new (width?: number, height?: number) => Kind,
    place: { name: string; y: number },
  ): Kind {
    const found = (parent ?? stage).child<Kind>(place.name)
    if (found) return found
    const grid = new Kind(parent?.width, parent?.height)
    const node: Sprite = grid
    node.set(parent ? { ...place, zOrder: 1 } : { name: place.name })
    return (parent ?? stage).addChild(grid)
  }

  constructor(
    private readonly grid: Grid,
    width?: number,
    height?: number,
  ) {
    super()
    this.set(width && height ? { width, height } : { width: stage.width, height: stage.height })
    // What changes around it doesn't have the renderer go through all its digits.
    this.display.isRenderGroup = true
    this.xlen = Math.floor(this.width / grid.width)
    this.ylen = Math.floor((this.height - 80) / grid.height)
    this.nlabels = Array.from({ length: this.ylen }, (_, row) =>
      Array.from({ length: this.xlen }, (_, column) => this.addCell(column, row)),
    )
    this.narray = this.nlabels.flat()
    this.ns = [...this.narray.keys()]
    randomArray(this.ns)
  }

  abstract onTimerLoop(): void

  protected run(): void {
    if (this._paused) timers.loop(this.grid.period, this, this.onTimerLoop)
    this._paused = false
    this.visible = true
  }

  protected pause(): void {
    timers.clearAll(this)
    this._paused = true
    this.visible = false
  }

  /** At most so many of the cells that have rested, in a new order; they count as changed now. */
  protected dueCells(most = this.narray.length): DigitCell[] {
    const now = timers.time
    randomArray(this.ns)
    const due = this.ns
      .map(k => this.narray[k])
      .filter(({ fixed, changedAt }) => !fixed && now - changedAt >= rest)
      .slice(0, most)
    for (const cell of due) cell.changedAt = now
    return due
  }

  private addCell(column: number, row: number): DigitCell {
    const { width, height, fontSize, top } = this.grid
    const x = (this.width - width * this.xlen) / 2 + width * column
    const cell = new DigitCell().set({ x, y: top + height * row, width, height, fontSize, font: 'tvhand' })
    cell.set({ align: 'center', valign: 'middle' }).lettering.expectFigures()
    return this.addChild(cell).set({ text: anyDigit() })
  }
}
