import { sum } from '#common/numbers'
import { math_getWeight, math_roundToFixed, math_weightedRandomIndex } from '#common/placement'

type Nested<Item> = Item | readonly Nested<Item>[]

/** Small sums around questions and their texts. */
export const mssw = {
  weightedRandomIndex: math_weightedRandomIndex,
  math_roundToFixed,

  /** In percent. */
  getRate(part: number | string, whole: number | string, decimals = 2): number {
    const [a, b] = [Number(part), Number(whole)]
    return a > 0 && b > 0 ? math_roundToFixed((100 * a) / b, decimals) : 0
  },

  /** A total in whole shares; "strict" gives what rounding has lost to the heaviest, and takes a surplus from the lightest. */
  getWeight(total: number, weights: readonly number[], mode = 'strict'): number[] {
    if (mode !== 'strict' && mode !== 'normal') return weights.map(() => 0)
    const shares = math_getWeight(total, weights).map(Math.round)
    if (mode === 'normal') return shares
    let left = total - sum(shares)
    const heaviestFirst = [...weights.keys()].sort((a, b) => weights[b] - weights[a])
    const step = Math.sign(left)
    for (const index of left > 0 ? heaviestFirst : heaviestFirst.reverse()) {
      if (left === 0 || shares[index] + step < 0) continue
      shares[index] += step
      left -= step
    }
    return shares
  },

  flatten: <Item>(list: readonly Nested<Item>[]): Item[] =>
    (list as readonly unknown[]).flat(Number.POSITIVE_INFINITY) as Item[],

  /** A text's width, where a character beyond ASCII takes two. */
  countStrToBit: (text: string): number =>
    [...text].reduce((width, character) => width + (character > '\x7f' ? 2 : 1), 0),
}
