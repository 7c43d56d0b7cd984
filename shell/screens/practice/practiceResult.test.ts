import { expect, test } from 'vitest'
import { headingOf, readResult, sumOf, timeText } from './practiceResult.ts'

test.each([
  [
    '{"title":"六项全能","name":"小明","score":930,"usetime":125000}',
    ['六项全能 · 结算', '小明', 930, '2分5秒'],
  ],
  ['{"title":" ","name":7,"score":"930","usetime":59999}', ['结算', '', 0, '59秒']],
  ['{"usetime":60000}', ['结算', '', 0, '1分0秒']],
  ['{"usetime":-5000}', ['结算', '', 0, '0秒']],
  ['{broken', ['结算', '', 0, '0秒']],
  [null, ['结算', '', 0, '0秒']],
])('the result %s', (payload, shown) => {
  const result = readResult(payload)
  expect([headingOf(result), result.name, result.score, timeText(result.usetime)]).toEqual(shown)
})

test('parts add up whether they come as a list or as a record, and nothing gives 0', () => {
  expect([[360, null, 30], { 0: 1000, 2: 500 }, undefined].map(sumOf)).toEqual([390, 1500, 0])
})
