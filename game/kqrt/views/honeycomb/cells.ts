import { cellFontSize } from '#shared/text/measure'
import { Image, Label, type Sprite, stage } from '#stage'
import { isInHexagon } from '../../games/schulte/lattice.ts'

export const cellSkins = {
  plain: 'ui/honeycomb-icon.png',
  lit: 'ui/honeycomb-yello.png',
  found: 'ui/honeycomb-green.png',
  wrong: 'ui/honeycomb-red.png',
}

const fontSize = 60
/** What a number may take of a cell's width. */
const widest = 240

class NumberLabel extends Label {
  /** "none", or the operand that the cell carries, "_" and its index. */
  tag = 'none'
}

export class HoneyCell extends Image {
  readonly num = this.addChild(new NumberLabel())

  constructor() {
    super()
    this.set<Image>({ skin: cellSkins.plain, width: 300, height: 270 })
    this.hitShape = point => isInHexagon(point, this)
    this.num.set({
      name: 'num',
      x: 60,
      y: 60,
      width: 180,
      height: 140,
      fontSize,
      bold: true,
      color: '#5a3410',
      align: 'center',
      valign: 'middle',
    })
  }

  write(value: number): void {
    const text = String(value)
    this.num.set({ text, fontSize: cellFontSize(this.num, text, fontSize, widest) })
  }
}

export interface Comb {
  /** The places that have a cell, counted from 0 along the rows. */
  places: readonly number[]
  column: number
  /** What the comb leaves free of the stage's width and height. */
  paddW: number
  paddH: number
}

/** Fills the container with empty cells, and fits it into the middle of the stage. */
export function buildComb(
  container: Sprite,
  comb: Comb,
  onTap: (place: number) => void,
): Map<number, HoneyCell> {
  const { places, column, paddW, paddH } = comb
  container.destroyChildren()
  const cells = new Map(places.map(place => [place, container.addChild(new HoneyCell())]))
  for (const [place, cell] of cells) {
    cell.set({ x: 235 * (place % column), y: 140 * Math.floor(place / column) })
    cell.on('click', container, () => onTap(place))
  }
  const { width, height } = container
  const scale = Math.min(1, (stage.width - paddW) / width, (stage.height - paddH) / height)
  const middle = { x: (stage.width - width * scale) / 2, y: (stage.height - height * scale) / 2 }
  container.set({ ...middle, scaleX: scale, scaleY: scale, visible: true })
  return cells
}
