/*
 * Solves boards of number pairs by tapping tiles and checks what the exam books. `start` shows a
 * block of three questions as a page would after loading, so calling it twice in a test acts as a
 * reload. What was stored in between is what the second board resumes from.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { stage } from '#stage'
import { examOf, prepareGames, seen, settingOf, tapOn } from '../testing.ts'
import { BeadDigitConnect } from './BeadDigitConnect.ts'
import { CardTile } from './CardTile.ts'

let pass: (ms: number) => Promise<void>

beforeAll(async () => {
  pass = await prepareGames()
})
// Otherwise the next test would begin with pairs already solved.
afterEach(() => localStorage.clear())

async function start(index = 0) {
  // Index 0 gives the block 7619, 16, 16 and index 3 gives 849, 20, 305. The double 16 checks that
  // equal numbers are booked one by one.
  const exam = examOf([7619, 16, 16, 849, 20, 305])
  stage.destroyChildren()
  stage
    .addChild(new BeadDigitConnect(exam))
    .start(settingOf({ totalNum: 3, xNum: 3, yNum: 2, errorSanctionTime: 0.5 }), index)
  await pass(1000)
  return exam
}

const tile = (number: number, isBeads: boolean) =>
  seen(CardTile).find(({ card }) => card.number === String(number) && card.isBeads === isBeads)
const board = () => seen(CardTile).map(({ card }) => card)

function tapPair(digits: number, beads = digits): void {
  tapOn(tile(digits, false))
  tapOn(tile(beads, true))
}

test('a wrong pair blocks taps for its time; two numbers in digits are no pair at all', async () => {
  const exam = await start()
  tapPair(16, 7619)
  await pass(450)
  tapPair(16)
  expect(exam.booked).toEqual([])
  await pass(100)
  tapOn(tile(7619, false))
  tapPair(16)
  // The time is 1000 + 450 + 100 ms. The pair tapped at 450 fell within the sanction of 500 and
  // left no trace.
  expect([exam.booked, exam.useTime]).toEqual([[{ idx: 1, ua: '16', r: 'T' }], 1550])
})

test('a reload shows the same board without what is solved, and its last pair ends the block', async () => {
  await start()
  tapPair(16)
  const left = board()
  const exam = await start()
  expect(board()).toEqual(left)
  tapPair(16)
  tapPair(7619)
  await pass(600)
  // Question 1 was booked with the exam before the reload, so this one gets only 2 and 0.
  expect([exam.booked.map(({ idx }) => idx), exam.nextQuestion.mock.calls]).toEqual([[2, 0], [[3]]])
})

test("another block's progress is not taken over", async () => {
  await start()
  tapPair(16)
  await start(3)
  expect(board()).toHaveLength(6)
})
