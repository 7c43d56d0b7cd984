/*
 * Joins the shared helpers and the failure reports with one rule of its own, which reads from a
 * question's parameters whether the answer is rounded and then puts "≈" after the text.
 */
import { numberOf, textOf } from '#common/read'
import { failureReports } from '#shared/failureReports'
import { utilBasics } from '#shared/utilBasics'
import { GApi } from '../GApi/GApi.ts'

type Fields = Readonly<Record<string, unknown>>

const roundedTypes = ['a_clear_divide', 'divide2', 'divide', 'multiply', 'a_clear_multiply']

/** Whether a question made by these parameters has a rounded answer. */
function isApproximate({ from, type, decimal1, decimal2, decimal, ncount, divisible }: Fields): boolean {
  if (from === 'round') return true
  const kind = textOf(type)
  if (from !== 'custom' || !roundedTypes.includes(kind)) return false
  const size = (value: unknown) => Math.abs(numberOf(value))
  const places = size(decimal1) + size(decimal2)
  if (divisible === '-1') return true
  // Products bear up to 2: places 1 and 1 stay exact, while 2 and -1 count as 3 and are rounded.
  // Quotients are rounded from the first place on.
  return kind.includes('multiply') ? places > 2 || size(ncount) * size(decimal) > 2 : places > 0
}

export const Util = {
  ...utilBasics,
  ...failureReports(GApi),

  /** Marks the question's text when its answer is rounded. */
  replaceEqualSign: (qparams: Fields, text: string): string => (isApproximate(qparams) ? `${text}≈` : text),
}
