/*
 * Checks the timing and arithmetic of the flash animations without real waiting or chance: a
 * mocked clock drives the item run, and the motions get fixed numbers in place of random ones.
 */
import { expect, test, vi } from 'vitest'
import { timers } from '#stage/timers'
import { eatenTexts, eatingPace, mouthAfter } from './bites.ts'
import { ItemRun } from './ItemRun.ts'
import { motionOf } from './motions.ts'

test.each([60, 30])('at %i frames a second 30 items come and go within a frame of their times', rate => {
  let now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  const moments: number[] = []
  const complete = vi.fn()
  new ItemRun({
    count: () => 30,
    gapBefore: index => (index ? 210 : 10),
    // `push` returns the new length, which is never 0, so each item shows for 505 ms.
    rendering: () => (moments.push(now) ? 505 : 0),
    clear: () => now && moments.push(now),
    complete,
  }).restart()
  while (now < 23_000) {
    now += 1000 / rate
    timers.tick(now)
  }
  // Even entries are showings, odd ones clearings: item 1 is due at 10 + 715 = 725 and goes at
  // 1230, since 505 + 210 = 715.
  const lateness = moments.map((moment, k) => moment - (10 + Math.floor(k / 2) * 715 + (k % 2) * 505))
  expect(lateness).toHaveLength(60)
  expect(lateness.filter(late => late < -0.001 || late > 1000 / rate + 0.001)).toEqual([])
  expect(complete).toHaveBeenCalledOnce()
})

test('the creature takes two strides, and then bites off one digit with its comma at a time', () => {
  expect(eatenTexts('-1,234=')).toEqual(['-1,', '-1,2', '-1,23', '-1,234'])
  // The stride is 80 - 50 = 30, so step 0 gives -2 * 30 = -60; step 6 is the first bite, at 50 +
  // 100.
  const places = [0, 1, 2, 4, 6, 7, 8].map(step => mouthAfter(step, [50, 80], 100))
  expect(places).toEqual([-60, -60, -30, 0, 150, 150, 180])
})

test('a short meal takes several steps a frame', () => {
  expect(eatingPace(4, 2400)).toMatchObject({ steps: 12, period: 200, stepsPerRun: 1 })
  expect(eatingPace(10, 100)).toMatchObject({ steps: 24, period: 16, stepsPerRun: 4 })
})

test('a free item comes in from one of eight sides, never from its own place', () => {
  // Eighty even draws hit each of the eight directions ten times.
  const starts = Array.from({ length: 80 }, (_, k) => motionOf('internal', 'free', () => k / 80)?.from)
  const sides = new Set(starts.map(from => `${from?.x},${from?.y}`))
  expect([sides.size, sides.has('0,0')]).toEqual([8, false])
})
