import { Box, Button } from '#stage'

const gap = 20

/** The digits of a sudoku in a square of keys, and below them the keys that empty one cell and the whole board. */
export class SudokuKeys extends Box {
  /** `enter` gets 0 for the eraser. */
  constructor(side: number, digits: number, enter: (digit: number) => void, clear: () => void) {
    super()
    const columns = Math.ceil(Math.sqrt(digits))
    const pitch = (side + gap) / columns
    const size = pitch - gap
    for (let i = 0; i < digits; i++) {
      const key = new Button().set({
        x: (i % columns) * pitch,
        y: Math.floor(i / columns) * pitch,
        width: size,
        height: size,
        labelSize: Math.round(size * 0.6),
        labelBold: true,
        labelColors: '#ffffff',
        labelPadding: '0,0,12,0',
        stateNum: 2,
        skin: 'shuduUI/key.png',
        label: String(i + 1),
      })
      this.addChild(key).on('click', this, () => enter(i + 1))
    }
    const width = (side - gap) / 2
    const tool = (name: string, x: number) =>
      this.addChild(
        new Button().set({
          stateNum: 2,
          skin: `shuduUI/btn_${name}.png`,
          x,
          y: side + gap,
          width,
          height: 84,
        }),
      )
    tool('erase', 0).on('click', this, () => enter(0))
    tool('clear', width + gap).on('click', this, clear)
  }
}
