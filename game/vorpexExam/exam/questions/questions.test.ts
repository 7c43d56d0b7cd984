/*
 * These tests pin down how an exam's list of settings becomes screens, titles, notices and view
 * options, and how a question is completed on the page. The lists come from two small builders and
 * hold one setting for each question, so an index in a test is a place in the student's list.
 * Screens and titles are checked against fixed lists. Drawn numbers and options are random, so
 * those tests repeat the draw and check the shape of the result instead of one value.
 */
import { describe, expect, test } from 'vitest'
import { generatorQuestionBead, generatorRandomOptions, runningTotals } from '#shared/questionDraws'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import { kindToAnnounce } from '../flow/noticeKind.ts'
import { startOptions } from '../flow/startOptions.ts'
import { templateInfos, titleText } from '../flow/titles.ts'
import { generatorQuestion } from './generate.ts'
import { canShow, questionBefore, screensOf } from './progress.ts'

const setting = (group: string, more: Partial<TemplateSetting> = {}): TemplateSetting => ({
  group,
  id: group,
  ...more,
})
/**
 * Spells a list as runs: ['doubleCal', 4] gives four settings in a row, which make two screens of
 * two questions.
 */
const settings = (...runs: [group: string, length: number][]) =>
  runs.flatMap(([group, length]) => Array.from({ length }, () => setting(group)))

// Screens differ in size within one list: after one watch question, six table questions fill two
// screens of three, at 1 and 4, and the light ones follow at 7 and 8.
test.each([
  [settings(['watch', 3]), [0, 1, 2]],
  [settings(['doubleCal', 4], ['watch', 1]), [0, 2, 4]],
  [settings(['watch', 1], ['table', 6], ['light', 2]), [0, 1, 4, 7, 8]],
])('screens begin with these questions %#', (list, indexes) => {
  expect(screensOf(list)).toEqual(indexes)
})

test('back leads to the screen before, not into the middle of it', () => {
  // The screens begin at 0, 1, 3, 5 and 8. Going back from 5 must give 3, since 4 is the second
  // half of a pair.
  const list = settings(['watch', 1], ['doubleCal', 4], ['table', 3], ['watch', 1])
  expect([8, 5, 3, 1, 0].map(index => questionBefore(index, list))).toEqual([5, 3, 1, 0, -1])
})

test('half a pair is no screen, a single question after pairs is one', () => {
  // A pair needs a question after its first: with five settings, index 4 would have to be below 5
  // - 1.
  expect(canShow(4, settings(['doubleCal', 5]))).toBe(false)
  expect(canShow(4, settings(['doubleCal', 4], ['watch', 1]))).toBe(true)
  expect(canShow(-1, settings(['watch', 1]))).toBe(false)
})

// Pairs and threes count screens, not questions, so both halves of a pair share a number.
// Questions asked again are counted over the whole list, even with others between them, and an
// originTemplateIndex of 0 marks one as much as any other index.
test.each([
  [
    'each run counts by itself',
    settings(['watch', 2], ['listen', 1]),
    ['看心算(1/2)', '看心算(2/2)', '听心算(1/1)'],
  ],
  ['pairs', settings(['doubleCal', 4]), ['1/2', '1/2', '2/2', '2/2'].map(count => `一脑双算(${count})`)],
  [
    'threes',
    settings(['table', 6]),
    ['1/2', '1/2', '1/2', '2/2', '2/2', '2/2'].map(count => `思维表格(${count})`),
  ],
  [
    'questions asked again, also between others',
    [
      setting('watch'),
      setting('watch', { originTemplateIndex: 0 }),
      setting('watch'),
      setting('watch', { originTemplateIndex: 0 }),
    ],
    ['看心算(1/1)', '错题重做(1/2)', '看心算(1/1)', '错题重做(2/2)'],
  ],
])('titles: %s', (_, list, texts) => {
  expect(templateInfos(list).map(title => titleText(title, ''))).toEqual(texts)
})

// A chapter that is only a space goes in front as it is, without the underscore that joins a real
// name to the title.
test.each([
  ['第一章', '第一章_看心算(1/2)'],
  [' ', ' 看心算(1/2)'],
])('chapter "%s"', (chapter, text) => expect(titleText(['看心算', '1/2'], chapter)).toBe(text))

// The columns are the next setting, the previous one, whether there are levels, and the kind to
// announce, where undefined means no notice. The first case has different group and id, which
// shows that the id is what gets announced.
test.each([
  ['the first question', setting('watch', { id: 'watchBead' }), undefined, false, 'watchBead'],
  ['more of the same', setting('watch'), setting('watch'), false, undefined],
  ['another kind read from the screen', setting('watchBead'), setting('watch'), false, undefined],
  ['a new level', setting('watch', { levelIndex: 2 }), setting('watch', { levelIndex: 1 }), true, 'watch'],
  [
    'more of a level',
    setting('watch', { levelIndex: 2 }),
    setting('watch', { levelIndex: 2 }),
    true,
    undefined,
  ],
  ['another kind that is heard', setting('listenBead'), setting('listen'), false, 'listenBead'],
])('notice: %s', (_, next, previous, hasLevels, kind) =>
  expect(kindToAnnounce(next, previous, hasLevels)).toBe(kind),
)

test('a view learns what the setting says, and no more', () => {
  // The interval is given in seconds and handed on in milliseconds, 1.5 becoming 1500. The time
  // and speed set here must not reach this view, while the vertical multiplication below keeps
  // both.
  const listened = setting('listenDrawBead', { time: 800, speed: 'fast', interval: 1.5, showAgainTime: 1 })
  expect(startOptions(listened, false)).toEqual({ interval: 1500, showAgainTime: 1 })
  expect(startOptions(setting('verticalMultiply', { time: 3000, speed: -1, beadNumber: 2 }), true)).toEqual({
    time: 3000,
    speed: -1,
    beadNumber: 2,
    showAgainTime: 9999,
    group: 'verticalMultiply',
  })
})

describe('what this page adds to the questions', () => {
  const draws = { numbers: true, options: true }

  test('numbers for the beads have the wanted lengths and differ from the one before', () => {
    let before: ExamQuestion | undefined
    // One draw could pass by luck. With one-digit numbers among the results, an unguarded draw
    // would soon repeat the number before it.
    for (let i = 0; i < 300; i++) {
      const question = generatorQuestion({ q: '0' }, setting('beadToDigit', { op1: [1, 3] }), draws, before)
      expect(question.q).toMatch(/^[1-9](\d\d)?$/)
      expect(question.q).not.toBe(before?.q)
      before = question
    }
    // With true as second argument, all four digits are the same.
    expect(generatorQuestionBead([4], true)).toMatch(/^(\d)\1{3}$/)
  })

  // Numbers are drawn anew only if the setting has lengths and the page may draw. Otherwise q and
  // a stay, and only the split qa and an empty t are added.
  test.each([
    ['a setting without lengths', setting('beadToDigit'), draws],
    ['a page that keeps the numbers', setting('beadToDigit', { op1: [3] }), { ...draws, numbers: false }],
  ])('%s leaves the question as it came', (_, shown, given) => {
    expect(generatorQuestion({ q: '7,1', a: '8' }, shown, given)).toEqual({
      t: '',
      q: '7,1',
      qa: ['7', '1'],
      a: '8',
    })
  })

  test('a drawing practice and a choice get their answers', () => {
    const practice = generatorQuestion({ q: '1,2', a: '3' }, setting('formsDrawBead'), draws)
    // The given answer 3 is replaced by the total after each number: 1, then 1 + 2 = 3.
    expect(practice.a).toBe('1,3')
    expect(
      generatorQuestion({ a: '25' }, setting('digitChoiceBead', { type: 'choice' }), draws).oa,
    ).toContain('25')
  })

  // Plain floating-point addition would give 0.30000000000000004 for the second total.
  test('totals are exact', () => expect(runningTotals(['0.1', '0.2', '0.3', '-1'])).toBe('0.1,0.3,0.6,-0.4'))

  // Wrong options must not stand out by their form: they keep the number of digits before the
  // point, and only the second decimal of 3.14 may be missing.
  test.each([
    ['25', /^[1-9]\d$/, 4],
    ['0.5', /^0\.[1-9]$/, 3],
    ['3.14', /^[1-9]\.[1-9]\d?$/, 3],
  ])('options for %s look like it', (answer, look, count) => {
    for (let i = 0; i < 50; i++) {
      const options = generatorRandomOptions(answer, count)
      expect(options).toContain(answer)
      // Counting them as a set makes a duplicate option fail the test.
      expect(new Set(options).size).toBe(count)
      for (const option of options) expect(option).toMatch(look)
    }
  })

  // Only nine one-digit numbers without zero exist, so a search for 20 different ones has to give
  // up instead of running on.
  test('few possible options are enough', () =>
    expect(generatorRandomOptions('5', 20).length).toBeLessThanOrEqual(9))
})
