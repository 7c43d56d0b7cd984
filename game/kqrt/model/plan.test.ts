/*
 * Pins down how the questions, settings and description that a host hands over become the parts
 * that a run plays. The earlier tests send raw data through planOf, which reads it leniently and
 * builds the whole plan; the later ones call the regrouping, cutting and drawing functions
 * directly with small made-up questions. Letters serve as ids there, so an expected order reads as
 * one word.
 */
import { expect, test } from 'vitest'
import { read, readList } from '#common/wire/lenient'
import { sixEvents } from '../../../shell/screens/exam/sixEvents.ts'
import { withDrawnQuestions, withOptions, withRunningTotals } from './madeQuestions.ts'
import { buildPlan, contestPlan, cutIntoParts, HandOverError, onlyPart } from './plan.ts'
import { type ContestQuestion, contestQuestion, contestTemplateSetting } from './records.ts'
import { questionRegroupJD, questionRegroupZS, resetQuestionList, resetQuestionList1 } from './regroup.ts'

function planOf(
  { questions, templates, bsQuery }: { questions: unknown; templates: unknown; bsQuery: unknown },
  apart = false,
) {
  const plan = read(contestPlan, bsQuery)
  // A plain Error, so that a plan that can't be read never passes for the HandOverError that some
  // tests expect.
  if (!plan) throw new Error('No plan')
  return buildPlan(
    readList(contestQuestion, questions),
    readList(contestTemplateSetting, templates),
    plan,
    apart,
  )
}

/**
 * The text doubles as id and answer unless told otherwise, and its commas part the items.
 */
const question = (q: string, t = 'plus', a = q): ContestQuestion => ({ id: q, t, q, qa: q.split(','), a })
/** One question for each sign; a capital letter has six items. */
const signed = (signs: string) =>
  [...signs].map(sign => ({
    ...question(
      /[A-Z]/.test(sign) ? '1,1,1,1,1,1' : '1,1',
      { p: 'plus', m: 'minus' }[sign.toLowerCase()] ?? 'multiply',
    ),
    id: sign,
  }))
const ids = (questions: readonly ContestQuestion[]) => questions.map(({ id }) => id).join('')

test('the six events make six parts, and each can be played alone', () => {
  const plan = planOf(sixEvents)
  expect(plan.qcountArr).toEqual([[36], [15], [1, 1, 1], [12, 16], [5, 5], [1]])
  expect(plan.questionsArr.map(({ length }) => length)).toEqual([36, 15, 3, 28, 10, 1])
  // Index 66 is 36 + 15 + 3 + 12, the first question of the fourth part's second group.
  expect(plan.templateSettings[66]).toMatchObject({
    group: 'beadDigitConnect',
    xNum: 8,
    score: 10,
    errorSanctionTime: 0.5,
  })
  // Parts count from 0 here: 54 questions less the third part's own 3 leave 51 before it, so its
  // ids begin at 52.
  const alone = onlyPart(plan, 2)
  expect(alone.questions.map(({ id }) => id)).toEqual(['52', '53', '54'])
  expect(alone.templateSettings.map(({ yNum }) => yNum)).toEqual([1, 2, 3])
  expect(alone).toMatchObject({ qcounts: ['1', '1', '1'], timeLimits: ['300000'], bsModeArr: ['passLevel'] })
  expect(() => onlyPart(plan, 6)).toThrow(HandOverError)
})

test('repeated settings and repeated groups line up, each with its own score', () => {
  const qparamArray = [5, 7].map(score => ({ kqrtView: { score } }))
  const plan = planOf({
    questions: signed('ppppp'),
    templates: [{ group: 'light', repeatNum: 2, repeatCount: 2 }, { group: 'watch' }],
    bsQuery: {
      qparams: [[{ qparamArray, repeat: 2 }], [{ qparam: {} }]],
      qcounts: '1,1,1,1,1',
      viewSet: '{"parts":"1,2"}',
    },
  })
  // The light setting is copied 2 × 2 times, and so is its part number; its two scores, run
  // through twice, fill those four places. The watch group names no score and gets 0.
  expect(plan.templateSettings.map(({ group, score }) => `${group} ${score}`)).toEqual([
    'light 5',
    'light 7',
    'light 5',
    'light 7',
    'watch 0',
  ])
  expect(plan.qcountArr).toEqual([[1, 1, 1, 1], [1]])
})

test('a graded group is regrouped within its bounds, and a team challenge makes each group a part', () => {
  const contest = {
    questions: signed('mxppppmp'),
    templates: [{ group: 'watch' }, { group: 'light' }],
    bsQuery: {
      qparams: [[{ qparam: { levelId: '3' } }, { qparam: {} }]],
      qcounts: '6,2',
      viewSet: '{"parts":"1,1"}',
    },
  }
  // Only the first six questions have a levelId and change their order; "mp" stays as it was
  // handed over.
  expect(planOf(contest).questionsArr.map(ids)).toEqual(['pppmpxmp'])
  expect(planOf(contest, true).questionsArr.map(ids)).toEqual(['pppmpx', 'mp'])
})

test.each([
  ['a part that the plan lacks', { viewSet: '{"parts":"1,3"}' }, 2],
  ['a group without a setting', {}, 1],
])('%s cannot be played', (_, changes, settings) => {
  // The changes come last and add the viewSet. With it, part 3 finds no qparams; without it all
  // groups form one part, and the second group finds no setting.
  const bsQuery = { qparams: [[{ qparam: {} }], [{ qparam: {} }]], qcounts: '1,1', ...changes }
  const templates = Array.from({ length: settings }, () => ({ group: 'watch' }))
  expect(() => planOf({ questions: signed('pp'), templates, bsQuery })).toThrow(HandOverError)
})

test.each([
  [3, `${'m'.repeat(9)}${'p'.repeat(12)}`, `${'pppmm'.repeat(4)}m`],
  [8, `${'P'.repeat(13)}MMM${'p'.repeat(7)}mmmmm`, 'PPPMMPPPMPPPPPPpppmmpppmmPpm'],
])('the order of level %d', (level, given, order) => {
  // Three plus to two minus as long as both last. At level 8 the six-item questions fill the first
  // fifteen places, though the three M soon run out; ten short ones follow, then the leftovers P,
  // p and m.
  expect(ids(questionRegroupJD(signed(given), level))).toBe(order)
})

test('the other orders lose no question', () => {
  expect([7, 10].map(level => ids(questionRegroupZS(signed('mmmPppp'), level)))).toEqual([
    'mmmPppp',
    'Pppmmpm',
  ])
  // Equal answers need ids of their own to be told apart: a and d are both 1, b and c both 2. The
  // first order puts equals side by side, the second keeps them apart.
  const answers = [...'12213'].map((a, k) => ({ ...question(a), id: 'abcde'[k] }))
  expect([resetQuestionList(answers), resetQuestionList1(answers)].map(ids)).toEqual(['adbce', 'abdec'])
})

test('a table keeps the blocks whose columns never run below zero, with their settings', () => {
  // Rows count in threes. The first column ends at 0.3 - 0.1 - 0.2, which plain floating point
  // puts just below zero, yet the block must stay. The second block falls to 1 - 2 = -1 and goes,
  // as does the lone last row.
  const rows = ['0.3,1', '-0.1,2', '-0.2,3', '1,1', '1,-2', '1,5', '9,9'].map(q => question(q))
  const [, table, after] = cutIntoParts(
    [signed('p'), rows, signed('m')],
    [{ group: 'a' }, { group: 'table' }, { group: 'b' }],
    ['1', 'table', '3'],
  )
  expect(table.map(step => step.question.q)).toEqual(['0.3,1', '-0.1,2', '-0.2,3'])
  expect(after[0].setting.group).toBe('b')
})

test('what the page adds to questions', () => {
  const settings = [{ group: 'formsDrawBead' }, { group: 'digitChoiceBead', type: 'choice' }]
  const [forms, choice] = withOptions(
    withRunningTotals([question('0.1,0.2,-0.3'), question('47')], settings),
    settings,
  )
  expect(forms).toMatchObject({ a: '0.1,0.3,0' })
  expect(choice.oa?.join()).toMatch(/^(?=.*47)(\d\d,){2,3}\d\d$/)

  const tips: string[] = []
  const drawn = withDrawnQuestions(
    [],
    [{ group: 'beadToDigit', op1: [3], isSame: true }, { group: 'memory', op1: [18] }, { group: 'memory' }],
    tip => tips.push(tip),
  )
  expect(drawn.map(({ a }) => a).join()).toMatch(/^([1-9])\1\1,[1-9]\d{17}$/)
  expect(tips).toEqual(['题目位数参数未设置，请稍后重试或联系管理员'])
})
