import { pick, type Random } from '../random.ts'
import { Refused } from '../refused.ts'
import { sumWithMove } from './moves.ts'
import { digitText, ofDigits, whole } from './numbers.ts'
import { products } from './products.ts'
import { sum } from './sums.ts'
import type { Question, QuestionParams } from './types.ts'

type MakeQuestion = (params: QuestionParams, random: Random) => Question

const makers: Record<string, MakeQuestion> = {
  plus: (params, random) => sum(params, false, random),
  minus: (params, random) => sum(params, true, random),

  memory(params, random) {
    const number = digitText(whole(params, 'op1', [1, 40]), random)
    return { t: 'memory', q: number, a: number }
  },
}
for (const [type, make] of Object.entries(products)) {
  makers[type] = (params, random) => ({ t: type, ...make(params, random) })
}

/** A type with "pf_" asks for the power of a number of `kpfPlace` digits, one with "kf_" for the root that is such a number. */
const powerOrRoot =
  (type: string): MakeQuestion =>
  (params, random) => {
    const number = ofDigits(whole(params, 'kpfPlace', [1, 9]), random)
    const ext = whole(params, 'kpfNumber', [2, 9])
    const [base, power] = [String(number), String(number ** BigInt(ext))]
    // The pages draw exponent and radical only for sums.
    if (type.startsWith('pf_')) return { t: 'pf_plus', q: base, a: power, ext }
    return { t: 'kf_plus', q: power, a: base, ext }
  }

/** Questions for the parameters that a practice set, a room or the adaptive test asks with. */
export function makeQuestions(params: QuestionParams, random: Random): Question[] {
  const choices = String(params.type ?? '')
    .split(',')
    .map(type => makerOf(type, params))
  const questions: Question[] = []
  for (let left = whole(params, 'qcount', [1, 200]); left > 0; left--) {
    questions.push(unlike(questions.at(-1), () => pick(choices, random)(params, random)))
  }
  return questions
}

function makerOf(type: string, params: QuestionParams): MakeQuestion {
  const leavesRemainder = String(params.divisible) === '-2' && type.includes('divide')
  const name = leavesRemainder ? 'remainder_divide' : type
  if (Object.hasOwn(makers, name)) return makers[name]
  if (/^[pk]f_/.test(type)) return powerOrRoot(type)
  // The name of an abacus move, such as "-3=-5+2" or "50-40:-10", asks for a small sum.
  if (/^[+\-\d]/.test(type))
    return (params, random) =>
      sumWithMove(type, params, random) ?? sum(params, /^-|:-|^\+-/.test(type), random)
  throw new Refused(`没有这种题型：${type}`)
}

/** No question comes twice in a row, unless there is hardly another. */
function unlike(previous: Question | undefined, make: () => Question): Question {
  let question = make()
  for (let tries = 0; tries < 10 && question.q === previous?.q; tries++) question = make()
  return question
}
