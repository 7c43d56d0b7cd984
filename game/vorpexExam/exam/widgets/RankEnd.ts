/*
 * Shows the final ranking as one label with a line for each row, and a button that leaves the
 * round. The text is made once, in the constructor, so later changes to `rows` don't appear.
 */
import { Box, Button, Label } from '#stage'
import { game } from '../../Game.ts'
import type { RankedStudent } from '../../state/round.ts'

/** The ranking at the end of a round. */
export class RankEnd extends Box {
  readonly sureBtn = new Button()

  /** `leave` leads to the next waiting room. */
  constructor(rows: readonly RankedStudent[], leave: () => void) {
    super()
    this.name = 'Page_RankEnd'
    Object.assign(this, { width: 1700, height: 1150, bgColor: '#fff8ea' })
    const text = rows.map(
      ({ rank, name, right, wrong, score }) => `${rank}  ${name}  ${right}/${wrong}  ${score}`,
    )
    this.addChild(
      Object.assign(new Label(), { x: 100, y: 60, fontSize: 40, leading: 16, text: text.join('\n') }),
    )
    Object.assign(this.sureBtn, {
      x: 1380,
      y: 1000,
      width: 242,
      height: 73,
      skin: 'img/btn-primary.png',
      stateNum: 2,
    })
    Object.assign(this.sureBtn, { label: '确定', labelSize: 38, labelColors: '#823838,#823838,#ffffff' })
    // `addChild` returns the button, so the handler sits on it and not on the whole panel.
    this.addChild(this.sureBtn).on('click', this, () => {
      game.clickAudioPlay()
      leave()
    })
  }
}
