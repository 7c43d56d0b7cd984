/*
 * Draws a number as a button that is lent from a pool: `take` sets it up anew for its column and
 * `recover` gives it back.
 */
import { randomInt } from '#common/numbers'
import { Button, type Point, pool } from '#stage'
import { PointData } from './GameData24.ts'
import { type Geometry, stripHeight } from './rules.ts'

/** A number on the board of 24 points. */
export class Tile extends Button {
  data = new PointData(0, 0)

  constructor() {
    super()
    this.lettering.expectFigures()
  }

  /** Just above its column. */
  static take(data: PointData, column: number, { side, labelSize, columnX }: Geometry): Tile {
    return pool
      .take('btn24', () => new Tile())
      .set({
        data,
        x: columnX(column),
        y: -side,
        width: side,
        height: side,
        labelSize,
        labelColors: '#ffffff',
        labelBold: true,
        labelPadding: '0,0,8,0',
        label: String(data.num),
        stateNum: 2,
        selected: false,
        skin: `game24ui/btn_${randomInt(1, 6)}.png`,
        cacheAs: 'bitmap',
      })
  }

  /** On the stage. */
  get middle(): Point {
    // The tile's place counts from the main panel, which is shorter than the stage by the strip,
    // so the strip's height is added.
    return { x: this.x + this.width / 2, y: this.y + this.height / 2 + stripHeight }
  }

  recover(): void {
    // Without `offAll` the tile would keep its old click handler and, when taken again, answer a
    // tap twice.
    pool.give('btn24', this.removeSelf().offAll('click'))
  }
}
