import { expect, test } from 'vitest'
import { screenLang } from '../../core/screenLang.ts'
import { countItems, gridsOf, plainTex, readItems, renderingPlus, texOf } from './items.ts'
import { calculateAverageTime, summaryRows } from './summary.ts'

test('the panel lists a result in the game’s order, the average right after the time', () => {
  const result = { qcount: 3, mode: 'watch', usetime: 59_999, qwrong: 0 }
  const rows = summaryRows(
    result,
    screenLang(() => 'CN'),
  ).map(({ label, value }) => label + value)
  expect(rows).toEqual(['总题数：3 题', '总用时：0 分 59 秒', '平均用时：20 秒/题', '答错：0 题'])
  expect([calculateAverageTime(10_000, 3), calculateAverageTime(5, 0)]).toEqual([3.33, 0])
})

test.each([
  ['*25', '×25'],
  ['/2500', '÷2,500'],
  ['1234', '+1,234'],
  ['(12+3456.7891)', '+(12+3,456.7891)'],
])('the later item %s reads %s', (item, text) => {
  expect(renderingPlus(item)).toBe(text)
})

test.each([
  ['pow2', 0, '{12}^{2}', '12²'],
  ['pf_1', 5, '{12}^{5}', '12⁵'],
  ['sqrt2', 0, '\\sqrt{12}', '√12'],
  ['sqrt3', 0, '\\sqrt[3]{12}', '³√12'],
  ['plus', 2, undefined, ''],
])('%s with %i is typeset as %s, or reads %s', (t, ext, tex, plain) => {
  expect(texOf('12', { t, ext })).toBe(tex)
  expect(plainTex(tex ?? '')).toBe(plain)
})

test.each(['', '{', '{"q":1}', '[]'])('the list %j is empty, at 0 %%', json => {
  expect(countItems(readItems(json))).toEqual({ count: 0, right: 0, wrong: 0, accuracy: 0 })
})

const typed = { n03: '1,000.30', n13: '7', n20: '', n21: 'x' }

test.each([{ ua: typed, a: {} }, typed])('a table’s sums are compared as exact numbers', answer => {
  const first = { q: '0.1,1', u: JSON.stringify(answer), r: 'F' }
  const grids = gridsOf(readItems(JSON.stringify([first, { q: '0.2,2' }, { q: '1000,3' }, first])))
  expect(grids).toHaveLength(1)
  const sums = grids[0].rows.flatMap(({ cells }) => cells).filter(({ expected }) => expected)
  expect(sums.map(({ expected, isRight }) => [expected, isRight])).toEqual([
    ['1000.3', true],
    ['6', false],
    ['1.1', undefined],
    ['2.2', false],
    ['1003', undefined],
    ['1006.3', undefined],
  ])
})
