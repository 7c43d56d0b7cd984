/*
 * Checks the arithmetic between digits, bead lines and board values on tables of cases.
 */
import { expect, test } from 'vitest'
import { boardValue, digitAfterTap, linesOf, markedRods } from './rods.ts'

test.each([
  ['0', []],
  ['4', [1, 2, 3, 4]],
  ['7', [0, 1, 2]],
  ['.', []],
])('digit %s has beads at the beam on the lines %j', (digit, lines) => {
  expect(linesOf(digit)).toEqual(lines)
})

test.each([
  ['the third lower bead brings two along', 0, 3, 3],
  ['the second takes the third away with it', 3, 2, 1],
  ['the upper one moves alone', 3, 0, 8],
  ['and back', 8, 0, 3],
  ['lower beads leave the upper one', 9, 1, 5],
])('%s', (_, digit, line, after) => {
  expect(digitAfterTap(digit, line)).toBe(after)
})

test.each([
  [[0, 0, 0], 0, '0'],
  [[0, 5, 0], 0, '50'],
  [[0, 0, 0, 0, 1], 2, '0.01'],
  [[0, 0, 5, 0, 1], 2, '5.01'],
  [[0, 0, 5, 1, 0], 2, '5.1'],
  [[1], 3, '0.001'],
  [[...'12345678901234567890'].map(Number), 0, '12345678901234567890'],
])('rods with the digits %j and %i decimals say %s', (digits, decimals, value) => {
  // One rod with 3 decimals is padded to `0001` before the split; twenty digits stay exact because
  // they remain text.
  expect(boardValue(digits, decimals)).toBe(value)
})

test.each([
  [4, 0, [0, 3]],
  [3, 0, [0]],
  [3, 1, [1]],
  [9, 2, [2, 5, 8]],
])('of %i rods with %i decimals a dot marks %j', (count, decimals, powers) => {
  // Nine rods with 2 decimals get ceil(7 / 3) = 3 dots, from power 2 in steps of 3.
  expect(markedRods(count, decimals)).toEqual(powers)
})
