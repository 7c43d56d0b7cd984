import { Label, type Sprite, stage, timers, View } from '#stage'
import { handFont } from '../text/handFont.ts'
import { anyColor, anyDigit, flicker } from './flicker.ts'

const colors = '#DC143C #EE1289 #EE00EE #9A32CD #FFFF00 #E066FF #B8860B #00FF00 #FFFFFF #6A5ACD'.split(' ')
const cellSize = { width: 135, height: 150 }
const fontSize = 110
/** How often the wall is looked at, and how long a digit stays as it is. */
const period = 50
const rest = 200
/** A change of all digits is spread over so many frames: a cheap phone can't do it in one. */
const shares = 3

const flickering = { colors, smallest: 70 }

/** A wall of flickering digits. */
export class DisturbView extends View {
  /** The wall that was shown last. */
  static instance: DisturbView | undefined
  private lastChange = 0
  private isPaused = true

  /** A parent keeps its wall for the next time. */
  static show(parent: Sprite = stage, width = stage.width, height = stage.height): void {
    const wall = parent.child<DisturbView>('DisturbView') ?? parent.addChild(new DisturbView(width, height))
    DisturbView.instance = wall
    if (wall.isPaused) timers.loop(period, wall, wall.flicker)
    wall.isPaused = false
    wall.visible = true
  }

  static hide(): void {
    const wall = DisturbView.instance
    if (!wall) return
    timers.clearAll(wall)
    wall.isPaused = true
    wall.visible = false
  }

  constructor(width: number, height: number) {
    super()
    this.set({ name: 'DisturbView', zOrder: 1, width, height })
    // The items that come and go before it don't have the renderer go through all its digits.
    this.display.isRenderGroup = true
    const look = { ...cellSize, font: handFont(), fontSize, alpha: 0.8, anchorX: 0.5, anchorY: 0.5 }
    for (let y = cellSize.height / 2; y + cellSize.height / 2 <= height; y += cellSize.height) {
      for (let x = cellSize.width / 2; x + cellSize.width / 2 <= width; x += cellSize.width) {
        const cell = new Label().set({
          ...look,
          x,
          y,
          align: 'center',
          valign: 'middle',
          color: anyColor(flickering),
        })
        cell.lettering.expectFigures()
        this.addChild(cell).text = anyDigit()
      }
    }
  }

  override destroy(): void {
    if (DisturbView.instance === this) DisturbView.instance = undefined
    super.destroy()
  }

  private flicker(): void {
    // Ticks fall on frames, so the fourth may come a little early.
    if (timers.time - this.lastChange < rest - period / 2) return
    this.lastChange = timers.time
    this.changeShare(0)
  }

  private changeShare(share: number): void {
    const cells = this.children.filter((_, k) => k % shares === share)
    for (const cell of cells) if (cell instanceof Label) flicker(cell, flickering)
    if (share + 1 < shares) timers.once(1, this, this.changeShare, [share + 1])
  }
}
