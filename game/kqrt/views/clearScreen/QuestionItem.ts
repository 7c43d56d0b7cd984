import { thousandBitSeparator } from '#common/numbers'
import { Box, type Rect, Sprite, Text } from '#stage'
import type { ContestQuestion } from '../../model/records.ts'

/** One of the sums on the board: a column with a line under it. */
export class QuestionItem {
  readonly box = new Box()
  readonly sprite = this.box.addChild(new Sprite())
  /** Its name is the answer, "_" and the question's index. */
  readonly text = this.sprite.addChild(new Text())

  constructor({ qa, a }: ContestQuestion, index: number) {
    const { box, sprite, text } = this
    text.set({ name: `${a}_${index}`, x: 100, font: 'SimHei', fontSize: 50, leading: 20, align: 'right' })
    text.text = qa.map(thousandBitSeparator).join('\n')
    sprite.set({ width: text.width + 100, height: text.height + 50 })
    box.set({ width: sprite.width + 30, height: sprite.height })
    this.mark(false)
  }

  /** What it takes of the board. */
  get area(): Rect {
    const { x, y, displayWidth: width, displayHeight: height } = this.box
    return { x, y, width, height }
  }

  mark(isChosen: boolean): void {
    const { box, sprite, text } = this
    text.color = isChosen ? '#ff9800' : '#ffffff'
    const ends = [0, box.width].map(x => ({ x, y: text.height }))
    sprite.draw.clear().lines(ends, text.color, 3)
  }
}
