import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { cream } from '../../ui/questionNodes.ts'
import { sumView } from '../watch/sumView.ts'

/** An exam that has parts in which two sides are compared says so. */
export interface ComparingExam extends ExamHost {
  isDFPartTwo?(): boolean
}

/** The earlier form of `Watch`, for a light page and with buttons for comparisons. No exam makes it. */
export class Watch1 extends sumView({ color: '#555', lineColor: '#333' }) {
  declare readonly exam: ComparingExam
  protected override readonly countsTime = false

  override init(exam: ExamHost): void {
    super.init(exam)
    const { width, height } = this.keyboardNode
    this.keyboardBg.set({ bgColor: cream, width, height })
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    const { isComparing, keyboardNode, optionList: row, width, height } = this
    keyboardNode.visible = !isComparing
    this.paddingRight = isComparing ? 0 : keyboardNode.displayWidth
    super.start(setting, index)
    row?.set({
      visible: isComparing,
      x: (width - row.width) / 2,
      y: (height / 2 - row.height) / 2 + height / 2,
    })
  }

  override confirm(value = this.replyVal, index?: number): void {
    super.confirm(this.isComparing ? this.symbolList[this.symbolIndex] : value, index)
  }

  private get isComparing(): boolean {
    return this.exam.isDFPartTwo?.() ?? false
  }
}
