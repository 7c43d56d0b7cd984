/*
 * Runs dueNow on a table of situations and compares each result, turned into one short string,
 * with the expected text. The builders supply the game and the question list, and a case spreads
 * its own answers, lives or opening over them. Times are written in seconds and become
 * milliseconds on the way in, then seconds again on the way out. The clock is a plain number in
 * each case, so no timers are involved.
 */
import { expect, test } from 'vitest'
import type { GameSettings } from '#common/wire/settings'
import { type Due, dueNow, type Situation } from './due.ts'

const setting = (levelIndex?: number, group = 'watch') => ({ id: group, group, levelIndex })

/** Two questions in each of three levels of 20 seconds: 3 to 23, 29.5 to 49.5 and 56 to 76. */
const levels = (rule1 = 1): Pick<Situation, 'game' | 'list'> => {
  const level = { levelName: '', minute: 0, second: 20, temCount: 1 }
  const set = [level, level, level]
  const levelSettings = {
    levelCount: 3,
    grassTime: 5,
    minute: 0,
    second: 0,
    rule1,
    loopType: '',
    set,
  } as const
  const game: GameSettings = { mode: 'level', levelSettings: { ...levelSettings, set: [...set] } }
  // Indexes 0 and 1 belong to level 1, 2 and 3 to level 2, 4 and 5 to level 3. An answer to 1, 3
  // or 5 therefore finishes a level, while one to 0 leaves it open.
  return { game, list: [1, 1, 2, 2, 3, 3].map(index => setting(index)) }
}
/** The same, but the second level lasts until its questions are answered. */
function untimedSecond(): ReturnType<typeof levels> {
  const made = levels()
  const [first, second, third] = made.game.levelSettings?.set ?? []
  // All three entries are the same object, so setting its seconds to 0 in place would take the
  // time from every level. Only the middle entry gets a changed copy.
  made.game.levelSettings?.set.splice(0, 3, first, { ...second, second: 0 }, third)
  return made
}
const plain = { game: {}, list: [setting(), setting(), setting()] }
/** Answers to the questions with these indexes, at so many seconds. */
const answers = (...given: (readonly [i: number, second: number])[]) =>
  given.map(([i, second]) => ({ i, t: 1000 * second }))

function told(due: Due): string {
  // An end that never comes is Infinity, which prints as a word instead of a number.
  const seconds = (ms: number) => (Number.isFinite(ms) ? ms / 1000 : 'ever')
  if (due.task === 'end') return 'end'
  if (due.task === 'wait') return `${due.isOutOfLives ? 'out' : 'through'} until ${seconds(due.ends)}`
  return `${due.index} from ${seconds(due.begins)} to ${seconds(due.ends)}`
}

// Levels lie 6.5 seconds apart: level 1 left at 8 lets level 2 begin at 14.5 and end at 34.5. At
// 25 the first level has ended at 23, so index 2 is due although question 1 has no answer. With an
// untimed second level left at 30, the third runs from 36.5 to 56.5, and that becomes the
// student's own end.
test.each<[string, Partial<Situation>, second: number, string]>([
  ['begins', plain, 0, '0 from 0 to ever'],
  ['goes on behind the last answer', { ...plain, done: answers([0, 5]) }, 9, '1 from 0 to ever'],
  ['has answered everything', { ...plain, done: answers([2, 5]) }, 9, 'through until ever'],
  ['has told the room so', { ...plain, done: [{ i: 0, t: 1, isEnd: 'T' }] }, 9, 'through until ever'],
  ['has no life left', { ...plain, done: answers([0, 5]), lives: 0 }, 9, 'out until ever'],
  [
    'has answered a pair',
    { game: {}, list: [setting(1, 'doubleCal'), setting(1, 'doubleCal'), setting(1)], done: answers([0, 5]) },
    9,
    '2 from 0 to ever',
  ],
  ['begins with the first level', levels(), 0, '0 from 3 to 23'],
  ['comes late into a level', levels(), 40, '2 from 29.5 to 49.5'],
  ['rests with the class', { ...levels(), done: answers([0, 5]) }, 25, '2 from 29.5 to 49.5'],
  [
    'is through with a level early',
    { ...levels(), done: answers([0, 5], [1, 8]) },
    10,
    '2 from 14.5 to 34.5',
  ],
  [
    'is through with all levels',
    { ...levels(), done: answers([1, 8], [3, 20], [5, 30]) },
    31,
    'through until 76',
  ],
  ['has used up early levels', { ...levels(), done: answers([1, 8], [3, 20]) }, 60, 'through until 76'],
  ['has lost the last life in a level', { ...levels(), done: answers([0, 5]), lives: 0 }, 9, 'out until 76'],
  ['comes after the last level', { ...levels(), done: answers([0, 5]) }, 76, 'end'],
  ['sees the room close the round', { ...levels(), done: answers([0, 5]), isClosed: true }, 9, 'end'],
  [
    'is through with a level without a time',
    { ...untimedSecond(), done: answers([1, 8], [3, 30]) },
    31,
    '4 from 36.5 to 56.5',
  ],
  [
    'is through with all, where the class has no common end',
    { ...untimedSecond(), done: answers([1, 8], [3, 30], [5, 40]) },
    41,
    'through until 56.5',
  ],
  ['has an own end there', { ...untimedSecond(), done: answers([1, 8], [3, 30]) }, 57, 'end'],
  [
    'is followed there past the own end',
    { ...untimedSecond(), done: answers([1, 8], [3, 30]), isOnlooker: true },
    57,
    'through until ever',
  ],
  ['came late into a race’s levels', { ...levels(), opening: 6500 }, 5, '0 from 6.5 to 26.5'],
  ['has no levels by time', levels(4), 80, '0 from 0 to ever'],
  ['plays alone', { ...levels(), alone: { level: 1, end: 50_000 } }, 40, '0 from 0 to 50'],
  [
    'plays alone, and a level is over',
    { ...levels(), alone: { level: 1, end: 50_000 } },
    50,
    '2 from 0 to ever',
  ],
  ['plays alone, and the last one is over', { ...levels(), alone: { level: 3, end: 50_000 } }, 50, 'end'],
  [
    'plays alone, without a life until the level ends',
    { ...levels(), alone: { level: 1, end: 50_000 }, lives: 0 },
    50,
    'end',
  ],
])('a student %s', (_, situation, second, expected) => {
  // Order matters: a case may replace the opening of 3 seconds or the empty answers, but the time
  // always comes from its own column.
  const whole = { ...plain, opening: 3000, done: [], ...situation, now: 1000 * second }
  expect(told(dueNow(whole))).toBe(expected)
})
