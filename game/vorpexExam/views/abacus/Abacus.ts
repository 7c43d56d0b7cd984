import { BeadFrame, type BeadSkins } from '#shared/abacus/BeadFrame'
import { game } from '../../Game.ts'
import { $_RANK, hasOwnLook } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'

const skinOf = (color: string) => `img/bead_${color}.png`

/** The classroom's abacus: no rods, and beads in the colours that a question asks for, which `clear` leaves. */
export class Abacus extends BeadFrame {
  /** The text that the picture was made from, or what the beads of the board say, exact at any length. */
  val = ''
  /** The digits of a board, rod by rod, once it is tapped; only for whole numbers of more than 15 digits. */
  valStringArr: string[] = []
  /** The colours of the units' first bead and of the others, joined by "-". */
  beadColor = ''
  /** It lies on a dark sheet, in the light theme too. */
  isOnDark = false

  constructor() {
    super({ skin: skinOf('white') }, { skin: 'img/bead-empty2.png', drewSkin: skinOf('white') })
  }

  get lineColor(): string {
    return this.isOnDark ? '#ffffff' : $_color.drawLineColor
  }

  /** Draws a number. */
  init(valueText: string, showMinus = false, beadColor = ''): void {
    if (beadColor.includes('-')) this.beadColor = beadColor
    this.val = valueText
    this.drawPicture(valueText, showMinus)
  }

  /** Becomes an empty board; the first question text tells how many decimals its rods have. */
  drawingBoard(columns: number, questions: readonly string[] = [], beadColor = ''): void {
    if (beadColor.includes('-')) this.beadColor = beadColor
    this.val = '0'
    this.valStringArr = []
    this.drawBoard(columns, questions)
  }

  /** What a board shows; a long number is read from its rods, digit by digit. */
  get drawnAnswer(): string {
    return this.valStringArr.length > 0 ? this.valStringArr.join('').replace(/^0+(?=.)/, '') : this.val
  }

  drawLine(): void {
    this.drawBeam(this.getLineWidth())
    if (!hasOwnLook($_RANK.matchId)) this.drawDots('#ff0000')
  }

  protected skinsOf(isUnit: boolean): BeadSkins {
    const [unit, others] = (this.beadColor || 'red-white').split('-')
    if (this.isDrawEnabled)
      return { skin: this.useAbacusStyle.skin, drewSkin: skinOf(isUnit ? 'red' : others) }
    return { skin: skinOf(isUnit ? unit : hasOwnLook($_RANK.matchId) ? 'red' : others) }
  }

  protected onBoardChange(value: string): void {
    game.clickAudioPlay()
    this.val = value
    const [question = ''] = this.drawBeadQ
    if (question.length > 15 && !question.includes('.')) this.valStringArr = this.digits.map(String)
  }
}
