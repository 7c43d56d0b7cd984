/*
 * Checks the placement formulas by known scores: levels and their rows, dan ranks, the dan
 * thresholds and the drawn questions. Random draws are pinned, and the thresholds are recomputed
 * through the log that `getRankScore` writes.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { AiTestMethod } from './AiTestMethod.ts'

const { method__get_user_level, method__get_user_rank, method__get_ques } = AiTestMethod

afterEach(() => vi.restoreAllMocks())

test.each([
  [100, 0, '1位2笔'],
  [483.9, 0, '1位2笔'],
  [484, 10, '1位2笔'],
  [1000, 9, '1位3笔'],
  [5000, 6, '1位16笔 2位7笔 3位4笔'],
  [20000, 2, '1位20笔 2位20笔 3位17笔 4位9笔'],
])('a score of %d is level %i and does %s', (score, level, texts) => {
  const found = method__get_user_level(score)
  expect([found.level, found.msg.map(({ text }) => text).join(' ')]).toEqual([level, texts])
  for (const { t } of found.msg) expect(t).toBeGreaterThan(0)
})

test('a row is timed by its digits before they are cut to whole numbers', () => {
  // At 5000 the second row allows 15 digits, which makes 7 numbers of 2 digits. So `n` is 14,
  // while the time still counts 15.
  const { n, tn, t } = method__get_user_level(5000).msg[1]
  expect([n, t / tn]).toEqual([14, expect.closeTo(15)])
})

test('longer numbers begin above a limit, a dan at its threshold', () => {
  // A limit must be exceeded: 10000 still stops at 3 digits, 10001 reaches 4.
  expect([10000, 10001].map(score => method__get_user_level(score).msg.length)).toEqual([3, 4])
  expect([24805, 24806].map(method__get_user_rank)).toEqual([undefined, { msgText: '初段', level: 1 }])
})

test('the dan thresholds are the mean scores of their tests', () => {
  const info = vi.spyOn(console, 'info').mockReturnValue()
  AiTestMethod.getRankScore()
  const means = info.mock.calls.map(([line]) => Math.round(Number(/：(.*)；/.exec(line)?.[1])))
  // The log runs from the lowest dan up, the table from the highest down.
  expect(means.reverse()).toEqual(AiTestMethod.$MathodCache2.rank_2020_stander.map(({ score }) => score))
})

test.each([
  [100, 2, '连加，18秒(9秒/字)'],
  [2999, 5, '连加，4.1秒(0.82秒/字)'],
])('the fastest question for %i has %i digits', (score, digits, end) => {
  vi.spyOn(Math, 'random').mockReturnValue(0)
  const { param, paramToText } = method__get_ques(score)
  const places = Object.entries(param).filter(([name]) => name.startsWith('place'))
  // The number in a key such as `place2` is a length, its value how many numbers have it.
  expect(places.reduce((sum, [name, count]) => sum + Number(name.slice(5)) * Number(count), 0)).toBe(digits)
  expect(paramToText).toMatch(/^\d位\d笔(\+\d位\d笔)*，/)
  expect(paramToText.slice(-end.length)).toBe(end)
})
