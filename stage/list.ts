import type { Box } from './box.ts'
import type { Sprite } from './node/sprite.ts'
import { Panel } from './panel.ts'
import { Image } from './picture.ts'
import { Lettered } from './text.ts'

/** Values by the names of the cell's children: a picture's path or a text. Other keys are the page's own. */
export type ListItem = Readonly<Record<string, unknown>>

/** Shows one cell for each item, row by row. Cells are used again for other items and keep what nobody resets. */
export class List<Cell extends Sprite = Box> extends Panel {
  /** Runs for every cell drawn, again whenever items are set. */
  drawCell: ((cell: Cell, index: number) => void) | undefined
  private _makeCell: (() => Cell) | undefined
  private readonly _cells: Cell[] = []
  private _items: readonly ListItem[] = []
  private _columns = 0
  private _gapX = 0
  private _gapY = 0

  /** What makes a cell; layouts set it from the child named "render". */
  set template(value: () => Cell) {
    this._makeCell = value
  }

  get cells(): readonly Cell[] {
    return this._cells.slice(0, this._items.length)
  }

  get items(): readonly ListItem[] {
    return this._items
  }

  set items(value: readonly ListItem[]) {
    this._items = value
    const make = this._makeCell
    while (make && this._cells.length < value.length) this._cells.push(this.addChild(make()))
    this._cells.forEach((cell, i) => {
      cell.visible = i < value.length
      if (!cell.visible) return
      fill(cell, value[i])
      this.drawCell?.(cell, i)
    })
    this._arrange()
  }

  /** Cells in a row; 0 for as many as fit. */
  get repeatX(): number {
    return this._columns
  }

  set repeatX(value: number) {
    this._columns = value
    this._arrange()
  }

  get spaceX(): number {
    return this._gapX
  }

  set spaceX(value: number) {
    this._gapX = value
    this._arrange()
  }

  get spaceY(): number {
    return this._gapY
  }

  set spaceY(value: number) {
    this._gapY = value
    this._arrange()
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    if (this._columns === 0) this._arrange()
  }

  private _arrange(): void {
    const [first] = this._cells
    if (!first) return
    const stepX = first.width + this._gapX
    const stepY = first.height + this._gapY
    const columns = this._columns || Math.max(1, Math.floor((this.width + this._gapX) / stepX))
    this._cells.forEach((cell, i) => {
      cell.x = (i % columns) * stepX
      cell.y = Math.floor(i / columns) * stepY
    })
  }
}

function fill(cell: Sprite, item: ListItem): void {
  for (const [name, value] of Object.entries(item)) {
    if (typeof value !== 'string' && typeof value !== 'number') continue
    const child = cell.child(name)
    if (child instanceof Lettered) child.text = String(value)
    else if (child instanceof Image) child.skin = String(value)
  }
}
