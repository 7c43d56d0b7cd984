import { mixin } from '#shared/classes'
import type { Label, Sprite } from '#stage'
import { effects } from '#stage/sound'
import type { KeypadView } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../../model/records.ts'
import { cream } from '../../ui/questionNodes.ts'
import { type SumLook, scrolledSum } from '../../widgets/scrolledSum.ts'
import { answerView, type ViewLayout } from '../frame/answerView.ts'
import { withFeedback } from '../frame/withFeedback.ts'

export const inkLook: SumLook = { color: '#555', lineColor: '#333' }

/** A competition's sum, which passes by or stands beside the keypad. */
export const competitionView = mixin((Layout: ViewLayout<unknown>, look: SumLook) => {
  abstract class Competition extends scrolledSum(withFeedback(answerView(Layout)), look) {
    /** A comparison is written as a row with signs; otherwise it is an expression like any other. */
    protected readonly writesComparisons: boolean = false

    override start(setting: ContestTemplateSetting, index?: number): void {
      super.start(setting, index)
      const { question } = this
      this.showSum(
        this.writesComparisons ? question : { ...question, t: question.t.replace('compare', '') },
        setting,
      )
      // A row comes out from under the keypad.
      this.keyboardNode.zOrder = this.isHorizontal ? 2 : 1
    }

    restart(): void {
      this.startScroll()
    }

    sizingQuestion(): ContestQuestion {
      return this.exam.questions[0]
    }

    override stop(): void {
      super.stop()
      effects.stopAll()
      this.clearSum()
    }

    /** The sum needs its setting, and so comes in `start`. */
    protected override present(): void {}
  }
  return Competition
})

/** Keeps a row from showing between the keys. */
export function paintKeypadBack(
  view: Sprite & KeypadView & { keyboardBg: Label; keyboardReplyNode: Sprite },
): void {
  const { y } = view.keyboardReplyNode
  view.keyboardBg.set({
    text: '',
    x: 20,
    y,
    width: view.paddingRight + 100,
    height: view.displayHeight - y,
    bgColor: cream,
  })
}
