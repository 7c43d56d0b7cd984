/*
 * Runs the points banner in a browser under held time, from its fade-in to its removal. The waits
 * follow the banner's own durations, so changing those can move a check into another stage.
 */
import { expect, test } from 'vitest'
import { holdTime } from '#stage/testing'
import { LevelUp } from './LevelUp.ts'

document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
const pass = holdTime()

test.each([
  [1900, 150, '+150', '计算小能手', '距下一等级还差：950分', 2050],
  [159_000, 3000, '+3000', '法则掌控者', '已达到最高等级！', 162_000],
  [100, -30, '-30', '计算新苗', '距下一等级还差：130分', 70],
  [10, -30, '-30', '计算新苗', '距下一等级还差：20分', -20],
])('from %i by %i points', async (start, won, change, title, line, total) => {
  const banner = new LevelUp(won, start)
  // The fade-in ends at 500 ms and counting begins at 1000, so the counter still shows the old
  // score.
  await pass(800)
  expect([banner.myScore?.value, banner.myScore?.scoreAdd.text]).toEqual([start, change])
  // At 3600 ms the counter is done, though a bar that passed a title may still be moving.
  await pass(2800)
  expect([banner.myScore?.value, banner.levelName2.text, banner.scoreTips.text]).toEqual([total, title, line])
  await pass(3000)
  expect(banner.destroyed).toBe(true)
})

test.each([
  ['a loss leaves it where it is', 100, -50, 325],
  ['it is empty at a title that was just reached', 1900, 100, 0],
  ['it passes several titles', 100, 600, 650 / 6],
])('the bar: %s', async (_, start, won, width) => {
  const banner = new LevelUp(won, start)
  // Each title passed adds time, so this polls. The banner rests 1000 ms after completion, which
  // leaves the bar readable.
  while (!banner._allAnimationsComplete && !banner.destroyed) await pass(200)
  expect(banner.bar.width).toBeCloseTo(width)
  banner.destroy()
})

test('a flash over the bar fades and leaves nothing behind', async () => {
  const banner = new LevelUp(150, 1900)
  const before = banner.barBox.children.length
  // From 1900 the next title is at 2000, and reaching it exactly counts.
  expect([1999, 2000].map(score => banner.checkLevelUp(score))).toEqual([false, true])
  banner.showLevelUpEffect()
  expect(banner.barBox.children).toHaveLength(before + 1)
  await pass(600)
  expect(banner.barBox.children).toHaveLength(before)
  banner.destroy()
})
