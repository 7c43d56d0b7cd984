/*
 * Makes question blocks for games. `block` lets each item serve as question and answer, counts the
 * items into `totalNum` and spreads the caller's setting last, so that it can override the
 * defaults; `sudoku` keeps its answer apart.
 */
import type { Block } from '../../game/kqrt/model/testing.ts'

const block = (id: string, items: readonly (string | number)[], setting: object): Block => ({
  questions: items.map(q => ({ t: id, q: String(q), a: String(q) })),
  setting: { group: id, totalNum: items.length, errorSanctionTime: '0.5', ...setting },
  part: 1,
})

export const schulte = (schulteLevel: number, length: number, setting = {}) =>
  block(
    'gameSchulte',
    Array.from({ length }, (_, k) => k + 1),
    { schulteLevel, schulteSort: 'asc', ...setting },
  )
/**
 * Each pair makes 24 in one operation: 19 + 5, 3 × 8, 30 − 6, 48 ÷ 2.
 */
export const pairs = block(
  '24point',
  '19,5 16,8 7,17 13,11 14,10 12,12 3,8 4,6 30,6 48,2 15,9 18,6 20,4 21,3 17,7'.split(' '),
  {},
)
export const lollipop = (xNum: number, yNum: number, steps: number) =>
  block('findLollipop', [''], { xNum, yNum, steps, mills: 400, lines: 4, forceAnswer: 'Y' })
/**
 * Sixteen numbers suffice up to an `xNum` of 8; for a larger one `slice` still returns sixteen.
 */
const numbers = [7619, 352, 4870, 16, 1534, 608, 2947, 175, 8263, 491, 5086, 713, 9150, 287, 6405, 93]
export const beads = (xNum: number) =>
  block('beadDigitConnect', numbers.slice(0, 2 * xNum), { xNum, yNum: 4 })
export const sudoku = (cells: string, solved: string): Block => ({
  questions: [{ t: 'shudu', q: [...cells].join(), a: [...solved].join() }],
  setting: { group: 'sudoku' },
})
export const solution = '3421123421434312'
export const four = sudoku('3###1#3#####4#1#', solution)
