/*
 * Checks the castle's geometry and the statuses of monsters with worked numbers. The expected
 * values follow from the corner lists and durations, so a changed path needs new totals here.
 */
import { expect, test } from 'vitest'
import { monsterPath, pathIdOf, pathIds, placeAt, rolePoints } from './paths.ts'
import { addStatus, type MonsterStatusSet, speedUnder, wearOff } from './statuses.ts'

test('every path has its length and twenty points; settings that name none get the first', () => {
  // The first path is 747 + 132 + 491 + 132 + 308 = 1810 pixels long.
  expect(pathIds.map(id => monsterPath(id).total)).toEqual([1810, 2398, 2394, 2394, 2394])
  expect(pathIds.map(id => rolePoints(id).length)).toEqual([20, 20, 20, 20, 20])
  // The ids are compared strictly: the text '3' is no path id and gives the first path.
  expect([4, '3', 0, 6, undefined].map(pathIdOf)).toEqual([4, 1, 1, 1, 1])
})

// At 300 pixels, 277 are used up to the corner at 1602, and the other 23 lead down from 618 to
// 641.
test.each([
  [0, 1879, 618],
  [100, 1779, 618],
  [300, 1602, 641],
  [9000, 333, 618],
])('after %d pixels of the second path a monster stands at %d, %d', (distance, x, y) => {
  expect(placeAt(monsterPath(2), distance)).toEqual({ x, y })
})

// Cold and slow each halve the speed: 10 becomes 2.5, rounded to 3.
test.each([
  [['cold'], 30, 15],
  [['cold', 'slow'], 10, 3],
  [['hit', 'unknown'], 20.4, 20],
  [['cold', 'paralyze'], 200, 0],
])('under %j the speed %d becomes %d', (types, base, speed) => {
  const statuses: MonsterStatusSet = {}
  for (const type of types) addStatus(statuses, type, 100)
  expect(speedUnder(statuses, base)).toBe(speed)
})

test('the longer status counts unless they add up, and a push sets back only when it ends', () => {
  const statuses: MonsterStatusSet = {}
  addStatus(statuses, 'knockback', 800)
  addStatus(statuses, 'knockback', 500)
  addStatus(statuses, 'pushback', 400, { displacement: 90 })
  addStatus(statuses, 'pushback', 500, { displacement: 40, calType: 'add' })
  // The shorter knockback was ignored, so it ends at 800 and sets nothing back. The pushback lasts
  // 400 + 500 = 900 and keeps the larger displacement, 90.
  expect(wearOff(statuses, 800)).toBe(0)
  expect(statuses).toEqual({ pushback: { remainingTime: 100, displacement: 90 } })
  expect(wearOff(statuses, 100)).toBe(90)
  expect(statuses).toEqual({})
})
