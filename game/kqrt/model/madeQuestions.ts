import { randomInt } from '#common/numbers'
import { generatorQuestionBead, generatorRandomOptions, runningTotals } from '#shared/questionDraws'
import type { ContestQuestion, ContestTemplateSetting } from './records.ts'

type Questions = readonly ContestQuestion[]
/** Setting k goes with question k. */
type Settings = readonly ContestTemplateSetting[]

/** A drawing practice is answered with the total after each item. */
export const withRunningTotals = (questions: Questions, settings: Settings): ContestQuestion[] =>
  questions.map((question, k) =>
    settings[k]?.group === 'formsDrawBead' ? { ...question, a: runningTotals(question.qa) } : question,
  )

export const withOptions = (questions: Questions, settings: Settings): ContestQuestion[] =>
  questions.map((question, k) =>
    settings[k]?.type === 'choice'
      ? { ...question, oa: generatorRandomOptions(question.a, randomInt(3, 4)) }
      : question,
  )

const beadGroups = ['beadToDigit', 'digitDrawBead', 'listenDrawBead', 'listenPluckBead']
const mostDraws = 100
const repeats = {
  beads: '生成画珠题重复次数过多，强制退出，请稍后重试或联系管理员',
  memory: '生成数码秒记重复次数过多，强制退出，请稍后重试或联系管理员',
}

/** Puts in a question for each setting whose numbers are drawn on this page, never the one of the question before. */
export function withDrawnQuestions(
  questions: Questions,
  settings: Settings,
  tip: (text: string) => void,
): ContestQuestion[] {
  const all = [...questions]
  for (const [k, { group, op1, isSame }] of settings.entries()) {
    const isMemory = group === 'memory'
    if (!isMemory && !beadGroups.includes(group)) continue
    if (!op1?.length) {
      tip('题目位数参数未设置，请稍后重试或联系管理员')
      continue
    }
    const draws = Array.from({ length: mostDraws }, () => generatorQuestionBead(op1, !isMemory && isSame))
    const fresh = draws.find(number => number !== all[k - 1]?.q)
    if (!fresh) tip(isMemory ? repeats.memory : repeats.beads)
    const q = fresh ?? draws[0]
    all.splice(k, 0, { id: 0, t: 'plus', q, qa: [q], a: q })
  }
  return all
}
