/*
 * Plays the lollipop game in a browser through taps on its boxes and looks at what reaches the
 * exam. `start` puts a small, quick game on the stage, `pass` lets time go by, and `pick` taps a
 * box once the game takes taps. The box "c0" holds the prize, so a test can choose to win or to
 * lose.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Animation, stage } from '#stage'
import { examOf, prepareGames, settingOf, tapOn } from '../testing.ts'
import { FindLollipop } from './FindLollipop.ts'

let pass: (ms: number) => Promise<void>

beforeAll(async () => {
  pass = await prepareGames()
  const files = ['lollipop0', 'gameWin', 'gameLost'].map(name =>
    new Animation().set({ source: `anis/${name}.ani` }),
  )
  // The games wait for their animations to complete, so these must have arrived before a test
  // counts milliseconds.
  await vi.waitUntil(() => files.every(({ arrived }) => arrived), 30_000)
})
afterEach(() => stage.destroyChildren())

function start(setting = {}) {
  const exam = examOf([''])
  const game = stage.addChild(new FindLollipop(exam))
  game.start(settingOf({ xNum: 3, yNum: 3, steps: 6, mills: 400, lines: 4, ...setting }))
  return { exam, game }
}

async function pick(game: FindLollipop, name: string): Promise<void> {
  // A tap on a locked game is ignored, so this waits for the swaps to end. The 1700 ms afterwards
  // cover the animation on the box and the delay before the result.
  for (let waited = 0; game.locked && waited < 10_000; waited += 50) await pass(50)
  tapOn(game.cardBox.child(name))
  await pass(1700)
}

/**
 * Sorted and without names, since the boxes change places within the same grid. The filter drops
 * an animation that stands among them.
 */
const places = ({ cardBox }: FindLollipop) =>
  cardBox.children
    .filter(({ name }) => name)
    .map(({ x, y }) => `${x},${y}`)
    .sort()

test('a wrong pick begins anew, and the right one reports the time of all attempts', async () => {
  const { exam, game } = start({ forceAnswer: 'Y' })
  const grid = places(game)
  const begun = exam.quesStartTime
  await pass(2000)
  // The boxes are still moving after two seconds, so this tap on the right box must not count.
  tapOn(game.cardBox.child('c0'))
  await pick(game, 'c1')
  expect(exam.confirmResultTwo).not.toHaveBeenCalled()
  await pick(game, 'c0')
  expect(exam.confirmResultTwo.mock.calls).toEqual([[exam.quesStartTime - begun, 'T']])
  expect(exam.useTime).toBeGreaterThan(10_000)
  expect(places(game)).toEqual(grid)
})

// The second case asks for 9 lines, which are cut to 4; the third has a single box, which can't
// swap and so unlocks without moving.
test.each([
  [{}, 'c1', 'F'],
  [{ lines: 9, steps: 2 }, 'c0', 'T'],
  [{ xNum: 1, yNum: 1 }, 'c0', 'T'],
])('with %j a tap on %s reports %s', async (setting, box, result) => {
  const { exam, game } = start(setting)
  await pick(game, box)
  expect(exam.confirmResultTwo.mock.calls).toEqual([[expect.any(Number), result]])
})

test('hidden, it stands still; a smaller grid drops the surplus boxes', async () => {
  const { game } = start()
  await pass(1800)
  game.hide()
  const stopped = places(game)
  await pass(5000)
  expect([places(game), game.locked]).toEqual([stopped, true])
  game.start(settingOf({ xNum: 4, yNum: 1 }))
  expect(places(game)).toHaveLength(4)
})

// With no steps the boxes unlock as soon as the lollipop is hidden. The count-down takes 3000 ms,
// so the game is open at 2900 and locked by the next start at 3100.
test("a result panel's button and the count-down each lead to a new game", async () => {
  const { game } = start({ steps: 0 })
  await pass(2000)
  game.showResult(true, 61_005)
  await pass(500)
  tapOn(game.winPop.child('replay'))
  expect([game.locked, game.winPop.visible]).toEqual([true, false])
  game.countDown()
  await pass(2900)
  expect(game.locked).toBe(false)
  await pass(200)
  expect(game.locked).toBe(true)
})
