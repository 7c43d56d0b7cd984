import * as v from 'valibot'
import { sum } from '#common/numbers'
import {
  always,
  fields,
  json,
  maybe,
  maybeNumber,
  maybeText,
  number,
  type Read,
  readList,
  record,
  text,
  textual,
} from '#common/wire/lenient'
import type { ContestQuestion, ContestTemplateSetting } from './records.ts'
import { checkQuesResults, questionRegroupJD } from './regroup.ts'

/** How the questions of a group were made. */
const qparam = record({
  levelId: maybeNumber,
  kqrtView: maybe(fields({ name: maybeText, score: maybeNumber })),
})

const planGroup = record({
  name: maybeText,
  score: maybeNumber,
  qparam: maybe(qparam),
  /** Stands for one group of each element, and all that `repeat` times. */
  qparamArray: maybe(v.array(qparam)),
  repeat: maybeNumber,
  repeatType: maybeText,
})
export type PlanGroup = Read<typeof planGroup>

/** A contest as its host describes it. The texts are lists, joined by commas. */
export const contestPlan = record({
  /** One word for each part. */
  mode: text,
  /** The part, counted from 1, of each group of questions. */
  viewSet: maybe(json(record({ parts: text }))),
  qparams: v.array(always(part => readList(planGroup, part))),
  qcounts: textual,
  /** Milliseconds for each part, and for a part without its own. */
  timeLimits: text,
  timeLimit: number,
})
export type ContestPlan = Read<typeof contestPlan>

/** What a run plays. A group is a row of questions that share a setting; the groups of a part are its levels. */
export interface QuestionPlan {
  bsModeArr: string[]
  timeLimits: string[]
  /** Of each group: its part's number, and how many questions it has. */
  viewSetParts: string[]
  qcounts: string[]
  /** Of each part: how many groups it has, and how many questions each of them. */
  partNum: number[]
  qcountArr: number[][]
  questionsArr: ContestQuestion[][]
  /** All parts in a row, and the setting of each question. */
  questions: ContestQuestion[]
  templateSettings: ContestTemplateSetting[]
}

/** A host has handed over something that can't be played. The message is for the student. */
export class HandOverError extends Error {
  constructor(what: string) {
    super(`比赛数据有误，请稍后重试或联系管理员（${what}）`)
  }
}

const times = <Item>(count: number, items: readonly Item[]): Item[] =>
  Array.from({ length: count }, () => items).flat()

/** The index of a part's first question. */
export const firstOfPart = (parts: readonly (readonly unknown[])[], part: number): number =>
  sum(parts.slice(0, part).map(({ length }) => length))

function expandGroup({ qparamArray, repeat = 1, repeatType: _, ...group }: PlanGroup): PlanGroup[] {
  if (!qparamArray) return [group]
  const made = qparamArray.map(qparam => ({
    ...group,
    qparam,
    name: qparam.kqrtView?.name,
    score: qparam.kqrtView?.score ?? 0,
  }))
  return times(repeat, made)
}

/** The groups of each part, by the part's number, with the graded ones in their paper's order. */
export function levelQuestionRegroup(
  slices: ReadonlyMap<number, readonly ContestQuestion[][]>,
  qparams: readonly (readonly PlanGroup[])[],
): ContestQuestion[][][] {
  const numbers = [...slices.keys()].sort((a, b) => a - b)
  return numbers.map(part =>
    (slices.get(part) ?? []).map((slice, k) => {
      const made = qparams[part - 1]?.[k]?.qparam
      if (!made) throw new HandOverError('qparams')
      return made.levelId ? questionRegroupJD(slice, made.levelId) : slice
    }),
  )
}

function cut(questions: readonly ContestQuestion[], counts: readonly number[]): ContestQuestion[][] {
  const rest = [...questions]
  return counts.map(count => rest.splice(0, count))
}

interface Step {
  question: ContestQuestion
  setting: ContestTemplateSetting
}

/** A change of the part's number between two groups begins a new part. */
export function cutIntoParts(
  groups: readonly (readonly ContestQuestion[])[],
  settings: readonly ContestTemplateSetting[],
  partNumbers: readonly string[],
  isEachGroupAPart = false,
): Step[][] {
  const parts: Step[][] = []
  for (const [k, group] of groups.entries()) {
    if (group.length && !settings[k]) throw new HandOverError('templates')
    if (k === 0 || isEachGroupAPart || partNumbers[k] !== partNumbers[k - 1]) parts.push([])
    parts.at(-1)?.push(...group.map(question => ({ question, setting: settings[k] })))
  }
  if (partNumbers.includes('table') && parts[1]) {
    const kept = checkQuesResults(
      parts[1].map(({ question }) => question),
      3,
    )
    parts[1] = parts[1].filter(({ question }) => kept.includes(question))
  }
  return parts
}

/** From a host's questions, its settings (one for each group) and its description of the contest. */
export function buildPlan(
  questions: readonly ContestQuestion[],
  delivered: readonly ContestTemplateSetting[],
  bsQuery: ContestPlan,
  isEachGroupAPart = false,
): QuestionPlan {
  const copies = delivered.map(({ repeatNum, repeatCount = 1 }) => (repeatNum ? repeatNum * repeatCount : 1))
  const repeated = <Item>(items: readonly Item[]) => items.flatMap((item, k) => times(copies[k] ?? 1, [item]))
  const viewSetParts = repeated(bsQuery.viewSet?.parts ? bsQuery.viewSet.parts.split(',') : [])
  const qparams = bsQuery.qparams.map(part => part.flatMap(expandGroup))
  const scores = qparams.flat().map(({ score }) => score ?? 0)
  const settings = repeated(delivered).map(({ repeatNum: _, repeatCount: __, ...setting }, k) => ({
    ...setting,
    score: scores[k] ?? setting.score,
  }))

  const qcounts = bsQuery.qcounts.split(',')
  const counts = qcounts.map(Number)
  const groups = cut(questions, counts)
  const slices = new Map<number, ContestQuestion[][]>()
  for (const [k, part] of viewSetParts.map(Number).entries())
    slices.set(part, [...(slices.get(part) ?? []), groups[k] ?? []])
  const levels = viewSetParts.length ? levelQuestionRegroup(slices, qparams) : [groups]

  const parts = cutIntoParts(cut(levels.flat(2), counts), settings, viewSetParts, isEachGroupAPart)
  const questionsArr = parts.map(part => part.map(({ question }) => question))
  return {
    bsModeArr: bsQuery.mode.split(','),
    timeLimits: bsQuery.timeLimits.split(','),
    viewSetParts,
    qcounts,
    partNum: levels.map(({ length }) => length),
    qcountArr: levels.map(part => part.map(({ length }) => length)),
    questionsArr,
    questions: questionsArr.flat(),
    templateSettings: parts.flat().map(({ setting }) => setting),
  }
}

/** At the service's pace each question has its part's limit to itself. */
export const timeOfEachQuestion = ({ questionsArr, timeLimits }: QuestionPlan): number[] =>
  questionsArr.flatMap((part, k) => part.map(() => Number(timeLimits[k])))

/** For a practice of one part alone. */
export function onlyPart(plan: QuestionPlan, part: number): QuestionPlan {
  const questions = plan.questionsArr[part]
  if (!questions) throw new HandOverError('modePracticeInfo')
  const one = <Item>(items: readonly Item[]) => items.slice(part, part + 1)
  const firstQuestion = firstOfPart(plan.questionsArr, part)
  const firstGroup = sum(plan.partNum.slice(0, part))
  return {
    ...plan,
    bsModeArr: one(plan.bsModeArr),
    timeLimits: one(plan.timeLimits),
    qcounts: plan.qcounts.slice(firstGroup, firstGroup + plan.partNum[part]),
    qcountArr: one(plan.qcountArr),
    questionsArr: [questions],
    questions,
    templateSettings: plan.templateSettings.slice(firstQuestion, firstQuestion + questions.length),
  }
}
