/*
 * Rates a pupil by a running score and makes each question to fit a target score. A heard question
 * is looked up in a table of scores by width and count, while a seen one turns the target into a
 * number of digits, spreads them over widths and then sets the time to match. Booking an answer
 * moves the score by how surprising it was and by the length of the streak. Score, streaks and
 * table all lie in the shared cache, so book() has to run before the next target is worked out.
 */
import {
  anyScore,
  type Bands,
  bandOf,
  digitsOf,
  drawSumType,
  drawTn,
  math_roundToFixed,
  math_weightedRandomIndex,
  method__allocatePoints,
  method__mode_watch_calculateUnknown,
  placesOf,
  type SumType,
} from '#common/placement'
import { getLang } from '../../lang.ts'
import { $_mathod_cache as test } from './cache.ts'
import type { QuestionParams } from './formulaList.ts'
import { findClosestIndex, method__mode_listen_calculateUnknown } from './numbers.ts'
import type { Answered, TestKind } from './testKind.ts'

const ones = (count: number): number[] => Array.from({ length: count }, () => 1)

/** The least width of the widest number, and the weights of that width and the next ones. */
const widthBands: Bands<readonly [least: number, weights: readonly number[]]> = [
  // Beginners get numbers that they know.
  [3000, [1, [2, 1]]],
  [5000, [3, [6, 5, 4, 3, 2, 1, 1, 1, 1]]],
  [10_000, [4, [2, 2, 2, ...ones(9)]]],
  [15_000, [5, [2, 2, 2, 2, 2, ...ones(11)]]],
  [40_000, [5, ones(11)]],
  [100_000, [6, ones(10)]],
  [anyScore, [10, ones(6)]],
]

/** Draws the seconds per digit, or the type of sum, for a score. */
export function method__watch_get_something(what: 'paramtype', target: number): SumType
export function method__watch_get_something(what: string, target: number): number
/**
 * Anything but 'paramtype' and a random 'tn' gives 1, so with a fixed time setting the digits are
 * worked out for one second each.
 */
export function method__watch_get_something(what: string, target: number): SumType | number {
  if (what === 'paramtype') return drawSumType(target)
  return what === 'tn' && test.tnType === 'random' ? drawTn(target, test.tnArr) : 1
}

/** Writes into the parameters how many numbers of each width make up so many digits. */
export function method__distribution_params(
  param: QuestionParams,
  digits: number,
  target: number,
): { n: number } {
  const [least, weights] = bandOf(widthBands, target)
  // The index drawn is added to the least width: [1, [2, 1]] gives width 1 twice as often as width
  // 2.
  const counts = method__allocatePoints(digits, least + math_weightedRandomIndex(weights), 0)
  Object.assign(param, placesOf(counts))
  // Counted from what was really handed out, so that the caller sets the time for the digits on
  // screen and not for those it wished for.
  return { n: digitsOf(counts) }
}

export function initListenScoreTable(): void {
  const { maxNcCount, maxPlace, listenScoreTable } = test.listenConfig
  // Emptied in place, so a second call does not double the entries.
  listenScoreTable.length = 0
  for (let n = 1; n <= maxNcCount; n++) {
    for (let p = 1; p <= maxPlace; p++)
      listenScoreTable.push({
        n,
        p,
        score: Math.round(method__mode_listen_calculateUnknown(1, undefined, p, n)),
      })
  }
}

const planHeard: TestKind['plan'] = target => {
  const { listenScoreTable } = test.listenConfig
  if (listenScoreTable.length <= 1) initListenScoreTable()
  const type = method__watch_get_something('paramtype', target)
  const scores = listenScoreTable.map(({ score }) => score)
  // An index below 0 would find no entry, and taking p and n from it would throw.
  const { p, n } = listenScoreTable[Math.max(0, findClosestIndex(scores, target / test.typeM[type]))]
  const param = { from: 'custom', type, qcount: 1, [`place${p}`]: n }
  return { param, p, n, time: 1000, speed: target > 2000 ? 'fast' : 'medium' }
}

const planSeen: TestKind['plan'] = target => {
  const type = method__watch_get_something('paramtype', target)
  const k = test.typeM[type]
  const param = { from: 'custom', type, qcount: 1, ...(target <= 5000 && { order: 11 }) }
  // The same formula is solved twice: here for the digits, with the time per digit given, and
  // below for the time, with the digits given. Rounding and the minimum of 2 shift the digits, and
  // the second pass makes up for that so the question still matches its target.
  const wanted = method__mode_watch_calculateUnknown(
    k,
    target,
    undefined,
    method__watch_get_something('tn', target),
  )
  const { n } = method__distribution_params(param, Math.max(2, Math.round(wanted)), target)
  const tn = math_roundToFixed(method__mode_watch_calculateUnknown(k, target, n), 2)
  return { param, tn, n, t: tn * n }
}

function book({ isRight, score }: Answered): void {
  const before = test.userScore
  const sign = isRight ? 1 : -1
  const gap = Math.abs(score - before)
  // Falls from 100 at no gap to 50 at a gap of 1000. An expected answer moves the score by this, a
  // telling one by 200 less this, so by 150 at that same gap.
  const small = 100_000 / (gap + 1000)
  // Right on a harder question, or wrong on an easier one, tells more.
  const isTelling = isRight === score >= before
  // The fallback to 1 keeps an answer from leaving the score unmoved when the step rounds to 0.
  let points = before + sign * (math_roundToFixed(isTelling ? 200 - small : small) || 1)

  test[isRight ? 'rightCount' : 'wrongCount']++
  test[isRight ? 'continuityWrongCount' : 'continuityRightCount'] = 0
  const streak = ++test[isRight ? 'continuityRightCount' : 'continuityWrongCount']
  points += sign * Math.max(0, streak - 2) * test.continuityScore
  // Speeds up a pupil who is far off: wrong at 1000 on a question of 0 gives 850, and as 0 is
  // still below that, another 100 goes, leaving 750.
  if (isRight ? score > points : score < points) points += sign * math_roundToFixed(0.1 * gap)

  test.userScore = Math.max(0, points)
  // Taken after the floor at 0, so the change shown is the real one: a loss of 100 from 40 points
  // reads -40.
  test.vScore = math_roundToFixed(test.userScore - before)
}

/** A running score, with each question made for a score near it. */
export const scored: TestKind = {
  plan: target => (test.mode === 'listen' ? planHeard : planSeen)(target),
  book,
  isOver: answers => answers >= test.qcount,
  title: score => `${getLang('积分：')}${test.userScore}${getLang('，')}${getLang('当前题目难度：')}${score}`,
  result: () => ['setAiTestScoreMsg', { score: test.userScore, vScore: test.vScore }],
}
