import { sum } from '#common/numbers'
import type { Level } from '#common/wire/settings'
import type { TemplateSetting } from '../../model/contract.ts'
import type { PracticePart } from '../../state/round.ts'

/** Questions with the same template in a row are a run; a level covers as many runs as it says. */
const runCountsOf = (set: readonly Level[]): number[] => set.map(({ temCount }) => temCount)
const firstRun = (runCounts: readonly number[], index: number): number => sum(runCounts.slice(0, index))

/** The number of each template's run, from 0. */
export function runsOf(templates: readonly Pick<TemplateSetting, 'id'>[]): number[] {
  let run = 0
  return templates.map(({ id }, i) => {
    if (i > 0 && id !== templates[i - 1].id) run++
    return run
  })
}

/** The same parts, their runs counted from 0. */
export function normalizePartsTemIndexZeroBase(parts: readonly PracticePart[]): PracticePart[] {
  const first = Math.max(0, Math.min(...parts.map(({ temIndex }) => temIndex)))
  return parts.map(part => ({ ...part, temIndex: part.temIndex - first }))
}

/** One level alone, counted from 1, with its parts; all of them for a number that names none. */
export function applySubRankSliceToLevelAndParts(
  set: readonly Level[],
  subRankId: number,
  parts: readonly PracticePart[],
): { set: Level[]; parts: readonly PracticePart[] } {
  const level: Level | undefined = set[subRankId - 1]
  if (!level) return { set: [...set], parts }
  const from = firstRun(runCountsOf(set), subRankId - 1)
  const own = parts.filter(({ temIndex }) => temIndex >= from && temIndex < from + level.temCount)
  return { set: [level], parts: normalizePartsTemIndexZeroBase(own) }
}

/** Two levels of the same kind of question: the second has those that are worth `score`, in a run of their own. */
export const splitByScore = (parts: readonly PracticePart[], score: number): PracticePart[] =>
  parts.map(part => {
    const temIndex = Number(part.templates.score === score)
    return { ...part, temIndex, templates: { ...part.templates, levelIndex: temIndex + 1 } }
  })

/** Gives each template the number of its level, from 1, unless it has one; what is left over belongs to the last. */
export function addLevelIndexDirectly(
  templates: readonly TemplateSetting[],
  runCounts: readonly number[],
): TemplateSetting[] {
  const runs = runsOf(templates)
  return templates.map((template, i) => {
    const level = runCounts.findLastIndex((_, index) => firstRun(runCounts, index) <= runs[i])
    return { levelIndex: Math.max(level, 0) + 1, ...template }
  })
}

/** The same by a round's levels. */
export const setTemplateIndex = (templates: readonly TemplateSetting[], set: readonly Level[] = []) =>
  addLevelIndexDirectly(templates, runCountsOf(set))
