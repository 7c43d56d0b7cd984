/*
 * Runs the multiplication and division tests, each in three stages that go from basic facts to
 * long numbers. plan() looks at the first entry still due and changes nothing; book() is not told
 * which question was asked and credits that same entry, so the two must alternate. Booking also
 * strikes off sizes that proved too hard and enters the next stage, and isOver() reads what is
 * left. Counters and tables lie in the shared cache, one set for each test.
 */
import { numberOf } from '#common/read'
import { getLang } from '../../lang.ts'
import { $_mathod_cache as test } from './cache.ts'
import type { QuestionParams } from './formulaList.ts'
import type { StageCounters, StageEntry } from './stageTables.ts'
import type { TestKind } from './testKind.ts'

/** To read any question of these tests. */
const seconds = 10

function planOf(asked: QuestionParams): ReturnType<TestKind['plan']> {
  const n = numberOf(asked.op1) + numberOf(asked.op2)
  // The fixed time is spread over the digits of both numbers: 4 by 1 digits makes n 5 and tn 2,
  // and t stays 10.
  return { param: { from: 'custom', qcount: 1, ...asked }, tn: seconds / n, n, t: seconds }
}

/**
 * Adds the answer to the total, the present stage and the numbered stage. It must run before
 * enter(), which changes the stage and clears the present counters.
 */
function count(counters: StageCounters, isRight: boolean): void {
  const name = isRight ? 'rightCount' : 'wrongCount'
  counters[name]++
  counters[`${name}Stage`]++
  counters[`${name}Stage${counters.stage}`]++
}

function enter(counters: StageCounters, stage: 2 | 3): void {
  Object.assign(counters, { stage, rightCountStage: 0, wrongCountStage: 0 })
}

/**
 * The first match in table order wins, so an entry is asked until its remain is used up before the
 * next one comes.
 */
const dueOf = (entries: readonly StageEntry[]): StageEntry | undefined =>
  entries.find(({ remain }) => remain > 0)

/** Books an answer on the entry that was asked; gives the entry if that was its second mistake. */
function bookOn(entries: readonly StageEntry[], isRight: boolean): StageEntry | undefined {
  const entry = dueOf(entries)
  if (!entry) return undefined
  entry.remain--
  entry[isRight ? 'right' : 'wrong']++
  // Entries start with a remain of 2, so this takes both answers being wrong.
  return entry.wrong >= 2 ? entry : undefined
}

function resultOf(counters: StageCounters): ReturnType<TestKind['result']> {
  const { stage, rightCount, rightCountStage1, rightCountStage2, rightCountStage3 } = counters
  const { wrongCount, wrongCountStage1, wrongCountStage2, wrongCountStage3 } = counters
  const result = {
    rightCount,
    wrongCount,
    rightCountStage1,
    wrongCountStage1,
    rightCountStage2,
    wrongCountStage2,
    rightCountStage3,
    wrongCountStage3,
  }
  return ['setAiTestMsg', { rule: test.rule, stage, result }]
}

/** Three mistakes with factors of a width strike off that width and the wider ones, and the last stage. */
function bookOneDigitProduct(isRight: boolean): void {
  const cache = test.multiplyCache
  const { stage2result } = cache
  // Takes off the head of the list, the very entry that plan() has shown.
  const asked = cache.stage2queParam.shift()
  if (asked) stage2result[`p${asked.op1}${isRight ? 'right' : 'wrong'}`]++
  if (cache.stage2queParam.length === 0) {
    if (cache.isAllowToStage3) enter(cache, 3)
    return
  }
  // Looks at width 2 first, so three mistakes there leave just width 1, while three at width 3
  // leave 1 and 2. Mistakes at width 1 strike off nothing.
  const tooWide = ([2, 3] as const).find(width => stage2result[`p${width}wrong`] >= 3)
  if (!tooWide) return
  cache.isAllowToStage3 = false
  // This can empty the list. The stage then stays at 2, and isOver() ends the test because the
  // last stage is barred.
  cache.stage2queParam = cache.stage2queParam.filter(({ op1 }) => op1 < tooWide)
}

/** The times tables, products with one digit, and ever longer ones. */
export const multiplication: TestKind = {
  plan() {
    const { stage, stage2queParam, stage3queParam } = test.multiplyCache
    if (stage === 2) return planOf({ type: 'a_clear_multiply', ...stage2queParam[0] })
    // The first stage has no table and always asks 1 by 1 digits; the same default stands in when
    // nothing is due in the last one.
    const { op1 = 1, op2 = 1 } = (stage === 3 && dueOf(stage3queParam)) || {}
    return planOf({ type: 'multiply', op1, op2 })
  },

  // In the last stage a second mistake on one size sets every remain to 0, which ends the test.
  book({ isRight }) {
    const cache = test.multiplyCache
    count(cache, isRight)
    if (cache.stage === 2) bookOneDigitProduct(isRight)
    else if (cache.stage === 1) {
      // The answer is already counted here, so the sixteenth right one moves on. Mistakes do not
      // set the count back, but the fifth ends the test.
      if (cache.rightCountStage >= 16) enter(cache, 2)
    } else if (bookOn(cache.stage3queParam, isRight))
      for (const entry of cache.stage3queParam) entry.remain = 0
  },

  isOver() {
    const { stage, wrongCountStage, stage2queParam, isAllowToStage3, stage3queParam } = test.multiplyCache
    if (stage === 1) return wrongCountStage > 4
    return stage === 2 ? stage2queParam.length === 0 && !isAllowToStage3 : !dueOf(stage3queParam)
  },

  title: () => getLang(['乘法口诀', '一口清', '乘法综合'][test.multiplyCache.stage - 1]),
  result: () => resultOf(test.multiplyCache),
}

function divisions(): StageEntry[] {
  const { stage, stagequeParam, stage2queParam, stage3queParam } = test.divideCache
  return [stagequeParam, stage2queParam, stage3queParam][stage - 1]
}

const sizeOf = ({ op1, op2 = 0 }: StageEntry): number => op1 + op2

/** The first digit of a quotient, divisions by one digit, and ever longer ones. */
export const division: TestKind = {
  plan() {
    const due = dueOf(divisions())
    if (!due) return planOf({ type: 'divide2', op1: 1, op2: 1 })
    // Drops the bookkeeping, so that just the size and type reach the service.
    const { remain, right, wrong, ...size } = due
    return planOf(size)
  },

  book({ isRight }) {
    const cache = test.divideCache
    // Fetched before enter() can change the stage, so the answer and the check below use the table
    // that the question came from.
    const entries = divisions()
    count(cache, isRight)
    const failed = bookOn(entries, isRight)
    // The first two stages go through their whole table whatever the mistakes. In the last one a
    // failed size strikes off all that are as long: failing 5 by 6 digits, 11 in all, removes 6 by
    // 5 but leaves 6 by 4.
    if (cache.stage < 3) {
      if (!dueOf(entries)) enter(cache, cache.stage === 1 ? 2 : 3)
    } else if (failed) for (const entry of entries) if (sizeOf(entry) >= sizeOf(failed)) entry.remain = 0
  },

  isOver: () => test.divideCache.stage === 3 && !dueOf(divisions()),
  title: () => getLang(['估首商', '一口清', '除法综合'][test.divideCache.stage - 1]),
  result: () => resultOf(test.divideCache),
}
