/*
 * Plays the game on a real stage with simulated taps and held time. Each call of start builds the
 * game anew over the same stored progress, as a reload would, and storage is emptied between
 * tests.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { Button, stage } from '#stage'
import { examOf, prepareGames, seen, settingOf, tapOn } from '../testing.ts'
import { SudokuCell } from './SudokuCell.ts'
import { SudokuMain } from './SudokuMain.ts'

let pass: (ms: number) => Promise<void>

beforeAll(async () => {
  pass = await prepareGames()
})
afterEach(() => localStorage.clear())

const question = '3,#,#,1,1,2,3,4,2,1,4,3,4,3,1,2'

function start(index = 0) {
  const exam = examOf([question, question])
  stage.destroyChildren()
  const game = stage.addChild(new SudokuMain(exam))
  game.start(settingOf({}), index)
  return { exam, game }
}

function enter(cell: number, digit: number): void {
  tapOn(seen(SudokuCell)[cell])
  tapOn(seen(Button).find(({ label }) => label === String(digit)))
}

test('a reload keeps digits and time; the right board is booked at once, and once only', async () => {
  start()
  enter(1, 4)
  await pass(3000)
  const { exam } = start()
  // A 3 repeats the one in cell 0, so the board is full but not solved, and nothing is booked.
  enter(2, 3)
  expect(exam.booked).toEqual([])
  await pass(500)
  enter(2, 2)
  // 3500 is the 3000 ms before the reload plus the 500 after it.
  expect([exam.booked, exam.useTime]).toEqual([
    [{ idx: 0, ua: '3,4,2,1,1,2,3,4,2,1,4,3,4,3,1,2', r: 'T' }],
    3500,
  ])
  // The stored board is solved already, so this start moves on to the next question without
  // booking it again.
  const again = start().exam
  await pass(100)
  expect([again.booked, again.nextQuestion.mock.calls]).toEqual([[], [[1]]])
})

test('the board is cleared only after a question, and the next one begins empty', () => {
  const { game } = start()
  const clear = () => tapOn(seen(Button).find(({ skin }) => skin.endsWith('btn_clear.png')))
  enter(1, 4)
  clear()
  tapOn(game.clearCancelBtn)
  expect(game.data.cells[1]).toBe(4)
  clear()
  tapOn(game.clearSureBtn)
  expect(game.data.cells[1]).toBe(0)
  enter(1, 4)
  expect(start(1).game.data.cells[1]).toBe(0)
})
