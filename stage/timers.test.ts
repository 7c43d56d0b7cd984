/*
 * Runs a fresh Timers for each test on a clock that is a plain variable, so no real time passes. A
 * test arms handlers, moves `time` on, mostly in frames through `runTo`, and compares what ran and
 * when. Handlers run in the first tick at or after their due time, which is why many expected
 * times lie a little past the delay.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { Timers } from './timers.ts'

let time = 0
let timers: Timers

/** Ticks at 60 a second up to the given time. */
function runTo(end: number): void {
  while (time < end) {
    // The last step is cut short, so that a tick falls exactly on `end`.
    time = Math.min(time + 1000 / 60, end)
    timers.tick()
  }
}

beforeEach(() => {
  time = 0
  timers = new Timers(() => time)
})

test('a frame handler that dozes is left out until its time, or until it is armed again', () => {
  const owner = {}
  const ranAt: number[] = []
  const handler = (): void => {
    ranAt.push(Math.round(time))
    // The run at 17 dozes until 107 and so comes back with the tick at 117. That one would doze
    // until 207, but arming it anew at 150 makes it due at the next tick, 167.
    timers.doze(time + 90)
  }
  timers.everyTick(owner, handler)
  runTo(150)
  timers.everyTick(owner, handler)
  runTo(200)
  expect(ranAt).toEqual([17, 117, 167])
})

describe('owner and handler name a run', () => {
  test('arming it again restarts its time', () => {
    const owner = {}
    const ranAt: number[] = []
    const handler = (): number => ranAt.push(time)
    timers.once(500, owner, handler)
    runTo(300)
    // Replaces the run due at 500 with one due at 800, which fires within one frame of 16.7 ms
    // after that.
    timers.once(500, owner, handler)
    runTo(2000)
    expect(ranAt).toHaveLength(1)
    expect(ranAt[0]).toBeGreaterThanOrEqual(800)
    expect(ranAt[0]).toBeLessThan(817)
  })

  test('a handler made anew is another run, and so is another owner', () => {
    const calls: string[] = []
    const [a, b] = [{}, {}]
    const shared = (name: string): number => calls.push(name)
    timers.once(50, a, shared, ['a'])
    timers.once(50, b, shared, ['b'])
    timers.once(50, a, () => calls.push('a again'))
    runTo(100)
    expect(calls).toEqual(['a', 'b', 'a again'])
  })
})

test.each([0, undefined])('a delay of %s runs before the call returns', delay => {
  const owner = { count: 0 }
  timers.once(
    delay,
    owner,
    function (step) {
      this.count += step
    },
    [2],
  )
  expect(owner.count).toBe(2)
})

test.each([1, -5])('a run that arms itself again after %s ms runs once a tick', delay => {
  // A negative delay is still armed, not run at once like 0. Though already due, the new run
  // waits, because a tick goes only through the runs that were there when it began.
  const again = vi.fn(() => timers.once(delay, again, again))
  timers.once(delay, again, again)
  for (let tick = 1; tick <= 3; tick++) {
    runTo(tick * 16)
    expect(again).toHaveBeenCalledTimes(tick)
  }
})

test('a repeating run keeps its pace, at most once a tick, and skips what it missed', () => {
  const handler = vi.fn()
  timers.loop(20, timers, handler)
  runTo(19)
  expect(handler).not.toHaveBeenCalled()
  runTo(1000)
  // Due at 20, 40 and so on up to 1000, which makes 50.
  expect(handler).toHaveBeenCalledTimes(50)
  time = 5000
  timers.tick()
  // The run due at 1020 fires once at 5000 and moves on by 200 periods to 5020, staying on its
  // grid of 20.
  expect(handler).toHaveBeenCalledTimes(51)
  expect(timers.delta).toBe(4000)
})

test('a run can cancel itself, its neighbours and all of its owner on the way', () => {
  const calls: string[] = []
  const owner = {}
  const second = (): number => calls.push('second')
  timers.everyTick(owner, function first() {
    calls.push('first')
    // The fourth call is `first` in the second tick. `second` is already in line there, but is
    // marked as over and passed by.
    if (calls.length === 4) timers.clear(owner, second)
    if (calls.length === 6) timers.clearAll(owner)
  })
  timers.everyTick(owner, second)
  timers.everyTick({}, () => calls.push('other'))
  runTo(50)
  expect(calls).toEqual(['first', 'second', 'other', 'first', 'other', 'first', 'other'])
})

test('nothing of a destroyed owner runs, whenever it was armed', () => {
  const owner = { destroyed: false }
  const handler = vi.fn()
  timers.once(10, owner, handler)
  timers.everyTick(owner, () => handler())
  timers.later(owner, handler)
  owner.destroyed = true
  // Without a delay the handler would run inside this call, so this path has its own check of the
  // owner.
  timers.once(0, owner, handler)
  runTo(50)
  expect(handler).not.toHaveBeenCalled()
})

test('while one owner holds the others, nothing of theirs runs', () => {
  const [owner, other] = [{ destroyed: false }, {}]
  const calls: string[] = []
  const note = (name: string): number => calls.push(name)
  timers.loop(50, other, note, ['other'])
  timers.holdOthers(owner)
  timers.loop(50, owner, note, ['owner'])
  // While held, this call and the later one below are dropped, not put off until the hold ends.
  timers.once(0, other, note, ['at once'])
  timers.later(other, note, ['later'])
  runTo(60)
  expect(calls).toEqual(['owner'])
  owner.destroyed = true
  // Due anew at 110, so it runs once by 120. The old run, overdue since 50, would have fired right
  // after the hold ended and then again.
  timers.loop(50, other, note, ['other'])
  runTo(120)
  expect(calls).toEqual(['owner', 'other'])
})

test('call-later runs once at the end of the step, with the last arguments', () => {
  const calls: string[] = []
  const later = (text: string): number => calls.push(text)
  timers.everyTick(timers, () => {
    timers.later(timers, later, ['early'])
    // The second request only replaces the arguments of the first, and both wait until the tick's
    // timers are through.
    timers.later(timers, later, ['late'])
  })
  timers.everyTick(timers, () => calls.push('timer'))
  timers.tick()
  expect(calls).toEqual(['timer', 'late'])
})

describe('a chain of flashes', () => {
  /** When each link ran; `frameAt` gives the length of the frame that begins at a time. */
  function play(delays: readonly number[], frameAt: (time: number) => number): number[] {
    const ranAt: number[] = []
    const link = (): void => {
      // `push` returns the number of runs so far, so n delays give n + 1 runs. The array also
      // serves as the owner.
      if (ranAt.push(time) <= delays.length) timers.chain(delays[ranAt.length - 1], ranAt, link)
    }
    link()
    while (ranAt.length <= delays.length) {
      time += frameAt(time)
      timers.tick()
    }
    return ranAt
  }
  const flashes = Array.from({ length: 30 }, () => [505, 205]).flat()

  test.each([60, 30])('ends within a frame of its time at %i frames a second', rate => {
    // Each pair lasts 505 + 205 = 710 ms. The last link may be late by a single frame, because
    // each delay is shortened by the lateness of the link before.
    const late = play(flashes, () => 1000 / rate)[flashes.length] - 30 * 710
    expect(late).toBeGreaterThanOrEqual(0)
    expect(late).toBeLessThanOrEqual(1000 / rate)
  })

  test('a stall skips nothing and shortens nothing', () => {
    const ranAt = play(flashes, now => (now === 1000 ? 3000 : 20))
    // Links run at 0, 520 and 720, and the fourth, due at 1215, only at 4000. That is over the
    // stall limit, so the next gets its full 205 ms: due at 4205, run at 4220. Its lateness of 15
    // is taken off again, which gives 4710 and the tick at 4720.
    expect(ranAt.slice(3, 6)).toEqual([4000, 4220, 4720])
  })

  test('links shorter than a frame get one each', () => {
    // The link at 20 is 15 late, so the next is armed with 5 - 15 = -10 ms, yet still waits for
    // the tick at 40.
    expect(play([5, 5, 5], () => 20)).toEqual([0, 20, 40, 60])
  })
})
