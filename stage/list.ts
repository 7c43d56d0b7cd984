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
  #makeCell: (() => Cell) | undefined
  readonly #cells: Cell[] = []
  #items: readonly ListItem[] = []
  #columns = 0
  #gapX = 0
  #gapY = 0

  /** What makes a cell; layouts set it from the child named "render". */
  set template(value: () => Cell) {
    this.#makeCell = value
  }

  get cells(): readonly Cell[] {
    return this.#cells.slice(0, this.#items.length)
  }

  get items(): readonly ListItem[] {
    return this.#items
  }

  set items(value: readonly ListItem[]) {
    this.#items = value
    const make = this.#makeCell
    while (make && this.#cells.length < value.length) this.#cells.push(this.addChild(make()))
    this.#cells.forEach((cell, i) => {
      cell.visible = i < value.length
      if (!cell.visible) return
      fill(cell, value[i])
      this.drawCell?.(cell, i)
    })
    this.#arrange()
  }

  /** Cells in a row; 0 for as many as fit. */
  get repeatX(): number {
    return this.#columns
  }

  set repeatX(value: number) {
    this.#columns = value
    this.#arrange()
  }

  get spaceX(): number {
    return this.#gapX
  }

  set spaceX(value: number) {
    this.#gapX = value
    this.#arrange()
  }

  get spaceY(): number {
    return this.#gapY
  }

  set spaceY(value: number) {
    this.#gapY = value
    this.#arrange()
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    if (this.#columns === 0) this.#arrange()
  }

  #arrange(): void {
    const [first] = this.#cells
    if (!first) return
    const stepX = first.width + this.#gapX
    const stepY = first.height + this.#gapY
    const columns = this.#columns || Math.max(1, Math.floor((this.width + this.#gapX) / stepX))
    this.#cells.forEach((cell, i) => {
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
