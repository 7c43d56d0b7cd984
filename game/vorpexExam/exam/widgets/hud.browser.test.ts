/*
 * Tests the clock, the hearts and the answer panel with time moved by hand. `pass` raises `passed`
 * and ticks the stage's timers, and the mocked `performance.now` reads the same `passed`, so both
 * sources of time move together. The tests share this time; it only grows and isn't set back
 * between them.
 */
import { expect, test, vi } from 'vitest'
import { Image, timers } from '#stage'
import { AnswerPanel } from './AnswerPanel.ts'
import { Clock } from './Clock.ts'
import { Hearts } from './Hearts.ts'

/** The stage isn't started here, so time passes only as the tests say. */
const start = performance.now()
let passed = 0
/**
 * `pass(1)` makes ten ticks of 100 ms; a larger `frame` imitates a slow device.
 */
function pass(seconds: number, frame = 0.1): void {
  for (let i = 0; i < Math.round(seconds / frame); i++) {
    passed += 1000 * frame
    timers.tick(start + 20 + passed)
  }
}
vi.spyOn(performance, 'now').mockImplementation(() => start + passed)

const shown = ({ minute, second }: Clock) => `${minute.text}:${second.text}`

test.each([
  [65, '01:05', 1],
  [5999, '99:59', 1],
  [6000, '100:00', 0.85],
  [60000, '1000:00', 0.65],
])('%i seconds show as %s at scale %f, which stays', (seconds, text, scale) => {
  const clock = new Clock(seconds)
  expect([shown(clock), clock.timerBox.scaleX]).toEqual([text, scale])
  clock.setNewTime(30)
  expect([shown(clock), clock.timerBox.scaleX]).toEqual(['00:30', scale])
})

test('a clock steps once a second, takes a new time over, and rests at zero', () => {
  const clock = new Clock(90)
  pass(2)
  expect(clock.time).toBe(90)
  clock.start()
  pass(1)
  // Starting a running clock must not make it step twice a second: after two seconds 90 has become
  // 88, "01:28".
  clock.start()
  pass(1)
  expect(shown(clock)).toBe('01:28')
  clock.setNewTime(3)
  pass(1)
  expect(shown(clock)).toBe('00:02')
  pass(5)
  expect(shown(clock)).toBe('00:00')
})

test('a clock keeps the time on a device that stalls again and again, and when it is set after a sleep', () => {
  const clock = new Clock(30)
  clock.start()
  // Twenty ticks of 1.27 s make 25.4 s, which leaves 4.6 of 30. The clock counts whole seconds, so
  // less than one second of difference is allowed.
  pass(25.4, 1.27)
  expect(Math.abs(clock.time - 4.6)).toBeLessThan(1)
  // A minute goes by without a tick, as in a sleep. It must not be taken off the new time: 20 less
  // one second is 19.
  passed += 60_000
  clock.setNewTime(20)
  pass(1)
  expect(clock.time).toBe(19)
})

test('a paused clock keeps its time, and time is up one step after zero', () => {
  const timeUp = vi.fn()
  const clock = new Clock(2, timeUp)
  clock.start()
  pass(1)
  clock.pause()
  // `start` doesn't lift a pause: the time is still 1 three seconds later.
  clock.start()
  pass(3)
  expect([clock.time, clock.isRunning(), clock.isPaused()]).toEqual([1, true, true])
  clock.resume()
  pass(1)
  // At zero `timeUp` hasn't been called yet; it comes with the next step, and just once.
  expect([clock.time, timeUp.mock.calls.length]).toEqual([0, 0])
  pass(3)
  clock.reset()
  expect([clock.time, clock.isRunning(), timeUp.mock.calls.length]).toEqual([2, false, 1])
})

const colors = (hearts: Hearts) =>
  hearts.children
    .filter(({ visible }) => visible)
    .map(heart => (heart instanceof Image && heart.skin.includes('red') ? 'r' : 'g'))
    .join('')

test('lost lives turn grey, and the last one is told of', () => {
  const emptied = vi.fn()
  const hearts = new Hearts(7, undefined, emptied, 3)
  // Seven hearts stand in two rows of five places: 5 * 39 + 4 * 2 = 203 wide and 2 * 35 + 2 = 72
  // high.
  expect([colors(hearts), hearts.width, hearts.height]).toEqual(['rrrgggg', 203, 72])
  hearts.vBlood(-1)
  pass(1)
  expect(colors(hearts)).toBe('rrggggg')
  hearts.setHeart(0)
  // `setHeart` reaches zero without calling `onHeartEmpty`.
  expect([colors(hearts), emptied.mock.calls.length]).toEqual(['ggggggg', 0])
  hearts.setHeart(1)
  hearts.vBlood(-2)
  expect([hearts.currentHeart, emptied.mock.calls.length]).toEqual([0, 1])
  const first = hearts.lifeDepletedTip
  hearts.vBlood(-1)
  // A further loss at zero replaces the tip, so the first one is destroyed.
  expect([first?.destroyed, hearts.lifeDepletedTip?.destroyed]).toEqual([true, false])
  hearts.vBlood(2)
  pass(1)
  expect(colors(hearts)).toBe('rrggggg')
})

test('an answer is as large as fits, whatever was shown before', () => {
  const panel = new AnswerPanel({ beadColor: '' })
  const sizeOf = (answer: string) => {
    panel.init('digit', answer)
    return panel.questionTextNode.fontSize
  }
  expect(sizeOf('1234567890123')).toBeLessThan(300)
  expect(sizeOf('3.05')).toBe(300)
})
