/*
 * Checks on one small question when a board counts as solved, which cells clash, and that given
 * cells refuse another digit.
 */
import { expect, test } from 'vitest'
import { GameDataSudoku } from './GameDataSudoku.ts'

function filled(digits: string): GameDataSudoku {
  const board = new GameDataSudoku()
  board.deal('3,#,#,#,1,#,3,#,#,#,#,#,4,#,1,#')
  // The digits go in from cell 0 on; those that fall on given cells are ignored, and a shorter
  // string leaves the rest empty.
  for (const [cell, digit] of [...digits].entries()) board.enter(cell, Number(digit))
  return board
}

test.each([
  ['3421123421434312', true],
  ['3421123421434310', false],
  ['3421123421434321', false],
])('%s wins: %s', (digits, wins) => expect(filled(digits).isSolved).toBe(wins))

test('a digit clashes in its row, column and box, and given cells stay', () => {
  const clashing = (digits: string) => [...Array(16).keys()].filter(cell => filled(digits).clashes(cell))
  expect(clashing('00000000000001')).toEqual([13, 14])
  expect(clashing('0010')).toEqual([2, 14])
  expect(clashing('01')).toEqual([1, 4])
  expect(filled('2').cells[0]).toBe(3)
})
