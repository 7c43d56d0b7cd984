/*
 * Checks tweens against a clock that stands still until a test moves it, so that values can be
 * compared at an exact millisecond. The time, the timers and the tweens are shared by the tests
 * and made anew before each one. `runTo` moves the time frame by frame and ticks the timers, which
 * in turn step the tweens. The easing curves are checked at the end without any clock.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { type Ease, ease } from './ease.ts'
import { Timers } from './timers.ts'
import { Tweens } from './tweens.ts'

let time = 0
let timers: Timers
let tweens: Tweens

function runTo(end: number): void {
  while (time < end) {
    // The last frame is cut short to land exactly on `end`: from 0 to 40 the ticks come at 16.7,
    // 33.3 and 40.
    time = Math.min(time + 1000 / 60, end)
    timers.tick()
  }
}

beforeEach(() => {
  time = 0
  timers = new Timers(() => time)
  tweens = new Tweens(timers)
})

describe('a tween with an end step of its own, as the pages make it', () => {
  /** The end handler is made anew each time, so that two of them on one target run side by side. */
  function tweenWithEnd(
    target: { x: number; y: number },
    ends: { x?: number; y?: number },
    ended: () => void,
  ) {
    const tween = tweens.to(target, ends, 200)
    timers.once(200, target, () => {
      tween.stop()
      Object.assign(target, ends)
      ended()
    })
  }

  test('stopping the tweens leaves the end step', () => {
    const target = { x: 0, y: 0 }
    const [endedX, endedY] = [vi.fn(), vi.fn()]
    tweenWithEnd(target, { x: 100 }, endedX)
    tweenWithEnd(target, { y: 50 }, endedY)
    runTo(100)
    // This ends the tweens alone, so the values rest half way until the timers set them at 200.
    tweens.stopAll(target)
    runTo(190)
    expect(target).toEqual({ x: 50, y: 25 })
    runTo(200)
    expect(target).toEqual({ x: 100, y: 50 })
    expect(endedX).toHaveBeenCalledOnce()
    expect(endedY).toHaveBeenCalledOnce()
  })

  test('clearing the timers too leaves neither', () => {
    const target = { x: 0, y: 0 }
    const ended = vi.fn()
    tweenWithEnd(target, { x: 100 }, ended)
    runTo(100)
    tweens.stopAll(target)
    timers.clearAll(target)
    runTo(400)
    expect(target.x).toBe(50)
    expect(ended).not.toHaveBeenCalled()
  })
})

test('the way begins at the values of the moment the tween sets off', () => {
  const target = { x: 0, bottom: undefined as number | undefined }
  const done = vi.fn()
  tweens.to(target, { x: 100, bottom: 0 }, 100, { delay: 50, done })
  runTo(40)
  // The delay of 50 isn't over yet, so the tween sets off from 80: at 100 it is half way, 80 + 20
  // * 0.5 = 90. The unset `bottom` has no number to start from and is at its end value from the
  // first step.
  target.x = 80
  runTo(100)
  expect(target).toEqual({ x: 90, bottom: 0 })
  runTo(150)
  expect(target.x).toBe(100)
  runTo(200)
  expect(done).toHaveBeenCalledOnce()
})

test('stopped early the end handler stays out, completed early it runs once', () => {
  const target = { x: 0, y: 0 }
  const [stopped, completed] = [vi.fn(), vi.fn()]
  const first = tweens.to(target, { x: 100 }, 100, { done: stopped })
  const second = tweens.to(target, { y: 100 }, 100, { done: completed })
  runTo(50)
  first.stop()
  second.complete()
  expect(target).toEqual({ x: 50, y: 100 })
  runTo(200)
  expect(target).toEqual({ x: 50, y: 100 })
  expect(stopped).not.toHaveBeenCalled()
  expect(completed).toHaveBeenCalledOnce()
})

test('an endless duration keeps the values, none at all ends with the next tick', () => {
  const target = { x: 7, y: 7 }
  // Any time divided by infinity is 0, so x stays at 7 + 93 * 0.
  tweens.to(target, { x: 100 }, Number.POSITIVE_INFINITY)
  tweens.to(target, { y: 100 }, 0)
  expect(target).toEqual({ x: 7, y: 7 })
  runTo(1000)
  expect(target).toEqual({ x: 7, y: 100 })
})

const easeRows: [keyof typeof ease, number][] = [
  ['linear', 0.25],
  ['quadOut', 0.4375],
  ['cubicOut', 0.578125],
  ['cubicInOut', 0.0625],
  ['quintIn', 0.0009765625],
  ['quintOut', 0.7626953125],
  ['expoOut', 0.82322],
  ['sineIn', 0.07612],
  ['sineOut', 0.38268],
  ['sineInOut', 0.14645],
  ['backIn', -0.06414],
  ['backOut', 0.81741],
  ['bounceOut', 0.47266],
]

test.each(easeRows)('%s leads from 0 to 1 by way of %s', (name, atQuarter) => {
  const curve: Ease = ease[name]
  expect(curve(0)).toBeCloseTo(0)
  // Four digits allow a difference below 0.00005, enough for the rounded rows.
  expect(curve(0.25)).toBeCloseTo(atQuarter, 4)
  expect(curve(1)).toBeCloseTo(1)
})
