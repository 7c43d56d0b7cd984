/*
 * Draws one square of the board from layered pictures with a digit on top. The pictures are made
 * once in the constructor; after that showState switches two of them and rewrites the digit.
 * bounce is an effect apart and leaves what is shown alone.
 */
import { Box, ease, Image, Label, tweens } from '#stage'

const inks = { given: '#3b2a20', entered: '#1f74c9', clashing: '#d8342f' }

interface Look {
  digit: number
  isChosen: boolean
  clashes: boolean
}

export class SudokuCell extends Box {
  private readonly clashMark: Image
  private readonly chosenMark: Image
  private readonly figure = new Label()

  constructor(
    side: number,
    private readonly isGiven: boolean,
  ) {
    super()
    const size = { width: side, height: side }
    const mark = (name: string) =>
      this.addChild(new Image().set({ ...size, skin: `shuduUI/cell_${name}.png` }))
    this.set(size)
    if (isGiven) mark('given')
    this.clashMark = mark('clash')
    this.chosenMark = mark('chosen')
    // The anchor in the middle lets bounce scale the digit about its centre.
    this.addChild(this.figure).set({
      ...size,
      x: side / 2,
      y: side / 2,
      anchorX: 0.5,
      anchorY: 0.5,
      fontSize: Math.round(side * 0.62),
      bold: true,
      align: 'center',
      valign: 'middle',
    })
  }

  showState({ digit, isChosen, clashes }: Look): void {
    const ink = this.isGiven ? inks.given : inks.entered
    this.chosenMark.visible = isChosen
    this.clashMark.visible = clashes
    this.figure.set({
      text: digit ? String(digit) : '',
      color: clashes && !this.isGiven ? inks.clashing : ink,
    })
  }

  /** Answers a tap or a new digit. */
  bounce(): void {
    // A second tap within the 220 ms would otherwise leave two tweens pulling at the same scale.
    tweens.stopAll(this.figure)
    tweens.to(this.figure.set({ scaleX: 0.7, scaleY: 0.7 }), { scaleX: 1, scaleY: 1 }, 220, {
      ease: ease.backOut,
    })
  }
}
