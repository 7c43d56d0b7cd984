/*
 * Builds a 1920 by 1080 layout from a label, keypad, gear box and marks, and a small geared view
 * on it. The constructor places the keypad and binds its keys; `start` prepares the gears and then
 * runs the shared start, which ends in `restart`.
 */
import { layout } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { gearsOf } from '../../model/gears.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { gearBox, keypad, marks } from '../../ui/questionNodes.ts'
import { gearedView } from './gearedView.ts'
import { placeKeypad } from './keypad.ts'

const plainUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Label',
      props: { var: 'questionNode', x: 200, centerY: 0, font: 'tvhand', fontSize: 200, color: '#ffffff' },
    },
    keypad(),
    gearBox(),
    ...marks(),
  ],
})

/** The least view that has the keypad and the gears: it shows its question as it is. */
export class PlainView extends gearedView(plainUI, gearsOf.memory) {
  readonly templateId = 'memory'

  constructor(exam: ExamHost) {
    super(exam)
    placeKeypad(this, exam)
    this.eventInit()
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    this.exam.resetBaseNodePoint(this.templateId)
    // Before the shared start, so that `time` holds the chosen gear when the question appears.
    this.initGearBox()
    super.start(setting, index)
  }

  restart(): void {
    this.questionNode.text = this.exam.questions[this.exam.current].q
  }
}
