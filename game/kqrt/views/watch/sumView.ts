import type { Box } from '#stage'
import { effects } from '#stage/sound'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import { bandArea, type SumArea } from '../../model/sum.ts'
import { watchUI } from '../../ui/viewLayouts.ts'
import { type SumLook, scrolledSum } from '../../widgets/scrolledSum.ts'
import { answerView } from '../frame/answerView.ts'
import { initOptionList, onClickSymbolBtn, symbolList } from '../frame/compareRow.ts'

/** A sum that passes by or stands beside the keypad, in the given colours. */
export function sumView(look?: SumLook) {
  abstract class SumView extends scrolledSum(answerView(watchUI), look) {
    readonly templateId = 'watch'
    optionList: Box | undefined
    readonly symbolList = symbolList
    symbolIndex = 0
    readonly initOptionList = initOptionList
    readonly onClickSymbolBtn = onClickSymbolBtn

    constructor(exam: ExamHost) {
      super(exam)
      this.init(exam)
    }

    init(exam: ExamHost): void {
      exam.scaleKeyboard(this)
      this.eventInit()
      this.questionRenderingInit()
      this.initOptionList()
    }

    override start(setting: ContestTemplateSetting, index?: number): void {
      super.start(setting, index)
      this.showSum(this.question, setting)
      // A row comes out from under the keypad.
      this.keyboardNode.zOrder = this.isHorizontal ? 2 : 1
    }

    restart(): void {
      this.startScroll()
    }

    sumArea(): SumArea {
      return bandArea(this.displayWidth, this.displayHeight, this.paddingRight)
    }

    /** An exam that begins with a multiplication sizes all its moving sums as such. */
    sizingQuestion(): ContestQuestion {
      return this.exam.questions[0]
    }

    override stop(): void {
      super.stop()
      effects.stopAll()
      this.clearSum()
    }

    clear(): void {
      this.stop()
    }

    /** The sum needs its setting, and so comes in `start`. */
    protected override present(): void {}
  }
  return SumView
}
