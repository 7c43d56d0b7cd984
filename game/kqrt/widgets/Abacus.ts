import { BeadFrame, type BeadSkins } from '#shared/abacus/BeadFrame'
import { game } from '../Game.ts'

/** How far the rods reach above and below the beam. */
const rods = { above: 200, below: 500 }

export { AbacusStyle } from '#shared/abacus/BeadFrame'

/** The contest's abacus: wooden beads on white rods. Take it with `pool.take('abacus', () => new Abacus())`. */
export class Abacus extends BeadFrame {
  /** The number shown, or what the beads of the board say. */
  val: number | undefined
  showVerticalLine = true
  readonly lineColor: string = '#FFFFFF'

  constructor() {
    super({ skin: 'img/bead.png' }, { skin: 'img/bead-empty.png', drewSkin: 'img/bead.png' })
  }

  /** Where the rods end, below the beads. */
  get rodBottom(): number {
    return this.beamY + rods.below
  }

  /** Draws a number; a negative one has its sign only when that is asked for. */
  init(value: string, showMinus = false, showVerticalLine = true): void {
    this.showVerticalLine = showVerticalLine
    this.val = Number(value)
    this.drawPicture(value, showMinus && value.startsWith('-'))
  }

  /** Becomes an empty board; the first of the expected answers tells how many decimals its rods have. */
  drawingBoard(columns: number, answers: readonly string[] = []): void {
    this.showVerticalLine = true
    this.val = 0
    this.drawBoard(columns, answers)
  }

  drawLine(): void {
    for (const power of this.showVerticalLine ? this.columns.keys() : []) {
      const ends = [-rods.above, rods.below].map(reach => ({ x: this.rodX(power), y: this.beamY + reach }))
      this.draw.lines(ends, this.lineColor, this.getLineWidth())
    }
    this.drawBeam(this.getLineWidth() + 5)
    this.drawDots('#555555')
  }

  protected skinsOf(isUnit: boolean): BeadSkins {
    return isUnit && !this.useAbacusStyle.drewSkin ? { skin: 'img/bead-red.png' } : this.useAbacusStyle
  }

  protected onBoardChange(value: string): void {
    game.clickAudio.play()
    this.val = Number(value)
  }
}
