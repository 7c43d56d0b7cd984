/** From question to question, through the rests, to the end. */

import { timers } from '#stage'
import { beginRest, countRest, endRest } from '../exam/run/rest.ts'
import { handBack } from '../GApi/handBack.ts'
import { firstOfPart } from '../model/plan.ts'
import { Util } from '../Util/Util.ts'
import type { SyncExamStage } from './SyncExamStage.ts'
import type { SyncWatch } from './SyncWatch.ts'

export function findTemplate(this: SyncExamStage, key: string | undefined): SyncWatch | undefined {
  return this.templateList.find(({ keyName }) => keyName === key)
}

/** Whether the question is shown. */
export function go(this: SyncExamStage, index: number): boolean {
  if (index >= this.questions.length) this.finish()
  if (index < 0 || this.isFinished) return false
  // The rest and the poller both bring a part's first question; a second start would wipe what has been typed.
  if (index === this.current) return true
  endRest(this)
  const before = this.current
  this.current = index
  this.store.keep(this.storageKey.modelevelCurrent, index)
  this.rendering(before, index)
  this.updateTemplateInfo()
  return true
}

export { go as next }

export function autoNext(this: SyncExamStage, index: number): void {
  if (!this.next(index)) this.finish()
}

export function checkNext(this: SyncExamStage, index: number): void {
  if (index >= firstOfPart(this.questionsArr, this.partIndex + 1)) this.intermission()
  else this.autoNext(index)
}

/** The view starts in a later turn, after the notice if there is one. */
export function rendering(this: SyncExamStage, _before: number, index = this.current): void {
  const turn = ++this.turn
  const view = this.findTemplate(this.templateSettings[index].groupKey)
  if (!view) return
  if (view !== this.currentTemplate) this.currentTemplate?.hide()
  // For a question whose time runs out behind the notice.
  this.quesStartTime = timers.now()
  this.checkNotice(view, this.currentTemplate)
    .then(() => {
      if (turn === this.turn) startView(this, view, index)
    })
    .catch(Util.catchError)
}

function startView(stage: SyncExamStage, view: SyncWatch, index: number): void {
  const setting = stage.templateSettings[index]
  stage.currentTemplate = view
  stage.resetBaseLayout()
  stage.hideTips()
  stage.updateQuestionRegion()
  stage.startRankPanel()
  if (stage.answerIds.includes(index)) {
    stage.hideNode()
    return
  }
  stage.quesStartTime = timers.now()
  view.start(setting)
  if (stage.isPractice && setting.timeLimit !== undefined)
    stage.countDownTimer.startCountTime(setting.timeLimit, () => stage.checkAnswer('timeout'))
}

/** Done when the notice is over; there is one whenever the view changes. */
export async function checkNotice(this: SyncExamStage, view: SyncWatch, inUse?: SyncWatch): Promise<void> {
  if (view.keyName === inUse?.keyName) return
  this.introduction ??= this.syncNotice.show(view)
  await this.introduction
  this.introduction = undefined
  this.syncNotice.hide()
}

export function initInfo(this: SyncExamStage): void {
  this.drawRest(0)
  this.timeLimit = Number(this.timeLimits[this.partIndex]) || this.groupParamSet.timeLimit || 0
}

/** The part is over: a rest follows, of the service's seconds if it has told them, or the end. */
export function intermission(this: SyncExamStage, seconds?: number): void {
  this.turn++
  this.level = this.correctAnswerCount = 0
  this.store.save(this.storageKey.modeIndex, ++this.partIndex)
  this.initInfo()
  if (this.partIndex >= this.timeLimits.length) {
    this.finish()
    return
  }
  this.currentTemplate?.hide()
  this.keyboardMind.visible = false
  beginRest(this, seconds)
}

export function intermissionTime(this: SyncExamStage, first: number): void {
  if (!countRest(this, this.templateInfos[first]?.[0] ?? '')) return
  endRest(this)
  this.current = first - 1
  this.go(first)
}

/** Nothing more is asked of the service, save that an answer is tried again. */
export function finish(this: SyncExamStage): void {
  if (this.isFinished) return
  this.isFinished = true
  this.turn++
  this.getSyncQuestion?.end()
  this.stopRanking()
  this.countDownTimer.hide()
  // No further question is to be prepared for.
  this.hideTips()
  this.keyboardMind.lock()
  endRest(this)
  handBack(this)
}
