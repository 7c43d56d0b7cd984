/** What is asked of the question service. */
export type QuestionParams = Record<string, string | number | undefined>

/** An abacus move that the test knows, with the sets of `formulaParam` that its questions are made by. */
interface Formula {
  type: string
  name: string
  paramIndex: readonly number[]
}

const group = (name: string, types: readonly string[], paramIndex = [0, 1]): Formula[] =>
  types.map(type => ({ type, name, paramIndex }))

const upTo = (last: number): number[] => Array.from({ length: last }, (_, i) => i + 1)
const adding = (whole: number): string[] => upTo(whole - 1).map(n => `+${n}=+${whole}-${whole - n}`)
const takingAway = (whole: number): string[] => upTo(whole - 1).map(n => `-${n}=-${whole}+${whole - n}`)

export const formulaList: readonly Formula[] = [
  ...group('满五加', adding(5)),
  ...group('破五减', takingAway(5)),
  ...group('进十加', adding(10)),
  ...group('退十减', takingAway(10)),
  ...group('6-9的组合', ['6-9:+9', '6-9:+8', '6-9:+7', '6-9:+6']),
  ...group('6-9的分解', ['6-9:-9', '6-9:-8', '6-9:-7', '6-9:-6']),
  ...group('跨50的加减', ['40-50:+10', '40-50:6-9:+', '50-40:-10', '50-40:6-9:-'], [2]),
  ...group('跨100的加减', ['90-100:+10', '90-100:6-9:+', '100-90:-10', '100-90:6-9:-'], [2]),
  ...group('直加直减', ['+-:0-4', '+-:1-5', '+-:6-9', '+', '-']),
]

/** The numbers of a question, its digits in all, and the seconds for each. */
export const formulaParam: readonly { param: QuestionParams; n: number; tn: number }[] = [
  { param: { place1: 3 }, n: 3, tn: 4 },
  { param: { place1: 5 }, n: 5, tn: 4 },
  { param: { place1: 2, place2: 1 }, n: 4, tn: 4 },
]
