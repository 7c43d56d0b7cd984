import Decimal from 'decimal.js'
import type { ContestQuestion } from './records.ts'

type Questions = readonly ContestQuestion[]

/** The next three additions and two subtractions, taken out of their lists. */
const takeRound = (plus: ContestQuestion[], minus: ContestQuestion[]) => [
  ...plus.splice(0, 3),
  ...minus.splice(0, 2),
]

const ofType = (questions: Questions, type: string) => questions.filter(({ t }) => t === type)

/** They stay in their group, at its end: without them the questions of later groups would move up. */
const ofOtherTypes = (questions: Questions) => questions.filter(({ t }) => t !== 'plus' && t !== 'minus')

function inRounds(questions: Questions): ContestQuestion[] {
  const [plus, minus] = [ofType(questions, 'plus'), ofType(questions, 'minus')]
  const order: ContestQuestion[] = []
  while (plus.length) order.push(...takeRound(plus, minus))
  return [...order, ...minus, ...ofOtherTypes(questions)]
}

/** Sums of six items lead; two rounds of the others follow every fourth round of them. */
function inRoundsOfSix(questions: Questions): ContestQuestion[] {
  const [[plus6, minus6], [plus, minus]] = [true, false].map(hasSix =>
    ['plus', 'minus'].map(type => ofType(questions, type).filter(({ qa }) => (qa.length === 6) === hasSix)),
  )
  const order: ContestQuestion[] = []
  for (let round = 1; plus6.length; round++) {
    order.push(...takeRound(plus6, minus6))
    if (round % 4 === 0) order.push(...takeRound(plus, minus), ...takeRound(plus, minus))
  }
  return [...order, ...minus6, ...plus, ...minus, ...ofOtherTypes(questions)]
}

/** The questions of a graded group in the order of their level's paper: additions and subtractions take turns. */
export const questionRegroupJD = (questions: Questions, level: number): ContestQuestion[] =>
  [7, 8, 9].includes(level) ? inRoundsOfSix(questions) : inRounds(questions)

/** The order of another paper, for its levels 8 to 10. */
export const questionRegroupZS = (questions: Questions, level: number): ContestQuestion[] =>
  [8, 9, 10].includes(level) ? inRounds(questions) : [...questions]

export const getQuesData = (questions: Questions): string[][] => questions.map(({ q }) => q.split(','))

/** The blocks of questions that make a table in which no column ever runs below zero. */
export function checkQuesResults(questions: Questions, size: number): ContestQuestion[] {
  const staysPositive = (rows: string[][], column: number) => {
    let sum = new Decimal(0)
    return rows.every(row => {
      sum = sum.plus(row[column] || 0)
      return sum.gte(0)
    })
  }
  return Array.from({ length: Math.floor(questions.length / size) }, (_, k) =>
    questions.slice(k * size, (k + 1) * size),
  )
    .filter(block => {
      const rows = getQuesData(block)
      return rows[0].every((_, column) => staysPositive(rows, column))
    })
    .flat()
}

/** Each question is followed by the next one that has the same answer. */
export function resetQuestionList(questions: Questions): ContestQuestion[] {
  const rest = [...questions]
  const order: ContestQuestion[] = []
  while (rest.length) {
    const [first] = rest.splice(0, 1)
    const partner = rest.findIndex(({ a }) => a === first.a)
    order.push(first, ...(partner < 0 ? [] : rest.splice(partner, 1)))
  }
  return order
}

/** A question that repeats the answer of the one before goes to the end. */
export function resetQuestionList1(questions: Questions): ContestQuestion[] {
  const repeats = (question: ContestQuestion, k: number) => question.a === questions[k - 1]?.a
  return [...questions.filter((question, k) => !repeats(question, k)), ...questions.filter(repeats)]
}
