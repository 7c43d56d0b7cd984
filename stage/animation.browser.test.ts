/*
 * Plays animations and timelines on a clock driven by hand and checks what is shown at chosen
 * moments. Loading goes on in real time, so a test awaits the file first and then moves the clock
 * with `run`. Loaded files stay cached by path across the tests, which makes the frame rate in a
 * file's address decide whether it still has to load.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Animation } from './animation.ts'
import { loader } from './loader.ts'
import { Sprite } from './node/sprite.ts'
import { Timeline } from './timeline.ts'
import { timers } from './timers.ts'

/**
 * The canvas stays blank, since the tests look only at sizes and a frame's bounds include
 * transparent borders.
 */
function picture(width: number, height: number): string {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  return canvas.toDataURL()
}

/** Two pictures over fifteen frames, as a data address. */
function animationFile(fps = 24): string {
  const key = { anchorX: 0.5, anchorY: 1, scaleX: 2, scaleY: 1, alpha: 1 }
  // The first key spans 20 * 2 = 40 across, from -20 to 20. The second spans 40 * 2 = 80; its
  // negative scale mirrors it about the centred anchor, so it runs from -40 to 40.
  const keys = [
    { ...key, at: 0, skin: picture(20, 30) },
    { ...key, at: 8, skin: picture(40, 30), scaleX: -2 },
  ]
  // Another `fps` gives another address and so a file not cached yet; tests that need a file still
  // on its way depend on that.
  return `data:application/json,${encodeURIComponent(JSON.stringify({ fps, frames: 15, keys }))}`
}

/** Ticks at 60 a second for a while. */
function run(ms: number): void {
  for (let passed = 0; passed < ms; passed += 10) {
    vi.advanceTimersByTime(10)
    timers.tick()
  }
}

async function arrival(animation: Animation): Promise<void> {
  while (!animation.arrived) await new Promise(resolve => setTimeout(resolve, 5))
}

beforeEach(() => {
  // Only `performance` is faked: `setTimeout` must stay real, or `arrival` and the loading would
  // wait forever.
  vi.useFakeTimers({ toFake: ['performance'] })
})

afterEach(() => {
  vi.useRealTimers()
})

// Must be the first to use the default file, as it expects it not to have arrived. At 24 frames a
// second a frame lasts 41.67 ms: the second key comes at 333 ms, and the run ends at 625 ms, just
// after the 620 checked here.
test('an animation asked to play before its file is there starts on arrival, shows each key and ends once', async () => {
  const animation = new Animation()
  const completed = vi.fn()
  animation.on('complete', animation, completed)
  animation.source = animationFile()
  animation.play(0, false)
  run(1000)
  expect([animation.arrived, animation.measuredBounds().width]).toEqual([false, 0])
  await arrival(animation)
  expect(animation.measuredBounds()).toEqual({ x: -20, y: -30, width: 40, height: 30 })
  run(400)
  expect(animation.measuredBounds()).toEqual({ x: -40, y: -30, width: 80, height: 30 })
  run(220)
  expect(completed).not.toHaveBeenCalled()
  run(400)
  expect(completed).toHaveBeenCalledOnce()
  expect([animation.index, animation.isPlaying]).toEqual([14, false])
})

test('a playing animation that changes to a file still on its way waits for it', async () => {
  const animation = new Animation()
  const completed = vi.fn()
  animation.on('complete', animation, completed)
  animation.source = animationFile()
  await arrival(animation)
  animation.play()
  // Setting the source drops the old frames at once, so the 1000 ms below count for nothing. The
  // new run takes 15 / 30 s = 500 ms; at the old pace 600 ms would not be enough.
  animation.source = animationFile(30)
  animation.play(0, false)
  run(1000)
  expect(completed).not.toHaveBeenCalled()
  await arrival(animation)
  run(600)
  expect(completed).toHaveBeenCalledOnce()
})

test('a single run whose file is unreadable ends all the same', async () => {
  const animation = new Animation()
  const ended = new Promise<void>(resolve => animation.on('complete', animation, resolve))
  animation.source = 'data:text/html,<!doctype html>'
  animation.play(0, false)
  // No tick is given here: the failed load itself ends the run.
  await ended
  expect(animation.isPlaying).toBe(false)
})

test('an animation whose file failed at the start ends each run, and plays as soon as the file can be had', async () => {
  const bytes = vi.spyOn(loader, 'bytes').mockReturnValue(undefined)
  const animation = new Animation().set({ source: animationFile(25) })
  const loads = async (count: number) => {
    await expect.poll(() => bytes.mock.calls.length).toBe(count)
    // One real timeout lets the promise steps after the read finish, so that the failure has
    // reached the animation.
    await new Promise(resolve => setTimeout(resolve))
  }
  await loads(1)
  const completed = vi.fn()
  animation.on('complete', animation, completed)
  animation.play(0, false)
  // The first failure was no longer awaited, so `play` asks for the file a second time.
  await loads(2)
  expect(completed).toHaveBeenCalledOnce()
  bytes.mockRestore()
  animation.play(0, false)
  await arrival(animation)
  // Fifteen frames of 40 ms make 600 ms: at 590 the last frame shows, at 610 the run is over.
  run(590)
  expect([completed.mock.calls.length, animation.index]).toEqual([1, 14])
  run(20)
  expect(completed).toHaveBeenCalledTimes(2)
})

test('clearing the timers of an animation does not halt it, destroying it does', async () => {
  const animation = new Animation()
  animation.source = animationFile()
  await arrival(animation)
  animation.play()
  timers.clearAll(animation)
  // 500 ms at 24 frames a second are twelve frames; the 100 ms after `destroy` would bring two
  // more.
  run(500)
  expect(animation.index).toBe(12)
  animation.destroy()
  run(100)
  expect(animation.index).toBe(12)
})

test('a timeline leads its nodes by key frames and reports its end at each call', () => {
  const view = new Sprite()
  const banner = view.addChild(new Sprite())
  const timeline = new Timeline(
    view,
    {
      name: 'banner',
      action: 0,
      nodes: [
        {
          target: 3,
          keyframes: {
            y: [
              { index: 0, value: 300 },
              { index: 24, value: 300, tween: true },
              { index: 30, value: -300 },
            ],
            visible: [
              { index: 0, value: true },
              { index: 30, value: false },
            ],
          },
        },
      ],
    },
    new Map([[3, banner]]),
  )
  const completed = vi.fn()
  timeline.on('complete', timeline, completed)
  run(100)
  expect(banner.y).toBe(0)
  for (const call of [1, 2]) {
    timeline.play()
    run(1000)
    expect([banner.y, banner.visible]).toEqual([300, true])
    run(120)
    // At 24 frames a second 1120 ms is frame 26.88, which is 2.88 / 6 = 0.48 of the way from 300
    // to -300: 300 - 288 = 12.
    expect(banner.y).toBeCloseTo(12)
    run(200)
    expect([banner.y, banner.visible]).toEqual([-300, false])
    expect(completed).toHaveBeenCalledTimes(call)
  }
})

test('an animation whose pace is set in every frame goes on', async () => {
  const runner = new Animation().set({ source: animationFile() })
  await arrival(runner)
  // Alternating values make each tick a real change; if a change began the frame's time anew, the
  // index would stay at 0.
  timers.everyTick(runner, () => runner.set({ interval: runner.interval === 100 ? 101 : 100 }))
  runner.play()
  run(550)
  expect(runner.index).toBe(5)
  runner.destroy()
})

test('a slow animation takes a quicker pace at once', async () => {
  const runner = new Animation().set({ source: animationFile(0.1) })
  await arrival(runner)
  runner.play()
  run(50)
  // The first frame would have lasted 10 seconds, so the change has to wake the handler that dozes
  // until then.
  runner.interval = 100
  run(350)
  expect(runner.index).toBe(3)
  runner.destroy()
})
