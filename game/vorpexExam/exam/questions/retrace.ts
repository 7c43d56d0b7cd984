import type { QuestionBlock } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { kindOf } from '../../model/kinds.ts'
import { judge } from '../answers/judging.ts'
import { askAgain, type Paper } from './paper.ts'

/** One way in which a student's list may have begun. */
interface Way extends Paper {
  /** For each block in it, how many questions asked again stand before it. */
  copiesBefore: number[]
  copies: number
  /** How many of the mistakes are dealt with. */
  mistakesSeen: number
  /** Right answers that don't fit the question at their place. */
  misfits: number
  /** How far it is from the likely order. */
  detour: number
}

const byFit = (a: Way, b: Way): number => a.misfits - b.misfits || a.detour - b.detour

function fits({ questions, templateSettings }: Paper, { i, u }: Answer): boolean {
  const { group } = templateSettings[i]
  // What is made on the page leaves the room's copy without the right answer.
  return Boolean(kindOf(group)?.question.madeHere) || judge(group, questions.slice(i), u, 0).reply.r === 'T'
}

/**
 * For each block, how many questions asked again stood before it in the list that a student has answered. The room
 * doesn't keep when a block came, but each right answer shows which question stood at its place. Where the answers
 * leave a choice, `likely` decides; a block that it doesn't name came last.
 */
export function retraceOrder(
  blocks: readonly QuestionBlock[],
  answers: readonly Answer[],
  likely: readonly number[],
): number[] {
  const mistakes = answers.filter(({ a }) => a === 'F')
  const right = answers.filter(({ a }) => a === 'T')
  const misfitsFrom = (paper: Paper, start: number) =>
    right.filter(answer => answer.i >= start && answer.i < paper.questions.length && !fits(paper, answer))
      .length
  const fork = (way: Way): Way => ({
    ...way,
    questions: [...way.questions],
    templateSettings: [...way.templateSettings],
  })

  function withCopy(before: Way): Way | undefined {
    const way = fork(before)
    const { length } = way.questions
    while (way.questions.length === length) {
      const mistake = mistakes[way.mistakesSeen++]
      if (!mistake || mistake.i >= length) return undefined
      askAgain(way, mistake.i)
    }
    return { ...way, copies: way.copies + 1, misfits: way.misfits + misfitsFrom(way, length) }
  }

  function withBlock(before: Way, k: number): Way {
    const way = fork(before)
    way.questions.push(...blocks[k].questions)
    way.templateSettings.push(...blocks[k].questions.map(() => blocks[k].templates))
    return {
      ...way,
      copiesBefore: [...way.copiesBefore, way.copies],
      misfits: way.misfits + misfitsFrom(way, before.questions.length),
      detour: way.detour + Math.abs((likely[k] ?? mistakes.length) - way.copies),
    }
  }

  /** Of the ways with as many copies, only the best goes on: else there would be too many to try. */
  function withAnyCopies(starts: readonly Way[]): Way[] {
    const best: Way[] = []
    for (const start of starts.toSorted(byFit)) {
      for (let way: Way | undefined = start; way; way = withCopy(way)) {
        if (best[way.copies] && byFit(best[way.copies], way) <= 0) break
        best[way.copies] = way
      }
    }
    return best.filter(Boolean)
  }

  const paper = { questions: [], templateSettings: [], replies: [] }
  let ways: Way[] = [{ ...paper, copiesBefore: [], copies: 0, mistakesSeen: 0, misfits: 0, detour: 0 }]
  for (const k of blocks.keys()) ways = withAnyCopies(ways.map(way => withBlock(way, k)))
  // A list that ends before a right answer doesn't fit it either.
  for (const way of ways) way.misfits += right.filter(({ i }) => i >= way.questions.length).length
  return ways.toSorted(byFit)[0].copiesBefore
}
