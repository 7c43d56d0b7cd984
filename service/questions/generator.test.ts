/*
 * Makes questions from fixed seeds and works each one out again by a separate route, so a wrong
 * answer in the generator cannot hide behind its own arithmetic. The solver sees only the type,
 * the text and the exponent, never the parameters. Further tests look at signs, leading zeros and
 * the refusal of bad parameters.
 */
import Decimal from 'decimal.js'
import { describe, expect, it } from 'vitest'
import { seeded } from '../random.ts'
import { Refused } from '../refused.ts'
import { makeQuestions } from './generator.ts'
import type { Question, QuestionParams } from './types.ts'

/**
 * Two ten-digit factors give up to 20 digits, more than a plain number holds exactly.
 */
const Exact = Decimal.clone({ precision: 60 })

/** Works the question out from its text alone, the way a pupil with plenty of paper would. */
function solve({ t, q, ext = 0 }: Question): string {
  // Items after the first carry their operator: "12,-5,305" is 12 - 5 + 305.
  const [first, ...rest] = q.split(',')
  if (t === 'memory') return q
  if (t === 'pf_plus') return new Exact(first).pow(ext).toFixed()
  // A third has no exact decimal form, so the root of 343 comes out a hair off 7; rounding to 40
  // places removes that.
  if (t === 'kf_plus') return new Exact(first).pow(new Exact(1).div(ext)).toDecimalPlaces(40).toFixed()
  if (t.includes('divide')) {
    const divisor = rest[0].slice(1)
    const whole = new Exact(first).divToInt(divisor)
    // Asks for the quotient's first digit only: 851 by 23 is 37, so "3".
    if (t === 'divide3') return whole.toFixed()[0]
    // Compares as many leading digits as the divisor has: for 4512 by 38, 45 is enough and gives
    // E; for 3012, 30 is not and gives N.
    if (t.startsWith('divide4')) return new Exact(first.slice(0, divisor.length)).gte(divisor) ? 'E' : 'N'
    const remainder = new Exact(first).mod(divisor)
    // 17 by 5 gives "3......2"; without a remainder the quotient stands alone.
    return remainder.isZero() ? whole.toFixed() : `${whole.toFixed()}......${remainder.toFixed()}`
  }
  return rest
    .reduce((total, item) => {
      if (item.startsWith('*')) return total.times(item.slice(1))
      // Checked at every step, so 3,-5,9 fails although it ends at 7.
      expect(total.plus(item).gte(0), `${q} falls below 0`).toBe(true)
      return total.plus(item)
    }, new Exact(first))
    .toFixed()
}

const digitsOf = (question: Question) => question.q.split(',').map(item => item.replace(/[^\d]/g, '').length)

describe('every answer is right', () => {
  // The second part gives the digits of each item and is left out where they may vary. Some
  // numbers are written as strings, since both forms must work.
  const asked: [params: QuestionParams, digits?: number[]][] = [
    [{ from: 'custom', type: 'plus', place1: 3, place2: 2 }],
    [{ from: 'custom', type: 'minus', place1: '2' }, [1, 1]],
    [{ from: 'custom', type: 'plus,minus', place1: 5 }, [1, 1, 1, 1, 1]],
    [{ from: 'custom', type: 'minus', place20: 4, place3: 3 }],
    [{ from: 'custom', type: 'plus,minus', ncount: 6, minBit: 1, maxBit: 4, decimal: 2 }],
    [{ type: 'multiply', op1: 2, op2: 2 }, [2, 2]],
    [{ type: 'multiply', op1: 10, op2: 10 }, [10, 10]],
    [{ type: 'a_clear_multiply', op1: 3, nums: '4', qorder: 2 }, [1, 3]],
    [{ type: 'divide2', op1: 2, op2: 3 }],
    [{ type: 'divide', op1: 5, op2: 2 }, [5, 2]],
    [{ type: 'divide', op1: 1, op2: 1 }, [1, 1]],
    [{ type: 'a_clear_divide', op1: 3, nums: 7 }],
    [{ type: 'divide3', op1: 3, op2: 2 }, [3, 2]],
    [{ type: 'divide2', divisible: '-2', op1: 1, op2: 1 }],
    [{ type: 'remainder_divide', op1: 3, op2: 12 }],
    [{ type: 'divide4_e,divide4_n', op1: 4, op2: 2 }, [4, 2]],
    [{ type: 'divide4_n', op1: 2, op2: 1 }, [2, 1]],
    [{ from: 'kfpf', type: 'pf_1', kpfPlace: 2, kpfNumber: 2 }, [2]],
    [{ from: 'kfpf', type: 'kf_1', kpfPlace: '3', kpfNumber: '3' }],
    [{ type: 'memory', op1: 12 }, [12]],
    [{ from: 'formula_16', type: '+1=+5-4', order: 11, place1: 3 }, [1, 1, 1]],
  ]
  it.each(asked)('%o', (params, digits) => {
    const questions = makeQuestions({ qcount: 200, ...params }, seeded(7))
    expect(questions).toHaveLength(200)
    for (const question of questions) {
      expect(question.a, question.q).toBe(solve(question))
      if (digits) expect(digitsOf(question)).toEqual(digits)
    }
  })
})

it('takes something away in every minus question and in some of a mixture', () => {
  // Tells for each question whether it subtracts anywhere; a set of size 2 means that the mixture
  // had both kinds.
  const signs = (type: string) =>
    makeQuestions({ type, place1: 2, qcount: 100 }, seeded(1)).map(question => question.q.includes('-'))
  expect(signs('minus')).not.toContain(false)
  expect(signs('plus')).not.toContain(true)
  expect(new Set(signs('plus,minus')).size).toBe(2)
})

it('keeps leading zeros of a number to remember', () => {
  const numbers = makeQuestions({ type: 'memory', op1: 2, qcount: 100 }, seeded(3)).map(({ a }) => a)
  expect(numbers.some(number => number.startsWith('0'))).toBe(true)
})

// Among these are a count above the limit of 200, a divisor longer than its dividend, and
// "constructor", which a lookup that includes inherited names would find.
it.each<QuestionParams>([
  { type: 'plus', qcount: 1 },
  { type: 'plus', qcount: 1e9, place1: 2 },
  { type: 'plus', qcount: 1, place1: 'x' },
  { type: 'constructor', qcount: 1 },
  { type: 'divide', qcount: 1, op1: 1, op2: 2 },
  { type: 'divide4_n', qcount: 1, op1: 2, op2: 2 },
  { qcount: 1 },
])('refuses %o', params => {
  expect(() => makeQuestions(params, seeded(1))).toThrow(Refused)
})
