import type { ExamHost } from '../../model/contract.ts'
import { bandArea, type SumArea } from '../../model/sum.ts'
import { teamWatchUI } from '../../ui/competitionLayouts.ts'
import { competitionView, inkLook, paintKeypadBack } from './competitionView.ts'

/** The sum of a team's challenge. It takes answers once its host shows the keypad. */
export class TeamWatch extends competitionView(teamWatchUI, { ...inkLook, slowsColumns: true }) {
  readonly templateId = 'teamWatch'

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
    this.visible = false
  }

  init(exam: ExamHost): void {
    exam.scaleKeyboard(this)
    this.eventInit()
    paintKeypadBack(this)
    const names = [this.playerNameLabel1, this.playerNameLabel2, this.playerNameLabel3]
    for (const label of [this.titleLabel, this.rankLabel, ...names]) label.set({ text: '', visible: false })
    this.hideElement()
    this.questionRenderingInit()
  }

  hideElement(): void {
    this.keyboardNode.visible = this.questionBox.visible = false
  }

  sumArea(): SumArea {
    return bandArea(this.displayWidth, this.displayHeight, this.paddingRight)
  }
}
