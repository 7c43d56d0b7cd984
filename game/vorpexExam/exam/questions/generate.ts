import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { generatorQuestionBead, generatorRandomOptions, runningTotals } from '#shared/questionDraws'
import { getLang } from '../../lang.ts'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { Util } from '../../Util/Util.ts'

/** A fresh number for the beads, never the one of the question before. */
function drawBeadQuestion(
  question: ExamQuestion,
  { op1, isSame }: TemplateSetting,
  before: ExamQuestion | undefined,
): ExamQuestion {
  if (!op1?.length) {
    log.error(getLang('题目位数参数未设置，请稍后重试或联系管理员'))
    return question
  }
  for (let repeats = 0; repeats < 100; repeats++) {
    const number = generatorQuestionBead(op1, isSame)
    if (number !== before?.qa?.join()) return { t: 'plus', q: number, qa: [number], a: number }
  }
  Util.tipError(getLang('生成画珠题重复次数过多，强制退出，请稍后重试或联系管理员'))
  return question
}

/** Which questions get what they lack drawn by chance: their numbers, and answers to choose from. */
export interface Draws {
  numbers: boolean
  options: boolean
}

/** A question with all that the service leaves to this page. */
export function generatorQuestion(
  given: ExamQuestion,
  setting: TemplateSetting,
  draws: Draws,
  before?: ExamQuestion,
): ExamQuestion {
  const { group, type } = setting
  const filled = { ...given, t: given.t ?? '', qa: given.qa ?? given.q?.split(',') }
  if (group === 'formsDrawBead') filled.a = runningTotals(filled.qa ?? [])
  const isDrawn = draws.numbers && kindOf(group)?.question.madeHere === 'number'
  const question = isDrawn ? drawBeadQuestion(filled, setting, before) : filled
  const hasOptions = draws.options && type === 'choice'
  return hasOptions
    ? { ...question, oa: generatorRandomOptions(question.a ?? '', randomInt(3, 4)) }
    : question
}
