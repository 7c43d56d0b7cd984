import { Box, Label, stage } from '#stage'
import { $_color } from '../../state/theme.ts'

/** Shows the answer to a question over the whole stage, as digits or on an abacus. */
export class AnswerPanel extends Box {
  private readonly label = this.addChild(new Label())

  constructor() {
    super()
    const { width, height } = stage
    Object.assign(this.label, { width, height, align: 'center', valign: 'middle' })
    Object.assign(this.label, { fontSize: 200, color: $_color.textColor, bgColor: $_color.bgColor })
  }

  init(_type: 'digit' | 'bead', answer: string): void {
    this.label.text = answer
  }
}
