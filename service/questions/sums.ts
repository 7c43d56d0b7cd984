import { between, type Random, shuffled } from '../random.ts'
import { Refused } from '../refused.ts'
import { decimalText, larger, ofDigits, whole } from './numbers.ts'
import type { Question, QuestionParams } from './types.ts'

const mostItems = 100
const mostDigits = 20

/** Numbers to add up; with `takesAway` at least one is subtracted and the total never falls below 0. */
export function sum(params: QuestionParams, takesAway: boolean, random: Random): Question {
  const decimals = whole(params, 'decimal', [0, 10], 0)
  const numbers = shuffled(widths(params, random), random).map(width => item(width, decimals, random))
  const terms = takesAway ? withMinus(numbers, random) : numbers
  return {
    t: terms.some(term => term < 0n) ? 'minus' : 'plus',
    q: terms.map(term => decimalText(term, decimals)).join(','),
    a: decimalText(
      terms.reduce((total, term) => total + term, 0n),
      decimals,
    ),
  }
}

/** How many digits each item has: `place3` 2 asks for two numbers of three digits, `ncount` for a mixture. */
export function widths(params: QuestionParams, random: Random): number[] {
  const counts = Array.from({ length: mostDigits }, (_, index) =>
    whole(params, `place${index + 1}`, [0, mostItems], 0),
  )
  const named = counts.flatMap((count, index) => Array.from({ length: count }, () => index + 1))
  if (named.length > mostItems) throw new Refused('题目参数错误：数字太多')
  if (named.length) return named

  const least = whole(params, 'minBit', [1, mostDigits], 1)
  const most = whole(params, 'maxBit', [least, mostDigits], least)
  return Array.from({ length: whole(params, 'ncount', [1, mostItems]) }, () => between(least, most, random))
}

/** A number scaled by its decimals, whose last digit is never an extra zero. */
function item(width: number, decimals: number, random: Random): bigint {
  const number = ofDigits(width + decimals, random)
  return decimals && number % 10n === 0n ? number + BigInt(between(1, 9, random)) : number
}

function withMinus(numbers: bigint[], random: Random): bigint[] {
  let total = 0n
  const terms = numbers.map(number => {
    const term = number <= total && random() < 0.5 ? -number : number
    total += term
    return term
  })
  if (terms.length < 2 || terms.some(term => term < 0n)) return terms

  // With the largest number in front, the last one can always be taken away.
  const largest = terms.reduce(larger)
  terms.splice(terms.indexOf(largest), 1)
  const last = terms.pop() ?? 0n
  return [largest, ...terms, -last]
}
