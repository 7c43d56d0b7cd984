/*
 * Draws one square tile of the matching board, with its number in digit pictures or on an abacus,
 * depending on the sign of the value. Pictures and abacuses come from pools and go back when the
 * tile is destroyed, so one board's parts serve the next. The board first asks beadScaleFor() for
 * one common scale and then passes it to each tile.
 */
import { Button, Image, pool } from '#stage'
import { Abacus } from '../../widgets/Abacus.ts'

/** White rods can't be seen on a pale tile. */
class TileAbacus extends Abacus {
  override readonly lineColor = '#7a4a22'
}

const takeAbacus = (number: number): Abacus => {
  const abacus = pool.take('tileAbacus', () => new TileAbacus())
  abacus.init(String(number))
  return abacus
}

function giveBack(abacus: Abacus): void {
  // It is cleared and taken off its parent first, so that the next taker gets an empty one.
  abacus.clear()
  pool.give('tileAbacus', abacus.removeSelf())
}

/** The scale at which three rods fit a tile. */
export function beadScaleFor(side: number): number {
  // 100 stands for any number of three digits; the abacus is only measured and goes straight back.
  const abacus = takeAbacus(100)
  const { contentWidth, contentHeight, spaceLeft, spaceRight } = abacus
  giveBack(abacus)
  // The smaller ratio wins, so the beads fit both ways, with 50 unscaled units to spare in the
  // width.
  return Math.min(side / contentHeight, side / (contentWidth + spaceLeft + spaceRight + 50))
}

const digitSize = { width: 41, height: 70 }

/** A positive value is shown in digits, a negative one in beads. */
export class LinkTile extends Button {
  private digits: Image[] = []
  private abacus: Abacus | undefined

  constructor(
    readonly value: number,
    side: number,
    beadScale: number,
  ) {
    super()
    this.set<LinkTile>({
      name: String(value),
      skin: 'ui/btn_bead.png',
      stateNum: 2,
      width: side,
      height: side,
    })
    if (value > 0) this.layDigits(side)
    else this.layBeads(side, beadScale)
  }

  choose(isChosen: boolean): void {
    this.selected = isChosen
    // The name is the value as text, so its k-th character picks the k-th picture. A bead tile has
    // no digits, and only its selected state changes.
    for (const [k, digit] of this.digits.entries()) digit.skin = `ui/${this.name[k]}_${isChosen ? 0 : 1}.png`
  }

  /** Its pictures serve the next board. */
  override destroy(): void {
    // The parts leave the tile before super.destroy(), so that they aren't destroyed along with
    // it.
    for (const digit of this.digits) pool.give('tileDigit', digit.removeSelf())
    if (this.abacus) giveBack(this.abacus)
    this.digits = []
    this.abacus = undefined
    super.destroy()
  }

  private layDigits(side: number): void {
    // The scale is rounded up to hundredths: a side of 164 gives 0.85, and one of 100 gives 51.8,
    // so 0.52.
    const scale = Math.ceil((85 * side) / 164) / 100
    const pitch = digitSize.width * scale
    const [left, y] = [(side - pitch * this.name.length) / 2, (side - digitSize.height * scale) / 2]
    this.digits = [...this.name].map((_, k) =>
      this.addChild(pool.take('tileDigit', () => new Image())).set({
        ...digitSize,
        x: left + pitch * k,
        y,
        scaleX: scale,
        scaleY: scale,
        mouseEnabled: false,
      }),
    )
    // This sets the skins, which a pooled picture may still have from another digit.
    this.choose(false)
  }

  private layBeads(side: number, scale: number): void {
    const abacus = takeAbacus(-this.value)
    const { contentWidth, contentHeight, spaceLeft, spaceRight } = abacus
    // The beads are centred together with the space on both sides, then moved right by the left
    // space, since x is where the content itself begins.
    this.abacus = this.addChild(abacus).set({
      x: (side - (contentWidth + spaceLeft + spaceRight) * scale) / 2 + spaceLeft * scale,
      y: (side - contentHeight * scale) / 2,
      scaleX: scale,
      scaleY: scale,
      mouseEnabled: false,
    })
  }
}
