import Decimal from 'decimal.js'
import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { getLang } from '../../lang.ts'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'

/** Their numbers are drawn on this page. */
const drawnHere = ['beadToDigit', 'digitDrawBead', 'listenDrawBead', 'listenPluckBead']

const draw = <Item>(items: readonly Item[]): Item => items[randomInt(items.length - 1)]

/** A number of one of the wanted lengths; `isSame` repeats its first digit. */
export function generatorQuestionBead(lengths: readonly number[], isSame = false): string {
  const first = randomInt(1, 9)
  const others = Array.from({ length: draw(lengths) - 1 }, () => (isSame ? first : randomInt(9)))
  return [first, ...others].join('')
}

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
  let number: string
  do number = generatorQuestionBead(op1, isSame)
  while (number === before?.q)
  return { t: 'plus', q: number, qa: [number], a: number }
}

/** The answer to a drawing practice: the total after each item, joined by commas. */
export function runningTotals(items: readonly string[]): string {
  let total = new Decimal(0)
  return items
    .map(item => {
      total = total.plus(Number.isNaN(Number(item)) ? 0 : item || 0)
      return total.toFixed()
    })
    .join()
}

/** The answer among others that look like it: as many digits before the point, and at most as many behind. */
export function generatorRandomOptions(answer: string, count: number): string[] {
  const options = new Set<string>()
  for (let draws = 0; options.size < count - 1 && draws < 50; draws++) {
    const option = generatorRandomOptionsCore(answer)
    // 2.5 beside 2.50 would be right as well.
    if (Number(option) !== Number(answer)) options.add(option)
  }
  const all = [...options]
  all.splice(randomInt(all.length), 0, answer)
  return all
}

function generatorRandomOptionsCore(answer: string): string {
  const [whole, decimals = ''] = answer.split('.')
  const fraction = decimals && `.${randomInt(1, 10 ** decimals.length - 1)}`
  if (whole === '0' && fraction) return `0${fraction}`
  return `${randomInt(10 ** (whole.length - 1), 10 ** whole.length - 1)}${fraction}`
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
  const question =
    draws.numbers && drawnHere.includes(group) ? drawBeadQuestion(filled, setting, before) : filled
  const hasOptions = draws.options && type === 'choice'
  return hasOptions
    ? { ...question, oa: generatorRandomOptions(question.a ?? '', randomInt(3, 4)) }
    : question
}
