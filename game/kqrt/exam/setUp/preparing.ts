/** What is done to the questions before the first is shown. */

import { generatorRandomOptions, generatorRandomOptionsCore } from '#shared/questionDraws'
import { withDrawnQuestions, withOptions, withRunningTotals } from '../../model/madeQuestions.ts'
import { levelQuestionRegroup } from '../../model/plan.ts'
import type { ContestQuestion } from '../../model/records.ts'
import { checkQuesResults, getQuesData, questionRegroupJD } from '../../model/regroup.ts'
import { modeTitle } from '../../model/templates.ts'
import { Util } from '../../Util/Util.ts'
import type { Exam } from '../Exam.ts'
import type { ExamState } from '../ExamState.ts'

/** Adds what the host leaves to this page; the settings are still those that it has delivered. */
export function generatorQuestion(this: Exam, questions: readonly ContestQuestion[]): ContestQuestion[] {
  const settings = this.templateSettings
  const drawsNumbers = this.mode !== 'exam' && this.mode !== 'preview'
  const all = drawsNumbers ? withDrawnQuestions(questions, settings, Util.tipError) : questions
  return withOptions(this.generatorQuestionFormsDrawBeadProcess(all), settings)
}

/** All that a run needs whose questions were played before. */
export function generatorQuestionFormsDrawBeadProcess(
  this: Exam,
  questions: readonly ContestQuestion[],
): ContestQuestion[] {
  return withRunningTotals(questions, this.templateSettings)
}

export function templateInfoInit(this: ExamState): void {
  this.templateInfos = this.templateSettings.map(({ group }) => modeTitle(group))
}

export {
  checkQuesResults,
  generatorRandomOptions,
  generatorRandomOptionsCore,
  getQuesData,
  levelQuestionRegroup,
  questionRegroupJD,
}
