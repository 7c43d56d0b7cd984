/*
 * Pins tables, homework descriptions, formula answers, weighted shares and code names to literal
 * results. The tests of tables, descriptions, answers and shares call their functions directly,
 * while the naming tests depend on a language kept in a Pinia store and so activate a Pinia first.
 * The language changes by storing a user use with `langType` 'EN', after which a name counts as
 * translated when it holds no Han character.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, test } from 'vitest'
import { useUserUses } from '../../store/index.ts'
import { formula } from './formula.ts'
import { homeWork } from './homeWork.ts'
import { mssw } from './mssw.ts'
import { NvToCN } from './NvToCN.ts'
import { table } from './table.ts'

/**
 * Cells are joined by one space, so an empty cell shows as two spaces in a row, or as one at an
 * end: in '② 2 4  6' the typed total is missing.
 */
const lines = (grid: string[][]) => grid.map(row => row.join(' '))

describe('a thinking table', () => {
  // Each question becomes a column, not a row: the matrix is [['1','2'],['3','4']], and the grid's
  // first item row reads 1 3.
  const matrix = table.getQuesData([{ q: '1,2' }, { q: '3,4' }])

  test('has the totals of its rows and columns', () => {
    const { data, cellAnswer } = table.setTableData(matrix)
    // With two items and two columns, index 2 is the total in both directions: n02 is 1+3, n20 is
    // 1+2, and n22 is 4+6.
    expect(cellAnswer).toEqual({ n02: '4', n12: '6', n20: '3', n21: '7', n22: '10' })
    expect(lines(data)).toEqual(['序号 一 二 合计', '① 1 3 4', '② 2 4 6', '合计 3 7 10'])
  })

  test('sums exactly, however small or long the numbers are', () => {
    // The second column's sum needs 32 significant digits, more than a double or decimal.js at its
    // default precision can hold, and it must come out without an exponent.
    const { cellAnswer } = table.setTableData([
      ['0.1', '0.2'],
      ['9'.repeat(24), '0.00000001'],
    ])
    expect([cellAnswer.n20, cellAnswer.n21]).toEqual(['0.3', `${'9'.repeat(24)}.00000001`])
  })

  test('shows what was typed beside what is right, and marks it by the whole reply', () => {
    // Only two totals are typed, one right (4) and one wrong (11 for 10). The others must stay
    // empty in the typed cells and still show their right answers.
    const ua = { n02: '4', n22: '11' }
    const { data } = table.setTableData(matrix, { r: 'F', u: JSON.stringify({ ua }) })
    expect(lines(data)).toEqual([
      '序号 一 二 合计 答案',
      '① 1 3 4 4',
      '② 2 4  6',
      '合计   11 ',
      '答案 3 7 10 ',
    ])
    // Row and column count the labels here, so row 1, column 3 is n02. It is marked wrong although
    // 4 is right, because the reply as a whole is "F"; n12 was not typed and gets no class.
    expect([1, 2].map(row => table.queryCellColor({ r: 'F', ua }, row, 3))).toEqual(['table-cell-wrong', ''])
  })
})

test('a tabulation lays its answers out row by row', () => {
  // Two column labels and the total make rows of three, so the fourth answer starts the second row
  // as n10.
  const { data1, data2 } = table.setTabulationData({ q: '甲|红,蓝', a: '1,2,3,1,2,3' })
  expect(lines(data1)).toEqual(['序号 红 蓝 合计', '甲 1 2 3', '合计 1 2 3'])
  // Without `u` nothing was typed: the second grid keeps its labels and has empty cells.
  expect(data2[1]).toEqual(['甲', '', '', ''])
})

// Some decimal codes are not counts of places: 9 is expected to read as random or as one or two
// places, and -1 as “0.x”. Separators left at the end of a text are part of what is expected.
test.each<[Record<string, unknown>, string | undefined]>([
  [{}, undefined],
  [{ from: 'custom', type: 'plus', place1: 0, place2: 3, decimal: 1 }, '3个2位，1位小数'],
  [{ from: 'custom', type: 'multiply', op1: 3, op2: 2 }, '被乘数：3位，；乘数：2位'],
  [{ from: 'custom', type: 'multiply', op1: 3 }, '被乘数：3位'],
  [{ from: 'custom', type: 'multiply', op1Min: 2, op1Max: 9, decimal1: 9 }, '被乘数：2~9,随机小数'],
  [
    { from: 'custom', type: 'x', minBit: 1, maxBit: 2, ncount: 5, decimal: 9 },
    '最小位：1位，最大位：2位，笔数：5笔，1位或2位小数',
  ],
  [
    { from: 'custom', type: 'divide2', op1: 2, decimal2: -1, divisible: '-2' },
    '除数：2位，；商：“0.x” 小数；有余数',
  ],
  [
    { from: 'custom', type: 'divide', op1: 4, decimal1: 2, decimal2: -1 },
    '被除数：4位，2位小数；除数：“0.x” 小数；',
  ],
  [{ from: 'custom', type: 'sqrt2', place: 4 }, '开平方，4位数'],
  [{ from: 'kfpf', type: 'kf_1', kpfNumber: 5, kpfPlace: 2 }, '2位开5次方'],
  [{ from: 'round', ansDecimal: 2 }, '四舍五入；保留小数位：2位'],
  [{ from: 'formula_16', op1: 2, op2: 5, sameNumber: 'T' }, '口诀-2位5笔,同位'],
  [{ from: 'level', levelId: 5, type: 'plus,decimal_divide' }, '级别-5加、（有小数）除'],
])('%j is described as %s', (params, text) => {
  expect(homeWork.qparamsInfo(params)).toBe(text)
})

// Items may be percent-encoded or plain within one list. Commas inside an item turn into plus
// signs, except before a negative number, so "4,-5" reads 4-5. The answer of the other group comes
// back unchanged.
test.each([
  ['formulaOpt', '["%2B1%3D%2B5-4","-1=-5+4"]', '+1下9,-1上9'],
  ['formulaOpt', '["1200,3","4,-5"]', '1,200+3,4-5'],
  ['watch', '["-"]', '["-"]'],
])('the %s answer %s reads %s', (group, answer, text) => {
  expect(formula.answerFormat(group, answer)).toBe(text)
})

// Ten over three equal weights rounds to 3 each, and strict mode gives the missing 1 to the first
// of the equals. Over six it rounds to 2 each, and the surplus of 2 comes off the last two. In the
// [10,10,0] case the lightest share is already 0 and is skipped, so the second one pays. An
// unknown mode gives zeros.
test.each<[number, number[], string, number[]]>([
  [10, [1, 1, 1], 'strict', [4, 3, 3]],
  [10, [1, 1, 1], 'normal', [3, 3, 3]],
  [10, [1, 1, 1, 1, 1, 1], 'strict', [2, 2, 2, 2, 1, 1]],
  [3, [10, 10, 0], 'strict', [2, 1, 0]],
  [5, [3, 1], 'other', [0, 0]],
])('%i is shared by %j, %s, as %j', (total, weights, mode, shares) => {
  expect(mssw.getWeight(total, weights, mode)).toEqual(shares)
})

describe('codes have names', () => {
  beforeEach(() => void setActivePinia(createPinia()))

  // A code without a name comes back as itself. 'constructor' guards the lookup, since every plain
  // object inherits a member of that name.
  test.each([
    [['custom', 'up,down'], '乘算'],
    [['custom', 'p_ts,plus'], '易错易混题'],
    [['custom', 'continue_minus'], 'custom'],
    [['memory', '', 'memory'], '数码秒记'],
    [['constructor'], 'constructor'],
  ])('the function %j is %s', ([fun, subFun, mode], name) => {
    expect(NvToCN.toFunctionCN(fun, subFun, mode)).toBe(name)
  })

  test('a list of modes is named from another list than a single one', () => {
    // Codes whose names are empty in the list leave no stray comma behind, and an unknown code
    // stands for itself.
    const names = ['watch', 'watch,memory', 'table,wsrs', 'new'].map(code => NvToCN.toModeCN(code))
    expect(names).toEqual(['看珠算', '看心算,数码秒记', '', 'new'])
  })

  test('in the student’s language', () => {
    // Places run from 1 to 12, so 0 and 13 have no name. The method is handed to `map` unbound, so
    // it can't rely on `this` and must ignore the index.
    expect([0, 5, 13].map(NvToCN.toBitCN)).toEqual(['', '万位', ''])
    useUserUses().setUserUse({ userId: '', langType: 'EN' })
    expect([NvToCN.toBitCN(5), ...NvToCN.toTypeCN('pow2')].join()).not.toMatch(/\p{Script=Han}/u)
  })
})

test('every name of a code has its translation', () => {
  setActivePinia(createPinia())
  useUserUses().setUserUse({ userId: '', langType: 'EN' })
  const codes = (list: string) => list.split(' ')
  // Split at single spaces, so the space that ends the first piece keeps `match` and
  // `listenDrawBead` apart. A new template is covered only once it is added here.
  const templates = codes(
    'mental watch watchBead light listen listenBead beadToDigit beadAddDigit digitChoiceBead memory digitDrawBead match ' +
      'listenDrawBead formsDrawBead doubleCal listenPluckBead formulaOpt game table wsrs listenBeadToDigit',
  )
  const types = codes(
    'plus,minus plus minus continue_minus multiply a_clear_multiply more_multiply up,down divide divide2 ' +
      'a_clear_divide divide3 pow2 pow3 sqrt2 sqrt3 table decimal_plus decimal_minus decimal_multiply decimal_divide',
  )
  // The comma after a code asks for its name in a list of modes, which differs from that of a
  // single mode.
  const names = [
    ...templates.flatMap(code => [
      NvToCN.toModeCN(code),
      NvToCN.toModeCN(`${code},`),
      NvToCN.getTemplates(code),
    ]),
    ...types.flatMap(code => [
      ...NvToCN.toTypeCN(code),
      ...NvToCN.toLevelTypeCN(code),
      NvToCN.toFunctionCN('custom', code),
    ]),
    ...codes('level level_rank formula recommend remember').map(code => NvToCN.toFunctionCN(code)),
    ...codes('1 2 3 4 5 6 7 8 9 10 11 12').map(NvToCN.toBitCN),
    ...codes('-3 0 -1').map(NvToCN.toDivisibleCN),
  ]
  // Comparing the leftovers with an empty list makes a failure show every untranslated name at
  // once.
  expect(names.filter(name => /\p{Script=Han}/u.test(name))).toEqual([])
})
