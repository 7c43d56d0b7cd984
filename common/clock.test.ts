/*
 * Plays a tablet whose time of day, running time and visibility are set by hand, and checks how
 * many minutes a `Clock` counts. Corrections move the time of day alone, passing time moves both,
 * and a sleep may stop the running time.
 */
import { expect, test } from 'vitest'
import { Clock } from './clock.ts'

const minute = 60_000

function device() {
  const state = { timeOfDay: 1_000_000 * minute, running: 5000, isHidden: false }
  const clock = new Clock({
    timeOfDay: () => state.timeOfDay,
    running: () => state.running,
    isHidden: () => state.isHidden,
  })
  const begin = clock.now()
  return {
    minutes: () => (clock.now() - begin) / minute,
    // With `runs` false only the time of day goes on, like a device whose running time stands
    // still in sleep.
    pass(minutes: number, runs = true) {
      state.timeOfDay += minutes * minute
      if (runs) state.running += minutes * minute
    },
    correct: (minutes: number) => (state.timeOfDay += minutes * minute),
    /** The browser tells of it, and the page then looks at the clock. */
    hide(isHidden: boolean) {
      // The state has to change before the clock is read, or that reading would still see the old
      // visibility.
      state.isHidden = isHidden
      clock.now()
    },
  }
}

test.each([10, -10])('a correction by %i minutes while the page is in sight moves nothing', correction => {
  const tablet = device()
  tablet.pass(1)
  tablet.correct(correction)
  expect(tablet.minutes()).toBe(1)
  tablet.pass(2)
  expect(tablet.minutes()).toBe(3)
})

test.each([true, false])('a sleep counts, whether or not the running time goes on (%s)', runs => {
  const tablet = device()
  tablet.pass(1)
  tablet.hide(true)
  tablet.pass(5, runs)
  tablet.hide(false)
  expect(tablet.minutes()).toBe(6)
})

// The time of day is moved by +10, +5, +10 and -20 minutes, yet only the 5 spent hidden count.
test('what a tablet corrects just before it sleeps or after it wakes is no sleep', () => {
  const tablet = device()
  tablet.correct(10)
  // This reading lets the clock meet the correction while the page is still in sight, apart from
  // the sleep that follows.
  tablet.minutes()
  tablet.hide(true)
  tablet.pass(5, false)
  tablet.hide(false)
  tablet.correct(10)
  expect(tablet.minutes()).toBe(5)
  tablet.correct(-20)
  expect(tablet.minutes()).toBe(5)
})

// While hidden, the time of day ends 9 minutes back and the running time 1 minute ahead; the clock
// is to show that 1.
test('the time never goes back, though the time of day does while the page is hidden', () => {
  const tablet = device()
  tablet.hide(true)
  tablet.pass(1)
  tablet.correct(-10)
  tablet.hide(false)
  expect(tablet.minutes()).toBe(1)
})
