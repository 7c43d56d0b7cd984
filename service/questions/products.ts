/*
 * Turns digit counts into random multiplication and division questions: two operands joined by a
 * comma, the sign in front of the second, and the answer as text. The operands are bigint, since
 * two numbers of 20 digits give a product beyond what a number holds exactly. The bounds are
 * chosen before a dividend is drawn, so that a fitting one exists and nothing has to be drawn
 * twice.
 */
import type { Random } from '../random.ts'
import { Refused } from '../refused.ts'
import { digitRange, larger, multipleWithin, ofDigits, whole, within } from './numbers.ts'
import type { Question, QuestionParams } from './types.ts'

/** Makes one question; its type is the one asked for. */
export type Maker = (params: QuestionParams, random: Random) => Omit<Question, 't'>

/**
 * `op1` and `op2` count digits and are not operands themselves; one that is left out is refused,
 * as no fallback is given.
 */
const digits = [1, 20] as const
const first = (params: QuestionParams) => whole(params, 'op1', digits)
const second = (params: QuestionParams) => whole(params, 'op2', digits)
const oneDigit = (params: QuestionParams) => BigInt(whole(params, 'nums', [1, 9]))

const product = (one: bigint, other: bigint) => ({ q: `${one},*${other}`, a: String(one * other) })
const exact = (dividend: bigint, divisor: bigint) => ({
  q: `${dividend},/${divisor}`,
  a: String(dividend / divisor),
})

/** The digits of dividend and divisor, and the power of ten between them. */
function lengths(params: QuestionParams) {
  const [long, short] = [first(params), second(params)]
  if (long < short) throw new Refused('题目参数错误：被除数的位数少于除数')
  // With 4 and 2 digits the shift is 100: a divisor of 34 lines up with the leading digits of
  // 3400.
  return { long, short, shift: 10n ** BigInt(long - short) }
}

export const products: Record<string, Maker> = {
  multiply: (params, random) => product(ofDigits(first(params), random), ofDigits(second(params), random)),

  a_clear_multiply(params, random) {
    const number = ofDigits(first(params), random)
    return Number(params.qorder) === 2 ? product(oneDigit(params), number) : product(number, oneDigit(params))
  },

  /** Divisor and quotient are given. */
  divide2(params, random) {
    const divisor = ofDigits(first(params), random)
    return exact(divisor * ofDigits(second(params), random), divisor)
  },

  /** Dividend and divisor are given. */
  divide(params, random) {
    const { long, short } = lengths(params)
    const divisor = ofDigits(short, random)
    return exact(multipleWithin(...digitRange(long), divisor, random), divisor)
  },

  a_clear_divide(params, random) {
    const divisor = oneDigit(params)
    return exact(divisor * ofDigits(first(params), random), divisor)
  },

  /** Only the quotient's first digit is asked for. */
  divide3(params, random) {
    const { long, short } = lengths(params)
    const [least, most] = digitRange(short)
    // There is nothing to estimate in a division by 1.
    const divisor = within(larger(least, 2n), most, random)
    const [low, high] = digitRange(long)
    // With equal lengths the dividend could be the smaller number; starting at the divisor keeps
    // the quotient from being 0.
    const dividend = within(larger(low, divisor), high, random)
    return { q: `${dividend},/${divisor}`, a: String(dividend / divisor)[0] }
  },

  remainder_divide(params, random) {
    const [low, high] = digitRange(first(params))
    // From 2 upwards, as a divisor of 1 leaves no room for a remainder between 1 and the divisor
    // less 1.
    const divisor = within(larger(low, 2n), high, random)
    const quotient = ofDigits(second(params), random)
    const remainder = within(1n, divisor - 1n, random)
    return { q: `${divisor * quotient + remainder},/${divisor}`, a: `${quotient}......${remainder}` }
  },

  /** The dividend's leading digits hold the divisor. */
  divide4_e(params, random) {
    const { long, short, shift } = lengths(params)
    const divisor = ofDigits(short, random)
    const dividend = multipleWithin(divisor * shift, digitRange(long)[1], divisor, random)
    return { q: `${dividend},/${divisor}`, a: 'E' }
  },

  /** The dividend's leading digits are smaller than the divisor. */
  divide4_n(params, random) {
    const { long, short, shift } = lengths(params)
    if (long === short) throw new Refused('题目参数错误：被除数的位数不多于除数')
    const [low, high] = digitRange(short)
    // A divisor next to the lower bound may have no fitting multiple: for 3 digits by 2, a divisor
    // of 11 would need one from 100 to 109. From 20 on there is one: 100 to 199 holds 100.
    const divisor = within(2n * low, high, random)
    const dividend = multipleWithin(digitRange(long)[0], divisor * shift - 1n, divisor, random)
    return { q: `${dividend},/${divisor}`, a: 'N' }
  },
}
