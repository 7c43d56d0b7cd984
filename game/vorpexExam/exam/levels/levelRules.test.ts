/*
 * Checks the pure level rules on small made-up settings: level times, refills, rests and
 * numbering.
 */
import { expect, test } from 'vitest'
import type { LevelSettings } from '#common/wire/settings'
import { levelNotice, refillParts, secondsOfLevel, withLevelIndexes } from './levelRules.ts'

const levels = (temCounts: number[], more: Partial<LevelSettings> = {}): LevelSettings => ({
  levelCount: temCounts.length,
  grassTime: 10,
  minute: 0,
  second: 0,
  rule1: 1,
  loopType: 'all',
  set: temCounts.map((temCount, i) => ({ levelName: `第${i + 1}关`, minute: 2, second: 30, temCount })),
  ...more,
})

// Level 2 has 2 minutes 30, thus 150 seconds; rule 4 gives 0 although the entry names a time.
test('a level has a time of its own only by the first three rules', () => {
  expect([1, 3, 4].map(rule1 => secondsOfLevel(levels([1, 1], { rule1 }), 2))).toEqual([150, 150, 0])
})

// Counts of 1, 2 and 1 give level 2 the templates 1 to 2. A set with a single entry serves any
// later level too, so level 3 still gets 0 and 1.
test.each([
  [levels([1, 2, 1]), 2, [1, 2]],
  [levels([1, 2, 1], { loopType: 'last' }), 2, [2]],
  [levels([1, 2, 1]), 4, []],
  [levels([2]), 3, [0, 1]],
  [levels([2]), -1, []],
])('a refill takes the parts of its level %#', (settings, level, indexes) => {
  const parts = [0, 1, 2, 3].map(temIndex => ({ temIndex, qparams: {}, templates: { group: '', id: '' } }))
  expect(refillParts(settings, level, parts).map(({ temIndex }) => temIndex)).toEqual(indexes)
})

// Level 3 holds two templates and gets no rest; level 4 has no entry, so the notice is empty.
test('a rest goes before each later level of one kind of question', () => {
  const game = { mode: 'level', levelSettings: levels([1, 1, 2]) }
  expect([1, 2, 3, 4].map(level => levelNotice(game, level)[0])).toEqual([false, true, false, undefined])
})

// The given 7 stays and does not move the counter, which goes on to 2 at b.
test('settings without a level get one by their kinds', () => {
  const settings = ['a', 'a', 'b', 'a'].map((id, i) => ({ group: id, id, ...(i === 1 && { levelIndex: 7 }) }))
  expect(withLevelIndexes(settings).map(({ levelIndex }) => levelIndex)).toEqual([1, 7, 2, 3])
})
