import Decimal from 'decimal.js'
import { thousandBitSeparator } from '#common/numbers'
import { parseJson, recordOf, textOf } from '#common/read'

/** Texts by "n", row and column, both counted from 0; the totals lie one beyond the last of each. */
export type Cells = Readonly<Partial<Record<string, string>>>
/** The items of each question. */
export type Matrix = readonly (readonly string[])[]

interface Reply {
  /** "T" or "F". */
  r?: string
  /** JSON text of `{ ua }`, the typed cells. */
  u?: string
}

/** Sums of long numbers stay exact. */
const Exact = Decimal.clone({ precision: 200 })

const columnLabels = [...'一二三四五六']
export const rowLabels = [...'①②③④⑤⑥⑦⑧⑨⑩⑪⑫⑬⑭⑮⑯⑰⑱⑲⑳']

export const cellKey = (row: number, column: number): string => `n${row}${column}`
export const upTo = (count: number): number[] => Array.from({ length: count }, (_, i) => i)

/** A number with or without separators; nothing for any other text. */
export function decimalOf(text: string): Decimal | undefined {
  const plain = text.replace(/,/g, '').trim()
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(plain) ? new Exact(plain) : undefined
}

/** What is no number counts 0. */
export const sumOf = (texts: readonly (string | undefined)[]): string =>
  texts.reduce((sum, text = '') => sum.plus(decimalOf(text) ?? 0), new Exact(0)).toFixed()

/** The totals of the first `items` rows, of the columns, and of all. */
export function totalsOf(matrix: Matrix, items = matrix[0]?.length ?? 0): Cells {
  const rows = upTo(items).map(row => sumOf(matrix.map(column => column[row])))
  return Object.fromEntries([
    ...rows.map((sum, row) => [cellKey(row, matrix.length), sum]),
    ...matrix.map((column, i) => [cellKey(items, i), sumOf(column)]),
    [cellKey(items, matrix.length), sumOf(rows)],
  ])
}

export const cellsOf = (record: unknown): Cells =>
  Object.fromEntries(Object.entries(recordOf(record)).map(([key, text]) => [key, textOf(text)]))

const typedCells = ({ u }: Reply): Cells => cellsOf(recordOf(parseJson(u)).ua)

const cell = (cells: Cells, row: number, column: number): string => cells[cellKey(row, column)] ?? ''

/** A row of `cells` with its total. */
const rowOf = (cells: Cells, row: number, columns: number): string[] =>
  upTo(columns + 1).map(column => cell(cells, row, column))

/** Each item row with its label, where there is one, and its total from each of `totals`. */
const itemRows = (items: number, columns: number, matrix: Matrix, ...totals: Cells[]): string[][] =>
  upTo(items).map(row => [
    ...rowLabels.slice(row, row + 1),
    ...upTo(columns).map(column => matrix[column]?.[row] ?? ''),
    ...totals.map(cells => cell(cells, row, columns)),
  ])

const headOf = (columns: number): string[] => ['序号', ...columnLabels.slice(0, columns), '合计']

/** The grids of thinking tables and tabulations. */
export const table = {
  getQuesData: (questions: readonly { q: string }[]): string[][] => questions.map(({ q }) => q.split(',')),

  /** With a reply, the grid holds the typed totals beside the right ones. */
  setTableData(matrix: Matrix, reply?: Reply) {
    const size = [matrix[0]?.length ?? 0, matrix.length] as const
    const cellAnswer = totalsOf(matrix)
    if (!reply) return { cellAnswer, data: table.initTableBox(...size, matrix, cellAnswer) }
    const userAnswer = typedCells(reply)
    const data = table.initTableBoxOne(...size, matrix, cellAnswer, userAnswer)
    return { r: reply.r, userAnswer, cellAnswer, data }
  },

  initTableBox: (items: number, columns: number, matrix: Matrix, answers: Cells): string[][] => [
    headOf(columns),
    ...itemRows(items, columns, matrix, answers),
    ['合计', ...rowOf(answers, items, columns)],
  ],

  initTableBoxOne: (
    items: number,
    columns: number,
    matrix: Matrix,
    answers: Cells,
    typed: Cells,
  ): string[][] => [
    [...headOf(columns), '答案'],
    ...itemRows(items, columns, matrix, typed, answers),
    ['合计', ...rowOf(typed, items, columns), ''],
    ['答案', ...rowOf(answers, items, columns), ''],
  ],

  /** `q` holds the labels of rows and columns, `a` every cell, row by row with the totals. */
  setTabulationData(reply: Reply & { q: string; a: string }) {
    const [rows = [], columns = []] = reply.q.split('|').map(labels => labels.split(','))
    const width = columns.length + 1
    const cellAnswer: Cells = Object.fromEntries(
      reply.a.split(',').map((text, i) => [cellKey(Math.floor(i / width), i % width), text]),
    )
    const userAnswer = typedCells(reply)
    const [data1, data2] = [cellAnswer, userAnswer].map(cells => table.initTableBoxTwo(columns, rows, cells))
    return { r: reply.r, userAnswer, cellAnswer, data1, data2 }
  },

  initTableBoxTwo: (columns: readonly string[], rows: readonly string[], cells: Cells): string[][] => [
    ['序号', ...columns, '合计'],
    ...[...rows, '合计'].map((label, row) => [label, ...rowOf(cells, row, columns.length)]),
  ],

  /** A typed cell takes the verdict of the whole reply; `row` and `column` count the labels too. */
  queryCellColor({ r, ua }: { r?: string; ua: Cells }, row: number, column: number): string {
    if (!Object.hasOwn(ua, cellKey(row - 1, column - 1))) return ''
    return r === 'T' ? 'table-cell-right' : 'table-cell-wrong'
  },

  /** `longest` ends up holding the longest number that it has seen. */
  formatNum(text: string, longest?: { text: string }): string {
    if (!/^\d+$/.test(text)) return text
    const separated = thousandBitSeparator(text)
    if (longest && separated.length > longest.text.length) longest.text = separated
    return separated
  },
}
