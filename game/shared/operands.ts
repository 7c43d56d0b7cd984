import { thousandBitSeparator } from '#common/numbers'

interface Question {
  t?: string
  qa?: readonly string[]
}

/** Its numbers come one after the other. */
export const isRunningSum = ({ t = '' }: Question): boolean => /plus|minus/.test(t)

/** A product or a quotient in one line, with the signs that children learn. */
export const expressionOf = ({ qa = [] }: Question): string =>
  qa.map(item => thousandBitSeparator(item).replace('/', '÷').replace('*', '×')).join('')

/** What is flashed of a question: each number of a running sum, and anything else as a whole. */
export function flashedTexts(question: Question, oneByOne = isRunningSum(question)): string[] {
  return oneByOne ? (question.qa ?? []).map(thousandBitSeparator) : [expressionOf(question)]
}
