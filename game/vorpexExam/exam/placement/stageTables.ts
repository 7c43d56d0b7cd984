/** A size of question that is asked twice, unless mistakes strike it off. */
export interface StageEntry {
  type?: string
  op1: number
  op2?: number
  nums?: string
  remain: number
  right: number
  wrong: number
}

const range = (from: number, to: number): number[] =>
  Array.from({ length: to - from + 1 }, (_, i) => from + i)
const digits = range(2, 9).map(String)
const entry = (size: Pick<StageEntry, 'type' | 'op1' | 'op2' | 'nums'>): StageEntry => ({
  ...size,
  remain: 2,
  right: 0,
  wrong: 0,
})

/** Answers in all, in each stage, and in the present one. */
const counters = () => ({
  stage: 1 as 1 | 2 | 3,
  rightCount: 0,
  rightCountStage1: 0,
  rightCountStage2: 0,
  rightCountStage3: 0,
  rightCountStage: 0,
  wrongCount: 0,
  wrongCountStage1: 0,
  wrongCountStage2: 0,
  wrongCountStage3: 0,
  wrongCountStage: 0,
})
export type StageCounters = ReturnType<typeof counters>

/** Digits of the two factors. */
const products = [
  [4, 1],
  [1, 4],
  ...range(2, 8).flatMap(n => [
    [n, n],
    [n, n + 1],
    [n + 1, n],
  ]),
  [9, 9],
  [9, 10],
  [10, 10],
]

const widths = [1, 2, 3] as const

export const multiplyStages = () => ({
  ...counters(),
  isAllowToStage3: true,
  /** Answers of the second stage, by the digits of the longer factor. */
  stage2result: { p1wrong: 0, p2wrong: 0, p3wrong: 0, p1right: 0, p2right: 0, p3right: 0 },
  stage2queParam: digits.flatMap((nums): { op1: 1 | 2 | 3; nums: string; qorder?: number }[] => [
    ...widths.map(op1 => ({ op1, nums })),
    ...widths.map(op1 => ({ op1, nums, qorder: 2 })),
  ]),
  stage3queParam: products.map(([op1, op2]) => entry({ op1, op2 })),
})

export const divideStages = () => ({
  ...counters(),
  stagequeParam: range(1, 9).map(k => entry({ type: 'divide3', op1: k + 1, op2: k })),
  stage2queParam: digits.flatMap(nums => [2, 3].map(op1 => entry({ type: 'a_clear_divide', op1, nums }))),
  stage3queParam: [
    ...range(2, 9).flatMap(op1 => range(Math.max(2, op1 - 4), op1 + 1).map(op2 => [op1, op2])),
    [10, 10],
  ].map(([op1, op2]) => entry({ type: 'divide2', op1, op2 })),
})
