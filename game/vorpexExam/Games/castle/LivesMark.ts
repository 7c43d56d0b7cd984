/*
 * Draws a heart and a count to the right of a name label, in the label's own font size and
 * colours; neither shows a value until show() is called.
 */
import { Image, Label, Sprite } from '#stage'

const side = 16

/** A heart and the number of lives left, behind a student's name. */
export class LivesMark extends Sprite {
  private readonly heart = this.addChild(new Image().set({ width: side, height: side }))
  private readonly count = this.addChild(new Label())

  constructor({ y, height, textWidth, zOrder, fontSize, color, stroke, strokeColor }: Label) {
    super()
    // Half the text's width reaches the right end of a name centred on x 0; it is read once, here.
    this.set({ name: 'heartsContainer', x: textWidth / 2 + 8, y: y + (height - side) / 2, zOrder })
    this.count.set({ x: side + 2, y: (side - fontSize) / 2, fontSize, color, stroke, strokeColor })
  }

  show(left: number): void {
    this.heart.skin = `img/heart/${left > 0 ? 'red' : 'grey'}_heart.png`
    this.count.text = ` ×${left}`
  }
}
