/** From the host's hand-over to the list of questions whose places the service counts. */

import { persistentData, sessionData } from '#common/storage'
import { playedPlan, restore, takeParam } from '../exam/run/takingUp.ts'
import { buildPlan, type ContestPlan, timeOfEachQuestion } from '../model/plan.ts'
import { handOver } from '../state/handOver.ts'
import type { SyncExamStage } from './SyncExamStage.ts'

export { levelQuestionRegroup } from '../model/plan.ts'
export { questionRegroupJD, questionRegroupZS } from '../model/regroup.ts'

/** Gives the question to go on with. Broken data throw before anything of an earlier run is touched. */
export function initStageData(this: SyncExamStage, given: unknown): number {
  // A test run brings its own data, and each piece it has takes the place of the host's.
  const test = this.mode === 'test' ? this.testParam : undefined
  persistentData.remove(this.storageKey.cacheMode)
  const param = handOver.param(test?.param ?? given)
  takeParam(this, param)
  this.questions = test?.questions ?? handOver.questions()
  this.templateSettings = test?.templates ?? handOver.templates()
  // Has to come before restore, which is given the number of parts, and before initInfo, which
  // reads the part's time limit.
  this.initQuestion(handOver.bsQuery(test?.groupParamSet))
  sessionData.set(this.storageKey.modeIndex, '0')
  this.store.claim(param)
  const resumed = restore(this, this.timeLimits.length)
  // Places that already have an answer; checkAnswer and startView accept no second one for them. A
  // reply without a place is dropped, while place 0 is kept.
  this.answerIds = this.replyList.flatMap(({ qindex }) => qindex ?? [])
  this.initInfo()
  this.updateTopProgressBar()
  return resumed ?? 0
}

/** Until now the questions and settings are as the host has delivered them. */
export function initQuestion(this: SyncExamStage, groupParamSet: ContestPlan): void {
  // Splits the questions first, so that the plan is built from questions that carry qa.
  this.generatorQuestion()
  const settings = this.templateSettings.map(setting => ({ ...setting, groupKey: setting.group }))
  const { plan, firstPart } = playedPlan(this, buildPlan(this.questions, settings, groupParamSet))
  const { questions, questionsArr, templateSettings, timeLimits, qcounts, viewSetParts } = plan
  this.set({
    questions,
    questionsArr,
    templateSettings,
    timeLimits,
    qcounts,
    viewSetParts,
    groupParamSet,
    viewSet: groupParamSet.viewSet,
    practicePartIdx: firstPart,
    questionTimeList: timeOfEachQuestion(plan),
  })
  // Reads the template settings that were just set, so it can't come earlier.
  this.templateInfoInit()
  sessionData.set(this.storageKey.questions, JSON.stringify(questions))
}

export function generatorQuestion(this: SyncExamStage): void {
  // A question "10,3" gets the qa ["10", "3"], and its q stays as it was.
  this.questions = this.questions.map(question => ({ ...question, qa: question.q.split(',') }))
}

/**
 * Numbers the questions within a run of the same groupKey: for A, A, B, A the numbers are 1, 2, 1,
 * 1. The rest's text takes the view's name from here.
 */
export function templateInfoInit(this: SyncExamStage): void {
  let number = 0
  this.templateInfos = this.templateSettings.map(({ groupKey }, k, all) => {
    number = groupKey === all[k - 1]?.groupKey ? number + 1 : 1
    return [this.findTemplate(groupKey)?.name ?? '未知模板', String(number)]
  })
}
