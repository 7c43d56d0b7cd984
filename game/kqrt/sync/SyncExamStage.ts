import { withParts } from '#shared/classes'
import { stage } from '#stage'
import { GetSyncQuestion } from './GetSyncQuestion.ts'
import { KeyboardMind } from './KeyboardMind.ts'
import { StageState } from './StageState.ts'
import { SyncNotice } from './SyncNotice.ts'
import * as answers from './stageAnswers.ts'
import * as flow from './stageFlow.ts'
import * as layout from './stageLayout.ts'
import * as plan from './stagePlan.ts'
import * as ranking from './stageRanking.ts'

/**
 * A contest in which all players of a group see the same question at the same time. `GetSyncQuestion` sets the
 * pace; a practice sets its own, and asks nothing of the service. It lives as long as the page.
 */
export class SyncExamStage extends withParts(StageState, [plan, layout, flow, answers, ranking]) {
  /** Throws when the hand-over can't be played. */
  constructor(param: unknown) {
    super()
    this.set({ width: stage.width, height: stage.height })
    this.syncNotice = new SyncNotice(this)
    this.keyboardMind = new KeyboardMind(answer => this.checkAnswer(answer))
    this.scaleKeyboard()
    this.modeNameNode.visible = false
    for (const node of [this.tips, this.countDownTimer, this.keyboardMind, this.syncNotice])
      this.addChild(node)
    this.initTopProgressBar()
    this.initIntermissionGrass()
    this.initTemplate()

    const first = this.initStageData(param)
    if (this.isPractice) {
      this.go(first)
      return
    }
    this.resumeSave()
    if (this.isRanked) this.getRankList()
    this.getSyncQuestion = new GetSyncQuestion(this, this.groupId, this.playerId)
    this.getSyncQuestion.start()
  }
}
