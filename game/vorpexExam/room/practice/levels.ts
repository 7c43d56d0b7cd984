import type { Level } from '#common/wire/settings'
import type { TemplateSetting } from '../../model/contract.ts'
import type { PracticePart } from '../../state/round.ts'

/** Questions with the same template in a row are a run; a level covers as many runs as it says. */
const firstRun = (set: readonly Level[], index: number): number =>
  set.slice(0, index).reduce((runs, { temCount }) => runs + temCount, 0)

/** The number of each template's run, from 0. */
export function runsOf(templates: readonly Pick<TemplateSetting, 'id'>[]): number[] {
  let run = 0
  return templates.map(({ id }, i) => {
    if (i > 0 && id !== templates[i - 1].id) run++
    return run
  })
}

/** The parts of one level, their runs counted anew. */
export function partsOf(
  set: readonly Level[],
  index: number,
  parts: readonly PracticePart[],
): PracticePart[] {
  const [from, to] = [firstRun(set, index), firstRun(set, index + 1)]
  return parts
    .filter(({ temIndex }) => temIndex >= from && temIndex < to)
    .map(part => ({ ...part, temIndex: part.temIndex - from }))
}

/** Two levels of the same kind of question: the second has those that are worth `score`. */
export const splitByScore = (parts: readonly PracticePart[], score: number): PracticePart[] =>
  parts.map(part => ({
    ...part,
    templates: { ...part.templates, levelIndex: part.templates.score === score ? 2 : 1 },
  }))

/** Gives each template the number of its level, from 1, unless it has one; what is left over belongs to the last. */
export function withLevels(templates: readonly TemplateSetting[], set: readonly Level[]): TemplateSetting[] {
  const runs = runsOf(templates)
  return templates.map((template, i) => {
    const level = set.findLastIndex((_, index) => firstRun(set, index) <= runs[i])
    return { levelIndex: Math.max(level, 0) + 1, ...template }
  })
}
