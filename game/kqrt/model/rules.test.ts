/*
 * Pins down small rules of the contest, from judging and levels to clocks, screen layout, stories
 * and random numbers, by comparing worked results with fixed input. In the tables the last column
 * is what must come out, and the others are the input or the row's title. Screens and page
 * locations are plain data here. The tests share no state; only the header block has a common
 * layout, which its rows override in part.
 */
import { describe, expect, test } from 'vitest'
import { dateFormat } from '#common/time'
import { fitHeader } from '../exam/frame/header.ts'
import { placesFor } from '../exam/frame/places.ts'
import { RunEnv, runEnvOf } from '../state/runEnv.ts'
import { SeededRandom } from '../Util/SeededRandom.ts'
import { firstGears } from './gears.ts'
import { expectedAnswer, judge } from './judging.ts'
import { stepLevel } from './levels.ts'
import { sceneOf } from './scenes.ts'
import { screenAdaptOf, screenScaleOf } from './screenClass.ts'
import { offsetAfter } from './syncStatus.ts'
import { clockText, withUseTime } from './times.ts'

// Unless exact, leading zeros and trailing letters do not count, yet "1.5" is no match for "1.50".
// The two long numbers differ in their last digit and become the same Number, so comparing them as
// Numbers would wrongly give "T".
test.each([
  ['1.5', '1.50', undefined, 'F'],
  ['1.50', '1.50', undefined, 'T'],
  ['012', '12', undefined, 'T'],
  ['12a', '12', undefined, 'T'],
  ['100.0', '100', undefined, 'T'],
  ['012', '12', true, 'F'],
  ['13', '12', undefined, 'F'],
  ['1234567890123456781', '1234567890123456789', false, 'F'],
  ['cat', 'cat', undefined, 'T'],
  ['cab', 'cat', undefined, 'F'],
])('%s for %s, exact: %s', (answer, expected, exact, verdict) => {
  expect(judge(answer, expected, exact)).toBe(verdict)
})

// Group A gets the question's own answer, 5; group B gets the second item without its sign, so
// "-4" becomes "4".
test('the older groups of the challenge are asked for the second item', () => {
  const question = { id: 1, t: 'minus', q: '9,-4', qa: ['9', '-4'], a: '5' }
  expect(['A组', 'B组'].map(group => expectedAnswer(question, '心算挑战(第1题)', group))).toEqual(['5', '4'])
})

// Part 1 follows a part of two questions, so its first level has the indexes 2 to 6 and its second
// begins at 7. A promotion from 4 therefore lands on 6, the level's last index, but from 7 or 8 it
// stays put. The count must be exactly 3: 2 + 2 passes over it.
test.each([
  ['the third right answer skips the rest of the level', [4, 0, 2], 1, [6, 1, 0, false]],
  ['a wrong one changes nothing', [4, 0, 2], 0, [4, 0, 2, false]],
  ['a batch that steps over the number does not promote', [5, 0, 2], 2, [5, 0, 4, false]],
  ["a level's last question leads on anyway", [6, 0, 1], 0, [6, 1, 0, false]],
  ['a promotion leads back to none of the screen just solved', [7, 0, 0], 3, [7, 1, 0, false]],
  ['a batch that reaches into the next level ends its own', [8, 0, 2], 2, [8, 1, 0, false]],
  ['the last level has no next', [9, 1, 2], 1, [9, 1, 0, true]],
] as const)('%s', (_, [current, level, correctAnswerCount], right, expected) => {
  const step = stepLevel({ current, level, correctAnswerCount }, right, {
    qcountArr: [[2], [5, 5]],
    part: 1,
    promoteNum: 3,
  })
  expect([step.current, step.level, step.correctAnswerCount, step.isAtTop]).toEqual(expected)
})

test('a part uses no more than its limit, and one without a limit keeps its time', () => {
  // 280,000 + 30,000 is cut to 300,000. The limits come as text, and "0" means none, so it must
  // not cut 7000 to nothing.
  expect(withUseTime({ 0: 280_000, 1: 7000 }, 0, 30_000, ['300000', '0'])).toEqual({ 0: 300_000, 1: 7000 })
})

// Half the round trip is taken when it is smaller than the offset before, as 50 is against 150. A
// 0 before does not count as smaller: 300 gives 150.
test.each([
  [0, 300, 150],
  [150, 800, 150],
  [150, 100, 50],
  [2500, 4900, 2450],
])('a status %i ms old, then one after a round trip of %i ms: %i', (before, roundTrip, after) => {
  expect(offsetAfter(before, roundTrip)).toBe(after)
})

test('clocks and dates', () => {
  // Minutes run on past 59, as there is no place for hours.
  expect([299_400, 499, 6_000_000].map(clockText)).toEqual(['04:59', '00:00', '100:00'])
  // Date counts months from 0, so 2 is March.
  expect(dateFormat(new Date(2026, 2, 4, 5, 6, 7), 'YYYY-MM-DD hh:mm:ss')).toBe('2026-03-04 05:06:07')
})

// 1500 by 1000 is nearer to both 1.6 and 1.34 than to 1.78, and the last of them wins. 1.89 is 11
// hundredths from 2 and from 1.78, and a tie stays wide.
test.each([
  [1920, 1080, 1.78],
  [1024, 768, 1.34],
  [1280, 800, 1.6],
  [2340, 1080, 2],
  [1500, 1000, 1.34],
  [1890, 1000, 1.78],
  [1900, 1000, 2],
])('a screen of %d by %d', (width, height, screenClass) => {
  expect(screenAdaptOf(screenScaleOf(width, height))).toBe(screenClass)
})

// On "watch" the hearts stand 30 past the badge: 650 + 145.5 + 30 = 825.5. On "light" both are
// placed from the left edge: 1920 - 200 - 50 = 1670, and 88 + 50 is the top.
test.each([
  ['watch', false, { badge: { right: 650, top: 50 }, hearts: { right: 825.5, top: 50 } }],
  ['watch', true, { badge: { right: 50, top: 50 }, hearts: { right: 225.5, top: 50 } }],
  ['clearScreen', true, { badge: { right: 50, top: 50 }, hearts: { right: 825.5, top: 50 } }],
  ['light', false, { badge: { right: 1474.5, top: 138 }, hearts: { right: 1670, top: 138 } }],
  ['watchPK', true, { badge: { right: 650, top: 60 } }],
])('badge and hearts beside %s, narrow: %s', (id, isNarrow, places) => {
  const frame = { width: 1920, modeNameBottom: 88, badgeWidth: 145.5, heartsWidth: 200 }
  expect(placesFor(id, { ...frame, isNarrow, anchor: { x: 1300, bottom: 0 } })).toEqual(places)
})

describe('the header of a stage 1920 wide', () => {
  const row = (x: number, width: number) => ({ x, y: 50, width, height: 60 })
  const [clock, gears, keys] = [row(947, 145), row(546, 576), row(1141, 710)]
  const header = { width: 1920, title: row(130, 500), fixed: [clock, keys], hasSecondRow: true }

  // A gap of 20 is kept: the clock at 947 pushes hearts 194 wide back to 733, and gears that end
  // at 1122 push them on to 1142. In a single row, title, gap and hearts share the 797 from 130 to
  // 927, so the scale is 797 / 1162, about 0.69.
  test.each([
    ['stay where nothing meets them', row(723, 194), {}, [723, 50, 100]],
    ['keep off the clock', row(820, 194), {}, [733, 50, 100]],
    ['go under a long title', row(723, 194), { title: row(130, 600) }, [50, 160, 100]],
    ['go past the gears', row(820, 194), { fixed: [gears] }, [1142, 50, 100]],
    ['shrink with the title in a single row', row(275, 642), { hasSecondRow: false }, [487, 50, 69]],
  ])('hearts %s', (_, hearts, change, place) => {
    const { hearts: { x, y, scale } = { x: 0, y: 0, scale: 0 } } = fitHeader({ ...header, hearts, ...change })
    expect([Math.round(x), y, Math.round(100 * scale)]).toEqual(place)
  })

  test('a title shrinks before the gears', () => {
    // The gears begin at 546, which leaves 546 - 20 - 130 = 396 for a title of 500.
    expect(fitHeader({ ...header, hearts: undefined, fixed: [gears] }).titleScale).toBe(396 / 500)
  })
})

test('stored gears hold only when they are whole', () => {
  const stored = ['0.1', 0.2, 0.3, 0.4, 0.5].map((value, k) => ({ value, active: k < 2 }))
  expect(firstGears([1], stored)).toEqual({ speedArr: [0.1, 0.2, 0.3, 0.4, 0.5], gear: 2 })
  // Four stored gears are not enough, so the given speeds hold, with gear 3.
  expect(firstGears([1], stored.slice(1))).toEqual({ speedArr: [1], gear: 3 })
})

// The last group's name fits two stories; replies decide which one is told.
test.each([
  ['荣耀组', false, false, ['全军出击', 2, 3]],
  ['巅峰组', false, false, ['重建家园', 2, 30]],
  ['团队挑战', true, false, ['守护森林', 3, 30]],
  ['团队挑战', true, true, ['清理垃圾', 3, 30]],
  ['团队挑战', false, false, [undefined, 0, 30]],
])('the story of %s, first part: %s, with replies: %s', (group, isFirst, hasReplies, expected) => {
  const { scene, restTime } = sceneOf(group, isFirst, hasReplies)
  expect([scene.text, scene.skin.length, restTime]).toEqual(expected)
})

test('a seed gives the same numbers everywhere', () => {
  const random = new SeededRandom('abc')
  // The seed is read before and after the draw, so the order matters. The number drawn is the new
  // seed divided by 2 to the 32nd.
  expect([random.seed, random.next(), random.seed]).toEqual([96354, 0.5782945363316685, 2483756121])
})

test('a page in a frame is never a developer’s', () => {
  const file = { protocol: 'file:', hostname: '' }
  const web = { protocol: 'https:', hostname: 'school.example' }
  expect([runEnvOf(false, file), runEnvOf(true, file), runEnvOf(false, web)]).toEqual([
    RunEnv.Dev,
    RunEnv.Production,
    RunEnv.Production,
  ])
})
