import { digitsOf, math_roundToFixed } from '#common/placement'
import { numberOf } from '#common/read'
import { $_AI_cache as cache } from './adjusterCache.ts'
import type { QuestionParams } from './formulaList.ts'
import { math_calculateVariance } from './numbers.ts'

const base = (): QuestionParams => ({
  ...(Object.keys(cache.lastQparms).length > 0 ? cache.lastQparms : cache.qparams),
})

/** 1 after so many right answers in a row, -1 after so many wrong ones. */
function trend(streak: number): number {
  if (cache.continuityRightCount >= streak) return 1
  return cache.continuityWrongCount >= streak ? -1 : 0
}

/** Moves the first of some parameters that has room for it by one step. */
function stepped(keys: readonly string[], step: number, least: number, most: number): QuestionParams {
  const params = base()
  const hasRoom = (key: string) => (step > 0 ? numberOf(params[key]) < most : numberOf(params[key]) > least)
  const key = step && keys.filter(each => params[each] !== undefined).find(hasRoom)
  return key ? { ...params, [key]: numberOf(params[key]) + step } : params
}

export const getParamByLevelId = (): QuestionParams =>
  stepped(['levelId'], -trend(3), cache.levelMax, cache.levelMin)

export const getParamByPlace = (): QuestionParams =>
  stepped(['place'], trend(2), cache.placeMin, cache.placeMax)

export const getParamByOp = (): QuestionParams =>
  stepped(Math.random() < 0.5 ? ['op1', 'op2'] : ['op2', 'op1'], trend(2), cache.opMin, cache.opMax)

const countsOf = (params: QuestionParams, widths: number): number[] =>
  Array.from({ length: widths }, (_, i) => numberOf(params[`place${i + 1}`]))

/** The digits of a sum in all. */
export const getN = (params: QuestionParams): number => Math.round(digitsOf(countsOf(params, cache.maxPlace)))

/** All numbers have one width: there are more or fewer of them, until another width suits better. */
function stepAlike(counts: number[], at: number, sign: number): number | undefined {
  const other = at + sign
  if ((sign > 0 ? counts[at] >= 10 : counts[at] <= 3) && other >= 0 && other < counts.length) {
    cache.userNnum -= sign * Math.round(cache.userNnum / 5)
    counts[at] = 0
    counts[other] = Math.max(2, Math.min(cache.maxNcount, Math.round(cache.userNnum / (other + 1))))
    return undefined
  }
  if (sign > 0 ? counts[at] < cache.maxNcount : counts[at] > 2) counts[at] += sign
  return at + 1
}

/** Changes the counts of numbers towards more or fewer digits; gives by how many, or nothing when it is done. */
function step(counts: number[], sign: number): number | undefined {
  const used = [...counts.keys()].filter(at => counts[at] > 0)
  if (used.length === 0) return undefined
  if (used.length === 1) return stepAlike(counts, used[0], sign)
  const from = sign > 0 ? used[0] : used[used.length - 1]
  counts[from]--
  counts[from + sign]++
  return 1
}

/** A sum gets more digits after a right answer and fewer after a wrong one, the more so the longer the streak. */
export function getParamByN(): QuestionParams {
  const params = base()
  const digits = getN(params)
  const counts = countsOf(params, cache.maxPlace - 1)
  for (const at of counts.keys()) delete params[`place${at + 1}`]
  const width = digits / (counts.reduce((sum, count) => sum + count) || 1)
  const streak = cache.continuityRightCount || cache.continuityWrongCount
  const change = 0.1 * (streak - 1) * width + width / 2 + 0.5
  cache.userNnum = Math.ceil(Math.max(2, digits + (cache.continuityRightCount ? change : -change)))

  const difference = Math.round(cache.userNnum - digits)
  let left = Math.abs(difference)
  for (let steps = 0; left > 0 && steps <= 1000; steps++) left -= step(counts, Math.sign(difference)) ?? left

  if (!counts.some(Boolean)) counts[0] = 2
  for (const [at, count] of counts.entries()) if (count) params[`place${at + 1}`] = count
  return params
}

export function getParam(): QuestionParams {
  const params = base()
  if (getN(params) > 0) return getParamByN()
  if (params.op1 || params.op2) return getParamByOp()
  if (params.levelId) return getParamByLevelId()
  return params.place ? getParamByPlace() : params
}

/** A tenth of the digits for each answer of the streak, downwards after wrong ones. */
export const calcDelta = (digits = getN(base())): number =>
  0.1 * digits * (cache.continuityRightCount - cache.continuityWrongCount)

export const calculateVariance = (values: readonly number[]): number =>
  math_roundToFixed(math_calculateVariance(values), 4)
