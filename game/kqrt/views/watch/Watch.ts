import { stage } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { boardColor, pageColor } from '../../ui/questionNodes.ts'
import { placeKeypad } from '../frame/keypad.ts'
import { sumView } from './sumView.ts'

/** Shows a sum to work out in the head; it may be answered while it is still moving. */
export class Watch extends sumView() {
  override init(exam: ExamHost): void {
    super.init(exam)
    placeKeypad(this, exam)
    // In the colour of what lies behind, so that a row doesn't show between the keys.
    const bgColor = exam.groupName === exam.groupTitle ? boardColor : pageColor
    this.keyboardBg.set({
      bgColor,
      x: this.keyboardReplyNode.x,
      width: stage.width,
      height: this.keyboardNode.height,
    })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId, this.keyboardNode)
    super.start(setting, index)
  }
}
