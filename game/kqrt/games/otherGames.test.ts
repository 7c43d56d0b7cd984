/*
 * Checks the games' rules that need no stage: how a question is written out, which numbers the
 * moles carry, the stored speed, the layout of the link board and the choice of a lane. Each test
 * calls plain functions with values and compares what they return.
 */
import { describe, expect, test } from 'vitest'
import { freeLane } from './findFriend/lanes.ts'
import { blankFormula, fishFormula, rowFormula, slopeFormula } from './formulas.ts'
import { drawSlots, neighbours, otherTens, speedsOf } from './hitmole/rules.ts'
import { boardOf } from './link/board.ts'

// A comma parts the terms, and a term without a sign is added. "#" marks the blank, while groups B
// and C blank the last number and show the result. The row writes 1000 without a separator.
test.each([
  [slopeFormula('8,/2,/2'), '8÷2÷2 = '],
  [slopeFormula('1234,5,-3'), '1,234+5-3 = '],
  [blankFormula({ q: '25,-7', a: '18' }, 'B组'), '25-( )=18'],
  [blankFormula({ q: '1200,7', a: '1207' }, 'C组'), '1,200+(  )=1,207'],
  [blankFormula({ q: '12,#,*3', a: '5' }, 'A组'), '12+(  )×3'],
  [rowFormula('12,-3,*4,1000'), '12-3×4+1000='],
  [fishFormula({ t: 'plus_minus', qa: ['1200', '-5', '3'] }), '1,200-5+3='],
  [fishFormula({ t: 'divide', qa: ['18', '/2'] }), '18÷2='],
])('a formula reads %s', (written, expected) => expect(written).toBe(expected))

describe('the moles', () => {
  // Neighbours lie within ten of the number and keep its count of digits: 95 would reach 105 but
  // stops at 99, and 103 would go down to 93 but starts at 100.
  test.each([
    ['5', 1, 9, []],
    ['10', 10, 20, []],
    ['95', 85, 99, [15, 25, 35, 45]],
    ['103', 100, 113, [113, 123, 133, 143]],
    ['995', 985, 999, [915, 925, 935, 945]],
  ])('for %s they carry %i to %i, and other tens', (number, low, high, tens) => {
    const near = neighbours(number)
    expect([near[0], near.at(-1), otherTens(number, 4)]).toEqual([low, high, tens])
  })

  test('one slot always has the number for both candidates, and none is empty', () => {
    for (let number = 1; number < 1100; number++) {
      const [first, second] = drawSlots(String(number))
      expect(first.some((text, k) => text === String(number) && second[k] === text)).toBe(true)
      // Exactly eight numbers over both candidates; an empty slot would leave two commas side by
      // side and fail.
      expect([...first, ...second].join()).toMatch(/^\d+(,\d+){7}$/)
    }
  })

  test('the stored speed', () => {
    expect([null, '1', '', '0', '2', 'x'].map(text => speedsOf(text).nextSpeed)).toEqual([
      250, 250, 100, 100, 400, 400,
    ])
  })
})

// Level 11 takes the last size, 8 by 6. On level 5, 110 units are free beside the tiles; half of
// that, 55, is less than the notch of 80, so the board starts at 80 + 30 / 2 = 95.
test.each([
  [1, 1920, 1.78, { xNum: 4, yNum: 3, btnWidth: 315, startX: 330, startY: 120 }],
  [11, 1440, 1.34, { xNum: 8, yNum: 6, btnWidth: 895 / 6, startY: 145 }],
  [5, 2000, 2, { btnWidth: 236.25, startX: 95 }],
])('the link board of level %i on a stage %i wide', (level, width, screenAdapt, board) => {
  expect(boardOf(level, { width, height: 1080, top: 105, screenAdapt })).toMatchObject(board)
})

// Lane 0 is a valid find, so callers must compare with undefined and not test for a falsy value.
test('the search for a lane passes over those that are missing or just taken, and may find none', () => {
  const now = 10_000
  expect(freeLane([0, 0, 0, 0, 0, 5000], 5, now)).toBe(0)
  expect(freeLane([now, now, 0, now, now, now], 0, now)).toBeUndefined()
})
