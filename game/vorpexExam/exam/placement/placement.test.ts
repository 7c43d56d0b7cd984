/*
 * Drives the placement tests in two ways: simulated pupils of a set ability answer whole runs, and
 * short strings of T and F lead one kind through plan() and book() to a known question or state.
 * Everything works on the one cache object that the kinds read, so begin() refills it before a
 * kind is picked, and a hook does this before each test. Many expectations are exact numbers that
 * follow from the stage tables and the score formula, so a change there has to be traced here too.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { catalogs } from '../../../../service/data/catalog.ts'
import { makeQuestions } from '../../../../service/questions/generator.ts'
import { seeded } from '../../../../service/random.ts'
import { $_mathod_cache as cache, freshTest } from './cache.ts'
import { formulaList } from './formulaList.ts'
import { entriesOf, formulas } from './formulas.ts'
import { kindOfTest, scoreNear, streakShift } from './kinds.ts'
import { scored } from './scored.ts'
import { division, multiplication } from './stages.ts'
import { stepwise } from './stepwise.ts'
import type { TestKind } from './testKind.ts'

/**
 * Copies a fresh state into the shared cache instead of replacing it, because the kinds hold that
 * very object. kindOfTest() takes no arguments, so mode and rule must be in the cache before it is
 * called.
 */
function begin(mode: string, rule = 'fast'): TestKind {
  Object.assign(cache, freshTest(), { mode, rule, formulaTypesMapping: entriesOf(catalogs) })
  return kindOfTest()
}

/** Answers one question for each letter, and gives the parameters of the question after them. */
function answer(kind: TestKind, verdicts: string, score = 1000) {
  // plan() has to come before each book(): the step-by-step kind chooses its cell in plan(), and
  // book() credits whatever is current. The plan() after the loop is what moves on from the last
  // verdict.
  for (const verdict of verdicts) {
    kind.plan(score)
    kind.book({ isRight: verdict === 'T', time: 1000, score })
  }
  return kind.plan(score).param
}

beforeEach(() => void begin('watch'))

describe('a simulated pupil', () => {
  const sum = (numbers: number[]) => numbers.reduce((total, each) => total + each, 0)

  /** How hard the next question is, and how far the pupil has come; both from 0 to about 1. */
  const scales = {
    score: { asked: (target: number) => target / 8000, reached: () => cache.userScore },
    grid: {
      asked: () =>
        (cache.normalModeOrderRuleCache.placeIndex * cache.normalModeOrderRuleCache.ncCountIndex) / 150,
      reached: () => cache.normalModeOrderRuleConfig.userLevel.flat().filter(mark => mark === 'T').length,
    },
    moves: {
      asked: () => cache.formulaCache.testIndex / 45,
      reached: () => cache.formulaTypesMapping.findLastIndex(({ isPass }) => isPass === 'T'),
    },
    stages: {
      asked: (_: number, digits: number) => digits / 14,
      // A run uses one of the two caches and the other stays at 0, so the sum is the right answers
      // of the test that ran.
      reached: () => cache.multiplyCache.rightCount + cache.divideCache.rightCount,
    },
  }

  /** Every question is really made, so that the service must know all that is asked of it. */
  function run(
    mode: string,
    rule: string,
    scale: keyof typeof scales,
    ability: number,
    seed: number,
  ): number {
    // The seed fixes the verdicts and what the generator draws; plan() is not handed this source.
    const random = seeded(seed)
    const kind = begin(mode, rule)
    for (let answers = 0; !kind.isOver(answers); answers++) {
      if (answers > 3000) throw new Error('The test does not end')
      const score = scoreNear(cache.userScore, streakShift())
      const { param, n = 0, t = 1 } = kind.plan(score)
      // Written as !(t > 0) so that NaN fails as well, which t <= 0 would let through.
      if (makeQuestions(param, random).length !== 1 || !(t > 0)) throw new Error(`No question for ${score}`)
      // A question below the pupil's ability is answered right 97 times in 100, any other 10 times
      // in 100, so slips and lucky hits occur too. The grid and moves scales read the cache, so
      // this must follow plan().
      const isRight = random() < (scales[scale].asked(score, n) < ability ? 0.97 : 0.1)
      kind.book({ isRight, time: 2000, score })
    }
    return scales[scale].reached()
  }

  test.each([
    ['watch', 'fast', 'score'],
    ['listen', 'fast', 'score'],
    ['light', 'order', 'grid'],
    ['watch_f', 'fast', 'moves'],
    ['listen_f', 'order', 'moves'],
    ['watch_multiply', 'fast', 'stages'],
    ['watch_multiply', 'order', 'stages'],
    ['watch_divide', 'fast', 'stages'],
    ['light_divide', 'order', 'stages'],
  ] as const)('always ends "%s" by the rule "%s", and a stronger one ends higher', (mode, rule, scale) => {
    // Adding up three seeds keeps one lucky or unlucky run from deciding the comparison.
    const [none, weak, strong] = [0, 0.25, 0.8, 99].map(ability =>
      sum([1, 2, 3].map(seed => run(mode, rule, scale, ability, seed))),
    )
    expect(weak).toBeGreaterThan(none)
    expect(strong).toBeGreaterThan(weak)
  })
})

// Traced for the third row: the gap is 2000, so small is 33.3 and a telling answer earns 167. The
// question still lies above 1167, so a tenth of the gap, 200, comes on top and gives 1367. In the
// last row small rounds to 0, and the least step of 1 applies.
test.each([
  ['T', 1050, 1105],
  ['F', 950, 895],
  ['T', 3000, 1367],
  ['T', 0, 1050],
  ['F', 2000, 950],
  ['T', 0.001 - 300_000, 1001],
])('at 1000 points, %s on a question of %d leads to %d', (verdict, score, points) => {
  cache.userScore = 1000
  scored.book({ isRight: verdict === 'T', time: 1, score })
  expect([cache.userScore, cache.vScore]).toEqual([points, points - 1000])
})

test('a streak adds to the score and to the next target, and no score is below 0', () => {
  // Each question sits exactly at the pupil's score, so the gap is 0 and the base is 100 either
  // way. What goes beyond 100 is the streak: 10 for the third right answer, 20 for the fourth.
  const changes = [...'TTTTF'].map(verdict => {
    scored.book({ isRight: verdict === 'T', time: 1, score: cache.userScore })
    return [cache.vScore, streakShift()]
  })
  expect(changes).toEqual([
    [100, 0],
    [100, 200],
    [110, 300],
    [120, 400],
    [-100, 0],
  ])
  answer(scored, 'FFFFFF', 200)
  expect(cache.userScore).toBe(0)
})

test('a heard question of 1600 has twelve digits or four numbers of two', () => {
  const kind = begin('listen')
  // The type of sum is drawn anew in each plan, and its factor decides which table entry is
  // closest; sixty plans let both outcomes turn up.
  const drawn = Array.from({ length: 60 }, () => kind.plan(1600)).map(({ p, n, speed }) =>
    [p, n, speed].join(),
  )
  expect([...new Set(drawn)].sort()).toEqual(['1,12,medium', '2,4,medium'])
})

test.each([
  ['', { place1: 3 }],
  ['TTTT'.repeat(2), { place1: 10 }],
  ['TTTT'.repeat(5), { place2: 15 }],
  [`${'TTTT'.repeat(2)}FF`, { place1: 7 }],
])('step by step, "%s" leads to %o', (verdicts, cell) => {
  // The other fields of the parameters stay unchecked. A place2 in the result also shows that the
  // row of one-digit numbers was finished, since the width grows on no other condition.
  expect(answer(stepwise, verdicts)).toMatchObject(cell)
})

test.each([
  ['', 5],
  ['TTFTT', 8],
  ['FTF', 2],
])('of ten moves, "%s" leads by leaps to move %d', (verdicts, index) => {
  cache.formulaTypesMapping.length = 10
  answer(formulas, verdicts)
  expect(cache.formulaCache.testIndex).toBe(index)
})

test('a move that only the catalogue knows is asked by its own name', () => {
  begin('watch_f', 'order')
  // Planted on the first entry, which is the one that the first plan by this rule asks.
  cache.formulaTypesMapping[0].type = '+9=+10-1,+5'
  expect(formulas.plan(0).param).toMatchObject({ type: '+9=+10-1,+5', place1: 3 })
})

test('in order, a long streak passes a move after two answers, and then after one', () => {
  begin('watch_f', 'order')
  answer(formulas, 'T'.repeat(22))
  // The counts add up to the 22 answers: twice 4, six times 2 and twice 1. The eleventh move is
  // next and has none yet.
  expect(cache.formulaTypesMapping.map(({ times }) => times).slice(0, 11)).toEqual([
    4, 4, 2, 2, 2, 2, 2, 2, 1, 1, 0,
  ])
})

test('three mistakes with three digits strike them off, and close the last stage', () => {
  // Sixteen right answers end the first stage. The table then runs through the widths 1, 2, 3
  // again and again, so every third answer, the wrong one, falls on width 3.
  answer(multiplication, `${'T'.repeat(16)}TTFTTFTTF`)
  const { stage, stage2queParam } = cache.multiplyCache
  // Nine of the 48 entries are used up, and 13 of the 39 left have width 3, which leaves 26.
  expect([stage, stage2queParam.length, stage2queParam.some(({ op1 }) => op1 === 3)]).toEqual([2, 26, false])
  answer(multiplication, 'T'.repeat(26))
  expect([multiplication.isOver(0), cache.multiplyCache.stage]).toEqual([true, 2])
})

test('the tables have their sizes, and two mistakes in a division strike off all that are as long', () => {
  const { multiplyCache, divideCache } = cache
  const tables = [
    formulaList,
    multiplyCache.stage2queParam,
    multiplyCache.stage3queParam,
    divideCache.stage3queParam,
  ]
  // The 48 are 8 digits by 3 widths by 2 orders, the 26 are 2 + 7 * 3 + 3, and the 39 are 38 pairs
  // and the one of ten by ten.
  expect(tables.map(({ length }) => length)).toEqual([47, 48, 26, 39])
  // Nine entries asked twice make 18 answers, so this is the first question of the second stage.
  // The exact match also proves that the entry's counters stay out of the parameters.
  expect(answer(division, 'T'.repeat(18))).toEqual({
    from: 'custom',
    type: 'a_clear_divide',
    op1: 2,
    nums: '2',
    qcount: 1,
  })
  // The 32 answers finish 16 entries. Then 2 by 2 digits is passed and 2 by 3 failed; its size is
  // 5, and no entry still due is smaller, so nothing is left to ask.
  answer(division, `${'T'.repeat(32)}TTFF`)
  expect(division.isOver(0)).toBe(true)
})
