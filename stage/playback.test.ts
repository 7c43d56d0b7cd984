/*
 * Drives Playback with a clock set by hand, so the tick on which a run ends comes out exact. The
 * player reads the same `time` that `runTo` moves on, so `runTo` takes an absolute time and
 * continues from where the last call stopped.
 */
import { beforeEach, expect, test } from 'vitest'
import { Playback } from './playback.ts'

let time = 0
let playback: Playback

/** Ticks at 60 a second; tells when the run ended, if it did. */
function runTo(end: number): number[] {
  const ends: number[] = []
  while (time < end) {
    time = Math.min(time + 1000 / 60, end)
    if (playback.advance()) ends.push(Math.round(time))
  }
  return ends
}

beforeEach(() => {
  time = 0
  playback = new Playback(() => time)
  playback.count = 15
})

test('fifteen frames played once end once, after the time of the last one', () => {
  playback.play(0, false)
  expect(runTo(600)).toEqual([])
  expect(playback.index).toBe(14)
  // Fifteen frames of 1000 / 24 ms last 625 ms; the first tick after that is the 38th, at 633.
  expect(runTo(2000)).toEqual([633])
  expect([playback.index, playback.playing]).toEqual([14, false])
})

test('stopped on the way they never end', () => {
  playback.play(0, false)
  runTo(300)
  playback.stop()
  expect(runTo(2000)).toEqual([])
  expect(playback.index).toBe(7)
})

test('a loop goes on from its first frame, and a new pace keeps the place', () => {
  playback.interval = 100
  playback.play(12, true)
  runTo(450)
  expect(playback.index).toBe(1)
  playback.interval = 20
  // At 450 the place was 12 + 4.5 = 16.5. At 20 ms a frame it is 16.95 by 459, still 16 % 15 = 1,
  // and 18 by 480, which gives 3.
  runTo(459)
  expect(playback.index).toBe(1)
  runTo(480)
  expect(playback.index).toBe(3)
})
