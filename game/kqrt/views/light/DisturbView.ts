import { anyColor, flicker } from '#shared/flash/flicker'
import type { Sprite } from '#stage'
import { DigitGrid } from './DigitGrid.ts'

const grid = { width: 105, height: 120, fontSize: 95, top: 60, period: 50 }

/** A wall of coloured digits that flicker, change their size and fade. No mode of this page shows it. */
export class DisturbView extends DigitGrid {
  static instance: DisturbView | undefined
  readonly colors = '#DC143C #EE1289 #EE00EE #9A32CD #FFFF00 #E066FF #B8860B #8B4726 #FFFFFF #6A5ACD'.split(
    ' ',
  )
  private readonly look = { colors: this.colors, smallest: 50 }

  static show(parent?: Sprite): void {
    DisturbView.instance = DigitGrid.inside(parent, DisturbView, { name: 'DisturbView', y: 40 })
    DisturbView.instance.run()
  }

  static hide(): void {
    DisturbView.instance?.pause()
  }

  constructor(width?: number, height?: number) {
    super(grid, width, height)
    for (const cell of this.narray) {
      // It grows and shrinks about its middle.
      const middle = { x: cell.x + grid.width / 2, y: cell.y + grid.height / 2, anchorX: 0.5, anchorY: 0.5 }
      cell.set({ ...middle, color: anyColor(this.look), alpha: 0.8 })
    }
  }

  onTimerLoop(): void {
    for (const cell of this.dueCells()) flicker(cell, this.look)
  }
}
