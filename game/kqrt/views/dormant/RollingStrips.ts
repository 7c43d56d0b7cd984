import { randomArray } from '#common/numbers'
import { anyDigit } from '#shared/flash/flicker'
import { Box, Image, Label, timers, tweens } from '#stage'
import { boardColor } from '../../ui/questionNodes.ts'

const cellCount = 10
const margin = 125
/** 3.48 units in each of 60 frames a second, in units a millisecond. */
const pace = (3.48 * 60) / 1000
const colors = { filler: '#4AFF4A', plus: '#4DFFFF', minus: '#FF43FF' }

export interface Strip {
  /** The cells that hold its item. */
  cells: Label[]
  color: string
}

/** Rolls strips of digits past a window; each halts there while the digits of its item light up. */
export class RollingStrips extends Box {
  private readonly side: number
  private readonly windowY: number
  private readonly reel = this.addChild(new Box())

  constructor(
    private readonly view: { readonly width: number; readonly height: number; readonly time: number },
    private readonly onHalt: () => void,
    private readonly done: () => void,
  ) {
    super()
    const { width, height } = view
    this.side = (width - 2 * margin) / cellCount
    const opening = { x: margin, width: width - 2 * margin, height: this.side - 10 }
    this.windowY = (height - opening.height) / 2
    for (const y of [this.windowY - height, this.windowY + opening.height])
      this.addChild(new Box()).set({ y, width, height, bgColor: boardColor })
    this.addChild(new Image()).set({ skin: 'img/roll_1.png', ...opening, y: this.windowY })
  }

  /** One strip for each item, one below the other. A longer item gets more and narrower cells. */
  stack(items: readonly string[]): Strip[] {
    const { side } = this
    return items.map((item, row) => {
      const digits = item.replace('-', '')
      const count = Math.max(cellCount, digits.length)
      const width = (side * cellCount) / count
      const look = { width, height: side, fontSize: 120, color: colors.filler, y: row * side }
      const all = Array.from({ length: count }, (_, k) =>
        new Label().set({ ...look, x: k * width, align: 'center', valign: 'middle', text: anyDigit() }),
      )
      for (const cell of all) this.reel.addChild(cell)
      randomArray(all)
      const cells = all.slice(0, digits.length).sort((a, b) => a.x - b.x)
      for (const [k, cell] of cells.entries()) cell.text = digits[k]
      return { cells, color: item.includes('-') ? colors.minus : colors.plus }
    })
  }

  start(strips: Strip[]): void {
    this.reel.set({ x: margin, y: this.windowY - 5 + this.side })
    this.roll(strips)
  }

  private roll([strip, ...others]: Strip[]): void {
    const { reel, side, view } = this
    const paint = (color: string) => {
      for (const cell of strip.cells) cell.color = color
    }
    const halt = () => {
      this.onHalt()
      paint(strip.color)
      timers.once(view.time, this, () => {
        paint(colors.filler)
        this.roll(others)
      })
    }
    const end = () => timers.once(view.time, this, this.done)
    tweens.to(reel, { y: reel.y - side }, side / pace, { done: strip ? halt : end })
  }
}
